/*
 * Takes a refund from its entry in the shop's register to the point where the money has reached
 * the customer. A refund for an order is entered as waiting (`status` 0) and then either passed,
 * which takes goods back and pays, or rejected; one without an order is entered as passed already.
 * Whatever is still `due` after that is settled once, in hand or to the customer's balance.
 * Several checks refuse after records have changed, and rely on a refused call changing nothing.
 */
import type { Customer } from '../../src/records/customer'
import type { GoodsLine, ItemLine } from '../../src/records/order'
import { type RefundLine, type RefundReply, waitsForMoney } from '../../src/records/refund'
import { yuan } from '../../src/utils/money'
import { found } from '../lists'
import { total } from '../money/figures'
import { book, findCustomer } from '../money/ledger'
import { countOf, listOf, moneyOf, oneOf, refuse } from '../on'
import { newId, type HeldOrder, type ShopBooks } from '../shop'
import { byHand, stemsOf } from '../stock/materials'
import { findMaterial, moveStems } from '../stock/stock'
import { nowText } from '../time'
import type { BillLines } from './billLines'
import { byOrder, moveLines } from './billStock'
import { costOf } from './costs'
import { findOrder, returnPacket } from './orders'
import { shopPayWay } from './payment'
import { isLaterDay, refundOrder, refunds, type HeldRefund } from './refund'
import { makeFewer, takeFewer } from './tasks'

export const findRefund = (shop: ShopBooks, id: unknown): HeldRefund => found(refunds(shop), id, '退款单不存在')

/** The balance of the walk-in customer would belong to everybody. */
const mayCredit = ({ info }: ShopBooks, customId: number): number =>
  customId && customId !== info.defaultCustomId ? 1 : 0

/** 1 for an after-sale of the day of the sale. What waits counts as it would if it were passed now. */
export function sameDayOf(shop: ShopBooks, { status, sameDay, orderId, refundPrice }: HeldRefund): number {
  // Once a refund is passed or rejected its stored value stands. Without an order there is no day
  // of sale to compare with.
  if (status !== 0 || !orderId) return sameDay
  return isLaterDay(findOrder(shop, orderId), refundPrice) ? 0 : 1
}

type Asked = Pick<HeldRefund, 'customId' | 'customName' | 'refundPrice' | 'refundType'> & Partial<HeldRefund>

export function newRefund(shop: ShopBooks, asked: Asked): HeldRefund {
  const id = newId()
  // These are defaults: `asked` is spread last and wins, which is how `refundFreely` enters a
  // refund with `status` 1. An `orderId` of 0 means that there is no order.
  const refund: HeldRefund = {
    id,
    refundSn: `TK${id}`,
    orderSn: '',
    orderId: 0,
    status: 0,
    payWay: 0,
    onlinePay: 1,
    hasReturn: 0,
    returnBalance: 0,
    couldReturn: mayCredit(shop, asked.customId),
    sameDay: 1,
    remark: '',
    rejectReason: '',
    shopAdminName: '',
    addTime: nowText(),
    passTime: '',
    smallImgList: [],
    bigImgList: [],
    lines: [],
    due: 0,
    ...asked,
  }
  // `status` 0 is forced for this question only, because for any other status `sameDayOf` would
  // hand back the default instead of looking at the order.
  refund.sameDay = sameDayOf(shop, { ...refund, status: 0 })
  refunds(shop).push(refund)
  return refund
}

/** What the page that has refunded something goes on with. */
export function replyOf(shop: ShopBooks, refund: HeldRefund): RefundReply {
  // The customer may not be found; the reply then has no balance.
  const customer = shop.customers.find(({ id }) => id === refund.customId)
  return { ...refund, customBalance: customer?.balance, needFundAction: waitsForMoney(refund) ? 1 : 0 }
}

const lineOf = (sent: any, name: string): RefundLine => {
  // The two fields treat 0 differently: a number of 0 is refused, while an empty price counts as
  // 0. The line's `price` is worked out here, so 3 at 2.5 make 7.5 whatever the page has sent.
  const [num, unitPrice] = [countOf(sent.num) || refuse('数量错误'), moneyOf(sent.unitPrice || 0)]
  const { productId, property, unitType, unitName } = sent
  return {
    productId: Number(productId),
    property: oneOf(property, [0, 1]),
    name,
    num,
    unitType: Number(unitType) ? 1 : 0,
    unitName: String(unitName ?? ''),
    unitPrice,
    price: yuan(num * unitPrice),
  }
}

type Sold = GoodsLine | ItemLine

