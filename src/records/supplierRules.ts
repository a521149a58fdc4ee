/** What single wholesalers handle in their own way, by their shop's number. Pages ask here and hold no such number. */
export interface SupplierRule {
  /** Flowers that are claimed are looked at by the wholesaler's driver, who also takes them back. */
  driverChecksClaims?: boolean
  /** Its members see their own price alone, not what others pay beside it. */
  hidesOrdinaryPrice?: boolean
}

const rules: Record<number, SupplierRule> = {
  26094: { driverChecksClaims: true },
  25159: { driverChecksClaims: true },
  38322: { hidesOrdinaryPrice: true },
}

export const supplierRule = (shopId: number | string | undefined): SupplierRule => rules[Number(shopId)] ?? {}
