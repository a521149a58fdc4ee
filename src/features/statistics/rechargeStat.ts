import type { RechargeSum } from '@/records/report'
import { groupedMoney } from '@/utils/money'

/** "1,234.5": no decimals that say nothing; what is no number reads "0". */
export const moneyText = (amount: unknown): string => {
  const number = Number(amount ?? 0)
  return Number.isFinite(number) ? groupedMoney(number).replace(/\.?0+$/, '') : '0'
}

export type Direction = 'recharge' | 'reduce' | 'real'

const ios = { recharge: 1, reduce: 0, real: undefined }

interface Row extends Partial<RechargeSum> {
  name?: string
  channelKey?: string
  customId?: number
}

interface Days {
  searchTime?: string
  startTime?: string
  endTime?: string
}

/** The records behind a figure: those of its days and direction, of its channel or of its customer. */
export const getDetailQuery = (days: Days, dateName: string, row: Row, direction: Direction) => ({
  ...days,
  dateName,
  io: ios[direction],
  channelKey: row.channelKey,
  ...(row.customId && { customId: row.customId, customName: row.name ?? '' }),
})
