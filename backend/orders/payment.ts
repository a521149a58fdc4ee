import { type ChargeReply, OrderStatus, PayWay, SendType, shopPayWays } from '../../src/records/order'
import { yuan } from '../../src/utils/money'
import { book, findCustomer, spendBalance, type Entry } from '../money/ledger'
import { oneOf, refuse } from '../on'
import { earnDividend } from './dividends'
import { extension } from './extension'
import { leaveShop } from './shipping'
import { makeTasks } from './tasks'
import { change, stored, type HeldOrder, type ShopBooks } from '../shop'
import { endOpenBills } from '../money/settlements'
import { moveMoney } from '../money/shopMoney'
import { notify } from '../phone/sockets'
import { nowText } from '../time'

const mustWaitForPayment = (order: HeldOrder) => {
  if (order.status === OrderStatus.cancelled) refuse('订单已取消')
  if (order.status !== OrderStatus.waitPay) refuse(order.payWay === PayWay.debt ? '订单已挂账' : '订单已付款')
}

const entryOf = (order: HeldOrder, event: string, staffName: string): Entry => ({
  event,
  staffName,
  capitalType: 0,
  relateId: order.id,
})

/** The order counts as sold: it goes on to be shipped, or is done when the customer takes it along. */
function sold(shop: ShopBooks, order: HeldOrder, staffName: string) {
  const paidAt = nowText()
  Object.assign(order, {
    status: OrderStatus.waitSend,
    payStatus: 1,
    payTime: paidAt,
    actPrice: order.orderPrice,
  })
  const { needWork, orderFlow } = extension(shop)
  const isCustomersOwn = order.fromType === 2
  if (isCustomersOwn && needWork && !order.hasWork) makeTasks(shop, order)
  const isTaken = order.sendType === SendType.pickUp && order.getGoods === 1
  if (isTaken || (isCustomersOwn && !orderFlow)) leaveShop(order, OrderStatus.complete)
  if (!order.customId) return
  const customer = findCustomer(shop, order.customId)
  const entry = entryOf(order, '订单消费', staffName)
  book(shop, customer, 'buyAmount', order.orderPrice, entry)
  // The balance has brought its growth when it was paid in.
  const fromBalance = order.payWay === PayWay.balance ? order.mainPay : 0
  book(shop, customer, 'growth', yuan(order.orderPrice - fromBalance), entry)
  book(shop, customer, 'integral', Math.floor(order.orderPrice), entry)
  earnDividend(shop, order)
  customer.buyNum += 1
  customer.lastBuyTime = customer.visitTime = paidAt
}

/** The ways in which customers pay the shop itself. */
export const shopPayWay = (value: unknown): number =>
  oneOf(
    value || PayWay.wechat,
    shopPayWays.map(({ id }) => id),
    '收款方式错误',
  )

interface Payment {
  /** What has come in beside the cash; any other sum than the order asks for is refused. */
  paid: number
  payWay: number
  staffName: string
  online?: boolean
}

/** The money is there. */
export function settlePayment(shop: ShopBooks, order: HeldOrder, { paid, payWay, staffName, online = false }: Payment) {
  mustWaitForPayment(order)
  if (paid !== order.mainPay) refuse(`应付${order.mainPay}元，实付${paid}元，不能入账`)
  order.payWay = payWay
  order.onlinePay = online ? 2 : 1
  if (payWay === PayWay.cash) Object.assign(order, { cash: order.orderPrice, mainPay: 0 })
  sold(shop, order, staffName)
  if (online) {
    const [event, capitalType] = order.byCode ? ['收款码收款', 79] : ['订单收款', 0]
    moveMoney(shop, 'balance', paid, { event, capitalType, relateId: order.id })
  }
  notify(shop.id, { type: 'money', amount: order.orderPrice, orderId: order.id })
}

/** The customer owes what has not been paid in cash. */
export function putOnAccount(shop: ShopBooks, order: HeldOrder, staffName: string) {
  mustWaitForPayment(order)
  if (!order.customId) refuse('订单没有客户，不能挂账')
  const customer = findCustomer(shop, order.customId)
  if (!customer.debt) refuse('该客户没有开通延期付款，不能挂账')
  order.payWay = PayWay.debt
  order.remainDebtPrice = order.mainPay
  book(shop, customer, 'debt', order.mainPay, entryOf(order, '订单挂账', staffName))
  sold(shop, order, staffName)
}

