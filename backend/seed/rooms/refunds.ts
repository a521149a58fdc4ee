/*
 * Makes refunds in the states the shop can meet: given by the shop, asked for by a customer,
 * refused, and made without an order. Orders come from one shrinking list, so that no order is
 * used for two cases. Refunds by the shop are dated from the sale, and some are then marked as
 * returned or credited. A case whose order can't be found is skipped.
 */
import { type ItemLine, OrderStatus, PayWay } from '../../../src/records/order'
import { type RefundLine, waitsForMoney } from '../../../src/records/refund'
import { day } from '../../../src/utils/date'
import { creditRefund, markReturned, newRefund, refundByShop, refundFreely, rejectRefund } from '../../orders/afterSale'
import { newestFirst } from '../../orders/orders'
import { refunds, type HeldRefund } from '../../orders/refund'
import type { HeldOrder, ShopBooks } from '../../shop'
import { unitPrices } from '../../stock/stock'
import { at } from '../../time'
import { dateAgo } from '../random'
import { openWith, seed } from '../seeds'
import './customerMoney'

const lineOf = ({ itemId: productId, name, unitType, unitName, unitPrice }: ItemLine, num: number): RefundLine => {
  // The price is worked out from the number asked for, not from the line's own: one bundle out of
  // five at 30 gives 30.
  return { productId, property: 1, name, num, unitType, unitName, unitPrice, price: num * unitPrice }
}

/** Customers of the online shop ask for money back, and wait for the shop's word. */
function asked(shop: ShopBooks, order: HeldOrder, own: Partial<HeldRefund>) {
  // Twenty in money and no lines, unless own says otherwise.
  const { id: orderId, orderSn, customId, customName, payWay, onlinePay } = order
  const base = { orderId, orderSn, customId, customName, payWay, onlinePay, refundPrice: 20, refundType: 2 }
  return newRefund(shop, { ...base, ...own })
}

/**
 * The space becomes a T so that the text parses as a local date and time. A moment still to come
 * is cut back to now.
 */
const minutesAfter = (time: string, minutes: number) =>
  new Date(Math.min(Date.now(), Date.parse(time.replace(' ', 'T')) + minutes * 60_000))

