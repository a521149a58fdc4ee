import type { ShopExtension } from '../../src/records/shop'
import { stored } from '../shop'

/** How a shop sells, beyond its own record. */
export const extension = stored('extension', (): ShopExtension => ({
  makeTable: 0,
  losingItem: 0,
  zjGatheringItem: 0,
  needWork: 0,
  thirdSend: 0,
  thirdSendFee: 0,
  orderFlow: 1,
  alone: 0,
}))
