import { OrderStatus } from '../../src/records/order'
import { yuan } from '../../src/utils/money'
import { total } from '../money/figures'
import { refuse } from '../on'
import { ruleOf, supplierOf } from '../people/suppliers'
import type { ShopBooks } from '../shop'
import { setPrices } from '../stock/materials'
import { findMaterial, moveStems } from '../stock/stock'
import { nowText } from '../time'
import { causeOf, type HeldClaim, type HeldPurchase, isSameLine, refundNumOf, stemsOf } from './purchases'

/** Puts a delivery into the stock: what was bought and kept, with what came on top. Sale prices stay as they are. */
export function stockIn(shop: ShopBooks, purchase: HeldPurchase, staffName: string) {
  const { status, product } = purchase
  if (status === OrderStatus.complete) refuse('这单已经入库了')
  if (status !== OrderStatus.waitSend && status !== OrderStatus.sending) refuse('这单不能入库')
  const event = '采购入库'
  const cause = causeOf(purchase, event, supplierOf(shop, purchase).name, staffName)
  for (const id of new Set(product.map(({ productId }) => productId))) {
    const material = findMaterial(shop, id)
    const lines = product.filter(({ productId }) => productId === id)
    const stems = total(lines, (line) => stemsOf(line, line.xhNum + line.acceptNum - refundNumOf(purchase, line)))
    // A flower that the shop had deleted is there again.
    if (stems > 0) material.delStatus = 0
    moveStems(shop, material, stems, cause)
    const bought = total(lines, (line) => stemsOf(line, line.xhNum))
    const paid = total(lines, ({ totalPrice }) => totalPrice)
    // What came for nothing doesn't say what the flower costs.
    if (stems > 0 && bought > 0 && paid > 0)
      setPrices(shop, material, { cost: yuan((paid / bought) * material.ratio) }, cause)
  }
  purchase.status = OrderStatus.complete
  // A booking shows what has come, and what that costs.
  purchase.stockChange = 1
  // What was brought home, or never reported as sent, has left all the same.
  purchase.sendTime ||= nowText()
}

/** Flowers that go back after a delivery has been put into the stock leave it, or stay after all with `sign` 1. */
export function moveClaimed(
  shop: ShopBooks,
  purchase: HeldPurchase,
  { itemList }: HeldClaim,
  sign: 1 | -1,
  staffName: string,
) {
  if (purchase.status !== OrderStatus.complete) return
  const event = sign < 0 ? '采购退货' : '取消采购退货'
  const supplier = supplierOf(shop, purchase)
  const cause = causeOf(purchase, event, supplier.name, staffName)
  const hint = ruleOf(supplier).refundOnlyPrice === 1 ? '，已卖出或报损的请选择仅退款' : ''
  for (const claimed of itemList) {
    const line = purchase.product.find((row) => isSameLine(row, claimed))!
    const material = findMaterial(shop, line.productId)
    const stems = stemsOf(line, claimed.xhNum)
    // What was sold or written off can't go back; its money can.
    if (sign < 0 && stems > material.stems) refuse(`${material.name}库存不足${hint}`)
    moveStems(shop, material, sign * stems, cause)
  }
}
