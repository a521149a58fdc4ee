/*
 * Reads and saves the distribution rule, and reports commissions, orders and invited people. The
 * lists and the report show 'customers', so they load again after sales. `distribution` is an area
 * of that kind as well, so saving the rule also reloads customer pages, while the rule and the
 * single user's figures follow only their own area.
 */
import type { Code } from '../records/codes'
import type { DistributionRule } from '../records/distributionRule'
import type {
  DividendQuery,
  DividendRow,
  DividendStat,
  Earner,
  FlowQuery,
  FlowRow,
  Invitee,
  InviteeQuery,
  Newcomer,
  PeopleQuery,
} from '../records/dividend'
import { get, type Paged, post } from './endpoint'

/** The rule with what the backend wants beside it; none of that can be chosen. */
type SentRule = Omit<DistributionRule, 'tiers'> & {
  /**
   * Literal types fix this field and the next four: another number or a filled list doesn't
   * compile.
   */
  durationType: 1
  durationDays: 0
  productScope: 1
  goodsIds: []
  categoryIds: []
  /**
   * Replaces the rule's own `tiers`, which `Omit` takes out above: whoever saves has to give each
   * tier a `sort` number first.
   */
  tiers: (DistributionRule['tiers'][number] & { sort: number })[]
}

/**
 * `getDistributionReportStat` takes the same filters as the two shop lists, but without `page` and
 * `keyword`, because it replies with one set of figures instead of rows.
 */
export const distributionApi = {
  getDistributionRule: get<void, DistributionRule>('/distribution/get-rule'),
  saveDistributionRule: post<SentRule, void>('/distribution/save-rule'),
  getDistributionUserStat: get<
    { customId: Code },
    { totalCommission: number; inviteCount: number; orderCount: number }
  >('/distribution/get-user-stat'),
  getDistributionFlowList: get<FlowQuery, Paged<FlowRow> & { monthTotal: number }>('/distribution/get-flow-list', {
    shows: ['customers'],
  }),
  getDistributionInviteList: get<InviteeQuery, Paged<Invitee>>('/distribution/get-invite-list', {
    shows: ['customers'],
  }),
  getDistributionContribOrderList: get<DividendQuery, Paged<DividendRow> & { monthCommission: number }>(
    '/distribution/get-contrib-order-list',
    { shows: ['customers'] },
  ),
  getDistributionReportStat: get<Omit<PeopleQuery, 'page' | 'keyword'>, DividendStat>('/distribution/get-report-stat', {
    shows: ['customers'],
  }),
  getDistributionShopDistList: get<PeopleQuery, Paged<Earner>>('/distribution/get-shop-dist-list', {
    shows: ['customers'],
  }),
  getDistributionShopInviteList: get<PeopleQuery, Paged<Newcomer>>('/distribution/get-shop-invite-list', {
    shows: ['customers'],
  }),
}
