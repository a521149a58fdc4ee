import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { deliveryApi } from '@/api/delivery'
import { CallFailure } from '@/api/endpoint'
import { pickupNow } from '@/components/forms/pickupTimes'
import { onUnload } from '@/app/usePage'
import { toast } from '@/platform/dialogs'
import type { Quote, RunnerPlace } from '@/records/quote'
import { isEmpty } from '@/utils/check'

export const noPrice = '暂无报价'

const lacksPlace = ({ long, lat, address }: RunnerPlace) => [long, lat, address].some(isEmpty)

/**
 * What the platforms ask for one ride. Whatever changes the ride empties the rows and asks again: a price on screen is
 * always that of the ride as it stands there.
 */
export function useQuotes(orderId: string) {
  const senderInfo = ref<RunnerPlace>({ name: '门店', address: '', long: '', lat: '' })
  const receiverInfo = ref<RunnerPlace>({ name: '客户', address: '', long: '', lat: '' })
  const ride = reactive({ weight: 1 as number | string, pickupTime: pickupNow(), remark: '' })
  const deliveryList = shallowRef<Quote[]>([])
  const selectedDelivery = ref('')
  const isLoadingDelivery = ref(false)
  const failed = ref(false)
  let asked = 0

  const selectedDeliveryItem = computed(() => deliveryList.value.find(({ name }) => name === selectedDelivery.value))
  /** In fen. */
  const totalPrice = computed(() => Math.trunc(Number(selectedDeliveryItem.value?.price)) || 0)

  /** Nothing that is still on its way counts any more. */
  function empty() {
    asked++
    deliveryList.value = []
    isLoadingDelivery.value = false
    failed.value = false
  }

  async function askQuotes() {
    if (lacksPlace(receiverInfo.value)) return toast('客户地址不完善，无法获取运力')
    if (lacksPlace(senderInfo.value)) return toast('门店地址不完善，无法获取运力')
    const mine = asked
    const { weight, pickupTime, remark } = ride
    const { data } = await deliveryApi.hdAllDeliveryQuotes({ orderId, weight, remark, pickupTime: pickupTime.value })
    if (mine !== asked) return
    deliveryList.value = (data?.deliveryList ?? []).filter(({ isAble }) => isAble)
    if (!selectedDeliveryItem.value) selectedDelivery.value = deliveryList.value[0]?.name ?? ''
  }

  /** Without an address there is nothing to ask for; with that of the last visit there is. */
  function keepPlaces(reason: unknown) {
    if (!(reason instanceof CallFailure) || lacksPlace(receiverInfo.value)) throw reason
  }

  /** Asks for the places, too: they may have been changed on the pages that open from here, or by a colleague. */
  async function load() {
    empty()
    if (!(Number(ride.weight) > 0)) return toast('请先填写货物重量')
    const mine = asked
    isLoadingDelivery.value = true
    try {
      const places = (await deliveryApi.address({ orderId }).catch(keepPlaces))?.data
      if (mine !== asked) return
      if (places) [senderInfo.value, receiverInfo.value] = [places.sender, places.receiver]
      await askQuotes()
    } catch (reason) {
      if (mine === asked) failed.value = true
      throw reason
    } finally {
      if (mine === asked) isLoadingDelivery.value = false
    }
  }

  let weightDebounceTimer: ReturnType<typeof setTimeout> | undefined
  onUnload(() => clearTimeout(weightDebounceTimer))
  watch(
    () => ride.weight,
    () => {
      clearTimeout(weightDebounceTimer)
      empty()
      selectedDelivery.value = ''
      weightDebounceTimer = setTimeout(() => Number(ride.weight) > 0 && load(), 1000)
    },
    { flush: 'sync' },
  )
  watch(
    () => [ride.pickupTime, ride.remark],
    () => {
      selectedDelivery.value = ''
      void load()
    },
    { flush: 'sync' },
  )

  return {
    senderInfo,
    receiverInfo,
    ride,
    deliveryList,
    selectedDelivery,
    selectedDeliveryItem,
    totalPrice,
    isLoadingDelivery,
    failed,
    load,
  }
}
