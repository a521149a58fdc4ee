import { clears } from '../../purchases/clears'
import { openWith } from '../seeds'
import './supplierMoney'

openWith({
  '/admin/clear/info': (shop) => ({ id: clears(shop).at(-1)!.id }),
  '/admin/clear/alipay': (shop) => ({ orderSn: clears(shop).at(-1)!.orderSn }),
})
