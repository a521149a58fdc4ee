import { randomInt } from 'node:crypto'
import { refuse } from '../on'
import { every, type SmsCode, state } from '../shop'
import { mustKnow } from './guesses'

const life = 5 * 60_000
const wait = 60_000

/** The purpose of the codes that every number may get: for registering a shop, and for a ticket. */
export const applying = 'apply'
/** So many of them at a time. When a conference opens its sale, hundreds ask for one within minutes. */
const mostApplying = 1000
/** And so many from one address, which a whole conference may share. */
const mostOfOne = 500

/** The last code of a phone for a purpose; `until` is 0 once it has been used. */
const lastOf = (mobile: string, purpose: string) =>
  state.smsCodes.find((sent) => sent.mobile === mobile && sent.purpose === purpose)

const isOpen = ({ until }: SmsCode) => until > Date.now()

/**
 * Sends a code to a phone. It opens only what it was asked for: `purpose` is a word of the caller's, such as "login".
 * There is no real SMS here, so the console shows it.
 */
export function sendSmsCode(mobile: string, purpose: string, from?: string) {
  const last = lastOf(mobile, purpose)
  if (last && last.until - life + wait > Date.now()) refuse('验证码已发送，请60秒后再试')
  if (purpose === applying) {
    const open = state.smsCodes.filter((sent) => sent.purpose === applying && isOpen(sent))
    const near = open.filter((sent) => sent.from === from)
    if (open.length >= mostApplying || near.length >= mostOfOne) refuse('申请的人太多，请稍后再试')
  }
  const code = String(randomInt(1_000_000)).padStart(6, '0')
  const until = Date.now() + life
  if (last) Object.assign(last, { code, until, from })
  else state.smsCodes.push({ mobile, purpose, code, until, from })
  console.log(`SMS code for ${mobile} (${purpose}): ${code}`)
}

/** Refuses a wrong code; the right one is good for this once. */
export function takeSmsCode(mobile: string, purpose: string, code: string, guesser = mobile) {
  const sent = lastOf(mobile, purpose)
  if (!sent || !isOpen(sent)) return refuse('验证码已过期，请重新获取')
  mustKnow(`sms ${purpose}`, guesser, () => sent.code === code.trim(), '验证码错误')
  sent.until = 0
}

// All at once: a list that loses one in its middle is written down anew.
every(life, () => {
  if (!state.smsCodes.every(isOpen)) state.smsCodes = state.smsCodes.filter(isOpen)
})