/** The order's own line that a refund's line belongs to, with so many left on it. */
function soldLine({ goodsInfoList, itemInfoList }: BillLines, line: Omit<RefundLine, 'price'>): Sold {
  // The same flower can stand on an order in both units, so `unitType` must match too. Goods are
  // matched by their id alone.
  const sold: Sold[] = line.property
    ? itemInfoList.filter(({ itemId, unitType }) => itemId === line.productId && unitType === line.unitType)
    : goodsInfoList.filter(({ goodsId }) => goodsId === line.productId)
  if (!sold.length) refuse('订单里没有这个商品')
  // Lines with the same unit price are tried first, then the others. With 5 sold at ¥3 and 10 at
  // ¥2, a return of 6 at ¥3 falls to the second line. A return is not split: 12 are refused
  // although 15 are left in all.
  const same = sold.filter(({ unitPrice }) => unitPrice === line.unitPrice)
  return (
    [...same, ...sold].find(({ num, refundNum = 0 }) => num - refundNum >= line.num) ??
    refuse(`${sold[0]!.name}超过可退数量`)
  )
}

/** Puts what has come back into the stock, and marks it on the order. Gives what it had cost. */
function takeBack(shop: ShopBooks, order: HeldOrder, lines: RefundLine[], staffName: string): number {
  const back: BillLines = { goodsInfoList: [], itemInfoList: [] }
  // The cost of everything returned earlier. The marks set in the loop raise it, and the
  // difference at the end is the cost of this return alone: 20 after 12 gives 8.
  const before = costOf(order, ({ refundNum = 0 }) => refundNum)
  for (const line of lines) {
    const sold = soldLine(order, line)
    // Marked at once, so that the next line sees it: of 5 sold, two lines of 3 don't both pass.
    sold.refundNum = (sold.refundNum ?? 0) + line.num
    // A copy, because the order's own line must keep the number that was sold.
    const returned = { ...sold, num: line.num }
    if ('itemId' in returned) back.itemInfoList.push(returned)
    else {
      back.goodsInfoList.push(returned)
      makeFewer(shop, order, returned)
    }
  }
  // Gets the order without the returned lines, so it stands after the loop, when all marks are
  // set.
  if (back.itemInfoList.length) takeFewer(shop, order)
  moveLines(shop, back, 1, byOrder(order, '售后退货', staffName))
  return yuan(costOf(order, ({ refundNum = 0 }) => refundNum) - before)
}

/** Pays a refund that stands in the register, once. Whether the day of the sale is closed is the shop's to say. */
export function passRefund(shop: ShopBooks, refund: HeldRefund, staffName: string) {
  if (refund.status !== 0) refuse('这笔售后已经处理过了')
  const order = findOrder(shop, refund.orderId)
  const { id: refundId, refundPrice: amount, refundType, lines } = refund
  // Decided once, before stock and order are touched, so that the payment and the record agree on
  // it.
  const sameDay = !isLaterDay(order, amount)
  // Type 1 brings goods back, type 2 refunds money only and leaves the stock alone.
  if (refundType === 1) refund.cost = takeBack(shop, order, lines, staffName)
  const due = refundOrder(shop, order, { amount, sameDay, refundId, staffName })
  const { payWay, onlinePay } = order
  const now = { passTime: nowText(), shopAdminName: staffName }
  // With nothing due the refund counts as returned at once, and `settleDue` will refuse it. With
  // 30 due `hasReturn` stays 0 until one of the two ways of settling is taken. The pay way is the
  // order's, in place of the defaults from `newRefund`.
  Object.assign(refund, { status: 1, due, hasReturn: due ? 0 : 1, sameDay: sameDay ? 1 : 0, payWay, onlinePay, ...now })
}

export function rejectRefund(shop: ShopBooks, id: unknown, reason: unknown, staffName: string) {
  const refund = findRefund(shop, id)
  if (refund.status !== 0) refuse('这笔售后已经处理过了')
  const rejectReason = String(reason ?? '').trim() || refuse('请填写驳回原因')
  // `sameDayOf` runs before `assign` writes `status` 2, so it still judges a waiting refund, and
  // its result is frozen here.
  Object.assign(refund, { status: 2, sameDay: sameDayOf(shop, refund), rejectReason, shopAdminName: staffName })
}

/** What a page asks for an order. */
export interface OrderRefund {
  id: unknown
  /**
   * Read for `refundType` 1 only, where at least one line is required.
   */
  product?: unknown
  price: unknown
  remark?: unknown
  refundType: unknown
  refundHb?: unknown
}

