import type { DeliveryMethod } from '../../src/records/deliveryMethod'
import { stored } from '../shop'

/** How customers of the online shop may have their flowers brought, as the shop has set it up. */
export const deliveryMethods = stored('deliveryMethods', (): DeliveryMethod[] => [])
