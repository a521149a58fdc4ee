import { bringIn } from '../../orders/dividends'
import { newCustomer } from '../../people/customers'
import { newId } from '../../shop'
import { at } from '../../time'
import { dateAgo } from '../random'
import { once, seed } from '../seeds'

// Somebody who came by the online shop and has told no name yet.
seed(
  'distribution',
  (shop) =>
    at(dateAgo(3, 15, 10), () => {
      const nameless = newCustomer(newId(), { name: '', mobile: '13955556666', debt: 0 })
      shop.customers.push(nameless)
      bringIn(shop, nameless, shop.customers[45]!)
    }),
  once,
)
