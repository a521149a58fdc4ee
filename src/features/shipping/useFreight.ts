import { onScopeDispose, ref, watch } from 'vue'
import { orderApi } from '@/api/order'

export interface ParcelForm {
  receiveProvince: string
  receiveCity: string
  receiveAddress: string
  receiveFloor: string
  receiveLong: string
  receiveLat: string
  /** The carrier's number. */
  sendSide: number | ''
  sendTime: string
}

/** What the form says of a parcel, under the names that the backend reads. */
export const parcelOf = (orderId: string, form: ParcelForm) => ({
  id: orderId,
  province: form.receiveProvince,
  city: form.receiveCity,
  address: form.receiveAddress,
  floor: form.receiveFloor,
  expressId: form.sendSide,
  long: form.receiveLong,
  lat: form.receiveLat,
  sendTime: form.sendTime,
})

/**
 * The freight of just this parcel. Every change of the form empties it and asks again, once the typing pauses; only the
 * latest answer counts.
 */
export function useFreight(orderId: string, form: ParcelForm) {
  /** Missing until it has been quoted. */
  const sendCost = ref<number | ''>()
  let asked = 0
  let timer: ReturnType<typeof setTimeout> | undefined

  async function askFreight() {
    clearTimeout(timer)
    const mine = ++asked
    sendCost.value = undefined
    if (!form.receiveProvince || !form.receiveAddress || !form.sendSide) return
    const { data } = await orderApi.freight(parcelOf(orderId, form))
    if (mine === asked) sendCost.value = data.sedCost ?? ''
  }

  watch(
    form,
    () => {
      asked++
      sendCost.value = undefined
      clearTimeout(timer)
      timer = setTimeout(askFreight, 300)
    },
    { flush: 'sync' },
  )
  onScopeDispose(() => clearTimeout(timer))

  return { sendCost, askFreight }
}
