import {
  type ItemLine,
  notPaidTime,
  OrderStatus,
  PayWay,
  SendType,
  type PriceDifference,
} from '../../src/records/order'
import { fitsBill, priceWith } from '../../src/records/redPacket'
import type { Staff } from '../../src/records/shop'
import { day } from '../../src/utils/date'
import { yuan } from '../../src/utils/money'
import {
  amountOf,
  bundlesOn,
  customerOf,
  customersOrder,
  deliveryOf,
  discounted,
  feeOf,
  freightOf,
  isCustomersOwn,
  payingBy,
  redPacketOf,
  sendTypeOf,
  soldLines,
  termsOf,
} from './bill'
import { linesTotal, priceDifferences, readLines, type SentBill } from './billLines'
import { byOrder, checkStock, moveLines } from './billStock'
import { moneyOf, oneOf, refuse, Refusal } from '../on'
import { returnPacket } from './orders'
import { costsNow } from './costs'
import { payFromBalance, putOnAccount, settlePayment, shopPayWay } from './payment'
import { quotes } from './platforms'
import { callRunner } from './runners'
import { makeTasks } from './tasks'
import { shopNamed } from '../people/shops'
import { newId, newSalt, type HeldOrder, type ShopBooks } from '../shop'
import { keepLimits } from '../stock/limitBuy'
import { refuseListed } from '../stock/stock'
import { notify } from '../phone/sockets'
import { now, nowText, snOf } from '../time'

/** An unpaid order waits so long for its money. */
const patience = 24 * 3600

/** People order from whichever shop they have opened; the shop's own bills are always its own. */
export const shopOf = (bill: SentBill, from: ShopBooks): ShopBooks =>
  isCustomersOwn(bill) ? shopNamed(bill.shopId, from) : from

/** The prices on a bill that are not the shop's own, as long as nobody has agreed to them. */
export const pricesInQuestion = (shop: ShopBooks, bill: SentBill): PriceDifference[] =>
  Number(bill.dealPrice ?? 1) === 0 ? priceDifferences(shop, readLines(shop, bill)) : []

/** Refuses flowers that somebody has deleted meanwhile. Those that the order held before stay. */
function refuseDeleted(shop: ShopBooks, lines: ItemLine[], before: ItemLine[] = []) {
  const isOn = (list: ItemLine[], id: number) => list.some(({ itemId }) => itemId === id)
  const gone = shop.materials.filter(({ id, delStatus }) => delStatus && isOn(lines, id) && !isOn(before, id))
  refuseListed(gone, '已删除')
}

