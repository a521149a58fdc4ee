import type { ShopAddress } from '../../src/records/address'
import { stored } from '../shop'

/** Places where the shop takes or hands out goods, beside its own. */
export const addresses = stored('addresses', (): ShopAddress[] => [])
