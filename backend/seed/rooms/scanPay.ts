/*
 * Plays through payments by the counter code: overpaid and refunded twice, cancelled, paid in
 * several ways, and one left unpaid. An order is created first and paid in a second step, under
 * the same time. The detail and refund pages open with the order that was refunded.
 */
import { PayWay } from '../../../src/records/order'
import { refundByShop } from '../../orders/afterSale'
import { cancelOrder } from '../../orders/orders'
import { payFromBalance, settlePayment } from '../../orders/payment'
import { createOrder } from '../../orders/sale'
import type { HeldOrder, ShopBooks } from '../../shop'
import { at } from '../../time'
import { dateAgo } from '../random'
import { openWith, seed } from '../seeds'
import './money'

/** Customers have scanned the code on the counter. */
seed('scanPay', (shop) => {
  const staffName = shop.staff[0]!.name
  // No staff member is behind the order, hence the empty id and name. The byCode mark is set once
  // the order exists.
  const scan = (days: number, hour: number, modifyPrice: number, customId = 0): HeldOrder => {
    const bill = { zjGathering: 1, modifyPrice, customId, hasPay: 0, sendType: 1, getGoods: 1 }
    const make = () => createOrder(shop, { id: 0, name: '' }, bill)
    return Object.assign(at(dateAgo(days, hour), make), { byCode: true })
  }
  // Pays the order's own mainPay at the moment it was added, so the two times agree.
  const pay = (order: HeldOrder, payWay: number = PayWay.wechat) =>
    at(new Date(order.addTime.replace(' ', 'T')), () =>
      settlePayment(shop, order, { paid: order.mainPay, payWay, staffName: '', online: true }),
    )

  // Of 288 paid, 100 and later 38.5 go back, which leaves 149.5.
  const tooMuch = scan(3, 9, 288, shop.customers[6]!.id)
  pay(tooMuch)
  at(dateAgo(3, 10), () =>
    refundByShop(shop, { id: tooMuch.id, price: 100, refundType: 2, remark: '多付了一百' }, staffName),
  )
  at(dateAgo(2, 16), () => refundByShop(shop, { id: tooMuch.id, price: 38.5, refundType: 2 }, staffName))

  cancelOrder(shop, scan(2, 15, 66), staffName)
  pay(scan(1, 11, 45.5), PayWay.alipay)
  // More than 100 covers the 58 to be paid. Without such a member the step is skipped.
  const member = shop.customers.find(({ balance, id }) => balance > 100 && id !== shop.info.defaultCustomId)
  if (member) payFromBalance(shop, scan(0, 8, 58, member.id), '')
  pay(scan(0, 8, 19.9))
  // Stays without payment.
  scan(0, 9, 99)
})

/**
 * Both conditions are needed, as other orders have refunds too.
 */
const refunded = ({ orders }: ShopBooks) => ({ id: orders.find(({ byCode, refundLog }) => byCode && refundLog)!.id })

openWith({ '/admin/order/scanPayDetail': refunded, '/admin/order/scanPayRefund': refunded })
