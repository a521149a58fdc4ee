import type { BillGoods } from '@/records/order'
import { moneyText, yuan } from '@/utils/money'

/** The counter's discounts on goods: what is paid of the price. */
export const goodsDiscounts = [
  { name: '未打折', rate: 1 },
  { name: '95折', rate: 0.95 },
  { name: '9折', rate: 0.9 },
  { name: '85折', rate: 0.85 },
  { name: '8折', rate: 0.8 },
  { name: '75折', rate: 0.75 },
  { name: '7折', rate: 0.7 },
  { name: '65折', rate: 0.65 },
  { name: '6折', rate: 0.6 },
]

/** What is collected of a total. The discount itself is rounded, so that both add up to the total. */
export const discounted = (total: number, rate: number): string => moneyText(total - yuan(total - rate * total))

/** The goods of a bill as the backend takes them. */
export const goodsInfo = (rows: readonly Record<string, any>[]) =>
  JSON.stringify(
    rows.map((row): BillGoods => ({
      goodsId: row.id,
      goodsStyleId: styleOf(row)?.id ?? 0,
      goodsNum: row.bigCount,
    })),
  )

interface GoodsStyle {
  id: number
  img: string
  styleName: string
  price: number | string
}

/** The chosen style of a goods that is sold in styles. */
export const styleOf = ({ goodsStyle, goodsStyleList, goodsStyleSelectIndex }: Record<string, any>) =>
  Number(goodsStyle) ? (goodsStyleList?.[goodsStyleSelectIndex] as GoodsStyle | undefined) : undefined
