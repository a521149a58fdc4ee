/*
 * Shapes held purchases and claims into the records for lists, for a purchase's own page and for
 * claims. Amounts and returned numbers are worked out on each call by amountsOf and refundNumOf,
 * so they follow the claims as they stand. Fields that shouldn't go out are taken off by
 * destructuring before the rest is spread; a field added to HeldPurchase or HeldClaim therefore
 * goes out unless it is named there too.
 */
import { OrderStatus } from '../../src/records/order'
import {
  ClaimStatus,
  type Claim,
  type ClaimDetail,
  type PurchaseDetail,
  type PurchaseRow,
} from '../../src/records/purchase'
import type { Supplier } from '../../src/records/supplier'
import { ClearStatus } from '../../src/records/supplierAccount'
import { yuan } from '../../src/utils/money'
import { total } from '../money/figures'
import { ruleOf, supplierOf } from '../people/suppliers'
import { storedPicture } from '../phone/uploads'
import type { ShopBooks } from '../shop'
import { secondsTo } from '../time'
import { takesClaims } from './claims'
import { clearsNow } from './clears'
import { amountsOf, canChange, type HeldClaim, type HeldPurchase, purchases, isCounted, refundNumOf } from './purchases'

/**
 * Unit type 0 counts bundles and 1 counts stems, the same split that stemsOf makes.
 */
const countOf = ({ product }: HeldPurchase, unitType: number): number =>
  total(
    product.filter(({ xhUnitType }) => xhUnitType === unitType),
    ({ xhNum }) => xhNum,
  )

/** A purchase as a row of a list. */
export function showRow(shop: ShopBooks, purchase: HeldPurchase): PurchaseRow {
  const { product: _, claims: __, track: ___, byHand: ____, ...held } = purchase
  // Purchases with the same mergeId are counted together, this one included; without a mergeId the
  // number is 0.
  const { mergeId } = held
  const { name, smallAvatar } = supplierOf(shop, purchase)
  return {
    ...held,
    ...amountsOf(purchase),
    ghsName: name,
    ghsAvatar: smallAvatar,
    bigNum: countOf(purchase, 0),
    smallNum: countOf(purchase, 1),
    mergeNum: mergeId ? purchases(shop).filter((row) => row.mergeId === mergeId).length : 0,
  }
}

/** How the money of claims has come back, in a word. */
function wayBack(claims: HeldClaim[]): string {
  // Refused and withdrawn claims have no say. The checks run from money returned to still waiting,
  // and one claim is enough: with one passed and one waiting, the answer is 待确认资金.
  const counted = claims.filter(isCounted)
  if (!counted.length) return '没有退款'
  if (counted.some(({ returnBalance }) => returnBalance)) return '已退回余额'
  if (counted.some(({ hasReturn }) => hasReturn)) return '已原路退回'
  return counted.some(({ status }) => status === ClaimStatus.passed) ? '待确认资金' : '待审核'
}

/** The bills by which a purchase on account was settled, or is about to be. */
const billsOf = (shop: ShopBooks, purchaseId: number) =>
  clearsNow(shop)
    .filter(({ status }) => status !== ClearStatus.cancelled)
    .flatMap(({ id: clearId, orderSn: clearSn, salt, purchases: held }) =>
      held.filter(({ id }) => id === purchaseId).map(({ amount }) => ({ clearId, clearSn, salt, amount })),
    )

/** How an order can be paid. A guest has no account at the supplier. */
function waysToPay({ status, deadline }: HeldPurchase, { balance, grantsDebt }: Supplier, guest: boolean) {
  // The countdown runs only while the order waits for payment; in other states it is 0, whatever
  // the deadline says.
  return {
    remainPayTime: status === OrderStatus.waitPay ? secondsTo(deadline) : 0,
    hasDebtPay: guest ? '0' : String(grantsDebt),
    showBalancePay: guest ? 0 : 1,
    balance: guest ? 0 : balance,
    customNetBalance: guest ? 0 : balance,
  }
}

/** A purchase with all that its own page tells; `guest` for whoever is only invited to pay it. */
export function showDetail(shop: ShopBooks, purchase: HeldPurchase, guest = false): PurchaseDetail {
  const { claims, track: _, byHand: __, product, ...held } = purchase
  const supplier = supplierOf(shop, purchase)
  const amounts = amountsOf(purchase)
  // A cancelled purchase can still have payStatus 1, so the status is checked as well.
  const isPaid = purchase.payStatus === 1 && purchase.status !== OrderStatus.cancelled
  // This is the debt on the whole account at the supplier: a balance of -120 gives 120. What this
  // one purchase still owes is remainDebtPrice, among the amounts.
  const owed = guest ? 0 : Math.max(0, -supplier.balance)
  return {
    ...held,
    ...amounts,
    afterSale: !guest && isPaid && takesClaims(shop, purchase) ? 1 : 0,
    afterSaleRule: ruleOf(supplier),
    canChange: !guest && canChange(purchase) ? 1 : 0,
    supplierId: supplier.id,
    ghsShopId: supplier.shopId,
    ghsSalt: guest ? '' : supplier.salt,
    ghsName: supplier.name,
    ghsMobile: supplier.telephone,
    ghsMobile2: supplier.telephone2,
    ghsFullAddress: supplier.fullAddress,
    customName: shop.info.merchantName,
    adminName: purchase.shopAdminName,
    remainDebtAmount: owed,
    showForPay: owed > 0 ? 1 : 0,
    orderClearList: guest ? [] : billsOf(shop, purchase.id),
    tkExplain: wayBack(claims),
    ...waysToPay(purchase, supplier, guest),
    kindNum: new Set(product.map(({ productId }) => productId)).size,
    bigNum: yuan(countOf(purchase, 0)),
    product: product.map((line) => {
      // The shown line loses ghsProductId, yet refundNumOf must get the full one, since isSameLine
      // compares that field.
      const { ghsProductId: _, ratio: __, ...shown } = line
      return { ...shown, refundNum: refundNumOf(purchase, line) }
    }),
  }
}

/**
 * Shared by the list and the single claim. A held claim has no orderSn of its own, so the purchase
 * lends it.
 */
function claimInfo({ orderSn }: HeldPurchase, claim: HeldClaim) {
  const { images: _, itemList: __, ...info } = claim
  return { ...info, orderSn }
}

/**
 * toReversed makes a copy; reverse would turn round the stored claims themselves.
 */
export const showClaims = (purchase: HeldPurchase): Claim[] =>
  purchase.claims.toReversed().map((claim) => claimInfo(purchase, claim))

export function showClaim(purchase: HeldPurchase, claim: HeldClaim): ClaimDetail {
  // Both image lists come from this one array, so the same index means the same picture in each.
  const pictures = claim.images.map(storedPicture)
  return {
    info: {
      ...claimInfo(purchase, claim),
      payWay: purchase.payWay,
      onlinePay: purchase.onlinePay,
      smallImgList: pictures.map(({ smallUrl }) => smallUrl),
      bigImgList: pictures.map(({ bigUrl }) => bigUrl),
    },
    itemList: claim.itemList,
  }
}
