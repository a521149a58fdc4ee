// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { distributionApi } from '../../src/api/distribution'
import { mainInviteApi } from '../../src/api/main-invite'
import { moneyIn } from '../money/shopMoney'
import { noteInviter, openInvitation } from '../people/shopInvitations'
import { state } from '../shop'
import { openShops, type SignedIn, signIn } from '../testing'
import './distribution'
import './mainInvite'

let owner: SignedIn
beforeEach(async () => {
  await openShops()
  owner = await signIn()
})

/**
 * A maxDays of 0 stands for a tier without an end.
 */
const tier = (minDays: number, maxDays: number, bonusRate = 5) => ({ minDays, maxDays, bonusRate })

// Only the first case is sound: 0 to 30, then 31 without end. The others share day 30, leave out
// days 31 to 60, stop at day 60, or give a rate above 100.
it.each([
  [[tier(0, 30), tier(31, 0)], 1],
  [[tier(0, 30), tier(30, 0)], 0],
  [[tier(0, 30), tier(61, 0)], 0],
  [[tier(0, 30), tier(31, 60)], 0],
  [[tier(0, 30), tier(31, 0, 101)], 0],
])('tiers %j are taken: %i', async (tiers, code) => {
  const { id } = (await owner(distributionApi.getDistributionRule)).data
  // The id of 99 must not be taken over: the rule keeps its own, whether or not the rest is
  // accepted.
  const rule = { id: 99, status: 1, settleDays: 7, bonusType: 2, bonusRate: 0, tiers }
  expect((await owner(distributionApi.saveDistributionRule, rule)).code).toBe(code)
  const saved = (await owner(distributionApi.getDistributionRule)).data
  // A refused rule leaves the 5 days with which the shop opened.
  expect([saved.id, saved.settleDays]).toEqual([id, code ? 7 : 5])
})

it('goes on with the fixed share of older records until a rule is saved', async () => {
  // With no rule of the newer kind, the rate of the older record is read as one fixed share,
  // settled after 0 days.
  state.shops[0]!.more.distributionRule = undefined
  state.shops[0]!.more.dividendRule = { rate: 5 }
  const rule = async () => (await owner(distributionApi.getDistributionRule)).data
  expect(await rule()).toMatchObject({ status: 1, bonusType: 1, bonusRate: 5, settleDays: 0 })
  // The rule as read is sent back with two changes, so what is read must also be fit to be saved.
  await owner(distributionApi.saveDistributionRule, { ...(await rule()), status: 0, bonusRate: 3 })
  expect(await rule()).toMatchObject({ status: 0, bonusRate: 3 })
})

it('reports what its lists add up to, in each period', async () => {
  for (const searchTime of ['all', 'thisMonth', 'lastMonth', 'today']) {
    // The page is large enough to hold every row, so that counting the rows of a list gives its
    // full number.
    const query = { searchTime, scope: 'shop', pageSize: 9999 }
    const { data: stat } = await owner(distributionApi.getDistributionReportStat, query)
    const orders = async (settleStatus?: number) =>
      (await owner(distributionApi.getDistributionContribOrderList, { ...query, settleStatus })).data
    expect((await orders()).monthCommission).toBe(stat.commissionAmount)
    expect((await orders(0)).monthCommission).toBe(stat.pendingAmount)
    expect((await orders(1)).monthCommission).toBe(stat.settledAmount)
    // Invalid dividends are still listed, but the report does not count them.
    expect((await orders()).list.filter(({ statusClass }) => statusClass !== 'invalid')).toHaveLength(stat.orderCount)
    const { list: earners } = (await owner(distributionApi.getDistributionShopDistList, query)).data
    expect(earners).toHaveLength(stat.distUserCount)
    expect(earners.reduce((sum, row) => sum + row.commissionAmount, 0)).toBeCloseTo(stat.commissionAmount)
    expect((await owner(distributionApi.getDistributionShopInviteList, query)).data.totalNum).toBe(stat.inviteCount)
    const moved = (await owner(distributionApi.getDistributionFlowList, { ...query, flowType: 2 })).data
    // Payouts stand in the flow as negative amounts, so the sign is turned before comparing with
    // the report.
    expect(-moved.monthTotal).toBeCloseTo(stat.depositAmount)
  }
})

it('moves the commission of an invited shop into the wallet, once', async () => {
  const [inviter, , invited] = state.shops
  const index = async () => (await owner(mainInviteApi.getMainInviteIndex)).data.invite!
  const before = await index()
  // An inviter alone raises the count of invitations. The commission follows only when the invited
  // shop's invitation is opened below.
  noteInviter(invited!, inviter)
  expect(await index()).toMatchObject({
    inviteCount: before.inviteCount! + 1,
    ableCommission: before.ableCommission,
  })
  openInvitation(invited!, 349, 'HY1')
  const { ableCommission, commissionAmount } = await index()
  // The whole commission can be moved at once: what is available grows by exactly the commission
  // earned.
  expect(ableCommission).toBe(before.ableCommission! + commissionAmount!)

  // Read before the deposit, because the test compares the growth of the wallet and not its total.
  const wallet = moneyIn(inviter!, 'wallet')
  expect((await owner(mainInviteApi.postMainInviteDepositBalance)).data.invite).toMatchObject({ ableCommission: 0 })
  expect(moneyIn(inviter!, 'wallet')).toBeCloseTo(wallet + ableCommission!)
  // Nothing is left after the first deposit, so a second one is refused and does not pay again.
  expect(await owner(mainInviteApi.postMainInviteDepositBalance)).toMatchObject({ code: 0 })
  const { list } = (await owner(mainInviteApi.getMainInviteCommissionList, { searchTime: 'today' })).data
  // The deposit leaves a row of its own, with flowType 2 and the full amount moved.
  expect(list.find(({ flowType }) => flowType === 2)).toMatchObject({ commissionAmount: ableCommission })
})
