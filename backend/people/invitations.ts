import { stored, type ShopBooks } from '../shop'

/** Phone numbers that an owner has asked to join. The code that leads to the binding can be written by anybody. */
export const invited = stored('invitedAdmins', (): string[] => [])

/** An invitation is good for one time: whoever was let go since doesn't come back by it. */
export function endInvitation(shop: ShopBooks, mobile: string) {
  const numbers = invited(shop)
  numbers.splice(0, numbers.length, ...numbers.filter((one) => one !== mobile))
}
