/*
 * Builds up the money side between the shop and its suppliers: recharges and a refund at 501,
 * debts and bills at 503, and a supplier that was deleted while still owed. Purchases are made on
 * debt, gathered into a bill by makeClear and settled by payClear. The steps are dated with at,
 * and their order counts, because owing and the page parameters read whatever is on the books when
 * they are called.
 */
import { PayWay } from '../../../src/records/order'
import { ClearStatus } from '../../../src/records/supplierAccount'
import { newSupplier } from '../../people/suppliers'
import { bookAccount } from '../../purchases/account'
import { clearPrice, clears, makeClear, payClear } from '../../purchases/clears'
import { payPurchase } from '../../purchases/ordering'
import { owing, payIn, purchases } from '../../purchases/purchases'
import { askRecharge, supplierRecharges, takeRecharge } from '../../purchases/recharges'
import { newId, type ShopBooks } from '../../shop'
import { at } from '../../time'
import { dateAgo } from '../random'
import { buyers, openWith, seed } from '../seeds'
import { arrived, order, send, supplierOf } from './purchases'

const debt = { payWay: PayWay.debt }

/** After all that was bought there: a log is read by its times. Paid, paid with something on top, handed back, and one that nobody has paid. */
function recharges(shop: ShopBooks, staffName: string) {
  const { id: ghsId } = supplierOf(shop, 501)
  // This only files the request; the money counts as received once takeRecharge is called on it.
  const ask = (amount: number, payWay: number, own: object = {}) =>
    askRecharge(shop, { ghsId, amount, payWay, staffName, ...own })
  at(dateAgo(1, 16, 40), () => {
    takeRecharge(shop, ask(500, PayWay.alipay))
    takeRecharge(shop, ask(20, PayWay.wechat, { onlinePay: 1, rechargeType: 1, remark: '充500送20' }))
  })
  const wrong = at(dateAgo(1, 17, 5), () => {
    const made = ask(300, PayWay.wechat)
    takeRecharge(shop, made)
    return made
  })
  // The refund has two halves that belong together: the mark on the recharge, and a booking of
  // -300 that points back to it through relateId.
  at(dateAgo(1, 17, 30), () => {
    wrong.refundStatus = 1
    bookAccount(shop, ghsId, -300, { event: '充值退款', capitalType: 82, relateId: wrong.id, staffName })
  })
  // Asked for but not taken, which leaves one recharge open.
  at(dateAgo(0, 5, 58), () => ask(200, PayWay.wechat))
}

/** Bills that were paid, given up and are open; an order that is paid in part; two that were placed together. */
function debts(shop: ShopBooks, staffName: string) {
  const green = supplierOf(shop, 503)
  at(dateAgo(1, 15, 20), () => {
    const made = order(shop, green, { 绿萝: 4 })
    payPurchase(shop, made, debt)
    arrived(send(made))
    // The bill is made from this purchase alone, and clearPrice then supplies the amount that
    // settles it.
    const bill = makeClear(shop, green.id, [made], staffName)
    const thirdPayNo = `42000${bill.orderSn.slice(2)}`
    payClear(shop, bill, clearPrice(shop, bill), { payWay: PayWay.wechat, onlinePay: 2, thirdPayNo })
  })
  // Comes before the two orders below, so the 60 can only go towards what was owed until then.
  at(dateAgo(1, 15, 40), () => payIn(shop, green.id, 60, { event: '线下付款', remark: '现金交给送货司机', staffName }))
  // One id for both purchases is what makes them a merged order.
  const mergeId = newId()
  at(dateAgo(1, 16, 15), () => {
    for (const name of ['多肉拼盘', '虎皮兰']) {
      payPurchase(shop, order(shop, green, { [name]: 3 }, { mergeId }), debt)
    }
  })
  // Read after the merged orders were placed, so that they can be part of it.
  const owed = owing(shop, green.id)
  // Cancelled at once, because the next bill takes the first purchase of the same list again.
  at(dateAgo(1, 17, 0), () => (makeClear(shop, green.id, owed.slice(0, 2), staffName).status = ClearStatus.cancelled))
  makeClear(shop, green.id, owed.slice(0, 1), staffName)
}

/** Taken off the list with money still owed. */
function deleted(shop: ShopBooks) {
  const name = '城北花市三排二十六号李记鲜花批发（老店）'
  const supplier = newSupplier(newId(), { name, telephone: '13900000510', live: 0, grantsDebt: 1 })
  shop.suppliers.push(supplier)
  at(dateAgo(20, 6, 0), () => {
    const made = order(shop, supplier, { 向日葵: 3 })
    payPurchase(shop, made, debt)
    arrived(send(made))
  })
  // Set last, after the purchase has been ordered and has arrived.
  supplier.delStatus = 1
}

seed(
  'supplierMoney',
  (shop) => {
    const { name } = shop.staff[0]!
    recharges(shop, name)
    debts(shop, name)
    deleted(shop)
  },
  buyers,
)

/**
 * The supplier's id is given under two names, so one set of parameters serves several pages.
 */
const account = (shop: ShopBooks) => {
  const { id, salt } = supplierOf(shop, 501)
  return { id, ghsId: id, salt }
}
const unpaid = (shop: ShopBooks) => ({ id: purchases(shop).findLast(({ payStatus }) => payStatus === 0)!.id })
const openBill = (shop: ShopBooks) => ({ id: clears(shop).at(-1)!.id })

// The merge page searches from the end for a purchase with a mergeId, and so depends on the pair
// placed in debts.
openWith({
  '/admin/ghs/balanceChange': account,
  '/admin/ghs/rechargeChange': account,
  '/admin/ghs/debtChange': (shop) => ({ ghsId: supplierOf(shop, 503).id }),
  '/admin/ghs/pay': account,
  '/admin/ghs/result': account,
  '/pagesPurchase/wechatPay': unpaid,
  '/pagesPurchase/aliPay': unpaid,
  '/pagesPurchase/appPay': (shop) => ({ orderSn: supplierRecharges(shop).at(-1)!.orderSn }),
  '/pagesPurchase/gathering': (shop) => ({ id: supplierOf(shop, 503).id }),
  '/pagesPurchase/gatherPay': openBill,
  '/pagesPurchase/gatherAliPay': openBill,
  '/pagesPurchase/gatherResult': openBill,
  '/pagesPurchase/mergeOrder': (shop) => ({ mergeId: purchases(shop).findLast(({ mergeId }) => mergeId)!.mergeId }),
})
