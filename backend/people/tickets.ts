import { refuse } from '../on'
import { type ShopBooks, stored } from '../shop'

/** A place at the conference, for one person. */
export interface Ticket {
  id: number
  orderSn: string
  realPrice: number
  paid: boolean
  addTime: string
  name: string
  adminName: string
  mobile: string
  province: string
  city: string
  dist: string
  address: string
  floor: string
  showAddress: string
  longitude: string
  latitude: string
  cover: string
}

/** What everybody pays, with the form's coupon ticked or not. */
export const ticketPrice = 770

export const tickets = stored('tickets', (): Ticket[] => [])

export const findTicket = (shop: ShopBooks, which: (ticket: Ticket) => boolean): Ticket =>
  tickets(shop).find(which) ?? refuse('门票订单不存在')
