/*
 * Turns a buyer's cart form into a placed purchase, or into an answer saying why it cannot be
 * placed as sent. `order` leads: it has the rows read afresh from the wholesaler's shelf, cuts
 * them to the stock, checks the purchase limits, prices what is left and hands the lines to
 * `placePurchase`. The form supplies counts and choices, while the sums are worked out here and
 * compared with the one the buyer saw. Obstacles end in `refuse`, except a shortage or a broken
 * limit, which come back as data.
 */
import { calcShopMeetCutSave } from '../../src/records/order/discounts'
import { OrderStatus, SendType } from '../../src/records/order'
import type { LimitBreach, PurchaseForm, PurchaseFormLine, ShortPurchase } from '../../src/records/purchaseForm'
import {
  couponDiscount,
  isFirstLevel,
  hasOwnMethods,
  purchaseCosts,
  refusalOf,
  type SupplierMethod,
} from '../../src/records/purchaseTerms'
import type { Supplier } from '../../src/records/supplier'
import type { Row } from '../../src/selection'
import { carriedWeight, lineTotal, totals } from '../../src/selection/money'
import { lists } from '../../src/selection/profiles'
import { exceedsStock, merge, number } from '../../src/selection/rows'
import { yuan } from '../../src/utils/money'
import { isCouponUsable, shopCoupons } from '../money/shopCoupons'
import { countOf, listOf, moneyOf, oneOf, Refusal, refuse } from '../on'
import { pickedColours } from '../orders/billLines'
import { deliveryMethods } from '../orders/deliveryMethods'
import { shopOfSupplier } from '../people/suppliers'
import type { ShopBooks } from '../shop'
import { findMaterial } from '../stock/stock'
import { nowText } from '../time'
import { placePurchase, type WantedLine } from './ordering'
import { amountsOf, type HeldPurchase, purchases } from './purchases'
import { rideAhead, rideOf } from './runner'
import { limitStandings, showShelf } from './shelf'

type Sent = { [Field in keyof PurchaseForm]?: string }

/** The ways of delivery that a wholesaler offers its buyers, in their codes. */
export function methodsOf(supplier: Supplier): SupplierMethod[] {
  const wholesaler = shopOfSupplier(supplier)
  if (!wholesaler || !hasOwnMethods(supplier)) return []
  // The list is indexed by the wholesaler's code, and codes 1 and 2 trade places: 1 picks
  // `refused`, which is 2, and 2 picks `packing`, which is 1. A code outside the list falls back
  // to `fee`.
  const [fee, refused, packing] = [0, 2, 1]
  return deliveryMethods(wholesaler).map(({ name, style, status, sort, calcType, ...terms }) => ({
    name,
    style,
    status,
    sort,
    calcType,
    minAmount: terms.minAmount,
    minNum: terms.minNum,
    unMeet: [fee, refused, packing][terms.unMeet] ?? fee,
    unMeetFee: terms.unMeetFee,
    explains: terms.explains,
    reduceRules: terms.reduceRules,
  }))
}

/** A cart as it was sent, at the prices that the storefront shows this buyer now. */
export function readRows(
  shop: ShopBooks,
  supplier: Supplier,
  sent: { id: unknown; bigCount: unknown; smallCount: unknown }[],
): readonly Row[] {
  const wholesaler = shopOfSupplier(supplier) ?? refuse('这家批发店不能在线下单')
  const show = showShelf(shop, supplier, wholesaler)
  const rows = sent.map(({ id, bigCount, smallCount }) => {
    const material = findMaterial(wholesaler, id)
    if (material.delStatus || material.frontHide) refuse(`${material.name}已下架，请返回修改`)
    // A missing or empty count becomes 0 before `countOf` sees it. The counts stand last so that
    // they win over fields of the same name from the shelf.
    return { ...show(material), bigCount: countOf(bigCount || 0), smallCount: countOf(smallCount || 0) }
  })
  // Rows without a count drop out before merging, so the result can be empty; `order` checks for
  // that.
  return merge(rows.filter(({ bigCount, smallCount }) => bigCount || smallCount))
}

/**
 * Stock in stems: 3 bundles of 10 and 4 loose stems make 34. A stock below zero counts as 0, so
 * `left` has no negative stock to deal out.
 */
const stemsLeft = ({ bigNum, smallNum, ratio }: Row) => Math.max(0, number(bigNum) * number(ratio) + number(smallNum))

/** As much of a row as the wholesaler still has. */
function left(row: Row): Row {
  // Bundles are served first and stems get the remainder. With 34 stems in stock at 10 a bundle, a
  // wish for 5 bundles and 6 stems becomes 3 bundles and 34 - 30 = 4 stems.
  const bigCount = Math.min(number(row.bigCount), Math.floor(stemsLeft(row) / row.ratio))
  const smallCount = Math.min(number(row.smallCount), stemsLeft(row) - bigCount * row.ratio)
  return { ...row, bigCount, smallCount }
}

