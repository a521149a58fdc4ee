import { yuan } from '../utils/money'
import type { DeliveryMethod, DeliveryNote, FreeRunnerRule } from './deliveryMethod'
import { checkMapRule } from './freeDelivery'
import { SendType } from './order'
import type { Supplier } from './supplier'

/**
 * A way of delivery as a wholesaler offers it to its buyers. `unMeet` has other codes here than in the shop's own
 * settings: below the minimum 0 charges freight, 1 a packing fee, and 2 refuses.
 */
export interface SupplierMethod extends Pick<
  DeliveryMethod,
  'name' | 'style' | 'status' | 'sort' | 'calcType' | 'minAmount' | 'minNum' | 'unMeet' | 'unMeetFee'
> {
  explains?: DeliveryNote[]
  /** Also as the text of such a list. */
  reduceRules?: FreeRunnerRule[] | string
}

/** What a cart comes to: `totals` of it. */
export interface PurchaseLoad {
  /** What the flowers cost. */
  price: number
  /** Bundles. */
  bigLength: number
  /** In kilograms. */
  weight: number
}

/** What a runner asks, in yuan, and how far it is, in metres; 0 while nobody knows. */
export interface Ride {
  fee: number
  distance: number
}

type Terms = Pick<
  Supplier,
  | 'pfLevel'
  | 'useNewShMethod'
  | 'needAddPackFreight'
  | 'packCost'
  | 'kmPackCost'
  | 'lackExpend'
  | 'transCost'
  | 'hcFreeKm'
  | 'hcMap'
>

interface PurchaseWay {
  sendType: number
  /** Counts at wholesalers of the first level. */
  transType: number
  /** Ordered ahead. */
  book?: boolean
  ride?: Ride
  method?: SupplierMethod
}

const number = (value: unknown): number => Number(value) || 0

/** Its flowers travel from afar, by a carrier that the buyer chooses. */
export const isFirstLevel = ({ pfLevel }: Partial<Pick<Supplier, 'pfLevel'>>): boolean => Number(pfLevel) === 1

export const hasOwnMethods = (supplier: Partial<Pick<Supplier, 'pfLevel' | 'useNewShMethod'>>): boolean =>
  !isFirstLevel(supplier) && Number(supplier.useNewShMethod) === 1

type Tier = { num?: number | string; amount?: number | string }

const tierFor = (tiers: Tier[] | undefined, value: number): number =>
  number(tiers?.find(({ num }) => number(num) >= value)?.amount)

/** What a carrier asks: by the bundle for a cold chain, by the kilogram otherwise. */
export function carrierFreight(
  transCost: Supplier['transCost'] | undefined,
  transType: number,
  { weight, bigLength }: PurchaseLoad,
): number {
  const rule = transCost?.find(({ sign }) => Number(sign) === transType)
  if (!rule) return 0
  if (transType !== 2) return yuan(weight * number(rule.perKiloCost))
  const last = rule.option?.at(-1)
  const most = number(last?.num)
  const times = most > 0 ? Math.floor(bigLength / most) : 0
  const left = bigLength - times * most
  return yuan(times * number(last?.amount) + (left > 0 ? tierFor(rule.option, left) : 0))
}

export const reduceRulesOf = ({ reduceRules }: Partial<Pick<SupplierMethod, 'reduceRules'>>): FreeRunnerRule[] => {
  if (typeof reduceRules !== 'string') return reduceRules ?? []
  try {
    const rules = JSON.parse(reduceRules)
    return Array.isArray(rules) ? rules : []
  } catch {
    return []
  }
}

/** Whether the runner costs the buyer nothing. Without a distance nothing is waived yet. */
export function ridesFree(
  { hcFreeKm, hcMap }: Pick<Supplier, 'hcFreeKm' | 'hcMap'>,
  { price, bigLength: bundles }: PurchaseLoad,
  distance: number,
  method?: SupplierMethod,
): boolean {
  if (!(distance > 0)) return false
  if (!method) return checkMapRule(1, { distance, bundles, price }, { hcFreeKm, hcMap })
  return reduceRulesOf(method).some(
    ({ meetNum, meetAmount, freeKm }) =>
      bundles >= number(meetNum) && price >= number(meetAmount) && distance <= 1000 * number(freeKm),
  )
}

/** What a cart lacks to reach a method's minimum. */
export function lackOf({ minNum, minAmount }: SupplierMethod, { price, bigLength }: PurchaseLoad) {
  const bundles = Math.max(0, number(minNum) - bigLength)
  const amount = Math.max(0, yuan(number(minAmount) - price))
  return { bundles, amount, isBelow: bundles > 0 || amount > 0 }
}

/** "还差2扎和50元". */
export function lackText(method: SupplierMethod, load: PurchaseLoad): string {
  const { bundles, amount } = lackOf(method, load)
  return `还差${[bundles > 0 && `${bundles}扎`, amount > 0 && `${amount}元`].filter(Boolean).join('和')}`
}

/** What keeps a cart from being sold by this method, or an empty text. */
export const refusalOf = (method: SupplierMethod, load: PurchaseLoad): string =>
  Number(method.unMeet) === 2 && lackOf(method, load).isBelow ? `${lackText(method, load)}，即可下单` : ''

/** What a coupon takes off. At least a cent is paid. */
export const couponDiscount = (amount: number | string, price: number): number =>
  Math.max(0, Math.min(number(amount), yuan(price - 0.01)))

/** What a purchase costs beside its flowers. The page that confirms it and the wholesaler both ask here. */
export function purchaseCosts(
  supplier: Terms,
  { sendType, transType, book = false, ride, method }: PurchaseWay,
  load: PurchaseLoad,
): { sendCost: number; packCost: number } {
  const waived = !book && ridesFree(supplier, load, ride?.distance ?? 0, method)
  const runner = sendType === SendType.runner && !waived ? number(ride?.fee) : 0

  if (isFirstLevel(supplier)) {
    const isPacked = transType < 4 && (book || Number(supplier.needAddPackFreight) === 1)
    return {
      // Otherwise it is settled when the flowers have arrived.
      sendCost: book ? carrierFreight(supplier.transCost, transType, load) : runner,
      packCost: isPacked ? tierFor(supplier.kmPackCost, load.weight) : 0,
    }
  }
  if (!book && hasOwnMethods(supplier)) {
    const fee = method && lackOf(method, load).isBelow ? number(method.unMeetFee) : 0
    const [freight, packing] = [0, 1].map((code) => (Number(method?.unMeet) === code ? fee : 0)) as [number, number]
    return { sendCost: yuan(runner + freight), packCost: packing }
  }
  const isSmall = sendType === SendType.express && load.price < number(supplier.lackExpend)
  return { sendCost: runner, packCost: isSmall ? number(supplier.packCost) : 0 }
}
