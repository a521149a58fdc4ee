import type { Customer } from '../../src/records/customer'
import { GetType } from '../../src/records/redPacket'
import type { WelcomeCoupon } from '../../src/records/settings'
import { welcome } from '../money/autoPackets'
import { giveRedPacket } from '../money/redPackets'
import { stored, type ShopBooks } from '../shop'

/** Nothing until the shop has saved it. */
export const welcomeCoupon = stored('welcomeCoupon', (): Partial<WelcomeCoupon> => ({}))

/** Somebody becomes a customer, and gets what the shop gives new ones. */
export function addCustomer(shop: ShopBooks, customer: Customer) {
  shop.customers.push(customer)
  welcome(shop, customer)
  const { switch: isOn, amount: hbAmount, miniCost, duration } = welcomeCoupon(shop)
  if (!isOn || !hbAmount) return
  giveRedPacket(shop, customer, { name: '新客优惠', hbAmount, miniCost, duration }, { getType: GetType.newCustomer })
}
