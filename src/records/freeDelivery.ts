import { yuan } from '../utils/money'

/** 0: no free delivery. 1: by flower materials. 2: by distance, as for bouquets. */
export type ReductionRule = 0 | 1 | 2

/** How far, and for how much, the shop delivers free. */
export interface FreeDelivery {
  hcFreeKm?: number | string
  hcMap?: { num?: number | string; price?: number | string; distance?: number | string }[] | string
  hsFreeKm?: number | string
  hsAddFee?: number | string
}

export interface Load {
  /** In metres. */
  distance: number
  bundles: number
  /** What the goods cost. */
  price: number
}

const metres = (kilometres: number | string | undefined) => 1000 * (Number(kilometres) || 0)

/** The backend sends the rows as a list or as the text of one. */
export function rowsOf(hcMap: FreeDelivery['hcMap']) {
  if (typeof hcMap !== 'string') return hcMap ?? []
  try {
    const rows = JSON.parse(hcMap)
    return Array.isArray(rows) ? (rows as Exclude<FreeDelivery['hcMap'], string | undefined>) : []
  } catch {
    return []
  }
}

/** Whether a rule delivers free. */
export function checkMapRule(rule: ReductionRule, { distance, bundles, price }: Load, shop: FreeDelivery): boolean {
  if (!rule) return false
  if (distance <= metres(rule === 1 ? shop.hcFreeKm : shop.hsFreeKm)) return true
  return (
    rule === 1 &&
    rowsOf(shop.hcMap).some(
      (row) =>
        bundles >= (Number(row.num) || 0) && price >= (Number(row.price) || 0) && distance <= metres(row.distance),
    )
  )
}

/** The fee under a rule: the platform's price, nothing, or so much for each kilometre begun beyond the free ones. */
export function ruleFee(rule: ReductionRule, quotePrice: number, load: Load, shop: FreeDelivery): number {
  if (checkMapRule(rule, load, shop)) return 0
  if (rule !== 2) return quotePrice
  return yuan(Math.ceil((load.distance - metres(shop.hsFreeKm)) / 1000) * (Number(shop.hsAddFee) || 0))
}
