import { payPurchase } from '../../purchases/ordering'
import { stockIn } from '../../purchases/stockIn'
import { PayWay } from '../../../src/records/order'
import { at } from '../../time'
import { dateAgo } from '../random'
import { openWith, seed } from '../seeds'
import { order, send, supplierOf } from './purchases'

/** A delivery of this morning that has been put into the stock, so that the flower's log leads to it. */
seed(
  'stockIn',
  (shop) => {
    const purchase = at(dateAgo(1, 6, 20), () => {
      const made = order(shop, supplierOf(shop, 501), { '红玫瑰 卡罗拉': 3 })
      payPurchase(shop, made, { payWay: PayWay.cash })
      return send(made)
    })
    at(dateAgo(1, 8, 5), () => stockIn(shop, purchase, shop.staff[0]!.name))
  },
  ({ id }) => id === 1,
)

openWith({
  '/pagesStorehouse/stockWarn/detailed': ({ materials }) => ({ id: materials[0]!.id, name: materials[0]!.name }),
  '/pagesStorehouse/flower/category': ({ materialClasses }) => ({ classId: materialClasses[0]!.id }),
})
