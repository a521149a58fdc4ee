import { orderApi } from '../../src/api/order'
import { PayWay, sendTypeFromForm } from '../../src/records/order'
import { amountOf } from '../orders/bill'
import { on, refuse, type Caller } from '../on'
import { findOrder } from '../orders/orders'
import { mustKnow } from '../people/guesses'
import { once } from '../once'
import { checkPassword } from '../people/passwords'
import { payFromBalance, settlePayment } from '../orders/payment'
import { createOrder } from '../orders/sale'
import type { HeldOrder } from '../shop'
import { askPayment, onPaid } from './cashier'
import { shopTitle } from './shop'

on(orderApi.orderRelate, (_, { shop }) => ({ shop: { ...shop.info, name: shopTitle(shop) } }))

function newOrder(sent: Record<string, any>, customId: number, { shop, staff }: Caller): HeldOrder {
  const { prePrice, payWay: _, payPassword: __, cash: ___, ...delivery } = sent
  const sendType = sendTypeFromForm(delivery.sendType ?? 1)
  const getGoods = delivery.sendType === undefined ? 1 : 0
  const bill = { ...delivery, zjGathering: 1, modifyPrice: prePrice, customId, hasPay: 0, sendType, getGoods }
  return createOrder(shop, staff, bill)
}

on(orderApi.fastPay, (sent, caller) => {
  const { shop, account } = caller
  const amount = amountOf(sent.prePrice)
  const payer = shop.customers.find(({ mobile }) => mobile === account.mobile)
  const byBalance = Number(sent.payWay) === PayWay.balance
  if (byBalance) {
    if (!account.payPassword) refuse('请先设置支付密码')
    mustKnow(
      'payPassword',
      account.id,
      () => checkPassword(sent.payPassword ?? '', account.payPassword),
      '支付密码错误',
    )
  }

  const orderId = once(caller, sent.requestId, () => newOrder(sent, payer?.id ?? 0, caller).id)
  const order = findOrder(shop, orderId)
  if (order.orderPrice !== amount) refuse('金额已改，请重新付款')
  if (order.payStatus === 1) return byBalance ? undefined : refuse('这笔已经付过款了')
  if (byBalance && (payer?.balance ?? 0) < amount) refuse('余额不足')
  if (byBalance) return payFromBalance(shop, order, '')
  return askPayment(caller, {
    kind: 'fastPay',
    recordId: order.id,
    title: `向${shopTitle(shop)}付款`,
    amount: order.mainPay,
  })
})

onPaid('fastPay', (shop, { recordId, amount }) =>
  settlePayment(shop, findOrder(shop, recordId), { paid: amount, payWay: PayWay.wechat, staffName: '', online: true }),
)
