import type { BuyerLevel, BuyerNotice } from '../../src/records/shelf'
import { stored } from '../shop'

/** What a wholesaler tells those who buy from it. */
export const forBuyers = stored('forBuyers', () => ({
  notices: [] as BuyerNotice[],
  levels: [] as BuyerLevel[],
  /** How buying here goes: the JSON text of its blocks. */
  guide: '',
}))
