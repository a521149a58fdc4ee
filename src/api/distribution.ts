import type { Code } from '../records/codes'
import type { DividendQuery, DividendRow, FlowQuery, FlowRow, Invitee, InviteeQuery } from '../records/dividend'
import { get, type Paged, post } from './endpoint'

export const distributionApi = {
  getDistributionRule: get<void>('/distribution/get-rule', { params: () => ({}) }),
  saveDistributionRule: post('/distribution/save-rule'),
  getDistributionUserStat: get<
    { customId: Code },
    { totalCommission: number; inviteCount: number; orderCount: number }
  >('/distribution/get-user-stat'),
  getDistributionFlowList: get<FlowQuery, Paged<FlowRow> & { monthTotal: number }>('/distribution/get-flow-list'),
  getDistributionInviteList: get<InviteeQuery, Paged<Invitee>>('/distribution/get-invite-list'),
  getDistributionContribOrderList: get<DividendQuery, Paged<DividendRow> & { monthCommission: number }>(
    '/distribution/get-contrib-order-list',
  ),
  getDistributionReportStat: get('/distribution/get-report-stat'),
  getDistributionShopDistList: get('/distribution/get-shop-dist-list'),
  getDistributionShopInviteList: get('/distribution/get-shop-invite-list'),
}
