import { isMoney } from '@/utils/check'
import { yuan } from '@/utils/money'
import { exceedsStock, number, rowKey, stamp } from './rows'
import type { Count, Item, Profile, Row } from './types'

/** 0: the dialog counts big units. 1: small ones. */
export type UnitType = 0 | 1

/** The dialog's record: a copy of the item with its row's values, where nothing shows as an empty field. */
export function open(item: Item, { entry, fields }: Profile): { row: Row; unitType: UnitType } {
  const row = { ...item, bigCount: item.bigCount || null, smallCount: item.smallCount || null } as Row
  if (entry.fresh) Object.assign(row, { bigCount: null, smallCount: null, userPrice: null })
  if ('userPrice' in fields && !number(row.userPrice)) {
    const price = entry.defaultPrice?.(item)
    row.userPrice = price === undefined ? null : number(price)
  }
  return { row, unitType: number(row.smallCount) > 0 ? 1 : 0 }
}

/** Counts in the other unit: the price becomes that unit's, the first count goes. One that was typed may stay, or follow. */
export function switchUnit(row: Row, unitType: UnitType, { entry }: Profile): { row: Row; unitType: UnitType } {
  const other = unitType ? 0 : 1
  const emptied = other ? { bigCount: null } : { smallCount: null }
  const price = number(row.userPrice)
  const isTyped = price > 0 && price !== number(unitType ? row.smallPrice : row.bigPrice)
  const ratio = number(row.ratio)
  const priceNow = () => {
    if (isTyped && entry.keepsPrice) return row.userPrice
    if (isTyped && entry.convertsPrice && ratio) return yuan(price * (other ? 1 / ratio : ratio))
    return number(other ? row.smallPrice : row.bigPrice)
  }
  return { row: { ...row, ...emptied, userPrice: priceNow() }, unitType: other }
}

/** The item as it is now, with what the dialog holds of it. A price follows that nobody has typed. */
export function takeOver(item: Item, row: Row, unitType: UnitType, profile: Profile): Row {
  if (rowKey(item, profile) !== rowKey(row, profile)) return row
  const price = unitType ? 'smallPrice' : 'bigPrice'
  const follows = profile.entry.defaultPrice && number(row.userPrice) && number(row.userPrice) === number(row[price])
  return { ...row, ...stamp(item, row, profile), ...(follows && { userPrice: number(item[price]) }) }
}

/** A whole number from 1 up, written without a leading zero. */
export const isCount = (count: Count): boolean => /^[1-9]\d*$/.test(String(count ?? ''))

export const hasCount = ({ bigCount, smallCount }: Item): boolean => isCount(bigCount) || isCount(smallCount)

/** The reason why the dialog's values can't be taken, or an empty text. */
export function check(row: Row, { entry }: Profile): string {
  if (!hasCount(row)) return entry.noCount ?? ''
  if (entry.countsZero) {
    const typed = `${row.bigCount ?? ''},${row.smallCount ?? ''}`
    if (!/^\d*,\d*$/.test(typed)) return entry.noCount ?? ''
    if (/\d{7}/.test(typed)) return '数量最多6位数'
  }
  if (entry.price === 'checked') {
    if (!isMoney(row.userPrice ?? '')) return '金额错误'
    if (!(number(row.userPrice) > 0)) return '金额要大于0'
  }
  const typed = { free: row.userPrice, total: row.itemPrice }[entry.price as 'free' | 'total']
  if (typed && !isMoney(String(typed).replace(/\.$/, ''))) return '金额错误'
  if (!entry.overStock || !exceedsStock(row, row.bigCount, row.smallCount)) return ''
  const { bigNum, bigUnit, smallNum, smallUnit } = row
  return entry.overStock === 'fill' ? `库存只有${bigNum}${bigUnit}${smallNum}${smallUnit}` : `库存还剩${bigNum}`
}
