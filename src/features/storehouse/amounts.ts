import { countedZero } from '@/records/stock'

type Num = number | string | null | undefined

const stemsText = (stems: Num) => (Number(stems) > 0 ? `${Number(stems)}支` : '')

/** "3扎7支"; empty for nothing. */
export const heldText = (bundles: Num, stems: Num): string =>
  (Number(bundles) > 0 ? `${Number(bundles)}扎` : '') + stemsText(stems)

/** What was counted, where "0扎" is an answer, too. */
export function countedText(bundles: Num, stems: Num): string {
  const isZero = Number(bundles) === countedZero
  return (isZero ? '' : heldText(bundles, 0)) + stemsText(stems) || '0扎'
}