seed('refunds', (shop) => {
  const staffName = shop.staff[0]!.name
  // Completed, above 60, without a refund and paid before the day two days back; the times are
  // compared as text. The filter makes a new array, so taking orders from it leaves the shop's
  // list alone.
  const done = newestFirst(shop.orders).filter(
    ({ status, actPrice, refundLog, payTime }) =>
      status === OrderStatus.complete && actPrice > 60 && !refundLog && payTime < day(dateAgo(2, 0)),
  )
  // When nothing fits, findIndex gives -1, which >>> 0 turns into 4294967295. Splice then removes
  // nothing and the result is undefined; a plain -1 would take the last order.
  const take = (fits: (order: HeldOrder) => boolean): HeldOrder | undefined =>
    done.splice(done.findIndex(fits) >>> 0, 1)[0]
  // Makes a test for take and for filter out of a way of paying.
  const by = (payWay: number) => (order: HeldOrder) => order.payWay === payWay
  /** So many minutes after the sale, so that it counts as one of the same day, or days later. */
  const refund = (order: HeldOrder | undefined, price: number, minutes: number, remark = '') =>
    order &&
    at(minutesAfter(order.payTime, minutes), () =>
      refundByShop(shop, { id: order.id, price, refundType: 2, remark }, staffName),
    )

  const paidInCash = refund(take(by(PayWay.cash)), 20, 5)
  if (paidInCash) markReturned(shop, paidInCash.id)
  const wholly = take(by(PayWay.wechat))
  // The full price of the order. The 0 is there for the types: without an order, refund returns
  // before it uses it.
  refund(wholly, wholly?.orderPrice ?? 0, 8, '整束送错了地址，全额退')
  // 24 * 60 minutes put this one a day after the sale; the next two come 30 hours and two days
  // after.
  const credited = refund(take(by(PayWay.alipay)), 30, 24 * 60, '花材品质售后')
  // Credited just when the refund says that it could be returned.
  if (credited?.couldReturn) creditRefund(shop, credited.id, staffName)
  refund(take(by(PayWay.balance)), 25.5, 30 * 60)
  refund(take(by(PayWay.bankCard)), 18, 2 * 24 * 60)
  // More than 60 must still be owed, so the 15 given back stay well below the debt.
  refund(
    take((order) => order.payWay === PayWay.debt && order.remainDebtPrice > 60),
    15,
    3,
  )

  // The order refunded wholly has already been taken out, so these four are others. Fewer matches
  // leave the later names undefined.
  const [first, second, third, fourth] = done.filter(by(PayWay.wechat))
  const line = first?.itemInfoList[0]
  if (first) {
    const pictures = shop.materials.slice(0, 3).map(({ cover }) => cover)
    // A known line makes it a refund of type 1 for one unit at its unit price; otherwise it falls
    // back to 20 in money.
    const lines = line ? [lineOf(line, 1)] : []
    asked(shop, first, {
      refundPrice: line?.unitPrice ?? 20,
      refundType: line ? 1 : 2,
      remark: '收到时有两支折断了，花头也蔫了，照片在下面',
      smallImgList: pictures,
      bigImgList: pictures,
      lines,
    })
  }
  if (second) asked(shop, second, { remark: '少送了一张贺卡' })
  if (third) {
    const refused = at(dateAgo(3, 15, 40), () => asked(shop, third, { refundPrice: 50, remark: '不喜欢这个颜色' }))
    // Outside at, so the request is dated three days ago and the refusal falls in the present.
    rejectRefund(shop, refused.id, '鲜花售出后，颜色不在售后范围', staffName)
  }
  if (fourth) at(dateAgo(4, 11, 5), () => asked(shop, fourth, { status: 3 }))

  // Without an order: what the customer brought back, at what it had cost.
  const free = (days: number, own: { customer: number; payWay: number; returnWay: number; remark?: string }) => {
    // One number picks both the material and the customer, so it must lie within both lists.
    const material = shop.materials[own.customer]!
    const { bigPrice: unitPrice } = unitPrices(material)
    const product = [
      { productId: material.id, num: 2, unitType: 0, unitName: material.bigUnit, unitPrice, property: 1 },
    ]
    // Has to match the num of 2 above.
    const sent = { ...own, customId: shop.customers[own.customer]!.id, product, price: unitPrice * 2 }
    return at(dateAgo(days, 10, 20), () => refundFreely(shop, sent, staffName))
  }
  free(0, { customer: 2, payWay: 0, returnWay: 0, remark: '打开后发现有灰霉' })
  markReturned(shop, free(1, { customer: 4, payWay: 4, returnWay: 1 }).id)
  creditRefund(shop, free(5, { customer: 5, payWay: 1, returnWay: 0 }).id, staffName)
})

/**
 * Throws nothing itself when no refund fits; the caller fails on reading the result.
 */
const refundWith = (shop: ShopBooks, fits: (refund: HeldRefund) => boolean) => refunds(shop).find(fits)!

openWith({
  '/admin/order/refund': ({ orders }) => ({
    id: newestFirst(orders).find(({ payStatus, itemInfoList }) => payStatus === 1 && itemInfoList.length)!.id,
  }),
  '/admin/order/refundDetail': (shop) => ({
    id: refundWith(shop, ({ status, lines }) => !status && !!lines.length).id,
  }),
  '/admin/order/refundList': (shop) => ({ orderSn: refundWith(shop, ({ orderSn }) => !!orderSn).orderSn }),
  '/admin/billing/freeRefundDetail': (shop) => ({ id: refundWith(shop, ({ orderId }) => !orderId).id }),
  '/admin/billing/forwardResult': (shop) => {
    // Needs a refund that still waits for money and belongs to an order, so those made without one
    // are passed over. The id and the amount are renamed for the page.
    const {
      id: forwardId,
      refundPrice: amount,
      ...refund
    } = refundWith(shop, (row) => waitsForMoney(row) && !!row.orderId)
    const { orderId, customId, customName, payWay } = refund
    return { forwardId, amount, orderId, customId, customName, payWay, needFundAction: 1 }
  },
})
