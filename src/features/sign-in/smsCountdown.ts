import { ref } from 'vue'
import { onUnload } from '@/app/usePage'
import { storage } from '@/platform/storage'

const sentAtKey = 'last_sms_sent_time_login_hd'
const wait = 60

/** Seconds until another code may be asked for. A time in the future, from a clock set back, counts as run out. */
export function secondsLeft(sentAt: number, now = Date.now()): number {
  const passed = Math.floor((now - sentAt) / 1000)
  return passed >= 0 && passed < wait ? wait - passed : 0
}

/** The wait between two sign-in codes, which outlives the page and the app. */
export function useSmsCountdown() {
  const smsCountdown = ref(0)
  let smsTimer: ReturnType<typeof setInterval> | undefined

  function count() {
    smsCountdown.value = secondsLeft(Number(storage.get(sentAtKey)))
    if (!smsCountdown.value) clearInterval(smsTimer)
  }

  function startCountdown() {
    clearInterval(smsTimer)
    smsTimer = setInterval(count, 1000)
    count()
  }

  function codeSent() {
    storage.set(sentAtKey, Date.now())
    startCountdown()
  }

  startCountdown()
  onUnload(() => clearInterval(smsTimer))
  return { smsCountdown, codeSent }
}
