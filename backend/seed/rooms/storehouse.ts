/*
 * Gives the stock pages a delivery that was put in, three stock counts and four transfers between
 * two shops. Each is made by the same functions that book such work elsewhere, called inside at
 * with the time it should bear. Steps that build on each other keep their order: a purchase is
 * ordered, paid and sent before it is stocked in, and a transfer is filed before it is received or
 * cancelled.
 */
import { payPurchase } from '../../purchases/ordering'
import { stockIn } from '../../purchases/stockIn'
import { PayWay } from '../../../src/records/order'
import { countedZero } from '../../../src/records/stock'
import { addDraft, bookCount, counts } from '../../stock/counts'
import { addTransfer, arrivals, cancelTransfer, receiveTransfer, transfers } from '../../stock/transfers'
import { branches } from '../../people/shops'
import { day } from '../../../src/utils/date'
import { at } from '../../time'
import { dateAgo } from '../random'
import { openWith, seed } from '../seeds'
import { order, send, supplierOf } from './purchases'

/** A delivery of this morning that has been put into the stock, so that the flower's log leads to it. */
seed(
  'stockIn',
  (shop) => {
    // at returns what its callback returns, so the purchase sent at 6:20 can be stocked in at 8:05
    // of the same day.
    const purchase = at(dateAgo(1, 6, 20), () => {
      const made = order(shop, supplierOf(shop, 501), { '红玫瑰 卡罗拉': 3 })
      payPurchase(shop, made, { payWay: PayWay.cash })
      return send(made)
    })
    at(dateAgo(1, 8, 5), () => stockIn(shop, purchase, shop.staff[0]!.name))
  },
  ({ id }) => id === 1,
)

/** Two counts that are booked, and one that somebody was called away from. */
seed('counts', (shop, { between }) => {
  const [owner, assistant = owner!] = shop.staff
  const flowers = shop.materials.filter(({ delStatus, stems }) => !delStatus && stems > 0)
  const form = (from: number, remark: string) => ({
    remark,
    itemInfo: flowers.slice(from, from + 4).map(({ id, stems, ratio }, row) => {
      // Only the first row differs from the books, by one to three stems, and never drops below 1.
      // With 50 stems and a ratio of 20, a difference of 3 leaves 47, written as 2 bundles and 7
      // stems.
      const counted = Math.max(1, stems - (row ? 0 : between(1, 3)))
      return { productId: id, bigNum: Math.trunc(counted / ratio), smallNum: counted % ratio }
    }),
  })
  at(dateAgo(9, 20, 40), () => bookCount(shop, owner!, form(4, '周末盘点')))
  at(dateAgo(2, 20, 30), () => bookCount(shop, assistant, form(0, '')))
  at(dateAgo(0, 7, 50), () => {
    // Starts at the ninth flower and needs four rows, so fewer than twelve flowers in stock would
    // make the next line throw.
    const { itemInfo, remark } = form(8, '冷柜下层还没数')
    // countedZero replaces the number of bundles in the last row.
    itemInfo[3]!.bigNum = countedZero
    itemInfo[3]!.smallNum = 0
    addDraft(shop, owner!, { itemInfo, remark })
  })
})

/** Flowers that go back and forth between the florist's two shops, in every state. */
seed(
  'transfers',
  (shop) => {
    const [sender, receiver] = [shop, branches(shop).find((one) => one !== shop)!]
    const { name } = sender.staff[0]!
    // The slices below overlap, so one flower can go out twice. The margin covers that: the second
    // sends 1 bundle and 5 stems, then 2 bundles.
    const flowers = sender.materials.filter(({ stems, ratio, delStatus }) => !delStatus && stems > 6 * ratio)
    const file = (days: number, from: number, action: string, remark = '') => {
      const rows = flowers.slice(from, from + 2).map(({ id, ratio }, row) => {
        // The first row sends 2 bundles, the second 1 bundle and 5 loose stems. With a ratio of 5
        // or less, five stems would fill a bundle, so none are added.
        return { productId: id, bigNum: 2 - row, smallNum: row && ratio > 5 ? 5 : 0 }
      })
      const itemInfo = JSON.stringify(rows)
      return at(dateAgo(days, 9, 15), () =>
        addTransfer(sender, name, { date: day(dateAgo(days, 9, 15)), remark, inShopId: receiver.id, itemInfo, action }),
      )
    }
    const received = file(6, 0, 'confirm', '周末订单多')
    at(dateAgo(6, 11, 40), () => receiveTransfer(receiver, [received, sender], receiver.staff[0]!.name))
    const dropped = file(4, 2, 'confirm')
    at(dateAgo(4, 9, 50), () => cancelTransfer(sender, dropped, name))
    // Neither of these two is followed up, so one stays confirmed but not received and the other
    // stays at wait.
    file(0, 1, 'confirm', '下午婚礼用')
    file(0, 3, 'wait')
  },
  ({ info }) => info.merchantId === 1,
)

openWith({
  '/pagesStorehouse/shop/update': ({ id }) => ({ id }),
  '/pagesStorehouse/allot/exDetails': (shop) => ({ orderSn: transfers(shop).at(-1)!.orderSn }),
  '/pagesStorehouse/allot/putDetails': (shop) => ({ orderSn: arrivals(shop).at(-1)![0].orderSn }),
  '/pagesStorehouse/inventory/details': (shop) => ({ orderSn: counts(shop)[0]!.orderSn }),
  '/pagesStorehouse/inventory/update': (shop) => ({ orderSn: counts(shop).at(-1)!.orderSn }),
  '/pagesStorehouse/stockWarn/detailed': ({ materials }) => ({ id: materials[0]!.id, name: materials[0]!.name }),
  '/pagesStorehouse/flower/category': ({ materialClasses }) => ({ classId: materialClasses[0]!.id }),
})
