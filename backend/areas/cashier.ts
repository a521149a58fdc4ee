import { randomBytes } from 'node:crypto'
import { cashierApi, type TestPayment } from '../../src/api/cashier'
import { moneyText } from '../../src/utils/money'
import { app } from '../app'
import { type Caller, type Guest, onOpen, refuse } from '../on'
import { type ShopBooks, state, stored } from '../shop'
import { testPage } from '../testPage'
import { nowText } from '../time'

/** A payment that an outside company would take. Here it is played through: no money moves, the books do. */
interface Payment extends TestPayment {
  kind: string
  recordId: number
  /** Where whoever asked has chosen one. */
  payWay?: number
  paid: boolean
  /** In which hour it was asked for by somebody who isn't of the shop, such as "2026-03-08 12". */
  guestsHour?: string
}

const payments = stored('testPayments', (): Payment[] => [])

type Booking = (shop: ShopBooks, payment: { recordId: number; amount: number; payWay?: number }) => void

const bookings = new Map<string, Booking>()

/** Books what a payment of this kind has paid for, once: `onPaid('recharge', (shop, { recordId, amount }) => …)`. */
export function onPaid(kind: string, book: Booking) {
  bookings.set(kind, book)
}

/** So many payments of an hour may guests leave open: each stays in the shop's books, most with an order. */
const mostOfGuests = 200

function hourOfGuests(shop: ShopBooks): string {
  const hour = nowText().slice(0, 13)
  const open = payments(shop).filter(({ guestsHour, paid }) => guestsHour === hour && !paid)
  return open.length < mostOfGuests ? hour : refuse('付款的人太多，请稍后再试，或请店员收款')
}

/**
 * Prepares a payment; its result belongs into the reply's `data`. `testPayment` is what the app's payment bridge takes
 * (src/platform/payment.ts), `payUrl` a cashier page for a web view.
 */
export function askPayment(
  { shop, origin, staff }: Pick<Caller, 'shop' | 'origin'> & Pick<Guest, 'staff'>,
  wanted: { kind: string; recordId: number; title: string; amount: number; payWay?: number },
) {
  const payment: Payment = { id: randomBytes(16).toString('base64url'), ...wanted, paid: false }
  if (!shop.staff.some(({ id }) => id === staff?.id)) payment.guestsHour = hourOfGuests(shop)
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
