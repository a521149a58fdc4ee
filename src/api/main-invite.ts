import type { Code } from '../records/codes'
import type { CommissionChange, InvitedShopRow, InviteSummary, RecentInvitation } from '../records/shopInvitation'
import { get, type Paged, post } from './endpoint'

export interface InviteIndex {
  /** What is left out stays as it was. */
  invite?: Partial<InviteSummary>
  /** 1 while the shop's code may be used. */
  inviteCodeEligible?: number
  recentList?: RecentInvitation[]
}

interface CommissionQuery {
  page?: Code
  searchTime?: string
  startTime?: string
  endTime?: string
}

/** Other florists who join with the shop's code, and what it earns by them. */
export const mainInviteApi = {
  getMainInviteIndex: get<void, InviteIndex>('/main-invite/index'),
  getMainInviteShopList: get<{ page?: Code; keyword?: string }, Paged<InvitedShopRow>>(
    '/main-invite/invite-shop-list',
    { shows: ['invitedShops'] },
  ),
  getMainInviteCommissionList: get<CommissionQuery, Paged<CommissionChange>>('/main-invite/commission-list'),
  /** Moves all that can be moved into the wallet. */
  postMainInviteDepositBalance: post<void, Pick<InviteIndex, 'invite'>>('/main-invite/deposit-balance'),
}
