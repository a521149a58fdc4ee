import { computed, nextTick, reactive, ref, shallowRef, toRef, watch } from 'vue'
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
  /** The address itself, where another one asks for other quotes. */
  hasAddress: boolean | string
  bundles: number
  price: number
}

/** What was agreed on for a ride. The page keeps it with the rest of the bill. */
export const emptyRide = () => ({
  /** A fee that was typed for this ride stays, whatever its quotes say. */
  isTyped: false,
  /** The name of the quote that was tapped. */
  quote: '',
  /** In metres. It tells whether the ride is free until the next quotes come. */
  distance: 0,
  pickupTime: pickupNow(),
})

/**
 * Delivery by a runner: what the platforms ask, when the shop delivers free, and what the ride costs in the end. Quotes
 * come `quietly`: an amount that was agreed on meanwhile stays.
 */
export function useRunner(
  form: BillForm,
  ride: () => Ride,
  chosen = reactive(emptyRide()),
  quietly = (change: () => void) => change(),
) {
  const deliveryQuotes = shallowRef<ShownQuote[]>([])
  const selectedDeliveryData = shallowRef<ShownQuote>()
  const showDistance = toRef(chosen, 'distance')
  const pickupTime = toRef(chosen, 'pickupTime')
  // "At once" is now, and a time that has passed can't be kept.
  if (pickupTime.value.value < pickupNow().value) pickupTime.value = pickupNow()
  /** What stands in the place of quotes. */
  const note = ref('')
  const isRunner = () => form.sendType === SendType.runner

  const load = computed<Load>(() => ({ distance: showDistance.value, bundles: ride().bundles, price: ride().price }))
  const isFree = computed(() => checkMapRule(form.reductionRule, load.value, ride().shop))
  const feeField = computed(() => (isFree.value ? 'customSendCost' : 'sendCost'))

  /** The rule in force, applied to the chosen quote. */
  function applyRule() {
    const quote = selectedDeliveryData.value
    if (quote && !chosen.isTyped)
      form.sendCost = ruleFee(form.reductionRule, quote.priceNumber, load.value, ride().shop)
  }
  watch(isFree, applyRule, { flush: 'sync' })

  function clearDeliveryList() {
    deliveryQuotes.value = []
    selectedDeliveryData.value = undefined
  }

  function take(quote: ShownQuote) {
    selectedDeliveryData.value = quote
    showDistance.value = Number(quote.distance) || 0
    applyRule()
  }

  /** Tapped by the florist. */
  function selectDelivery(quote: ShownQuote) {
    Object.assign(chosen, { isTyped: false, quote: quote.name })
    take(quote)
  }

  let asked = 0

  /** What is on its way, or was agreed on, was for another ride. */
  function changeRide() {
    asked++
    Object.assign(chosen, { isTyped: false, quote: '' })
    clearDeliveryList()
  }

  let latest: Promise<unknown> | undefined
  const getDeliveryQuotes = () => (latest = ask())

  async function ask() {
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
      const able = deliveryQuotes.value.filter(({ isAble }) => isAble)
      const quote = able.find(({ name }) => name === chosen.quote) ?? able[0]
      if (quote) quietly(() => take(quote))
    } catch (reason) {
      if (mine === asked) toast((note.value = '获取跑腿平台报价失败'))
      throw reason
    }
  }

  function handleLoadDelivery() {
    if (Number(form.weight) > 0) void getDeliveryQuotes()
    else toast('请先填写货物重量')
  }

  onUnload(() => asked++)
  watch(
    () => form.weight,
    () => {
      changeRide()
      const mine = asked
      latest = new Promise((typed) => setTimeout(typed, 1000)).then(async () => {
        if (mine === asked && isRunner() && Number(form.weight) > 0) await ask()
      })
    },
  )
  watch([pickupTime, () => form.deliveryRemark], () => {
    changeRide()
    if (isRunner()) void getDeliveryQuotes()
  })
  watch(isRunner, (rides) => {
    changeRide()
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
      set(fee: number | string) {
        chosen.isTyped = true
        // With other flowers, or once its distance is known, the ride may no longer be free.
        form.sendCost = form[feeField.value] = fee
      },
    }),
    getDeliveryQuotes,
    /** Waits for quotes that are on their way: nobody rides free because the line is slow. */
    async known() {
      await nextTick()
      for (let seen; seen !== latest;) await Promise.allSettled([(seen = latest)])
    },
    handleLoadDelivery,
    selectDelivery,
    changeReductionRule(rule: BillForm['reductionRule']) {
      form.reductionRule = rule
      chosen.isTyped = false
      applyRule()
    },
  })
}
