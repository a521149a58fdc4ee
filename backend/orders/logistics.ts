import type { LogisticsName } from '../../src/records/shop'
import { stored } from '../shop'

/** Who takes goods along that travel by "物流". */
export const logistics = stored('logistics', (): LogisticsName[] => [])
