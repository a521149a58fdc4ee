import { toast, toastDone } from '@/platform/dialogs'
import { storage } from '@/platform/storage'
import { yuan } from '@/utils/money'

/** The messaging platform's order-confirmation program; only a launch that comes from it brings a result. */
export const WX_ORDER_CONFIRM_APPID: string = import.meta.env.VITE_ORDER_CONFIRM_APPID ?? ''
export const WX_CONFIRM_RESULT_KEY = 'hdWxConfirmReceiveResult'
export const WX_CONFIRM_PENDING_KEY = 'hdWxConfirmReceivePending'

type Code = string | number | null | undefined

/** The payment fields of a purchase order and of a settlement bill. */
interface Paid {
  payWay?: Code
  onlinePay?: Code
  status?: Code
  balancePosted?: Code
  /** The payment's number at the messaging platform. */
  thirdPayNo?: string | null
}

interface PurchaseOrder extends Paid {
  realPrice?: Code
  tkPrice?: Code
  nextDayTkPrice?: Code
}

interface ClearingBill extends Paid {
  freezeAmount?: Code
}

const paymentNumber = (paid: Paid) => String(paid.thirdPayNo ?? '').trim()
const is = (code: Code, number: number) => code !== undefined && code !== null && code !== '' && Number(code) === number

const paidByPlatform = (paid: Paid) =>
  is(paid.payWay, 0) && is(paid.onlinePay, 2) && !is(paid.balancePosted, 1) && paymentNumber(paid) !== ''

export function isPurchaseWxFullyRefunded({ realPrice, tkPrice, nextDayTkPrice }: PurchaseOrder): boolean {
  if (!(yuan(tkPrice) > 0) && !(yuan(nextDayTkPrice) > 0)) return false
  return yuan(yuan(realPrice) - yuan(nextDayTkPrice)) <= 0
}

/** Whether the buyer can confirm to the platform that the goods of a purchase order have arrived. */
export const canShowWxConfirmReceive = (order?: PurchaseOrder | null): boolean =>
  !!order && paidByPlatform(order) && [3, 4].includes(Number(order.status)) && !isPurchaseWxFullyRefunded(order)

export function canShowWxConfirmReceiveForClear(bill?: ClearingBill | null): boolean {
  if (!bill || !paidByPlatform(bill) || !is(bill.status, 2)) return false
  const { freezeAmount } = bill
  return freezeAmount === undefined || freezeAmount === null || freezeAmount === '' || Number(freezeAmount) > 0
}

/** The confirmation itself takes place in the platform's own program. */
export function openWxConfirmReceive(order?: Paid | null) {
  if (order) toast(paymentNumber(order) ? '请在微信小程序内确认收货' : '缺少微信支付单号')
}

interface ConfirmResult {
  /** "success", "fail" or another word, such as "cancel". */
  status: string
  errormsg?: string
}

interface Launch {
  referrerInfo?: { appId?: string; extraData?: Partial<ConfirmResult> }
}

/** Keeps the result that a launch has brought back from the platform's program. */
export function captureWxConfirmReceiveCallback({ referrerInfo }: Launch) {
  if (!WX_ORDER_CONFIRM_APPID || referrerInfo?.appId !== WX_ORDER_CONFIRM_APPID) return
  if (referrerInfo.extraData?.status) storage.setJson(WX_CONFIRM_RESULT_KEY, referrerInfo.extraData)
}

/** Reports a kept result once; a failure is only shown. */
export function consumeWxConfirmReceiveResult(report?: (result: ConfirmResult) => void) {
  const result = storage.getJson<ConfirmResult>(WX_CONFIRM_RESULT_KEY)
  if (!result?.status) return
  storage.remove(WX_CONFIRM_RESULT_KEY)
  if (result.status === 'fail') {
    storage.remove(WX_CONFIRM_PENDING_KEY)
    toast(result.errormsg || '确认收货失败')
  } else if (report) report(result)
  else if (result.status === 'success') toastDone('确认收货成功')
}