/** What an order comes to. The page that was shown to the buyer adds up the same. */
function price(shop: ShopBooks, supplier: Supplier, rows: readonly Row[], form: Sent) {
  const book = Number(form.book) === 1
  const [sendType, transType] = [oneOf(form.sendType, [0, 1, 2, 3, 4]), oneOf(form.transType, [0, 1, 2, 3, 4, 5])]
  const profile = book ? lists.bookCart : lists.ghsCart
  // Bookings have no limits and, below, no delivery method, so the method's refusal cannot stop
  // them either. The limits must be known before `totals`, which prices the rows with them.
  const limits = book ? [] : limitStandings(shop, supplier, rows)
  const load = totals(rows, profile, limits)
  const method = book ? undefined : methodsOf(supplier).find(({ style, status }) => style === sendType && status === 1)
  const refusal = method && refusalOf(method, load)
  if (refusal) refuse(refusal)

  const rides = sendType === SendType.runner && !(book && isFirstLevel(supplier))
  const [platform, weight] = [form.deliveryPlatform, carriedWeight(rows)]
  const ride = !rides
    ? undefined
    : book
      ? rideAhead(shop, supplier, weight)
      : rideOf(shop, supplier, weight, { platform, method })
  const costs = purchaseCosts(supplier, { sendType, transType, book, ride, method }, load)
  // Delivery and packing are part of this sum, so the coupon is set against them too, although its
  // minimum is measured on the goods alone.
  const full = yuan(load.price + costs.sendCost + costs.packCost)

  const hbId = Number(form.hbId) || 0
  const coupon = book || !hbId ? undefined : shopCoupons(shop).find(({ id }) => id === hbId)
  // A coupon that was sent but cannot be used refuses the order instead of silently raising its
  // price. Bookings ignore the coupon number.
  if (hbId && !book && !(coupon && isCouponUsable(coupon, supplier.id, load.price))) {
    // Asking again with an endless sum tells the two reasons apart: if the coupon would do then,
    // only the minimum is missing.
    const asksForMore = coupon && isCouponUsable(coupon, supplier.id, Infinity)
    const goods = Number(form.direct) === 1 ? '剩余' : '商品'
    refuse(asksForMore ? `${goods}不满${coupon.miniCost}元，这个红包不能用` : '红包已失效，请重新选择')
  }
  const discountAmount = couponDiscount(coupon?.amount ?? 0, full)
  const total = yuan(full - discountAmount)
  return { book, sendType, transType, limits, load, profile, costs, coupon, discountAmount, total }
}

/** What is left may not be enough for an order of its own; the buyer reads why on taking it. */
function restPrice(...of: Parameters<typeof price>): number | undefined {
  try {
    return of[2].length ? price(...of).total : undefined
  } catch (reason) {
    // Only refusals become "no price"; other errors are passed on so that real failures stay
    // visible.
    if (reason instanceof Refusal) return undefined
    throw reason
  }
}

/** Bundles and stems of a flower are two lines; the offers are for bundles. */
function linesOf({ profile, limits }: ReturnType<typeof price>, rows: readonly Row[], xj: unknown): WantedLine[] {
  const picks = listOf(xj)
  return rows.flatMap((row) => {
    const productId = Number(row.id)
    const [bundles, stems] = [number(row.bigCount), number(row.smallCount)]
    const ofStems = yuan(stems * number(row.smallPrice))
    // The bundles bear whatever offers and limits have done to the row. If the row comes to 95 and
    // 5 stems cost 1 each, 3 bundles get 90, or 30 apiece.
    const ofBundles = yuan(lineTotal(row, profile, limits) - ofStems)
    const own = picks.filter(({ ptItemId, list }) => {
      // A colour pick counts only if its numbers add up to exactly the bundles ordered; a pick for
      // 4 is left out when 3 are taken.
      const picked = listOf<{ num: unknown }>(list).reduce((sum, { num }) => sum + Number(num), 0)
      return Number(ptItemId) === row.itemId && picked === bundles
    })
    const colours = pickedColours({ xj: own }, { itemId: row.itemId })
    // A count of 0 yields no line, which also keeps the division from meeting zero. The total
    // travels along because a rounded unit price times the count may miss it.
    const line = (unitType: number, num: number, totalPrice: number): WantedLine[] =>
      num ? [{ productId, unitType, num, totalPrice, unitPrice: yuan(totalPrice / num), colours }] : []
    return [...line(0, bundles, ofBundles), ...line(1, stems, ofStems)]
  })
}

