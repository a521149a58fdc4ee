/** What a distributor earns while the customer's binding is so many days old. */
export interface CommissionTier {
  minDays: number
  /** 0 for the last one, which has no end. */
  maxDays: number
  /** Percent. */
  bonusRate: number
}

/** What customers earn who bring others. */
export interface DistributionRule {
  /** 0 while the shop has none. */
  id: number
  /** 1 while orders earn anything. */
  status: number
  /** So many days after the order is complete the commission is settled. */
  settleDays: number
  /** 1 by `bonusRate`, 2 by `tiers`. */
  bonusType: number
  bonusRate: number
  /** 1: the days of the tiers count from the binding. */
  timeStartType: number
  tiers: CommissionTier[]
}
