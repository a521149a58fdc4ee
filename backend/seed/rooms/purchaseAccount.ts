import { purchases } from '../../purchases/purchases'
import { openWith } from '../seeds'

openWith({
  '/admin/cg/alipay': (shop) => ({ orderSn: purchases(shop).findLast(({ payStatus }) => payStatus === 0)!.orderSn }),
})
