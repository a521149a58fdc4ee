/*
 * Checks how chosen flowers become refund lines, and which message comes up for an incomplete
 * form.
 */
import { expect, it } from 'vitest'
import type { Row } from '@/selection'
import { problemOf, productLines } from './freeRefund'

const rose: Row = { id: 5, bigCount: 2, smallCount: '3', userPrice: 10, bigPrice: 39, smallPrice: 1.95 }

it('sends bundles and stems on lines of their own, at their own price when nobody has typed one', () => {
  const bundle = { productId: 5, num: 2, unitType: 0, unitName: '扎', unitPrice: 10, property: 1 }
  // One row with both counts gives two lines; the typed '3' stays a string.
  expect(productLines([rose])).toEqual([bundle, { ...bundle, num: '3', unitType: 1, unitName: '支' }])
  // A typed price of 0 counts as none, so 39 and 1.95 step in.
  expect(productLines([{ ...rose, userPrice: 0 }]).map(({ unitPrice }) => unitPrice)).toEqual([39, 1.95])
})

// Each row but the last breaks one condition; 0 is a valid choice, -1 is none, and an empty text
// means nothing is missing.
it.each([
  [{}, [], 50, '请选择花材'],
  [{ customId: '' }, [rose], 50, '请选择客户'],
  [{}, [rose], 0, '请填写退款金额'],
  [{ payWay: -1 }, [rose], 50, '请选择退款方式'],
  [{ returnWay: -1 }, [rose], 50, '请选择退货方式'],
  [{}, [rose], 50, ''],
])('finds what is missing in %o', (own, rows, price, problem) => {
  expect(problemOf({ customId: '7', payWay: 0, returnWay: 0, ...own }, rows, price)).toBe(problem)
})
