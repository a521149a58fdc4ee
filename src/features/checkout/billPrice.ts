import { yuan } from '@/utils/money'

/** The quick rates: what is paid of the price. */
export const discountList = [
  { name: '1折', value: 0.1 },
  { name: '2折', value: 0.2 },
  { name: '3折', value: 0.3 },
  { name: '4折', value: 0.4 },
  { name: '5折', value: 0.5 },
  { name: '6折', value: 0.6 },
  { name: '7折', value: 0.7 },
  { name: '8折', value: 0.8 },
  { name: '9折', value: 0.9 },
  { name: '不打折', value: 1 },
]

/** "8.5折" for 0.85; empty for a rate that is no discount. */
export const discountText = (rate: number): string => (rate > 0 && rate < 1 ? `${(yuan(rate) * 10).toFixed(1)}折` : '')
