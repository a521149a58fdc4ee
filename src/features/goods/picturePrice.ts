import { isMoney } from '@/utils/check'

/** The price as it is sent: its field leaves the point of "12." standing. */
export const priceOf = (typed: string | number) => String(typed).replace(/\.$/, '')

/** What is wrong with a picture's price, which may be left empty. */
export const priceFault = ({ price }: { price: string | number }) =>
  priceOf(price) && !isMoney(priceOf(price)) ? '请填写正确的价格' : ''
