import { orderApi } from '@/api/order'
import { keepFresh } from '@/app/keepFresh'
import { useSharedForm } from '@/app/useSharedForm'
import { type DeliveryData, type Order, readOrder, sendTypeToForm } from '@/records/order'
import { changedFields } from '@/utils/changedFields'

export const deliveryDataOf = (order: Order): DeliveryData => ({
  sendType: sendTypeToForm(order.sendType),
  receiveUserName: order.receiveUserName,
  receiveMobile: order.receiveMobile,
  province: order.province,
  city: order.city,
  dist: order.dist,
  address: order.address,
  showAddress: order.showAddress,
  floor: order.floor,
  fullAddress: order.fullAddress,
  bookName: order.bookName,
  bookMobile: order.bookMobile,
  reachDate: order.reachDate,
  reachPeriod: order.reachPeriod || '12:00',
  cardInfo: order.cardInfo,
  remark: order.remark,
  anonymity: order.anonymity || 0,
  lat: order.lat,
  long: order.long,
})

/** A place goes as a whole. */
const together = [['province', 'city', 'dist', 'address', 'floor', 'showAddress', 'lat', 'long']]

/** The fields that the backend is to change: others than it may hold. */
export const deliveryChanges = (form: DeliveryData, known: DeliveryData[]): string =>
  changedFields(form, known, together)

/** How an order reaches its receiver, as a form that colleagues may have open, too. `begin` may add to what the order knows. */
export function useOrderDelivery(id: string, begin = async (delivery: DeliveryData) => delivery) {
  const shared = useSharedForm(
    async () => {
      const reply = await orderApi.getDetB({ id })
      return { ...reply, data: await begin(deliveryDataOf(readOrder(reply.data))) }
    },
    undefined,
    { together },
  )
  keepFresh(shared.load, [orderApi.getDetB])
  return shared
}

/** The address as its parts read now. */
export function joinAddress(form: DeliveryData) {
  form.showAddress = [form.city, form.address, form.floor].join('')
}

/** What was typed is no place on the map: a runner must not ride to the last one, nor read its district. */
export function leaveMap(form: DeliveryData) {
  Object.assign(form, { dist: '', lat: '', long: '' })
  joinAddress(form)
}
