/*
 * Shows a shop what it has earned by inviting others, and moves that commission into its balance.
 * The figures are worked out from the invitations and deposits whenever they are asked for. The
 * same summary serves the overview page and the answer to a deposit.
 */
import { mainInviteApi } from '../../src/api/main-invite'
import type { CommissionChange, InviteSummary } from '../../src/records/shopInvitation'
import { paged, period } from '../lists'
import { depositCommission, depositsOf, earnedCommission, openCommission } from '../money/commission'
import { on, onMoney } from '../on'
import { inviteCode, invitedBy, membershipTerms } from '../people/shopInvitations'
import type { ShopBooks } from '../shop'

/**
 * Hides the fourth to seventh digit: 13812345678 becomes 138****5678. A text that doesn't begin
 * with seven digits stays as it is.
 */
const masked = (mobile: string) => mobile.replace(/^(\d{3})\d{4}/, '$1****')

const summary = (shop: ShopBooks): InviteSummary => ({
  inviteCode: inviteCode(shop),
  inviteCodeMask: '',
  totalCommission: earnedCommission(shop),
  ableCommission: openCommission(shop),
  commissionAmount: membershipTerms.commission,
  hdDiscountAmount: membershipTerms.discount,
  inviteCount: invitedBy(shop).length,
})

// The last five invitations, newest first. The slice makes a copy, so reversing it in place does
// not turn the underlying list around.
on(mainInviteApi.getMainInviteIndex, (_, { shop }) => ({
  invite: summary(shop),
  inviteCodeEligible: Number(!!inviteCode(shop)),
  recentList: invitedBy(shop)
    .slice(-5)
    .reverse()
    .map(({ id, shopName, mobile, openTime, commission }) => ({
      id,
      shopName,
      mobile,
      mobileMask: masked(mobile),
      openTime,
      commissionAmount: commission,
    })),
}))

const stateTexts = { pending: '待开通', opened: '已开通', refund: '已退款' }

on(mainInviteApi.getMainInviteShopList, (query, { shop }) => {
  // A blank keyword matches every shop; otherwise a part of the name or of the full mobile number
  // is enough.
  const keyword = (query.keyword ?? '').trim()
  const rows = invitedBy(shop)
    .filter(({ shopName, mobile }) => !keyword || shopName.includes(keyword) || mobile.includes(keyword))
    .toReversed()
    .map(({ id, shopImg, shopName, state, mobile, openTime, inviteTime, fee, commission }) => ({
      id,
      shopImg,
      shopName,
      memberStatus: state,
      memberStatusText: stateTexts[state],
      mobile,
      openTime,
      inviteTime,
      memberFee: fee,
      earnedCommission: commission,
    }))
  return paged(rows, query)
})

on(mainInviteApi.getMainInviteCommissionList, (query, { shop }) => {
  // Invitations that have brought no commission are left out. The amounts are positive in both
  // kinds of rows, and commissionSign tells whether money came in or went out.
  const earned = invitedBy(shop)
    .filter(({ commission }) => commission)
    .map(({ id, shopImg, shopName, commission, mobile, orderSn, fee, openTime }): CommissionChange => ({
      id,
      flowType: 1,
      shopImg,
      shopName,
      commissionSign: 1,
      commissionAmount: commission,
      mobile,
      mobileMask: masked(mobile),
      orderSnLabel: '会员订单号',
      orderSn,
      baseAmountLabel: '会员实付金额',
      baseAmount: fee,
      createTime: openTime,
    }))
  // A deposit concerns no invited shop, so those fields are empty, and the base amount is the
  // deposit itself.
  const moved = depositsOf(shop).map(({ id, sn, amount, addTime }): CommissionChange => ({
    id,
    flowType: 2,
    shopImg: '',
    shopName: '',
    commissionSign: -1,
    commissionAmount: amount,
    mobile: '',
    mobileMask: '',
    orderSnLabel: '存入单号',
    orderSn: sn,
    baseAmountLabel: '存入金额',
    baseAmount: amount,
    createTime: addTime,
  }))
  const { has } = period(query)
  const rows = [...earned, ...moved].filter(({ createTime }) => has(createTime))
  // Newest first, by comparing the times as text; at the same time the higher id comes first. The
  // rows are a new array from the filter, so sorting in place changes nothing else.
  return paged(
    rows.sort((a, b) => b.createTime.localeCompare(a.createTime) || b.id - a.id),
    query,
  )
})

onMoney(mainInviteApi.postMainInviteDepositBalance, (_, { shop }) => {
  depositCommission(shop)
  // Worked out after the deposit, so the answer already shows the commission that is left.
  return { invite: summary(shop) }
})
