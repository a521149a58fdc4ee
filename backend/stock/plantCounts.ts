/*
 * Turns a sent list of counted goods into a kept record and, for a finished count, into stock
 * changes. `writeCount` checks the list, copies each goods' current stock beside the counted
 * number and stores the record without moving anything. `bookPlantCount` builds on it and then
 * sets each stock, so the record holds the figures from before the booking.
 */
import type { PlantCount, PlantCountForm, PlantCountLine } from '../../src/records/plant'
import { countedZero, CountStatus, StockRecord } from '../../src/records/stock'
import type { Staff } from '../../src/records/shop'
import { countOf, listOf, refuse } from '../on'
import { stored, type ShopBooks } from '../shop'
import { nowText } from '../time'
import { lineOf } from './categories'
import { findGoods, mustHave, newSn, setGoods } from './stock'

export interface HeldPlantCount extends Omit<PlantCount, 'bigNum' | 'smallNum'> {
  lines: PlantCountLine[]
}

export const plantCounts = stored('plantCounts', (): HeldPlantCount[] => [])

export const showPlantCount = ({ orderSn, status, remark, updateTime, staffName }: HeldPlantCount): PlantCount => ({
  orderSn,
  status,
  remark,
  updateTime,
  staffName,
  bigNum: 0,
  smallNum: 0,
})

type Sent = { [Field in keyof PlantCountForm]?: unknown }

/**
 * An empty shelf may arrive as `countedZero`, which becomes a plain 0 here, so lines never hold
 * the marker.
 */
function countedOf(value: unknown): number {
  const counted = countOf(value, '请填写数值')
  return counted === countedZero ? 0 : counted
}

/** A count as it was taken, with what the stock was then. */
export function writeCount(shop: ShopBooks, staff: Staff, sent: Sent, status: string): HeldPlantCount {
  const counted = listOf(sent.goodsInfo)
  // Runs before `findGoods` so that one refusal names all deleted goods together, not just the
  // first.
  mustHave(shop.goods, counted)
  const lines = counted.map(({ goodsId, num }): PlantCountLine => {
    const { id, name, cover, classId, kindId = 0, stock } = findGoods(shop, goodsId)
    return { goodsId: id, name, cover, flower: lineOf(shop, classId), kindId, stock, num: countedOf(num) }
  })
  if (!lines.length) refuse('请选择商品')
  if (new Set(lines.map(({ goodsId }) => goodsId)).size < lines.length) refuse('有商品盘点了两次')
  const count: HeldPlantCount = {
    orderSn: newSn('PD'),
    status,
    remark: String(sent.remark ?? '').slice(0, 50),
    updateTime: nowText(),
    staffName: staff.name,
    lines,
  }
  plantCounts(shop).push(count)
  return count
}

/** Sets the stock to what was counted. */
export function bookPlantCount(shop: ShopBooks, staff: Staff, sent: Sent): HeldPlantCount {
  const count = writeCount(shop, staff, sent, CountStatus.done)
  const { orderSn, staffName } = count
  const cause = { event: '盘点', recordType: StockRecord.stockTaking, orderSn, relateName: '绿植盘点', staffName }
  // `setGoods` books the difference: with 12 in stock and 9 counted, the log gets -3.
  for (const { goodsId, num } of count.lines) setGoods(shop, findGoods(shop, goodsId), num, cause)
  return count
}
