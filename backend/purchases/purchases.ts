import { PayWay } from '../../src/records/order'
import {
  ClaimStatus,
  type Claim,
  type ClaimLine,
  type ClaimOutcome,
  finalPrice,
  type PurchaseAmounts,
  type PurchaseFacts,
  type PurchaseLine,
} from '../../src/records/purchase'
import { StockRecord } from '../../src/records/stock'
import { yuan } from '../../src/utils/money'
import { found } from '../lists'
import { total } from '../money/figures'
import { findSupplier } from '../people/suppliers'
import { stored, type ShopBooks } from '../shop'
import type { Cause } from '../stock/stock'

export interface HeldLine extends Omit<PurchaseLine, 'refundNum'> {
  /** The wholesaler's own number of the flower; 0 at suppliers without a shop in the app. */
  ghsProductId: number
  /** Stems in the wholesaler's bundle. */
  ratio: number
}

export interface HeldClaim extends Omit<Claim, 'orderSn'>, ClaimOutcome {
  images: string[]
  itemList: ClaimLine[]
}

/** A purchase as the buying shop keeps it. */
export interface HeldPurchase extends PurchaseFacts {
  product: HeldLine[]
  claims: HeldClaim[]
  /** Of an order on account: what has been paid since. */
  settledPrice: number
  /** Where the parcel has been, oldest first. */
  track: string[]
  /** The day on which the flowers are wanted; otherwise as soon as they can be sent. */
  sendTimeWant?: string
}

export const purchases = stored('purchases', (): HeldPurchase[] => [])

export const findPurchase = (shop: ShopBooks, id: unknown): HeldPurchase => found(purchases(shop), id, '采购单不存在')

/** A claim counts from the moment it is made, until it is refused or withdrawn. */
export const isCounted = ({ status }: Pick<Claim, 'status'>): boolean =>
  status === ClaimStatus.waiting || status === ClaimStatus.passed

/** What a purchase comes to now. */
export function amountsOf(purchase: HeldPurchase): PurchaseAmounts {
  const { product, claims, sendCost, packCost, discountAmount, orderReachDiscountPrice } = purchase
  const counted = claims.filter(isCounted)
  const given = (sameDay: number) =>
    total(
      counted.filter((claim) => claim.sameDay === sameDay),
      ({ refundPrice }) => refundPrice,
    )
  const itemPrice = total(product, ({ totalPrice }) => totalPrice)
  const orderPrice = yuan(itemPrice + sendCost + packCost - discountAmount)
  const [tkPrice, nextDayTkPrice] = [given(1), given(0)]
  const realPrice = yuan(orderPrice - tkPrice - orderReachDiscountPrice)
  const onAccount = purchase.payWay === PayWay.debt && purchase.payStatus === 1
  const left = yuan(finalPrice({ realPrice, nextDayTkPrice }) - purchase.settledPrice)
  const owed = onAccount ? Math.max(0, left) : 0
  return {
    itemPrice,
    orderPrice,
    realPrice,
    actPrice: realPrice,
    tkPrice,
    nextDayTkPrice,
    refund: counted.length ? 2 : 0,
    refundLog: claims.length ? 1 : 0,
    remainDebtPrice: owed,
    debt: onAccount ? (owed > 0 ? 1 : 2) : 0,
  }
}

/** Does something that may change what a purchase still owes; the supplier's balance follows. */
export function withDebt<R>(shop: ShopBooks, purchase: HeldPurchase, act: () => R): R {
  const before = amountsOf(purchase).remainDebtPrice
  const result = act()
  const supplier = findSupplier(shop, purchase.ghsId)
  supplier.balance = yuan(supplier.balance + before - amountsOf(purchase).remainDebtPrice)
  return result
}

/** So many stems a line holds, or so many of its bundles. */
export const stemsOf = ({ xhUnitType, ratio }: HeldLine, num: number): number =>
  Math.round(xhUnitType ? num : num * ratio)

/** What the stock's log tells of a purchase. */
export const causeOf = ({ orderSn }: HeldPurchase, event: string, relateName: string, staffName: string): Cause => ({
  event,
  recordType: StockRecord.purchase,
  orderSn,
  relateName,
  staffName,
})

/** So much of a line has been given back. */
export const refundNumOf = ({ claims }: HeldPurchase, { productId, xhUnitType }: HeldLine): number =>
  total(
    claims
      .filter(isCounted)
      .flatMap(({ itemList }) => itemList)
      .filter((row) => row.productId === productId && row.xhUnitType === xhUnitType),
    ({ xhNum }) => xhNum,
  )
