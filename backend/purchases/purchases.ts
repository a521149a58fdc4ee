import { OrderStatus, PayWay } from '../../src/records/order'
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
import type { PurchaseCharge } from '../../src/records/purchaseOrder'
import { StockRecord } from '../../src/records/stock'
import { yuan } from '../../src/utils/money'
import { found } from '../lists'
import { total } from '../money/figures'
import { findSupplier } from '../people/suppliers'
import { stored, type ShopBooks } from '../shop'
import type { Cause } from '../stock/stock'
import { type AccountEntry, bookAccount } from './account'

export interface HeldLine extends Omit<PurchaseLine, 'refundNum'> {
  /** The wholesaler's own number of the flower; 0 at suppliers without a shop in the app. */
  ghsProductId: number
  /** Stems in the wholesaler's bundle. */
  ratio: number
}

export interface HeldClaim extends Omit<Claim, 'orderSn'>, ClaimOutcome {
  images: string[]
  itemList: (ClaimLine & Pick<HeldLine, 'ghsProductId'>)[]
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
  /** Written down here after it was bought outside of the app: what it cost to bring home, and the day of its stock-in. */
  byHand?: Partial<Record<PurchaseCharge, number>> & { entryTime: string }
}

export const purchases = stored('purchases', (): HeldPurchase[] => [])

export const findPurchase = (shop: ShopBooks, id: unknown): HeldPurchase => found(purchases(shop), id, '采购单不存在')

/** What the shop has bought by itself can be changed until it has come into the stock. */
export const canChange = ({ byHand, ghsId, status }: HeldPurchase): boolean =>
  !!byHand && !ghsId && status === OrderStatus.sending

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
  const onAccount = isOnAccount(purchase)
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

const isOnAccount = ({ payWay, payStatus }: HeldPurchase) => payWay === PayWay.debt && payStatus === 1

/** What a purchase on account costs, paid or not. */
const debtOf = (purchase: HeldPurchase): number => (isOnAccount(purchase) ? finalPrice(amountsOf(purchase)) : 0)

/** Purchases on account that still owe something, the oldest first. */
export const owing = (shop: ShopBooks, ghsId: number): HeldPurchase[] =>
  purchases(shop).filter((purchase) => purchase.ghsId === ghsId && amountsOf(purchase).remainDebtPrice > 0)

/**
 * Lets what the shop has at a supplier pay what it owes there: `first` these purchases, then the oldest. So nothing is
 * owed while money lies there, and a balance below 0 is what the purchases still cost.
 */
function settleDebts(shop: ShopBooks, ghsId: number, first: HeldPurchase[] = []) {
  for (const purchase of purchases(shop)) {
    // Money back for what was paid already is free again.
    if (purchase.ghsId === ghsId && purchase.settledPrice > debtOf(purchase)) purchase.settledPrice = debtOf(purchase)
  }
  const owed = owing(shop, ghsId)
  let free = yuan(findSupplier(shop, ghsId).balance + total(owed, (purchase) => amountsOf(purchase).remainDebtPrice))
  for (const purchase of new Set([...first, ...owed])) {
    const paid = Math.min(free, amountsOf(purchase).remainDebtPrice)
    if (paid <= 0) continue
    purchase.settledPrice = yuan(purchase.settledPrice + paid)
    free = yuan(free - paid)
  }
}

/** Does something that may change what a purchase on account costs; the account at its supplier follows. */
export function withDebt<R>(
  shop: ShopBooks,
  purchase: HeldPurchase,
  act: () => R,
  entry: Partial<AccountEntry> = {},
): R {
  const before = debtOf(purchase)
  const result = act()
  const words = { event: '采购单金额变动', remark: `单号 ${purchase.orderSn}`, relateId: purchase.id }
  bookAccount(shop, purchase.ghsId, before - debtOf(purchase), { ...words, ...entry })
  settleDebts(shop, purchase.ghsId)
  return result
}

/** Money comes in at a supplier: it pays what the shop owes there, `first` these purchases, and the rest stays. */
export function payIn(shop: ShopBooks, ghsId: number, amount: number, entry: AccountEntry, first: HeldPurchase[] = []) {
  bookAccount(shop, ghsId, amount, entry)
  settleDebts(shop, ghsId, first)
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

type LineKey = Pick<HeldLine, 'productId' | 'ghsProductId' | 'xhUnitType'>

/** Two of a wholesaler's flowers may be one flower of the shop. */
export const isSameLine = (one: LineKey, other: LineKey): boolean =>
  one.productId === other.productId && one.ghsProductId === other.ghsProductId && one.xhUnitType === other.xhUnitType

/** So much of a line has been given back. */
export const refundNumOf = ({ claims }: HeldPurchase, line: HeldLine): number =>
  total(
    claims
      .filter(isCounted)
      .flatMap(({ itemList }) => itemList)
      .filter((row) => isSameLine(row, line)),
    ({ xhNum }) => xhNum,
  )
