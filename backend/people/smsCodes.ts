import { randomInt } from 'node:crypto'
import { refuse } from '../on'
import { state } from '../shop'
import { mustKnow } from './guesses'

const life = 5 * 60_000
const wait = 60_000

/** The purpose of the codes that every number may get: for registering a shop, and for a ticket. */
export const applying = 'apply'
/** So many of them at a time: each new one writes down all that are open. */
const mostApplying = 100

const codeFor = (mobile: string, purpose: string) =>
  state.smsCodes.find((sent) => sent.mobile === mobile && sent.purpose === purpose && sent.until > Date.now())

/**
 * Sends a code to a phone. It opens only what it was asked for: `purpose` is a word of the caller's, such as "login".
 * There is no real SMS here, so the console shows it.
 */
export function sendSmsCode(mobile: string, purpose: string) {
  const last = codeFor(mobile, purpose)
  if (last && last.until - life + wait > Date.now()) refuse('验证码已发送，请60秒后再试')
  const open = state.smsCodes.filter((sent) => sent !== last && sent.until > Date.now())
  if (purpose === applying && open.filter((sent) => sent.purpose === applying).length >= mostApplying) {
    refuse('申请的人太多，请稍后再试')
  }
  const code = String(randomInt(1_000_000)).padStart(6, '0')
  state.smsCodes = open
  state.smsCodes.push({ mobile, purpose, code, until: Date.now() + life })
  console.log(`SMS code for ${mobile} (${purpose}): ${code}`)
}

/** Refuses a wrong code; the right one is good for this once. */
export function takeSmsCode(mobile: string, purpose: string, code: string, guesser = mobile) {
  const sent = codeFor(mobile, purpose) ?? refuse('验证码已过期，请重新获取')
  mustKnow(`sms ${purpose}`, guesser, () => sent.code === code.trim(), '验证码错误')
  state.smsCodes = state.smsCodes.filter((row) => row !== sent)
}
