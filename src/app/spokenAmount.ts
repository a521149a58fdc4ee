import { toast } from '@/platform/dialogs'
import { playSound } from '@/platform/player'
import { constant } from '@/utils/constants'

const units = ['', 'shi', 'bai', 'qian']

/** The integer part: every digit with its unit, zeros too; above the thousands the digits alone, before "wan". */
function integerClips(digits: string): string[] {
  const all = [...digits]
  const low = all.splice(-4)
  const spoken = low.flatMap((digit, index) => [digit, units[low.length - 1 - index]!])
  return [...all, all.length ? 'wan' : '', ...spoken].filter(Boolean)
}

/** The clips that read an amount aloud, in their order. */
export function amountClips(amount: number | string): string[] {
  const [integer = '', decimals] = String(amount).split('.')
  const whole = Number(integer) >= 0 ? integerClips(integer || '0') : []
  return ['ccb', ...whole, ...(decimals === undefined ? [] : ['.', ...decimals]), 'yuan']
}

export const getPriceAutioSrcByType = (clip: string): string => `${constant.imgUrl}/audio/${clip}.wav`

const pause = () => new Promise((done) => setTimeout(done, 400))

async function formatPriceAudio(amount: number | string) {
  try {
    for (const clip of amountClips(amount)) await playSound(getPriceAutioSrcByType(clip))
    await pause()
  } catch (reason) {
    console.error(reason)
    toast(`收款 ${amount} 元`)
  }
}

let announced = Promise.resolve()

/** Reads an amount aloud once those before it have been read. What can't be heard is shown. */
export function playPriceAudio(amount: number | string): Promise<void> {
  announced = announced.then(() => formatPriceAudio(amount))
  return announced
}
