import { recharge } from '../../money/recharges'
import { createOrder } from '../../orders/sale'
import { at } from '../../time'
import { dateAgo } from '../random'
import { seed } from '../seeds'
import './scanPay'

/** Money paid ahead by every channel, and a bill that somebody booked for a payment to the code. */
seed('statistics', (shop) => {
  const { id, name: staffName } = shop.staff[0]!
  const ways = [
    { payWay: 0, online: true },
    { payWay: 1, online: true },
    { payWay: 0 },
    { payWay: 1 },
    { payWay: 4 },
    { payWay: 5 },
  ]
  ways.forEach((way, place) => {
    const customer = shop.customers[8 + place]!
    at(dateAgo(place * 5, 8, place), () => recharge(shop, customer, { ...way, amount: 100 * (place + 1), staffName }))
  })
  const bill = { zjGathering: 1, modifyPrice: 45.5, hasPay: 1, payWay: 1, sendType: 1, getGoods: 1 }
  at(dateAgo(1, 11, 5), () => createOrder(shop, { id, name: staffName }, bill))
})
