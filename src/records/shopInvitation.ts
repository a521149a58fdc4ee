/** A shop's code for other florists, and what has come of it. Amounts are in yuan. */
export interface InviteSummary {
  inviteCode: string
  /** Shown where the code itself is withheld. */
  inviteCodeMask: string
  totalCommission: number
  /** What can be moved into the wallet. */
  ableCommission: number
  /** What the next shop earns its inviter, and what it saves itself. */
  commissionAmount: number
  hdDiscountAmount: number
  inviteCount: number
}

export interface RecentInvitation {
  id: number
  shopName: string
  mobile: string
  mobileMask: string
  openTime: string
  commissionAmount: number
}

export interface InvitedShopRow {
  id: number
  shopImg: string
  shopName: string
  memberStatus: 'opened' | 'pending' | 'refund'
  memberStatusText: string
  mobile: string
  openTime: string
  inviteTime: string
  /** What it has paid, and what of it the inviter has earned. */
  memberFee: number
  earnedCommission: number
}

export interface CommissionChange {
  id: number
  /** 1 earned by a shop, 2 moved into the wallet. */
  flowType: number
  shopImg: string
  shopName: string
  commissionSign: 1 | -1
  commissionAmount: number
  mobile: string
  mobileMask: string
  orderSnLabel: string
  orderSn: string
  baseAmountLabel: string
  baseAmount: number
  createTime: string
}
