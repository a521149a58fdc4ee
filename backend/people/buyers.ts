import type { Customer } from '../../src/records/customer'
import { newId, state, stored, type ShopBooks } from '../shop'
import { newCustomer } from './customers'

/** The florists who buy from a wholesaler: by their shop's id, the customer as whom it knows them. */
const known = stored('buyers', (): Record<number, number> => ({}))

export const buyersOf = (wholesaler: ShopBooks): { shopId: number; customId: number }[] =>
  Object.entries(known(wholesaler)).map(([shopId, customId]) => ({ shopId: Number(shopId), customId }))

/** The wholesalers whose storefronts a shop has looked at, the last one first. */
export const visitedBy = ({ id: shopId }: ShopBooks): ShopBooks[] =>
  state.shops
    .map((wholesaler) => {
      const customId = known(wholesaler)[shopId]
      const time = customId && wholesaler.customers.find(({ id }) => id === customId)?.visitTime
      return { wholesaler, time: time || '' }
    })
    .filter(({ time }) => time)
    .toSorted((one, other) => other.time.localeCompare(one.time))
    .map(({ wholesaler }) => wholesaler)

/** The shop as a customer of the wholesaler, which it becomes with its first visit or order. */
export function buyerAt(wholesaler: ShopBooks, { id: shopId, info }: ShopBooks): Customer {
  const customer = wholesaler.customers.find(({ id }) => id === known(wholesaler)[shopId])
  if (customer) return customer
  const { merchantName: name, mobile, avatar, province, city, dist, address, floor, showAddress, fullAddress } = info
  const place = { province, city, dist, address, floor, showAddress, fullAddress, lat: info.lat, long: info.long }
  const added = newCustomer(newId(), { name, mobile, avatar, smallAvatar: avatar, ...place })
  wholesaler.customers.push(added)
  known(wholesaler)[shopId] = added.id
  return added
}