export function refundByShop(shop: ShopBooks, asked: OrderRefund, staffName: string): HeldRefund {
  const order = findOrder(shop, asked.id)
  const refundType = oneOf(asked.refundType, [1, 2])
  const lines = refundType === 1 ? listOf(asked.product).map((sent) => lineOf(sent, nameOn(order, sent))) : []
  if (refundType === 1 && !lines.length) refuse('请选择商品')
  const refund = newRefund(shop, {
    orderId: order.id,
    orderSn: order.orderSn,
    customId: order.customId,
    customName: order.customName,
    refundPrice: moneyOf(asked.price) || refuse('请填写退款金额'),
    refundType,
    remark: String(asked.remark ?? ''),
    lines,
  })
  // The refund must be in the register first, as its id goes into the payment. The shop's own
  // refunds don't wait for anybody to pass them.
  passRefund(shop, refund, staffName)
  if (Number(asked.refundHb) === 1) {
    // Stands after `passRefund`, so that `actPrice` is read as this refund has left it. Refusing
    // here calls off the refund as well.
    if (order.actPrice > 0) refuse('订单全额退款时，红包才能选择退回')
    if (order.hbId > 0) returnPacket(shop, order)
  }
  return refund
}

/**
 * Gives an empty name for what isn't on the order; `soldLine` refuses such a line later.
 */
const nameOn = ({ goodsInfoList, itemInfoList }: HeldOrder, { productId, property }: any): string => {
  const sold = Number(property)
    ? itemInfoList.find(({ itemId }) => itemId === Number(productId))
    : goodsInfoList.find(({ goodsId }) => goodsId === Number(productId))
  return sold?.name ?? ''
}

/** Flowers that a customer brings back without an order. */
export function refundFreely(shop: ShopBooks, sent: Record<string, unknown>, staffName: string): HeldRefund {
  const customer = findCustomer(shop, sent.customId)
  const lines = listOf(sent.product).map((line) => lineOf(line, findMaterial(shop, line.productId).name))
  if (!lines.length) refuse('请选择花材')
  // The sum comes from the lines, and the price sent with them serves only as a check. Lines that
  // are all priced 0 are refused.
  const refundPrice = total(lines, ({ price }) => price) || refuse('请填写退款金额')
  // Whoever has agreed to one sum must not book another.
  if (moneyOf(sent.price) !== refundPrice) refuse('退款金额有误，请重新选择花材')
  const returnWay = oneOf(sent.returnWay, [0, 1], '请选择退货方式')
  // Entered as passed, with the whole sum due and `hasReturn` 0, so `markReturned` or
  // `creditRefund` can follow directly. `returnWay` 1 becomes type 1, 0 becomes type 2.
  const refund = newRefund(shop, {
    customId: customer.id,
    customName: customer.name,
    refundPrice,
    refundType: returnWay ? 1 : 2,
    status: 1,
    payWay: shopPayWay(sent.payWay),
    remark: String(sent.remark ?? ''),
    shopAdminName: staffName,
    passTime: nowText(),
    lines,
    due: refundPrice,
  })
  if (returnWay) {
    for (const { productId, unitType, num } of lines) {
      const material = findMaterial(shop, productId)
      const cause = { ...byHand('退款退货', staffName, refund.refundSn), relateName: customer.name }
      // With `unitType` 1 the number is in stems already; otherwise it is converted, since stock
      // moves in stems.
      const stems = unitType ? num : stemsOf(material, num)
      moveStems(shop, material, stems, cause)
      // `cost` is for `ratio` stems: with a ratio of 20 and a cost of 30, 10 stems add 15.
      refund.cost = yuan((refund.cost ?? 0) + (stems / material.ratio) * material.cost)
    }
  }
  return refund
}

/** The one way in which what is due reaches the customer. */
function settleDue(shop: ShopBooks, id: unknown): HeldRefund {
  const refund = findRefund(shop, id)
  // Either flag blocks both ways of settling, so the same money can't be handed over and credited
  // too.
  if (refund.status !== 1) refuse('退款还没有通过')
  if (refund.returnBalance) refuse('这笔退款已经返充到客户余额')
  if (refund.hasReturn) refuse('这笔退款已经退给客户')
  return refund
}

/** The shop has handed the money back itself. */
export function markReturned(shop: ShopBooks, id: unknown) {
  Object.assign(settleDue(shop, id), { hasReturn: 1 })
}

/** The money goes to the customer's balance instead. */
export function creditRefund(shop: ShopBooks, id: unknown, staffName: string): Customer {
  const refund = settleDue(shop, id)
  if (!mayCredit(shop, refund.customId)) refuse('散客没有余额，请直接退款')
  const customer = findCustomer(shop, refund.customId)
  // Only what is still due is credited, which can be less than `refundPrice`. `orderId` goes into
  // the entry only when there is an order.
  const { due, orderId } = refund
  const entry = { event: '退款返充余额', staffName, capitalType: 59, relateId: refund.id, ...(orderId && { orderId }) }
  book(shop, customer, 'balancePay', due, entry)
  // Money in the balance has its growth; the refund of the order has taken it.
  if (orderId) book(shop, customer, 'growth', due, entry)
  // `hasReturn` stays 0: the two flags tell by which way the money went.
  refund.returnBalance = 1
  return customer
}
