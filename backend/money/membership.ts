import { branches } from '../people/shops'
import { stored, type ShopBooks } from '../shop'
import { now, nowText, timeText } from '../time'

const never = '0000-00-00 00:00:00'

const memberships = stored('membership', () => ({ deadline: never }))

/**
 * Until when a business has paid for the app, in all its shops alike: its first one holds the record. One that has just
 * opened, or only buys, has not.
 */
export const membership = (shop: ShopBooks) => memberships(branches(shop)[0] ?? shop)

export const wasMember = (shop: ShopBooks): boolean => membership(shop).deadline !== never

export const isMember = (shop: ShopBooks): boolean => membership(shop).deadline > nowText()

/** A payment adds a year to what is left. */
export function addYear(shop: ShopBooks) {
  const end = isMember(shop) ? new Date(membership(shop).deadline.replace(' ', 'T')) : new Date(now())
  end.setFullYear(end.getFullYear() + 1)
  membership(shop).deadline = timeText(end)
}
