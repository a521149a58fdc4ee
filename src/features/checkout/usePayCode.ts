import { onScopeDispose, reactive, ref } from 'vue'
import { orderApi } from '@/api/order'
import type { Page } from '@/app/usePage'
import { toast } from '@/platform/dialogs'
import { scanCode } from '@/platform/scanner'
import { storage } from '@/platform/storage'
import { isPendingCharge } from '@/records/order'

const checkEvery = 4000
const checks = 3
/** A charge without an answer for so long is looked up while its call still waits. */
const patience = 8000

/**
 * Orders that this phone has charged and doesn't know to be refused. Kept outside the page: whoever leaves or reloads
 * it and comes back finds the payment instead of asking for another one.
 */
const chargedKey = 'chargedOrders'
const charged = () => storage.getJson<string[]>(chargedKey) ?? []

function remember(orderId: string, isCharged: boolean) {
  const others = charged().filter((id) => id !== orderId)
  storage.setJson(chargedKey, isCharged ? [...others, orderId].slice(-50) : others)
}

/**
 * Collects an order by the customer's pay code: one charge at a time, and none while an earlier one may still go
 * through. `whenPaid` runs once; the florist should have so many milliseconds to read that the money is there.
 */
export function usePayCode(orderId: string, page: Pick<Page, 'ask'>, whenPaid: (milliseconds: number) => unknown) {
  /** 0 ready, 1 under way, 2 ended without a confirmed payment. */
  const goPay = ref<0 | 1 | 2>(0)
  const remindText = ref('')
  /** What was charged. The order may have changed on another phone since this page opened. */
  const amount = ref<number>()
  /** Nobody knows yet: the customer's phone tells, or asking once more. */
  const isUnclear = ref(false)
  /** Nothing is left to collect: paid, or given up for something else. */
  const done = ref<'' | 'paid' | 'instead'>('')
  const isPaymentProcessing = ref(false)
  let pollingTimer: ReturnType<typeof setInterval> | undefined
  let left = false

  function clearPolling() {
    clearInterval(pollingTimer)
    pollingTimer = undefined
  }
  onScopeDispose(() => {
    left = true
    clearPolling()
  })

  function startPolling() {
    clearPolling()
    if (left || done.value) return
    goPay.value = 1
    isUnclear.value = false
    let pollingCount = 0
    pollingTimer = setInterval(() => {
      pollingCount += 1
      if (pollingCount <= checks) return void verify()
      clearPolling()
      goPay.value = 2
      isUnclear.value = true
      remindText.value = '支付确认超时，请确认顾客扣款，并点查询结果'
    }, checkEvery)
  }

  function succeed(milliseconds: number) {
    if (left || done.value) return
    clearPolling()
    done.value = 'paid'
    whenPaid(milliseconds)
  }

  async function verify(loading = false) {
    const reply = await orderApi.codePayVerify({ id: orderId }, { hideError: true, loading })
    amount.value = reply?.data?.amount ?? amount.value
    if (reply?.code === 1 && reply.data?.returnStatus === 'SUCCESS') succeed(1000)
    return reply
  }

  /** Goes on looking for an earlier charge: when the page shows, and after a step that came to nothing. */
  function resume() {
    const isKnown = done.value || isPaymentProcessing.value || isUnclear.value || pollingTimer
    if (isKnown || !charged().includes(orderId)) return
    startPolling()
    void verify()
  }

  /** False while an earlier charge has gone through or may yet do so. */
  async function isUnpaid(): Promise<boolean> {
    if (!charged().includes(orderId)) return true
    const reply = await verify(true)
    if (done.value) return false
    if (!reply) {
      toast('网络异常，请稍后重试')
      return false
    }
    return page.ask({
      title: '上一笔付款还没有结果',
      content: '请先看顾客手机：没有扣款才能继续，以免多收钱。',
      okText: '没扣款，继续',
      cancelText: '再等等',
    })
  }

  async function unlessPaid(step: () => unknown) {
    if (done.value) return
    if (isPaymentProcessing.value) return toast('支付处理中，请稍候')
    clearPolling()
    try {
      if ((await isUnpaid()) && !done.value) await step()
    } finally {
      resume()
    }
  }

  /** Does something in place of the payment, such as cancelling the order, unless the customer has paid after all. */
  const instead = (action: () => Promise<unknown>) =>
    unlessPaid(async () => {
      await action()
      done.value = 'instead'
      remember(orderId, false)
    })

  async function beginScan() {
    if (done.value) return
    if (isPaymentProcessing.value) return toast('支付处理中，请稍候')
    clearPolling()
    const text = await scanCode({ title: '扫描付款码' })
    const authCode = text.replace(/\s/g, '')
    if (/^\d+$/.test(authCode)) return unlessPaid(() => void requestCodePay(authCode))
    if (text) toast(authCode ? '没扫到，请重新扫' : '没扫到，请重新扫哦')
    resume()
  }

  async function requestCodePay(authCode: string) {
    isPaymentProcessing.value = true
    isUnclear.value = false
    goPay.value = 1
    remindText.value = ''
    remember(orderId, true)
    const impatient = setTimeout(startPolling, patience)
    const reply = await orderApi.codePay({ id: orderId, authCode }, { hideError: true })
    clearTimeout(impatient)
    isPaymentProcessing.value = false
    if (done.value) return

    const charge = reply?.data
    amount.value = charge?.amount ?? amount.value
    if (reply?.code !== 1) {
      // That says nothing about the money.
      remindText.value = reply?.msg || '网络异常，正在自动复查支付结果...'
      toast(reply?.msg || '网络异常，请稍后重试')
      startPolling()
    } else if (charge?.returnStatus === 'SUCCESS') {
      succeed(1200)
    } else {
      remindText.value = reply.msg || '等待支付...'
      if (charge && isPendingCharge(charge)) return startPolling()
      clearPolling()
      remember(orderId, false)
      isUnclear.value = false
      goPay.value = 2
    }
  }

  async function checkResult() {
    const reply = await verify(true)
    if (done.value) toast('付款成功')
    else toast(reply ? reply.msg || '还没有付款成功' : '网络异常')
  }

  return reactive({ goPay, remindText, amount, isUnclear, done, beginScan, checkResult, instead, resume })
}
