import type { RefundDetail, RefundLine } from '@/records/refund'
import { yuan } from '@/utils/money'

const text = ({ name, unitPrice, num }: RefundLine, unit: string) => `${name} ￥${yuan(unitPrice)}×${num}${unit}`

/** What a refund is for, a line each: flowers first. The lines that were asked for stand in where there are no others. */
export function refundLineTexts({ itemList, goodsList, productList }: Partial<RefundDetail>): string[] {
  const lines = [
    ...(itemList ?? []).map((line) => `${text(line, line.unitName)}=￥${yuan(line.price)}`),
    ...(goodsList ?? []).map((line) => `${text(line, '份')}=￥${yuan(line.price)}`),
  ]
  if (lines.length) return lines
  return (productList ?? []).map((line) => {
    const name = line.name || `商品${line.productId}`
    return text({ ...line, name }, line.unitName || (Number(line.property) === 0 ? '份' : ''))
  })
}
