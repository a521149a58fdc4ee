import { createHmac, randomBytes } from 'node:crypto'
import { cashierApi } from '../../src/api/cashier'
import { moneyText } from '../../src/utils/money'
import { app } from '../app'
import { type Caller, onOpen, refuse } from '../on'
import { newSalt, shopById, type ShopBooks, stored, storedForAll } from '../shop'
import { testPage } from '../testPage'

/** What is to be paid, and all that books it once the money is there. */
interface Wanted {
  kind: string
  recordId: number
  title: string
  amount: number
  /** Where whoever asked has chosen one. */
  payWay?: number
  /** What becomes a record with its payment. */
  form?: Record<string, any>
}

type Booking = (shop: ShopBooks, payment: Wanted) => void

const bookings = new Map<string, Booking>()

/** Books what a payment of this kind has paid for, once: `onPaid('recharge', (shop, { recordId, amount }) => …)`. */
export function onPaid(kind: string, book: Booking) {
  bookings.set(kind, book)
}

/** The seals of payments that have been made. */
const paidSeals = stored('paidAtCashier', (): string[] => [])

const secret = storedForAll('cashierSecret', () => randomBytes(32).toString('base64url'))
const sealOf = (text: string) => createHmac('sha256', secret()).update(text).digest('base64url')
const sealLength = 43

/**
 * Prepares a payment that an outside company would take; here it is played through: no money moves, the books do. Its
 * result belongs into the reply's `data`. `testPayment` is what the app's payment bridge takes (src/platform/payment.ts),
 * `payUrl` a cashier page for a web view.
 *
 * The payment's number holds all of it under a seal that only the backend can make. Nothing is kept until it is paid, so
 * strangers can ask for as many as they like, and keep nobody from paying.
 */
export function askPayment({ shop, origin }: Pick<Caller, 'shop' | 'origin'>, wanted: Wanted) {
  const whole = JSON.stringify({ ...wanted, shopId: shop.id, salt: newSalt() })
  const text = Buffer.from(whole).toString('base64url')
  const id = sealOf(text) + text
  const { title, amount } = wanted
  return { testPayment: { id, title, amount }, payUrl: `${origin}/test-cashier/${id}` }
}

function findPayment(id = '') {
  const [seal, text] = [id.slice(0, sealLength), id.slice(sealLength)]
  if (seal !== sealOf(text)) return undefined
  const { shopId, ...payment }: Wanted & { shopId: number } = JSON.parse(Buffer.from(text, 'base64url').toString())
  const shop = shopById(shopId)
  return shop && { shop, payment, seal, isPaid: paidSeals(shop).includes(seal) }
}

// Whoever holds the payment's number may pay it, as at any cashier.
onOpen(cashierApi.payTest, ({ id }) => {
  const { shop, payment, seal, isPaid } = findPayment(id) ?? refuse('支付单不存在')
  // The same again, after a lost answer.
  if (isPaid) return
  bookings.get(payment.kind)!(shop, payment)
  paidSeals(shop).push(seal)
})

app.get('/test-cashier/:id', (c) => {
  const found = findPayment(c.req.param('id'))
  if (!found) return c.notFound()
  const { payment, isPaid } = found
  return c.html(
    testPage({
      title: '测试收银台',
      note: '演示环境，不会真的扣款',
      subject: payment.title,
      figure: `¥${moneyText(payment.amount)}`,
      button: '模拟付款',
      done: '已付款',
      isDone: isPaid,
      path: cashierApi.payTest.path,
    }),
  )
})
