import type { BillProduct } from '@/records/order'
import { yuan } from '@/utils/money'

interface Sale {
  goodsId: number
  /** As typed. */
  goodsPrice: string | number
  num: string | number
  /** The customer to whom quick bills are booked. */
  customId?: string | number
}

/** What all pieces cost together; 0 while price or number is missing. */
export const billTotal = ({ goodsPrice, num }: Pick<Sale, 'goodsPrice' | 'num'>): number =>
  Number(goodsPrice) > 0 && Number(num) > 0 ? yuan(Number(goodsPrice) * Number(num)) : 0

/** What keeps the goods from being sold, or an empty text. */
export function whyNotSold({ goodsId, goodsPrice, num, customId }: Sale): string {
  if (!(Number(customId) > 0)) return '请设置快捷开单的客户'
  if (!(goodsId > 0)) return '没有找到商品，请从商品列表开单'
  if (!/^[1-9]\d*$/.test(String(num))) return '请填写数量'
  return billTotal({ goodsPrice, num }) ? '' : '请填写单价'
}

/** The one line of the bill. */
export const billProduct = ({ goodsId, goodsPrice, num }: Sale): string =>
  JSON.stringify([
    { productId: goodsId, bigNum: num, smallNum: null, property: 0, num, unitType: 0, unitPrice: goodsPrice },
  ] satisfies BillProduct[])
