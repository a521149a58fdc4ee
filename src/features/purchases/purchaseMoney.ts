import type { Purchase } from '@/records/purchase'
import { yuan } from '@/utils/money'

/** What a purchase has cost after all that came back: also the most that can still be claimed. */
export const finalPrice = ({ realPrice, nextDayTkPrice }: Pick<Purchase, 'realPrice' | 'nextDayTkPrice'>): number =>
  Math.max(0, yuan(yuan(realPrice) - yuan(nextDayTkPrice)))
