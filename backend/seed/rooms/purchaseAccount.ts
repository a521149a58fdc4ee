/*
 * Gives a shop one unpaid ticket, filled in with the shop's own name, contact and address, and
 * opens the two payment pages with something that still waits for money.
 */
import { ticketPrice, tickets } from '../../people/tickets'
import { purchases } from '../../purchases/purchases'
import { newId } from '../../shop'
import { newSn } from '../../stock/stock'
import { daysAgo } from '../random'
import { openWith, seed } from '../seeds'

seed('tickets', (shop) => {
  const { merchantName: name, mobile, province, city, dist, address, floor, showAddress, long, lat } = shop.info
  tickets(shop).push({
    id: newId(),
    orderSn: newSn('MP'),
    realPrice: ticketPrice,
    paid: false,
    addTime: daysAgo(1, 15, 20),
    name,
    adminName: '林晓月',
    mobile,
    province,
    city,
    dist,
    address,
    floor,
    showAddress,
    longitude: long,
    latitude: lat,
    cover: '',
  })
})

// Takes the last purchase with payStatus 0; if there is none, reading orderSn throws.
openWith({
  '/admin/cg/alipay': (shop) => ({ orderSn: purchases(shop).findLast(({ payStatus }) => payStatus === 0)!.orderSn }),
  '/admin/ljh/confirmPay': (shop) => ({ id: tickets(shop)[0]!.id }),
})
