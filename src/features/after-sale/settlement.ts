import type { Code } from '@/records/codes'
import { type Settlement, settlementWayText } from '@/records/settlement'
import { yuan } from '@/utils/money'

export const settlementTone = (status: Code) =>
  Number(status) === 2 ? ('green' as const) : Number(status) === 3 ? ('grey' as const) : ('orange' as const)

/** How a bill was paid, and whether the money came in by itself. */
export function paidText({ payWay, onlinePay }: Pick<Settlement, 'payWay' | 'onlinePay'>): string {
  const channel = [0, 1].includes(Number(payWay)) ? '，自动到账' : ''
  return settlementWayText(payWay) + (Number(onlinePay) === 1 ? `（线上付款${channel}）` : '（线下付款）')
}

/** What the customer reads over the link to their bill. */
export const shareTitle = ({ hdShopName, customName, num, actPrice }: Partial<Settlement>): string =>
  `${hdShopName ?? ''} ${customName ?? ''} ${num ?? 0}笔 ¥${yuan(actPrice)}`
