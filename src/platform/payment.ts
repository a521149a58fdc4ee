import { cashierApi, type TestPayment } from '@/api/cashier'
import type { CallFailure } from '@/api/endpoint'
import { formatPrice } from '@/utils/money'
import { confirmed, toast } from './dialogs'

/** The `data` of a reply that prepared a payment, passed on as it came. */
export interface PayParams {
  /** The signature under the messaging platform's payment; only with it can that payment start. */
  paySign?: string
  /** Only the local backend sends this: its payments are played through, no money moves. */
  testPayment?: TestPayment
  [field: string]: unknown
}

interface PlatformBridge {
  invoke(name: string, params: object, answer: (result: { err_msg: string }) => void): void
}

const payByPlatform = (bridge: PlatformBridge, params: PayParams) =>
  new Promise<boolean>((settle) =>
    bridge.invoke('getBrandWCPayRequest', params, ({ err_msg }) => settle(err_msg === 'get_brand_wcpay_request:ok')),
  )

async function payAtTestCashier({ id, title, amount }: TestPayment): Promise<boolean> {
  const agreed = await confirmed({
    title: '测试收银台',
    content: `${title}\n¥${formatPrice(amount)}\n\n演示环境，不会真的扣款`,
    okText: '模拟付款',
    cancelText: '放弃付款',
  })
  if (!agreed) return false
  const book = () =>
    cashierApi.payTest({ id }).then(
      () => true,
      ({ code }: CallFailure) => (code === undefined ? undefined : false),
    )
  // A buyer who isn't told that the money has gone pays twice.
  return (await book()) ?? (await book()) ?? false
}

/**
 * Pays what the backend has prepared, for every page that takes a payment through the messaging platform. It comes after an
 * answer, so it goes through the page: over the next customer no cashier opens.
 *
 *   const { data } = await shopApi.renewPay({ … })
 *   await page.pay(data, paySuccess, payFail)
 *
 * Exactly one of the two runs, and `success` only after a payment; giving up counts as a failure. The promise settles
 * with them (true when paid), so a submit guard around the call stays busy until then. Where nothing can pay, `failure`
 * runs and a toast says why. In the local backend `askPayment` (backend/areas/cashier.ts) makes the `data`.
 */
export async function pay(params: PayParams, success?: () => unknown, failure?: () => unknown): Promise<boolean> {
  const bridge = (window as { WeixinJSBridge?: PlatformBridge }).WeixinJSBridge
  let paid = false
  let reason = ''
  if (params?.testPayment) paid = await payAtTestCashier(params.testPayment)
  else if (bridge && params?.paySign) paid = await payByPlatform(bridge, params)
  else reason = '当前环境不支持微信支付'

  await (paid ? success : failure)?.()
  toast(reason)
  return paid
}
