import { pageTo } from '@/app/pageTo'
import type { Page } from '@/app/usePage'
import { storage } from '@/platform/storage'
import { PayWay } from '@/records/order'
import { isFreeRefund, type Refund, refundWayText, waitsForMoney, wentBackToAccount } from '@/records/refund'
import { yuan } from '@/utils/money'

const key = 'forwardResultPayload'
const resultPage = '/admin/billing/forwardResult'

const numbers = {
  forwardId: 0,
  customId: 0,
  orderId: 0,
  payWay: -1,
  onlinePay: 1,
  hasReturn: 0,
  couldReturn: 1,
  returnBalance: 0,
  needFundAction: 0,
  sameDay: 1,
}

/** A refund as its result page needs it. */
export type ForwardPayload = Record<keyof typeof numbers | 'amount' | 'customBalance', number> &
  Record<'customName' | 'forwardSn' | 'mode', string>

type Sent = Partial<Record<keyof ForwardPayload | 'actPrice' | 'refundId' | 'orderSn' | 'fundType', unknown>>

type Refunded = Refund & { customBalance?: number }

function keptPayload(refund: Refunded, mode = '') {
  const { customId, customName, hasReturn, couldReturn, returnBalance, sameDay, due } = refund
  // A balance and what was paid online get their part by themselves: what is left had come in cash.
  const isCash = due > 0 && (refund.payWay === PayWay.balance || refund.onlinePay === 2)
  const { payWay, onlinePay } = isCash ? { payWay: PayWay.cash, onlinePay: 1 } : refund
  const payload = {
    amount: due || refund.refundPrice,
    forwardSn: refund.refundSn || refund.orderSn || '',
    forwardId: refund.id,
    orderId: isFreeRefund(refund) ? 0 : refund.orderId,
    customBalance: refund.customBalance,
    needFundAction: waitsForMoney(refund) ? 1 : 0,
    customId,
    customName,
    payWay,
    onlinePay,
    hasReturn,
    couldReturn,
    returnBalance,
    sameDay,
    mode,
  }
  storage.setJson(key, payload)
  return payload
}

/**
 * Opens the result page for a refund: to choose how the money goes back, or with the voucher for the customer. It takes
 * the place of the page that opens it, or lies on top; "repost" says that it leads back there.
 */
export function showRefund(refund: Refunded, how: 'replace' | 'open' | 'repost') {
  const query = keptPayload(refund, how === 'repost' ? how : '')
  pageTo({ url: resultPage, query, type: how === 'replace' ? 2 : 1 })
}

/** Leads from the page that has just refunded to the result. Whoever has left it may wait for several. */
export const leadToRefund = (refund: Refunded, page: Page) =>
  page.leadOn(resultPage, keptPayload(refund), `${refund.customName} ¥${refund.refundPrice} 退款成功`)

const isGiven = (value: unknown) => value !== undefined && value !== null && value !== ''
const given = (sent: Sent): Sent => Object.fromEntries(Object.entries(sent).filter(([, value]) => isGiven(value)))

/** Reads what the page was opened with. What has been settled since, and stored, wins over the address. */
export function readPayload(query: Sent, stored: Sent = storage.getJson<Sent>(key) ?? {}): ForwardPayload {
  const isSame = !isGiven(query.forwardId) || String(stored.forwardId) === String(query.forwardId)
  const known = isSame ? given(stored) : {}
  const { hasReturn, returnBalance, needFundAction } = known
  const sent: Sent = { ...known, ...given(query), ...given({ hasReturn, returnBalance, needFundAction }) }
  const number = (value: unknown, missing = 0) => (isGiven(value) ? Number(value) || 0 : missing)
  const read = Object.fromEntries(
    Object.entries(numbers).map(([name, missing]) => [name, number(sent[name as keyof typeof numbers], missing)]),
  ) as Record<keyof typeof numbers, number>
  read.forwardId ||= number(sent.refundId)
  if (number(sent.fundType) === 2) read.returnBalance ||= 1
  // Without an order, somebody always has to say where the money went.
  if (!read.hasReturn && !read.returnBalance && !read.orderId) read.needFundAction = 1
  return {
    ...read,
    amount: yuan(number(sent.amount) || number(sent.actPrice)),
    customBalance: yuan(number(sent.customBalance)),
    customName: String(sent.customName ?? ''),
    forwardSn: String(sent.forwardSn || sent.orderSn || ''),
    mode: String(sent.mode ?? ''),
  }
}

export const keepPayload = (payload: ForwardPayload) => storage.setJson(key, payload)

type Flags = Pick<ForwardPayload, 'hasReturn' | 'returnBalance' | 'payWay' | 'onlinePay' | 'sameDay' | 'amount'>

/** Which of the three views fits: the choice of the way back, the voucher, or a plain word. */
export function viewOf(refund: ForwardPayload): 'choice' | 'voucher' | 'plain' {
  const { hasReturn, returnBalance, needFundAction, orderId } = refund
  if (!hasReturn && !returnBalance && (needFundAction || !orderId)) return 'choice'
  return returnBalance === 1 || wentBackToAccount(refund) ? 'voucher' : 'plain'
}

export const refundTitle = ({ hasReturn, returnBalance }: Flags): string =>
  hasReturn === 1 && returnBalance !== 1 ? '原路退回成功' : '退款成功'

export const originText = (paid: Flags): string => refundWayText(paid, '线下转账')

/** The line under the amount on the voucher. */
export function voucherText({ hasReturn, returnBalance, payWay, sameDay }: Flags): string {
  if (returnBalance === 1) return '已返充到余额'
  if (hasReturn === 1 && payWay === 2) return '已原路退回到客户余额'
  if (hasReturn === 1 && payWay === 3) return sameDay === 0 ? '挂账原路已退回余额' : '已按挂账原路减少欠款'
  return '退款成功'
}

/** Where the money has gone, in one sentence. */
export function successText({ hasReturn, payWay, onlinePay, sameDay, amount }: Flags): string {
  if (hasReturn !== 1) return `退款成功，金额 ¥${amount}`
  const channel = ['微信', '支付宝'][payWay]
  if (channel && onlinePay === 2) return `已原路退回到客户${channel} ¥${amount}`
  if (channel) return `已原路退回（线下${channel}）¥${amount}`
  const texts: Record<number, string> = {
    2: '已原路退回到客户余额 ',
    3: sameDay === 0 ? '挂账原路已退回客户余额 ' : '已按挂账原路减少欠款 ',
    4: '已原路退回（现金）',
    5: '已原路退回（银行卡）',
  }
  return `${texts[payWay] ?? '已原路退回 '}¥${amount}`
}

/** What there is to do or to know about it; empty for what needs no word. */
export function explanation({ hasReturn, returnBalance, payWay, onlinePay, sameDay }: Flags): string {
  if (returnBalance === 1) return '金额已返充到客户余额，可长按下方凭证转发给客户。'
  const byChannel = payWay === 0 || payWay === 1
  if (hasReturn !== 1 || (byChannel && onlinePay === 2)) return ''
  if (byChannel) return '已按原单线下支付方式标记原路退回，请确认客户已收到退款。'
  if (payWay === 2) return '金额已自动加回该客户账户余额，可长按下方凭证转发给客户。'
  if (payWay !== 3) return '退款已按原单方式完成原路退回。'
  return sameDay === 0
    ? '历史挂账单按原路处理：金额已加回客户余额。可长按下方凭证转发给客户核对。'
    : '该笔售后已自动冲减客户挂账欠款。可长按下方凭证转发给客户核对。'
}