export function payFromBalance(shop: ShopBooks, order: HeldOrder, staffName: string) {
  mustWaitForPayment(order)
  if (!order.customId) refuse('订单没有客户，不能用余额')
  const entry = entryOf(order, '订单消费', staffName)
  spendBalance(shop, findCustomer(shop, order.customId), order.mainPay, entry)
  order.payWay = PayWay.balance
  sold(shop, order, staffName)
}

/** The customer pays what is still owed for an order, or a part of it. */
export function payDebt(shop: ShopBooks, order: HeldOrder, amount: number, staffName: string, settleId?: number) {
  const paid = yuan(Math.min(amount, order.remainDebtPrice))
  if (paid <= 0) refuse('订单没有欠款')
  order.remainDebtPrice = yuan(order.remainDebtPrice - paid)
  order.debtPaid = yuan((order.debtPaid ?? 0) + paid)
  const entry = entryOf(order, '结清挂账', staffName)
  book(shop, findCustomer(shop, order.customId), 'debt', -paid, { ...entry, settleId })
  endOpenBills(shop, order.id)
}

/** What the payment company answers to a charge. */
type ChargeResult = ChargeReply & { msg: string }

const success = (amount: number): ChargeResult => ({
  returnStatus: 'SUCCESS',
  returnCode: '000000',
  msg: '支付成功',
  amount,
})
const pending = (amount: number): ChargeResult => ({
  returnStatus: 'PENDING',
  returnCode: 'BBS10000',
  msg: '等待顾客确认支付',
  amount,
})
const failure = (msg: string): ChargeResult => ({ returnStatus: 'FAIL', returnCode: 'BBS16238', msg })

/** The pay codes that the demo knows; there is no real money here. */
export const demoPayCodes = { paid: '1001', refused: '1002', pendingThenPaid: '1003', pendingForEver: '1004' }

/** Charges that the customer has yet to confirm, by order. */
const openCharges = stored('openCharges', (): Record<number, { authCode: string; amount: number }> => ({}))

function settleCharge(shop: ShopBooks, order: HeldOrder, paid: number, staffName: string): ChargeResult {
  settlePayment(shop, order, { paid, payWay: PayWay.wechat, staffName, online: true })
  return success(paid)
}

/** Charges an order once: a closed one answers as it stands, whatever code is shown, and an open charge is looked up first. */
export function codePay(shop: ShopBooks, order: HeldOrder, authCode: string, staffName: string): ChargeResult {
  const before = verifyCharge(shop, order, staffName)
  if (before.returnStatus !== 'PENDING') return before
  delete openCharges(shop)[order.id]
  switch (authCode) {
    case demoPayCodes.paid:
      return settleCharge(shop, order, order.mainPay, staffName)
    case demoPayCodes.refused:
      return failure('顾客余额不足，请换一种方式支付')
    case demoPayCodes.pendingThenPaid:
    case demoPayCodes.pendingForEver:
      openCharges(shop)[order.id] = { authCode, amount: order.mainPay }
      return pending(order.mainPay)
    default:
      return failure('付款码无效，请顾客刷新后重试')
  }
}

/** Asks again whether the money for an order has come in. */
export function verifyCharge(shop: ShopBooks, order: HeldOrder, staffName: string): ChargeResult {
  if (order.status === OrderStatus.cancelled && !order.payStatus) return failure('订单已取消，没有收款')
  if (order.remainDebtPrice) return failure('订单已挂账，没有收款')
  if (order.payStatus === 1) return success(order.mainPay || order.orderPrice)
  const charge = openCharges(shop)[order.id]
  if (charge?.authCode === demoPayCodes.pendingThenPaid) {
    delete openCharges(shop)[order.id]
    return settleCharge(shop, order, charge.amount, staffName)
  }
  return charge ? pending(charge.amount) : { ...pending(order.mainPay), returnCode: '', msg: '还没有付款成功' }
}

/**
 * Something else than a pay code decides on the order now. What its customer has confirmed meanwhile counts, also when
 * that ends the matter; what they haven't can't be confirmed any more.
 */
export function closeCharge(shop: ShopBooks, order: HeldOrder, staffName: string) {
  change(() => verifyCharge(shop, order, staffName))
  delete openCharges(shop)[order.id]
}
