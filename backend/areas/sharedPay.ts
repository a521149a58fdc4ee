import { orderApi } from '../../src/api/order'
import { PayWay, sendTypeFromForm } from '../../src/records/order'
import { amountOf, shortTexts } from '../orders/bill'
import { onOpen, refuse } from '../on'
import { findOrder } from '../orders/orders'
import { mustKnow } from '../people/guesses'
import { once } from '../once'
import { checkPassword } from '../people/passwords'
import { payFromBalance, settlePayment } from '../orders/payment'
import { createOrder } from '../orders/sale'
import { deliveryFields } from '../orders/shipping'
import type { Staff } from '../../src/records/shop'
import { shopNamed } from '../people/shops'
import type { HeldOrder, ShopBooks } from '../shop'
import { askPayment, onPaid } from './cashier'
import { shopTitle } from './shop'

type Payer = Pick<Staff, 'id' | 'name'>

/** Whoever has scanned a shop's code pays that shop, with a login anywhere or without one. */
const payee = (store: string | undefined, shop: ShopBooks | undefined): ShopBooks =>
  shopNamed(store, shop) ?? refuse('门店不存在')

onOpen(orderApi.orderRelate, ({ store }, { shop }) => {
  const paid = payee(store, shop)
  return { shop: { id: paid.id, name: shopTitle(paid) } }
})

/** Anybody may send this: beside the amount it only tells where to deliver. */
function newOrder(shop: ShopBooks, sent: Record<string, any>, customId: number, payer: Payer): HeldOrder {
  const delivery = shortTexts(sent, [...deliveryFields, 'anonymity'])
  // Guests start without a city: what is to be delivered mostly stays in town.
  const { province, city } = shop.info
  if (delivery.address && !delivery.city) Object.assign(delivery, { province, city })
  const sendType = sendTypeFromForm(sent.sendType ?? 1)
  const getGoods = sent.sendType === undefined ? 1 : 0
  const bill = { ...delivery, zjGathering: 1, modifyPrice: sent.prePrice, customId, hasPay: 0, sendType, getGoods }
  return Object.assign(createOrder(shop, payer, bill), { byCode: true })
}

interface Asked {
  id: number
  wish: string
  payment?: ReturnType<typeof askPayment>
}

/** Nobody of the shop has taken the money. */
const stranger: Payer = { id: 0, name: '' }

onOpen(orderApi.fastPay, (sent, { shop: own, staff, account, origin }) => {
  const shop = payee(sent.store, own)
  const amount = amountOf(sent.prePrice)
  const payer = account && shop.customers.find(({ mobile }) => mobile === account.mobile)
  const byBalance = Number(sent.payWay) === PayWay.balance
  if (byBalance) {
    if (!account) return refuse('请先登录')
    if (!account.payPassword) refuse('请先设置支付密码')
    mustKnow(
      'payPassword',
      account.id,
      () => checkPassword(sent.payPassword ?? '', account.payPassword),
      '支付密码错误',
    )
  }

  const taker = staff && shop === own ? staff : stranger
  const wish = [amount, ...Object.values(shortTexts(sent, deliveryFields))].join()
  const make = (): Asked => ({ id: newOrder(shop, sent, payer?.id ?? 0, taker).id, wish, payment: undefined })
  // It stays in the shop's books for a month.
  const requestId = sent.requestId?.slice(0, 100)
  const held = once({ shop }, requestId, make)
  // Until something has been paid, another amount or place is another order.
  if (held.wish !== wish && findOrder(shop, held.id).payStatus !== 1) Object.assign(held, make())
  const order = findOrder(shop, held.id)
  if (order.payStatus === 1) {
    return byBalance && held.wish === wish ? undefined : refuse(`这笔已经付过款了：¥${order.orderPrice}`)
  }
  if (byBalance && (payer?.balance ?? 0) < amount) refuse('余额不足')
  if (byBalance) return payFromBalance(shop, order, '')
  const wanted = { kind: 'fastPay', recordId: order.id, title: `向${shopTitle(shop)}付款`, amount: order.mainPay }
  // Whoever goes back and pays after all leaves no second one open.
  if (held.payment?.testPayment.amount !== order.mainPay) held.payment = askPayment({ shop, origin, staff }, wanted)
  return held.payment
})

onPaid('fastPay', (shop, { recordId, amount }) =>
  settlePayment(shop, findOrder(shop, recordId), { paid: amount, payWay: PayWay.wechat, staffName: '', online: true }),
)
