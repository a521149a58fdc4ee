import { computed, reactive, ref, shallowRef, toRef, watch } from 'vue'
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
  /** Where it goes; empty without a whole address. */
  place: string
  bundles: number
  price: number
}

/** What was agreed on for a ride. The page keeps it with the rest of the bill. */
export const emptyRide = () => ({
  /** Where it goes: for another place nothing of this holds. */
  place: '',
  /** What a platform asks: the quote that was tapped, or the first one. It counts until newer ones come. */
  quote: undefined as ShownQuote | undefined,
  /** What the florist asks for it, whatever the quotes say. */
  typed: undefined as number | string | undefined,
  /** The platform for which it was typed, if there was one. Another one's own price counts. */
  typedFor: undefined as string | undefined,
  pickupTime: pickupNow(),
})

/** What was agreed on for the whole bill. */
interface Amount {
  /** Keeps it while newer quotes come for the same ride, and tells whether the total is another one now. */
  follow: (change: () => void) => unknown
  /** It was for another ride. */
  forget: () => unknown
}

/** Delivery by a runner: what the platforms ask, when the shop delivers free, and what the ride costs in the end. */
export function useRunner(
  form: BillForm,
  ride: () => Ride,
  chosen = reactive(emptyRide()),
  amount: Amount = { follow: (change) => change(), forget: () => undefined },
) {
  const deliveryQuotes = shallowRef<ShownQuote[]>([])
  const pickupTime = toRef(chosen, 'pickupTime')
  // "At once" is now, and a time that has passed can't be kept.
  if (pickupTime.value.value < pickupNow().value) pickupTime.value = pickupNow()
  /** Why there are no quotes; empty while they are on their way. */
  const note = ref('')
  const isRunner = () => form.sendType === SendType.runner

  const showDistance = computed(() => Number(chosen.quote?.distance) || 0)
  const load = computed<Load>(() => ({ distance: showDistance.value, bundles: ride().bundles, price: ride().price }))
  /** What the customer pays for the ride: what was typed, or what the shop's rule makes of the quote. */
  const fee = computed({
    get: () =>
      chosen.typed ??
      (chosen.quote ? ruleFee(form.reductionRule, chosen.quote.priceNumber, load.value, ride().shop) : ''),
    set: (typed: number | string) =>
      Object.assign(chosen, { typed, typedFor: deliveryQuotes.value.length ? chosen.quote?.name : undefined }),
  })

  function clearDeliveryList() {
    deliveryQuotes.value = []
    note.value = ''
  }

  /** Tapped by the florist. */
  const selectDelivery = (quote: ShownQuote) => Object.assign(chosen, { quote, typed: undefined })

  let asked = 0

  /** What is on its way, or was agreed on, was for another ride. */
  function changeRide() {
    asked++
    Object.assign(chosen, { quote: undefined, typed: undefined })
    clearDeliveryList()
    if (ride().openIntraCity) amount.forget()
  }

  async function getDeliveryQuotes() {
    const { place, price: totalPrice } = ride()
    if (!place) return
    const mine = ++asked
    clearDeliveryList()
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
      const hadPrice = fee.value !== ''
      const isNew = amount.follow(() => {
        const quote = (chosen.quote = able.find(({ name }) => name === chosen.quote?.name) ?? able[0])
        // What is typed while they are asked is for the one that comes.
        if (quote && quote.name !== (chosen.typedFor ??= quote.name)) chosen.typed = undefined
      })
      if (hadPrice && isNew) toast('金额已更新，请核对')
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
      setTimeout(() => {
        if (mine === asked && isRunner() && Number(form.weight) > 0) void getDeliveryQuotes()
      }, 1000)
    },
  )
  watch(pickupTime, ({ label }, before) => {
    // "At once" is the same ride a minute later.
    if (label !== before.label) changeRide()
    if (isRunner()) void getDeliveryQuotes()
  })
  // With other words for the runner the platforms are asked anew, but it is the same ride.
  watch(
    () => form.deliveryRemark,
    () => isRunner() && void getDeliveryQuotes(),
  )
  watch(isRunner, changeRide)
  // The shop's settings and the customer's address may come after the choice.
  watch(
    () => isRunner() && ride().openIntraCity && ride().place,
    (place) => {
      if (!place) return
      if (chosen.place && chosen.place !== place) changeRide()
      chosen.place = place
      void getDeliveryQuotes()
    },
  )

  /** Why the ride has no price yet. It is free only by the shop's rule, which goes by a quote, or for whoever types a 0. */
  function whyNotPriced(): string {
    const isAsking = ride().place && !note.value && !deliveryQuotes.value.length
    if (isAsking && chosen.typed === undefined) return '正在获取运费，请稍后，或直接填写'
    // A lone point is no 0.
    return ['', '0.'].includes(String(fee.value)) ? '请填写运费' : ''
  }

  return reactive({
    form,
    deliveryQuotes,
    selectedDeliveryData: toRef(chosen, 'quote'),
    showDistance,
    pickupTime,
    note,
    fee,
    /** Whether the fee is being typed right now. */
    isTyping: ref(false),
    isFree: computed(() => checkMapRule(form.reductionRule, load.value, ride().shop)),
    whyNotPriced,
    getDeliveryQuotes,
    handleLoadDelivery,
    selectDelivery,
    changeReductionRule(rule: BillForm['reductionRule']) {
      form.reductionRule = rule
      chosen.typed = undefined
    },
  })
}
