import { texts, type Code } from '@/records/codes'
import { ClearStatus, type ClearDetail, type ClearOrder } from '@/records/supplierAccount'
import { yuan } from '@/utils/money'

export const billTone = (status: Code) =>
  (({ [ClearStatus.settled]: 'green', [ClearStatus.cancelled]: 'grey' }) as const)[Number(status)] ?? 'orange'

const billPayText = texts({ 0: '微信', 1: '支付宝', 2: '余额', 4: '现金', 5: '银行卡', 11: '抵扣' }, '--')

/** How a bill was paid, and whether that was outside of the app. */
export function payWayOf({ payWay, onlinePay }: Pick<ClearDetail, 'payWay' | 'onlinePay'>) {
  const isOnline = Number(onlinePay) !== 1
  const byPhone = [0, 1].includes(Number(payWay))
  return { text: billPayText(payWay), isOnline, mark: isOnline ? '（线上）' : byPhone ? '（线下）' : '' }
}

type Amounts = Pick<ClearOrder, 'actPrice' | 'tkPrice' | 'nextDayTkPrice'>

export const orderGrossPrice = ({ actPrice, tkPrice }: Amounts): number => yuan(yuan(actPrice) + yuan(tkPrice))

/** What of an order counts on the bill: all that was given back is off. */
export const orderDisplayPrice = ({ actPrice, nextDayTkPrice }: Amounts): number =>
  Math.max(0, yuan(yuan(actPrice) - yuan(nextDayTkPrice)))

export const showStruckPrice = ({ tkPrice, nextDayTkPrice }: Amounts): boolean =>
  yuan(tkPrice) > 0 || yuan(nextDayTkPrice) > 0

/** The end of the bill's number, or its place among the order's bills. */
export const getOrderClearBillLabel = ({ clearSn }: { clearSn?: string }, index: number): string =>
  `结账单${(clearSn ?? '').trim().slice(-4) || index + 1}`