/** Books a bill: checks all of it first, then moves stock, money and customer accounts together. */
export function createOrder(from: ShopBooks, staff: Pick<Staff, 'id' | 'name'>, sent: SentBill): HeldOrder {
  const shop = shopOf(sent, from)
  const bill = isCustomersOwn(sent) ? customersOrder(shop, sent) : sent
  const lines = readLines(shop, bill)
  if (isCustomersOwn(bill)) lines.itemInfoList = keepLimits(shop, lines.itemInfoList, customerOf(shop, bill)!.id)
  const direct = Number(bill.zjGathering) === 1
  if (!direct && !lines.goodsInfoList.length && !lines.itemInfoList.length) refuse('请选择花材')
  refuseDeleted(shop, lines.itemInfoList)

  const goodsPrice = direct ? amountOf(bill.lsGoodsPrice ?? bill.modifyPrice) : linesTotal(lines)
  const sendType = sendTypeOf(bill)
  const sendCost = sendType === SendType.runner ? freightOf(shop, bill, lines, goodsPrice) : feeOf(bill.sendCost)
  const askedFee = feeOf(bill.packingFee)
  const full = yuan(goodsPrice + sendCost + askedFee)

  // Bookings are for flowers that are yet to come.
  if (!Number(bill.book)) checkStock(shop, lines)
  const hasPay = payingBy(bill)
  const customer = customerOf(shop, bill)
  const packet = redPacketOf(shop, bill, customer, full, lines, hasPay)
  const due = priceWith(full, packet?.amount)
  if (isCustomersOwn(bill) && sent.modifyPrice !== undefined && moneyOf(sent.modifyPrice) !== due) {
    refuse(`价格有变化，现在一共¥${due}，请核对后再下单`, { data: { price: due } })
  }
  const orderPrice = amountOf(bill.modifyPrice ?? due)
  if ((hasPay === 2 || hasPay === 4) && !customer) refuse('请先选择客户')
  if (hasPay === 4 && customer!.balance < orderPrice) refuse('客户余额不足')
  const cash = Math.min(orderPrice, feeOf(bill.cash))

  // Whoever orders names a phone number: what the shop knows of its owner is not for their eyes.
  const shown = isCustomersOwn(bill) ? undefined : customer
  const addTime = nowText()
  const today = day(now())
  const ordersOfToday = shop.orders.filter((row) => row.addTime.startsWith(today))
  const id = newId()
  const biller = shop.staff.find((row) => row.id === Number(bill.getStaffId)) ?? staff
  const order: HeldOrder = {
    id,
    orderSn: snOf('', id),
    sendNum: String(1 + Math.max(0, ...ordersOfToday.map((row) => Number(row.sendNum)))),
    customId: customer?.id ?? 0,
    customName: shown?.name ?? String(bill.nickname || bill.bookName || bill.receiveUserName || '散客'),
    customMobile: shown?.mobile ?? String(bill.mobile ?? bill.bookMobile ?? ''),
    customAddress: shown?.fullAddress ?? '',
    fromType: isCustomersOwn(bill) ? 2 : oneOf(Number(bill.fromType) || 1, [1, 2, 3, 4, 5]),
    thirdSn: '',
    groupBuyId: 0,
    groupBuyStatus: 0,
    deliveryId: '',
    hbId: packet?.id ?? 0,
    hbAmount: packet?.amount ?? 0,
    orderSettleList: [],

    status: OrderStatus.waitPay,
    payStatus: 0,
    onlinePay: 1,
    payWay: oneOf(Number(bill.payWay) || 0, Object.values(PayWay)),
    sendType,
    sendStatus: -4,
    hasWork: 0,
    refundLog: 0,
    ...deliveryOf(bill, shown),
    remark: String(bill.remark ?? ''),

    goodsPrice,
    orderPrice,
    realPrice: orderPrice,
    actPrice: yuan(orderPrice - cash) || orderPrice,
    tkPrice: 0,
    nextDayTkPrice: 0,
    sendCost,
    serviceFee: 0,
    labourCost: 0,
    // What is asked beyond the goods and the freight pays for the work of packing.
    packingFee: yuan(askedFee + Math.max(0, orderPrice - due)),
    discountAmount: Math.max(0, yuan(due - orderPrice)),
    remainDebtPrice: 0,
    cash,
    mainPay: yuan(orderPrice - cash),

    addTime,
    payTime: notPaidTime,
    outTime: '',
    deadline: Math.floor(now().getTime() / 1000) + patience,
    adminId: staff.id,
    adminName: staff.name,
    getStaffId: biller.id,
    getStaffName: biller.name,
    ...lines,
    salt: newSalt(),
    getGoods: Number(bill.getGoods) ? 1 : 0,
    unitCosts: costsNow(shop, lines),
    terms: termsOf(bill, customer),
  }

  shop.orders.push(order)
  moveLines(shop, order, -1, byOrder(order, '销售出库', staff.name))
  if (packet) Object.assign(packet, { status: 1, orderId: id })
  if (Number(bill.needWork) === 1) makeTasks(shop, order, String(bill.flowerNum ?? ''))
  if (isCustomersOwn(bill)) notify(shop.id, { type: 'new_order', orderId: id })

  if (hasPay === 1 || (hasPay === 0 && cash === orderPrice)) {
    const payWay = hasPay === 1 ? shopPayWay(bill.payWay) : PayWay.cash
    settlePayment(shop, order, { paid: order.mainPay, payWay, staffName: staff.name })
  }
  if (hasPay === 2) putOnAccount(shop, order, staff.name)
  if (hasPay === 4) payFromBalance(shop, order, staff.name)
  if (Number(bill.callErrand) === 1 && sendType === SendType.runner && order.payStatus === 1) {
    callOrLeave(shop, order, bill)
  }
  return order
}

