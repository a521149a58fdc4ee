/*
 * Turns the query of a page into its first filters, and a recharge into its signed amount, the
 * right to refund it and the question asked before. Fields go through `Number` before they are
 * compared, so '1' and 1 count alike.
 */
import type { Recharge } from '@/records/customerMoney'

export const channelOptions = [
  { name: '全部', id: 'all' },
  { name: '线上微信', id: 'online_0' },
  { name: '线上支付宝', id: 'online_1' },
  { name: '线下微信', id: 'pay_0' },
  { name: '线下支付宝', id: 'pay_1' },
  { name: '现金', id: 'pay_4' },
  { name: '银行卡', id: 'pay_5' },
  { name: '其它', id: 'other' },
]

export const ioOptions = [
  { name: '全部金额', id: '' },
  { name: '充值金额', id: '1' },
  { name: '减少金额', id: '0' },
]

interface RechargePageQuery {
  customId?: string
  id?: string
  customName?: string
  searchTime?: string
  startTime?: string
  endTime?: string
  dateName?: string
  channelKey?: string
  io?: string
}

/** How the days of a query are called when it doesn't name them itself. */
function daysName({ searchTime, startTime = '', endTime }: RechargePageQuery): string {
  if (!searchTime || searchTime === 'all') return '全部'
  if (searchTime === 'byMonth') return startTime || '选月份'
  if (searchTime === 'today') return '今天'
  // `endTime` has no default, so a custom range without any dates compares '' with undefined and
  // gets the general label, not an empty one. Kinds such as `thisWeek` end here too when the query
  // brings no `dateName`.
  return searchTime === 'custom' && startTime === endTime ? startTime : '选时段'
}

/** What the page was asked to show. */
export function filtersOf(query: RechargePageQuery) {
  const { searchTime = '', startTime = '', endTime = '', channelKey, io = '' } = query
  // `customId` goes before `id`. Text that is no number gives NaN and so 0, which counts as no
  // customer.
  const id = Number(query.customId || query.id) || 0
  return {
    customer: id ? { id, name: query.customName ?? '' } : undefined,
    days: query.dateName || daysName(query),
    period: { searchTime, startTime, endTime },
    filters: { channelKey: channelKey || 'all', io },
  }
}

/**
 * A missing or unreadable amount counts as 0, which `canRefund` then refuses.
 */
const amountOf = ({ amount }: Recharge) => Number(amount) || 0

export const rechargeAmount = (row: Recharge): string => `${Number(row.isRefund) === 1 ? '-' : '+'}${amountOf(row)}`

export const canRefund = (row: Recharge, finance: unknown): boolean =>
  Boolean(Number(finance)) && Number(row.payStatus) === 1 && Number(row.isRefund) !== 1 && amountOf(row) > 0

export const refundQuestion = (row: Recharge): string =>
  Number(row.onlinePay) === 2
    ? `此单为线上付款，提交后钱会原路退回给客户，确认退款 ¥${amountOf(row)} ？`
    : `确认对该笔充值退款 ¥${amountOf(row)} ？`
