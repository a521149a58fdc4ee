import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { deliveryApi } from '@/api/delivery'
import { onUnload } from '@/app/usePage'
import { toast } from '@/platform/dialogs'
import { SendType } from '@/records/order'
import type { BillForm } from './billForm'
import { readQuotes, type ShownQuote } from '@/components/places/quotes'
import { checkMapRule, type FreeDelivery, type Load, ruleFee } from '@/records/freeDelivery'
import { pickupNow } from '@/components/forms/pickupTimes'

interface Ride {
  /** The shop uses same-city platforms. */
  openIntraCity: boolean
  shop: FreeDelivery
  hasAddress: boolean
  bundles: number
  price: number
}

/** Delivery by a runner: what the platforms ask, when the shop delivers free, and what the ride costs in the end. */
export function useRunner(form: BillForm, ride: () => Ride) {
  const deliveryQuotes = shallowRef<ShownQuote[]>([])
  const selectedDeliveryData = shallowRef<ShownQuote>()
  const showDistance = ref(0)
  const pickupTime = ref(pickupNow())
  /** What stands in the place of quotes. */
  const note = ref('')
  const isRunner = () => form.sendType === SendType.runner

  const load = computed<Load>(() => ({ distance: showDistance.value, bundles: ride().bundles, price: ride().price }))
  const isFree = computed(() => checkMapRule(form.reductionRule, load.value, ride().shop))
  const feeField = computed(() => (isFree.value ? 'customSendCost' : 'sendCost'))

  /** The rule in force, applied to the chosen quote. */
  function applyRule() {
    const quote = selectedDeliveryData.value
    if (quote) form.sendCost = ruleFee(form.reductionRule, quote.priceNumber, load.value, ride().shop)
  }
  watch(isFree, applyRule, { flush: 'sync' })

  function clearDeliveryList() {
    deliveryQuotes.value = []
    selectedDeliveryData.value = undefined
  }

  function selectDelivery(quote: ShownQuote) {
    selectedDeliveryData.value = quote
    showDistance.value = Number(quote.distance) || 0
    applyRule()
  }

  let asked = 0

  async function getDeliveryQuotes() {
    const { hasAddress, price: totalPrice } = ride()
    if (!hasAddress) return
    const mine = ++asked
    clearDeliveryList()
    note.value = '正在获取运费...'
    const { weight, customId, deliveryRemark: remark } = form
    try {
      const { data } = await deliveryApi.quickOrderAllDeliveryQuotes({
        totalPrice,
        weight,
        remark,
        customId,
        pickupTime: pickupTime.value.value,
      })
      if (mine !== asked || !isRunner()) return
      deliveryQuotes.value = readQuotes(data?.deliveryList ?? [])
      if (!deliveryQuotes.value.length) toast((note.value = '暂无跑腿可用'))
      const able = deliveryQuotes.value.find(({ isAble }) => isAble)
      if (able) selectDelivery(able)
    } catch (reason) {
      if (mine === asked) toast((note.value = '获取跑腿平台报价失败'))
      throw reason
    }
  }

  function handleLoadDelivery() {
    if (Number(form.weight) > 0) void getDeliveryQuotes()
    else toast('请先填写货物重量')
  }

  let weightDebounceTimer: ReturnType<typeof setTimeout> | undefined
  onUnload(() => clearTimeout(weightDebounceTimer))
  watch(
    () => form.weight,
    () => {
      clearTimeout(weightDebounceTimer)
      clearDeliveryList()
      asked++
      weightDebounceTimer = setTimeout(() => isRunner() && Number(form.weight) > 0 && getDeliveryQuotes(), 1000)
    },
  )
  watch([pickupTime, () => form.deliveryRemark], () => {
    clearDeliveryList()
    if (isRunner()) void getDeliveryQuotes()
  })
  watch(isRunner, (rides) => {
    asked++
    clearDeliveryList()
    if (!rides) form.sendCost = ''
  })
  // The shop's settings and the customer's address may come after the choice.
  watch(
    () => isRunner() && ride().openIntraCity && ride().hasAddress,
    (canAsk) => canAsk && getDeliveryQuotes(),
  )

  return reactive({
    form,
    deliveryQuotes,
    selectedDeliveryData,
    showDistance,
    pickupTime,
    note,
    /** What the customer pays for the ride; typing changes the field that counts. */
    fee: computed({
      get: () => form[feeField.value],
      set: (fee: number | string) => (form[feeField.value] = fee),
    }),
    getDeliveryQuotes,
    handleLoadDelivery,
    selectDelivery,
    changeReductionRule(rule: BillForm['reductionRule']) {
      form.reductionRule = rule
      applyRule()
    },
  })
}
