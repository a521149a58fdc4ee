import { computed, reactive, ref } from 'vue'
import { PayWay } from '@/records/order'
import { yuan } from '@/utils/money'
import type { HasPay } from '@/records/order'
import type { Calculator } from './useCalculator'

export const optHasPayList: { id: HasPay; name: string; hint?: string }[] = [
  { id: 0, name: '扫码', hint: '扫客户付款码；分享小程序让客户付款' },
  { id: 4, name: '余额', hint: '使用客户余额扣款' },
  { id: 1, name: '线下' },
  { id: 2, name: '挂账', hint: '客户赊账请选挂账' },
]

/** How the amount is paid. Offline cash is typed on the keypad too, for the change. */
export function useCashPayment(calculator: Calculator) {
  const selHasPay = ref<HasPay>(0)
  const selPayWay = ref(0)
  /** The florist has tapped a way: no record that comes late changes it. */
  let isChosen = false
  const showCashPayCols = computed(() => selHasPay.value === 1 && selPayWay.value === PayWay.cash)
  const cash = computed(() => yuan(calculator.cash))

  function blurCashIfNoColumn() {
    if (calculator.keyboardTarget === 'cash' && !showCashPayCols.value) calculator.select('calc')
  }

  function take(way: HasPay) {
    selHasPay.value = way
    if (way !== 1) selPayWay.value = 0
    calculator.cash = ''
    blurCashIfNoColumn()
  }

  return reactive({
    selHasPay,
    selPayWay,
    showCashPayCols,
    cash,
    /** The change; below 0 it is what is missing. */
    zl: computed(() => (cash.value > 0 && calculator.price > 0 ? yuan(cash.value - calculator.price) : 0)),

    applySelHasPay(way: HasPay) {
      isChosen = true
      take(way)
    },
    /** The customer's balance covers the amount. */
    proposeBalance: () => isChosen || take(4),
    /** Ready for the next customer. */
    begin() {
      isChosen = false
      take(0)
    },
    applySelPayWay(channel: number) {
      selPayWay.value = channel
      if (channel === PayWay.cash) calculator.select('cash')
      else calculator.cash = ''
      blurCashIfNoColumn()
    },
  })
}

export type CashPayment = ReturnType<typeof useCashPayment>
