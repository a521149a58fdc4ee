import { shopPayWays } from '@/records/order'
import type { Row } from '@/selection'

/** The money is always paid back outside the app. */
export const payWayList = shopPayWays.map(({ id, name }) => ({ id, name: id < 2 ? `线下${name}` : name }))
export const returnWayList = [
  { id: 0, name: '库存不退回' },
  { id: 1, name: '库存要退回' },
]

/** What the backend is told: bundles and stems of one flower on lines of their own. */
export const productLines = (rows: readonly Row[]) =>
  rows.flatMap(({ id: productId, userPrice, ...row }) =>
    [
      { num: row.bigCount, unitType: 0, unitName: row.bigUnit || '扎', listPrice: row.bigPrice },
      { num: row.smallCount, unitType: 1, unitName: row.smallUnit || '支', listPrice: row.smallPrice },
    ]
      .filter(({ num }) => Number(num) > 0)
      .map(({ listPrice, ...line }) => {
        const unitPrice = Number(userPrice) > 0 ? userPrice : listPrice || row.price || 0
        return { productId, ...line, unitPrice, property: 1 }
      }),
  )

/** What keeps the refund from being made; an empty text when nothing does. */
export function problemOf(
  { customId, payWay, returnWay }: { customId?: string; payWay: number; returnWay: number },
  rows: readonly Row[],
  price: number,
): string {
  if (!rows.length) return '请选择花材'
  if (!customId) return '请选择客户'
  if (!(price > 0)) return '请填写退款金额'
  if (payWay < 0) return '请选择退款方式'
  if (returnWay < 0) return '请选择退货方式'
  return productLines(rows).length ? '' : '请选择花材数量'
}