/** Calls the runner that the bill has chosen. One who can't come leaves the order waiting for another: the sale stands. */
function callOrLeave(shop: ShopBooks, order: HeldOrder, bill: SentBill) {
  try {
    const weight = Number(bill.weight) || 1
    const quote = quotes(shop, order, weight).find(({ en_name }) => en_name === bill.deliveryPlatform)
    const wish = { pickupTime: String(bill.pickupTime ?? ''), remark: String(bill.deliveryRemark ?? '') }
    callRunner(shop, order, quote ?? refuse('该平台暂无运力'), { weight, ...wish })
  } catch (reason) {
    if (!(reason instanceof Refusal)) throw reason
    order.sendStatus = -2
  }
}

/**
 * Replaces an unpaid order's flower materials. What it held before keeps the price that was agreed on; the discounts are
 * worked out anew, and a red packet that the order no longer reaches goes back.
 */
export function replaceItems(shop: ShopBooks, order: HeldOrder, product: unknown, staffName: string) {
  if (order.status === OrderStatus.cancelled) refuse('订单已取消，不能改花材')
  if (order.status !== OrderStatus.waitPay) refuse('订单已付款，不能改花材')
  const before = order.itemInfoList
  const { itemInfoList } = readLines(shop, { orderType: 2, product })
  if (!itemInfoList.length) refuse('请选择花材')
  refuseDeleted(shop, itemInfoList, before)
  checkStock(shop, { goodsInfoList: [], itemInfoList }, before)
  for (const line of itemInfoList) {
    const agreed = before.find(({ itemId, unitType }) => itemId === line.itemId && unitType === line.unitType)
    if (!agreed) continue
    Object.assign(line, { unitPrice: agreed.unitPrice, price: yuan(agreed.unitPrice * line.num) })
    // With the colours that were picked for just so many.
    if (agreed.num === line.num) line.name = agreed.name
  }
  const cause = byOrder(order, '修改订单', staffName)
  moveLines(shop, { goodsInfoList: [], itemInfoList: before }, 1, cause)
  moveLines(shop, { goodsInfoList: [], itemInfoList }, -1, cause)

  const dueNow = () => priceWith(yuan(order.goodsPrice + order.sendCost), order.hbAmount)
  const byTerms = () => discounted(shop, order.terms, dueNow(), bundlesOn(order))
  // What was agreed on beside the discounts stays: the work of packing, a rounded sum.
  const agreed = order.orderPrice - byTerms()
  order.itemInfoList = itemInfoList
  order.unitCosts = costsNow(shop, order)
  order.goodsPrice = linesTotal(order)
  const packet = shop.redPackets.find(({ id }) => id === order.hbId)
  if (packet && !fitsBill(packet, order.goodsPrice + order.sendCost, soldLines(shop, order))) {
    returnPacket(shop, order)
    Object.assign(order, { hbId: 0, hbAmount: 0 })
  }
  const due = dueNow()
  const orderPrice = Math.max(0.01, yuan(byTerms() + agreed))
  const { cash } = order
  if (cash && cash >= orderPrice) refuse(`已收现金¥${cash}，改后只要¥${orderPrice}，请取消后重新开单`)
  Object.assign(order, {
    orderPrice,
    realPrice: orderPrice,
    mainPay: yuan(orderPrice - cash),
    actPrice: yuan(orderPrice - cash),
    packingFee: Math.max(0, yuan(orderPrice - due)),
    discountAmount: Math.max(0, yuan(due - orderPrice)),
  })
}
