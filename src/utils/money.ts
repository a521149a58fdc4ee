type Amount = string | number | null | undefined

/** Moves the decimal point in the number's text, so that 19.99 becomes 1999 and not 1998.9999999999998. */
function shift(value: number, places: number): number {
  const [digits, exponent = '0'] = String(value).split('e')
  return Number(`${digits}e${Number(exponent) + places}`)
}

/** Drops the dust that sums and products of decimals leave behind the fifteenth digit. */
const clean = (value: Amount): number => Number(Number(value ?? 0).toPrecision(13)) || 0

/**
 * The amount rounded to whole cents, halves away from zero, so that a refund is what the sale was. What is no number
 * counts as 0.
 */
export function yuan(value: Amount): number {
  const amount = clean(value)
  return (Math.sign(amount) * Math.round(shift(Math.abs(amount), 2))) / 100 || 0
}

/** The amount cut, towards zero, to so many decimals. */
export const floatFormat = (value: Amount, decimals = 2): number =>
  shift(Math.trunc(shift(clean(value), decimals)), -decimals)

/** "12.50"; a missing amount and 0 give the number 0. */
export const formatPrice = (value: Amount): string | number => (clean(value) ? yuan(value).toFixed(2) : 0)

/** Large counts in tens of thousands: 123456 is "12.3 万". */
export function numberFormat(value: Amount): string | number {
  const number = Number(value ?? 0)
  return number > 10000 ? `${floatFormat(number / 10000, 1).toFixed(1)} 万` : number
}

/** A typed number, whose digits, point or minus a Chinese keyboard may have made as wide as its letters. */
export const plainNumber = (text: string): string => text.normalize('NFKC').replaceAll('。', '.').trim()

/** What an amount field keeps of a typed or pasted text: digits and one point, with at most two decimals. */
export function typedAmount(text: string): string {
  const [whole = '', ...rest] = plainNumber(text)
    .replace(/[^\d.]/g, '')
    .split('.')
  const digits = whole.replace(/^0+(?=\d)/, '')
  return rest.length ? `${digits || 0}.${rest.join('').slice(0, 2)}` : digits
}

/** "12.50", and "0.00" for a missing amount or none. */
export const moneyText = (value: Amount): string => yuan(value).toFixed(2)

/** "1,234.50", for sums that grow long. */
export const groupedMoney = (value: Amount): string => moneyText(value).replace(/\B(?=(\d{3})+\.)/g, ',')
