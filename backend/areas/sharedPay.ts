import { orderApi } from '../../src/api/order'
import { PayWay, sendTypeFromForm } from '../../src/records/order'
import { amountOf, shortTexts } from '../orders/bill'
import { onOpen, refuse } from '../on'
import { findOrder } from '../orders/orders'
import { mustKnow } from '../people/guesses'
import { isDone, once } from '../once'
import { checkPassword } from '../people/passwords'
import { payFromBalance, settlePayment } from '../orders/payment'
import { createOrder } from '../orders/sale'
import { deliveryFields } from '../orders/shipping'
import { shopNamed } from '../people/shops'
import type { HeldOrder, ShopBooks } from '../shop'
import { askPayment, onPaid } from './cashier'
import { shopTitle } from './shop'

/** Whoever has scanned a shop's code pays that shop, with a login anywhere or without one. */
const payee = (store: string | undefined, shop: ShopBooks | undefined): ShopBooks =>
  shopNamed(store, shop) ?? refuse('门店不存在')

onOpen(orderApi.orderRelate, ({ store }, { shop }) => {
  const paid = payee(store, shop)
  return { shop: { id: paid.id, name: shopTitle(paid) } }
})

/** What somebody pays at a shop's code. It becomes an order with the money: who gives up leaves nothing in the books. */
interface Sale {
  bill: Record<string, unknown>
  /** Whoever of the shop has taken the money; 0 for nobody. */
  staffId: number
  requestId?: string
}

/** Anybody may send this: beside the amount it only tells where to deliver. */
function billOf({ info }: ShopBooks, sent: Record<string, any>, customId: number) {
  const delivery = shortTexts(sent, [...deliveryFields, 'anonymity'])
  // Guests start without a city: what is to be delivered mostly stays in town.
  if (delivery.address && !delivery.city) Object.assign(delivery, { province: info.province, city: info.city })
  const sendType = sendTypeFromForm(sent.sendType ?? 1)
  const getGoods = sent.sendType === undefined ? 1 : 0
  return { ...delivery, zjGathering: 1, modifyPrice: amountOf(sent.prePrice), customId, hasPay: 0, sendType, getGoods }
}

interface Sold {
  orderId: number
  wish: string
}

/** The page pays once: what it has paid is known by its name, which stays in the shop's books for a month. */
const soldBefore = (shop: ShopBooks, requestId?: string): Sold | undefined =>
  isDone({ shop }, requestId) ? once({ shop }, requestId, () => refuse('')) : undefined

function sell(shop: ShopBooks, { bill, staffId, requestId }: Sale): HeldOrder {
  const taker = shop.staff.find(({ id }) => id === staffId) ?? { id: 0, name: '' }
  const order = Object.assign(createOrder(shop, taker, bill), { byCode: true })
  once({ shop }, requestId, (): Sold => ({ orderId: order.id, wish: JSON.stringify(bill) }))
  return order
}

const refusePaid = (shop: ShopBooks, { orderId }: Sold) =>
  refuse(`这笔已经付过款了：¥${findOrder(shop, orderId).orderPrice}`)

onOpen(orderApi.fastPay, (sent, { shop: own, staff, account, origin }) => {
  const shop = payee(sent.store, own)
  const payer = account && shop.customers.find(({ mobile }) => mobile === account.mobile)
  const bill = billOf(shop, sent, payer?.id ?? 0)
  const amount = bill.modifyPrice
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

  const requestId = sent.requestId?.slice(0, 100)
  const sold = soldBefore(shop, requestId)
  if (sold) return byBalance && sold.wish === JSON.stringify(bill) ? undefined : refusePaid(shop, sold)
  const sale: Sale = { bill, staffId: shop === own ? staff!.id : 0, requestId }
  if (!byBalance) {
    return askPayment(
      { shop, origin },
      { kind: 'fastPay', recordId: 0, title: `向${shopTitle(shop)}付款`, amount, form: sale },
    )
  }
  if ((payer?.balance ?? 0) < amount) refuse('余额不足')
  return payFromBalance(shop, sell(shop, sale), '')
})

onPaid('fastPay', (shop, { amount, form }) => {
  const sale = form as Sale
  const sold = soldBefore(shop, sale.requestId)
  if (sold) refusePaid(shop, sold)
  settlePayment(shop, sell(shop, sale), { paid: amount, payWay: PayWay.wechat, staffName: '', online: true })
})
