import { PayWay } from '@/records/order'
import { ClaimStatus, type ClaimDetail, type PurchaseLine, purchasePayText } from '@/records/purchase'
import type { Code } from '@/records/codes'
import { yuan } from '@/utils/money'

export const claimTone = (status: Code) =>
  (({ [ClaimStatus.waiting]: 'orange', [ClaimStatus.refused]: 'red', [ClaimStatus.withdrawn]: 'grey' }) as const)[
    Number(status)
  ] ?? 'green'

/** How the money of a claim went back. */
export function fundReturnText({ returnBalance, hasReturn, status, payWay, onlinePay }: ClaimDetail['info']): string {
  if (Number(returnBalance) === 1) return '已返充到余额'
  const isDue = Number(status) === ClaimStatus.passed
  const state = Number(hasReturn) === 1 ? '已原路退回' : isDue ? '待确认资金' : '其他'
  const way = purchasePayText(payWay, '其它')
  const isOnlineWay = Number(payWay) === PayWay.wechat || Number(payWay) === PayWay.alipay
  const channel = isOnlineWay ? (Number(onlinePay) === 2 ? '线上' : '线下') : ''
  return `${state}-${channel}${way}`
}

/** So much of a line can still go back. */
export const returnable = ({ xhNum, refundNum }: Pick<PurchaseLine, 'xhNum' | 'refundNum'>): number =>
  yuan(yuan(xhNum) - yuan(refundNum))

type Counted = PurchaseLine & { refundCount: string | number }

/** The lines of which something goes back. */
export const claimedLines = (lines: Counted[]): Counted[] => lines.filter(({ refundCount }) => Number(refundCount) > 0)

/** What went back whole costs what was paid for it: its unit price may be a rounded average of two prices. */
const claimedPrice = ({ refundCount, xhNum, xhUnitPrice, totalPrice }: Counted): number =>
  Number(refundCount) === yuan(xhNum) ? yuan(totalPrice) : Number(refundCount) * yuan(xhUnitPrice)

export const refundPriceOf = (lines: Counted[]): number =>
  yuan(claimedLines(lines).reduce((sum, line) => sum + claimedPrice(line), 0))
