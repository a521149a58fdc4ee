import type { Supplier } from '../../src/records/supplier'
import { shopOfSupplier } from '../people/suppliers'
import { stored } from '../shop'

/** An amount that a wholesaler's customers can pay in ahead, and the red packets that they get for it. */
export interface HeldTier {
  id: number
  amount: number
  num: number
  hbAmount: number
}

export const supplierTiers = stored('supplierTiers', (): HeldTier[] => [])

/** What can be paid in at a supplier. Those without a shop in the app offer nothing. */
export function tiersAt(supplier: Supplier): HeldTier[] {
  const wholesaler = shopOfSupplier(supplier)
  return wholesaler ? supplierTiers(wholesaler) : []
}
