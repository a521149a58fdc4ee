/*
 * Asks a supplier for money back on a paid purchase, and takes such a request back while it is
 * undecided. A claim lives in its purchase's `claims`, so finding one means searching the
 * purchases. Making and withdrawing mirror each other: both change the claim inside `withDebt` and
 * then call `moveClaimed`, with -1 for making and 1 for withdrawing.
 */
import { OrderStatus } from '../../src/records/order'
import { ClaimStatus, type ClaimForm, finalPrice } from '../../src/records/purchase'
import { day } from '../../src/utils/date'
import { yuan } from '../../src/utils/money'
import { listOf, moneyOf, oneOf, refuse } from '../on'
import { ruleOf, supplierOf } from '../people/suppliers'
import { pictureKey } from '../phone/uploads'
import { newId, type ShopBooks } from '../shop'
import { now, nowText } from '../time'
import { isCleared } from './clears'
import {
  amountsOf,
  type HeldClaim,
  type HeldLine,
  type HeldPurchase,
  purchases,
  refundNumOf,
  withDebt,
} from './purchases'
import { moveClaimed } from './stockIn'

/**
 * Whether money can be asked back for a purchase. A booking is settled by what arrives, and a bill that was paid settles
 * for good.
 */
export const takesClaims = (shop: ShopBooks, purchase: HeldPurchase): boolean =>
  !purchase.book &&
  !purchase.byHand &&
  !isCleared(shop, purchase.id) &&
  ruleOf(supplierOf(shop, purchase)).afterSale === 1

/** The flowers that go back, each at most as often as it is still there. */
function linesOf(purchase: HeldPurchase, product: unknown): HeldClaim['itemList'] {
  // Keyed by the purchase's own line, so that several sent rows for one line add up before they
  // are held against what is left.
  const counts = new Map<HeldLine, number>()
  for (const sent of listOf<Record<'productId' | 'unitType' | 'unitPrice' | 'num', unknown>>(product)) {
    const num = moneyOf(sent.num, '请填写数量')
    const lines = purchase.product.filter(
      ({ productId, xhUnitType }) => productId === Number(sent.productId) && xhUnitType === Number(sent.unitType),
    )
    // Zero counts and flowers that are not on the purchase are skipped; only if nothing remains
    // does the claim fail.
    if (!num || !lines.length) continue
    const after = (line: HeldLine) => yuan((counts.get(line) ?? 0) + num)
    const atPrice = lines.filter(({ xhUnitPrice }) => xhUnitPrice === Number(sent.unitPrice))
    // Lines at the sent price are tried first, then the others of that flower and unit. A sent row
    // is not split: if 6 can still go back on the only line, 4 and then 3 are refused, as 7 is
    // more than 6.
    const line =
      [...atPrice, ...lines].find((row) => after(row) <= yuan(row.xhNum - refundNumOf(purchase, row))) ??
      refuse(`${lines[0]!.name} 超过可退数量`)
    counts.set(line, after(line))
  }
  if (!counts.size) refuse('请选择商品')
  // Names and prices are copied from the purchase, not from the form; `xhNum` is here the number
  // going back.
  return [...counts].map(([line, xhNum]) => {
    const { productId, ghsProductId, name, cover, xhUnitType, xhUnitName, xhUnitPrice } = line
    return { productId, ghsProductId, name, cover, xhUnitType, xhUnitName, xhUnitPrice, xhNum }
  })
}

/** Asks the supplier for money back. It counts at once, so that nothing is claimed twice. */
export function makeClaim(
  shop: ShopBooks,
  purchase: HeldPurchase,
  form: { [Field in keyof ClaimForm]?: string },
  shopAdminName: string,
): HeldClaim {
  // These checks cover the same ground as `takesClaims`, but each has its own words for the buyer,
  // and the payment is checked as well.
  const { status, payStatus, payTime } = purchase
  const rule = ruleOf(supplierOf(shop, purchase))
  if (status === OrderStatus.cancelled) refuse('订单已取消')
  if (status === OrderStatus.waitPay || payStatus !== 1) refuse('订单未付款')
  if (purchase.book) refuse('预订单多退少补，不能售后')
  if (isCleared(shop, purchase.id)) refuse('已结账的订单不能售后')
  if (purchase.byHand || rule.afterSale !== 1) refuse('该批发店不支持售后')

  const moneyOnly = oneOf(form.refundType, [1, 2]) === 2
  if (moneyOnly && rule.refundOnlyPrice !== 1) refuse('该批发店不支持仅退款')
  // A claim for money only carries no flowers.
  const itemList = moneyOnly ? [] : linesOf(purchase, form.product)
  // An empty price becomes 0, and 0 is refused like a missing one.
  const refundPrice = moneyOf(form.price || 0, '退款金额错误') || refuse('请填写退款金额')
  const left = finalPrice(amountsOf(purchase))
  if (refundPrice > left) refuse(`最多可退${left}元`)
  // Pictures after the ninth are dropped.
  const images = listOf(form.imgList)
    .slice(0, 9)
    .map((address) => pictureKey(String(address)))
  if (rule.refundMustImg === 1 && !images.length) refuse('请上传照片')

  const claim: HeldClaim = {
    id: newId(),
    addTime: nowText(),
    shopAdminName,
    book: 0,
    sameDay: payTime.startsWith(day(now())) ? 1 : 0,
    status: ClaimStatus.waiting,
    refundPrice,
    returnBalance: 0,
    hasReturn: 0,
    rejectReason: '',
    remark: String(form.remark ?? '').trim(),
    images,
    itemList,
  }
  // The claim is added inside the callback, not beforehand, so that `withDebt` itself carries out
  // the change.
  withDebt(shop, purchase, () => purchase.claims.push(claim), { event: '售后退款', staffName: shopAdminName })
  moveClaimed(shop, purchase, claim, -1, shopAdminName)
  return claim
}

export function findClaim(shop: ShopBooks, id: unknown) {
  for (const purchase of purchases(shop)) {
    const claim = purchase.claims.find((row) => row.id === Number(id))
    if (claim) return { purchase, claim }
  }
  return refuse('售后单不存在')
}

/** Takes a claim back that the supplier has not decided on. */
export function withdrawClaim(shop: ShopBooks, id: unknown, staffName: string) {
  const { purchase, claim } = findClaim(shop, id)
  // A claim withdrawn before gets its own message; the next check then catches whatever else is no
  // longer waiting.
  if (claim.status === ClaimStatus.withdrawn) refuse('申请已取消')
  if (claim.status !== ClaimStatus.waiting) refuse('批发店已处理，不能取消')
  // The claim stays in the list with a new status, so it can still be found.
  withDebt(shop, purchase, () => (claim.status = ClaimStatus.withdrawn), { event: '取消售后', staffName })
  moveClaimed(shop, purchase, claim, 1, staffName)
}
