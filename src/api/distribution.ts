import { get, post } from './endpoint'

export const distributionApi = {
  getDistributionRule: get<void>('/distribution/get-rule', { params: () => ({}) }),
  saveDistributionRule: post('/distribution/save-rule'),
  getDistributionUserStat: get('/distribution/get-user-stat'),
  getDistributionFlowList: get('/distribution/get-flow-list'),
  getDistributionInviteList: get('/distribution/get-invite-list'),
  getDistributionContribOrderList: get('/distribution/get-contrib-order-list'),
  getDistributionReportStat: get('/distribution/get-report-stat'),
  getDistributionShopDistList: get('/distribution/get-shop-dist-list'),
  getDistributionShopInviteList: get('/distribution/get-shop-invite-list'),
}
