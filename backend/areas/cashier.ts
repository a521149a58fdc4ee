import { randomBytes } from 'node:crypto'
import { cashierApi, type TestPayment } from '../../src/api/cashier'
import { moneyText } from '../../src/utils/money'
import { app } from '../app'
import { onOpen, refuse, type Caller } from '../on'
import { type ShopBooks, state, stored } from '../shop'
import { testPage } from '../testPage'

/** A payment that an outside company would take. Here it is played through: no money moves, the books do. */
interface Payment extends TestPayment {
  kind: string
  recordId: number
  /** Where whoever asked has chosen one. */
  payWay?: number
  paid: boolean
}

const payments = stored('testPayments', (): Payment[] => [])

type Booking = (shop: ShopBooks, payment: { recordId: number; amount: number; payWay?: number }) => void

const bookings = new Map<string, Booking>()

/** Books what a payment of this kind has paid for, once: `onPaid('recharge', (shop, { recordId, amount }) => …)`. */
export function onPaid(kind: string, book: Booking) {
  bookings.set(kind, book)
}

/**
 * Prepares a payment; its result belongs into the reply's `data`. `testPayment` is what the app's payment bridge takes
 * (src/platform/payment.ts), `payUrl` a cashier page for a web view.
 */
export function askPayment(
  { shop, origin }: Pick<Caller, 'shop' | 'origin'>,
  wanted: { kind: string; recordId: number; title: string; amount: number; payWay?: number },
) {
  const payment: Payment = { id: randomBytes(16).toString('base64url'), ...wanted, paid: false }
  payments(shop).push(payment)
  const { id, title, amount } = payment
  return { testPayment: { id, title, amount }, payUrl: `${origin}/test-cashier/${id}` }
}

function findPayment(id = '') {
  for (const shop of state.shops) {
    const payment = payments(shop).find((one) => one.id === id)
    if (payment) return { shop, payment }
  }
}

// Whoever holds the payment's number may pay it, as at any cashier.
onOpen(cashierApi.payTest, ({ id }) => {
  const { shop, payment } = findPayment(id) ?? refuse('支付单不存在')
  // The same again, after a lost answer.
  if (payment.paid) return
  bookings.get(payment.kind)!(shop, payment)
  payment.paid = true
})

app.get('/test-cashier/:id', (c) => {
  const payment = findPayment(c.req.param('id'))?.payment
  if (!payment) return c.notFound()
  return c.html(
    testPage({
      title: '测试收银台',
      note: '演示环境，不会真的扣款',
      subject: payment.title,
      figure: `¥${moneyText(payment.amount)}`,
      button: '模拟付款',
      done: '已付款',
      isDone: payment.paid,
      path: cashierApi.payTest.path,
    }),
  )
})
