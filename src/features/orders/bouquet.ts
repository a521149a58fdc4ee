import { yuan } from '@/utils/money'

interface Bouquet {
  /** What one piece costs, as typed. */
  goodsPrice: string | number
  num: string | number
  /** Stems in each piece. */
  flowerNum: string | number
  bookName: string
  /** The customer to whom quick bills are booked. */
  customId?: string | number
}

/** What all pieces cost together; 0 while price or number is missing. */
export const orderTotalPrice = ({ goodsPrice, num }: Pick<Bouquet, 'goodsPrice' | 'num'>): number =>
  Number(goodsPrice) > 0 && Number(num) > 0 ? yuan(Number(goodsPrice) * Number(num)) : 0

/** What keeps a bouquet from being ordered, or an empty text. */
export function whyNotOrdered(bouquet: Bouquet): string {
  const { goodsPrice, num, flowerNum, bookName, customId } = bouquet
  if (goodsPrice === '' || Number(goodsPrice) <= 0) return '请输入单价'
  if (!/^\d+$/.test(String(num))) return '请填写数量'
  if (!orderTotalPrice(bouquet)) return '请填写单价'
  if (!/^[1-9]\d*$/.test(String(flowerNum))) return '请选择每份用材数量'
  if (!bookName) return '请填写订花人姓名'
  return Number(customId) > 0 ? '' : '没有找到快捷开单的客户'
}

/** The path under which the backend keeps a picture, from the address at which it shows. */
export function normalizeImgPath(address: unknown): string {
  if (typeof address !== 'string') return ''
  const [text = ''] = address.split('?')
  const path =
    /^[a-z][\w+.-]*:\/\/[\w.-]+(?::\d+)?(\/[^#]*)$/i.exec(text)?.[1] ??
    (text.startsWith('//') ? (/^\/\/[^/]*(\/.*)?$/.exec(text)?.[1] ?? '') : text)
  return path.replace(/^\//, '')
}
