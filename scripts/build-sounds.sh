#!/usr/bin/env bash
# Makes the app's sounds: two short cues and the spoken clips. The results are committed; run this only to change them.
# Needs Debian's espeak-ng, sox and libsox-fmt-mp3.
set -euo pipefail
cd "$(dirname "$0")/.."
work=$(mktemp -d)
trap 'rm -rf "$work"' EXIT

# say NAME PINYIN (the voice misreads most characters): silence cut off, 16 kHz mono, every clip equally loud.
say() {
  espeak-ng -v cmn-latn-pinyin+f2 -a 60 -s 150 -p 45 -g 1 -w "$work/raw.wav" "$2"
  sox "$work/raw.wav" -r 16000 -b 16 -c 1 "$work/cut.wav" highpass 120 \
    silence 1 0.005 0.6% reverse silence 1 0.005 0.6% pad 0.02 reverse pad 0.01
  local loudness
  loudness=$(sox "$work/cut.wav" -n stats 2>&1 | awk '/^RMS lev dB/ { print $4 }')
  sox "$work/cut.wav" "public/audio/$1.wav" gain -l "$(awk "BEGIN { print -17 - ($loudness) }")" fade 0.005 -0 0.01
}

mkdir -p public/audio
digits=(ling2 yi1 er4 san1 si4 wu3 liu4 qi1 ba1 jiu3)
for digit in "${!digits[@]}"; do say "$digit" "${digits[$digit]}"; done
say shi shi2
say bai bai3
say qian qian1
say wan wan4
say . dian3
say yuan yuan2
say ccb "shou1 kuan3"                         # 收款
say money "shou1 dao4 yi4 bi3 shou1 kuan3"    # 收到一笔收款
say new-order "nin2 you3 xin1 de5 ding4 dan1" # 您有新的订单

# A scanned article is in the bill: one bright tap.
sox -n -r 44100 -c 1 "$work/hit.wav" synth 0.18 sine 1319 sine 1976 sine 2637 remix 1v0.6,2v0.3,3v0.15 fade l 0.002 0.18 0.17
# Nothing left in stock: two falling low notes.
sox -n -r 44100 -c 1 "$work/first.wav" synth 0.2 sine 415 sine 830 remix 1v0.7,2v0.25 fade l 0.004 0.2 0.17
sox -n -r 44100 -c 1 "$work/second.wav" synth 0.34 sine 277 sine 554 remix 1v0.7,2v0.25 fade l 0.004 0.34 0.3
sox "$work/hit.wav" -C 64 public/static/hit.mp3 gain -n -3
sox "$work/first.wav" "$work/second.wav" -C 64 public/static/noStock.mp3 gain -n -3
