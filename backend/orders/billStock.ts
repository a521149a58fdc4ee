import type { Goods, GoodsSpec } from '../../src/records/goods'
import type { ItemLine } from '../../src/records/order'
import { StockRecord } from '../../src/records/stock'
import { refuse } from '../on'
import type { HeldMaterial, HeldOrder, ShopBooks } from '../shop'
import { findMaterial, moveGoods, moveStems, refuseShort, stockHolder, type Cause } from '../stock/stock'
import type { BillLines } from './billLines'

/** How many stems of its material a line takes. */
export const stemsOn = ({ ratio }: HeldMaterial, { unitType, num }: ItemLine): number => (unitType ? num : num * ratio)

const stemsIn = (lines: ItemLine[], material: HeldMaterial): number =>
  lines.reduce((sum, line) => sum + (line.itemId === material.id ? stemsOn(material, line) : 0), 0)

/**
 * Refuses a bill that wants more than the shop holds, adding up what stands on several lines. What an order that is
 * being changed has taken already counts as being there.
 */
export function checkStock(shop: ShopBooks, { goodsInfoList, itemInfoList }: BillLines, taken: ItemLine[] = []) {
  for (const id of new Set(itemInfoList.map(({ itemId }) => itemId))) {
    const material = findMaterial(shop, id)
    const left = Math.max(0, material.stems + stemsIn(taken, material))
    if (stemsIn(itemInfoList, material) > left) refuseShort(material, left)
  }
  const wanted = new Map<Goods | GoodsSpec, number>()
  for (const { goodsId, goodsStyleId, num, name, unitName } of goodsInfoList) {
    const goods = shop.goods.find(({ id }) => id === goodsId)
    if (!goods) continue
    const held = stockHolder(goods, goodsStyleId)
    wanted.set(held, (wanted.get(held) ?? 0) + num)
    if (!held.stockSet || wanted.get(held)! <= held.stock) continue
    refuse(name + (held.stock > 0 ? `库存不足，只剩${held.stock}${unitName}` : '没有库存了'))
  }
}

/** What the stock's log tells of an order. */
export const byOrder = ({ orderSn, customName }: HeldOrder, event: string, staffName: string): Cause => ({
  event,
  recordType: StockRecord.order,
  orderSn,
  relateName: customName,
  staffName,
})

/** Takes what an order holds out of the stock, or puts it back with `sign` 1. */
export function moveLines(shop: ShopBooks, lines: BillLines, sign: 1 | -1, cause: Cause) {
  for (const line of lines.itemInfoList) {
    const material = findMaterial(shop, line.itemId)
    moveStems(shop, material, sign * stemsOn(material, line), cause)
    if (!line.unitType) material.actualSold -= sign * line.num
  }
  for (const { goodsId, goodsStyleId, num } of lines.goodsInfoList) {
    const goods = shop.goods.find(({ id }) => id === goodsId)
    if (!goods) continue
    moveGoods(shop, goods, sign * num, cause, goodsStyleId)
    goods.actualSold -= sign * num
  }
}