const mostUnpaid = 5

/** An unpaid purchase keeps flowers from all other buyers until its time is over. */
function mustHavePaid(shop: ShopBooks, { id }: Supplier) {
  // Purchases past their deadline are not counted, even if their status has not been changed to
  // cancelled yet.
  const open = purchases(shop).filter(
    ({ ghsId, status, book, deadline }) =>
      ghsId === id && status === OrderStatus.waitPay && !book && deadline > nowText(),
  )
  if (open.length >= mostUnpaid) refuse(`您在这家批发店有${mostUnpaid}单还没付款，请先付款或取消`)
}

/** Orders what a cart holds, or says what stands against it. */
export function order(
  shop: ShopBooks,
  supplier: Supplier,
  staffName: string,
  form: Sent,
): HeldPurchase | ShortPurchase | (LimitBreach & { msg: string }) {
  const book = Number(form.book) === 1
  if (!book) mustHavePaid(shop, supplier)
  const sent = listOf<PurchaseFormLine>(form.product)
  const wanted = readRows(
    shop,
    supplier,
    sent.map(({ productId: id, bigNum: bigCount, smallNum: smallCount }) => ({ id, bigCount, smallCount })),
  )
  if (!wanted.length) refuse('请选择花材')
  // The `trim` on `wlName` further down relies on this check.
  if (Number(form.sendType) === SendType.logistics && !form.wlName?.trim()) refuse('请填选物流')

  // Bookings are not held against the stock, so for them `rest` is simply `wanted`.
  const short = book ? [] : wanted.filter((row) => exceedsStock(row, row.bigCount, row.smallCount))
  const rest = short.length ? wanted.map(left).filter((row) => row.bigCount || row.smallCount) : wanted

  // Limits are tested on what the stock allows, so a row that was cut may pass. Rows with a
  // special price are not stopped here; their limits go into the pricing instead.
  const broken =
    !book &&
    limitStandings(shop, supplier, rest).find(({ specialPrice, reachLimitBuyNum }) => !specialPrice && reachLimitBuyNum)
  if (broken) {
    const { id: productId, limitBuy, exceedNum, currentBuyNum } = broken
    const name = wanted.find(({ id }) => id === productId)?.name
    return { msg: `${name}累计已超出限购数`, productId, limitBuy, exceed: yuan(exceedNum + currentBuyNum) }
  }

  // Without `direct` set to 1 a shortage places nothing: the buyer gets the lacking flowers and
  // the price of the rest. Sending the form again with 1 orders that rest.
  if (short.length && Number(form.direct) !== 1) {
    // The stock is told in the unit that was asked for: 34 stems at 10 a bundle read as 3 if
    // bundles were wanted, as 34 if only stems were.
    const lackList = short.map((row) => ({
      name: String(row.name),
      stock: row.bigCount ? Math.floor(stemsLeft(row) / row.ratio) : stemsLeft(row),
    }))
    return { hasLackError: 1, lackList, restPrice: restPrice(shop, supplier, rest, form) }
  }
  if (!rest.length) refuse('这些花材都卖完了，请返回修改')

  const priced = price(shop, supplier, rest, form)
  const { sendType, transType, load, costs, coupon, discountAmount, total } = priced
  // Somebody has agreed to the sum that was shown.
  if (form.shownPrice !== undefined && moneyOf(form.shownPrice) !== total) {
    refuse(`金额有变动，现在是¥${total}，请核对后再提交`)
  }
  // The fields given here replace the defaults in `placePurchase`. The discount is passed only
  // when above zero, so otherwise its zeros stand.
  const purchase = placePurchase(shop, supplier, staffName, linesOf(priced, rest, form.xj), {
    ...costs,
    sendType,
    transType,
    book: book ? 1 : 0,
    wlName: sendType === SendType.logistics ? form.wlName!.trim() : '',
    transPayType: !isFirstLevel(supplier) && sendType >= SendType.logistics ? 1 : 0,
    remark: form.remark?.trim() ?? '',
    sendTimeWant: form.sendTimeWant ?? '',
    reachDiscountPrice: load.saving,
    orderReachDiscountPrice: book
      ? 0
      : calcShopMeetCutSave(yuan(load.price - discountAmount), load.bigLength, supplier),
    ...(discountAmount > 0 && { discountAmount, discountType: 4 }),
  })
  // The purchase's number exists only now. `cancelPurchase` finds the coupon by it and frees it
  // again.
  if (coupon) coupon.purchaseId = purchase.id
  // The booking price is read from the finished purchase, so it has to be set after placing.
  if (book) Object.assign(purchase, { bookPrice: amountsOf(purchase).orderPrice, stockChange: 0 })
  return purchase
}
