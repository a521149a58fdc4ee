/*
 * Checks how an order's flowers are opened for editing and written back. `openLines` adds what the
 * order holds to the shop's stock, and `linesText` merges the chosen rows with what a colleague
 * has saved since.
 */
import { expect, it } from 'vitest'
import type { SheetLine } from '@/records/order'
import { linesText, openLines } from './sheetItems'

const units = { ratio: 20, bigUnit: '扎', smallUnit: '支' }
/**
 * With 20 stems to a bunch, a stock of 1.5 is the 1 bunch and 10 stems of the section below.
 */
const rose = { id: 1, classId: 7, name: '红玫瑰', price: 40, bigPrice: 40, smallPrice: 2, stock: 1.5, ...units }
const sections = [{ classId: 7, className: '玫瑰', child: [{ ...rose, bigNum: 1, smallNum: 10 }] }]
const line = (own: Partial<SheetLine>): SheetLine => ({
  ...units,
  id: 1,
  classId: 7,
  name: '红玫瑰',
  cover: '',
  price: 35,
  bigPrice: 35,
  smallPrice: 1.8,
  property: '',
  bigNum: 2,
  smallNum: 15,
  ...own,
})

it('what an order holds is there for it, at the price agreed on', () => {
  const { sections: shown, rows } = openLines(sections, [line({})])
  // 1 bunch and 10 stems in stock plus 2 and 15 on the order are 85 stems: 4 bunches and 5 stems,
  // or 4.25 bunches.
  expect(shown[0]!.child[0]).toMatchObject({ bigNum: 4, smallNum: 5, stock: 4.25, price: 35, smallPrice: 1.8 })
  expect(rows).toMatchObject([{ id: 1, bigCount: 2, smallCount: 15, bigNum: 4 }])
  expect(linesText(rows, [line({})], [line({})])).toBe('[{"classId":7,"productId":1,"bigNum":2,"smallNum":15}]')
})

it('a colleague’s changes stay on the order, beside those made here', () => {
  const opened = [line({}), line({ id: 2 })]
  const { rows } = openLines(sections, opened)
  const chosen = [{ ...rows[0]!, bigCount: 5 }, rows[1]!, { ...rows[0]!, id: 3, bigCount: 1, smallCount: 0 }]
  // Against `opened`, the colleague has taken off flower 2 and added flower 4, while here flower 1
  // went to 5 bunches and flower 3 came in. All four changes survive the merge.
  const now = [line({}), line({ id: 4, bigNum: 1, smallNum: 0 })]
  const lines = JSON.parse(linesText(chosen, opened, now))
  expect(lines.map(({ productId, bigNum }: any) => [productId, bigNum]).sort()).toEqual([
    [1, 5],
    [3, 1],
    [4, 1],
  ])
})

it('a flower that the shop no longer lists stays on the order, and can be taken off', () => {
  const { sections: shown, rows } = openLines(sections, [line({ id: 9, name: '牡丹', smallNum: 0 })])
  expect(shown.map(({ className }) => className)).toEqual(['玫瑰', '已下架'])
  // Without a catalogue entry the stock counts as 0, so the 2 bunches are those of the order
  // itself.
  expect(shown[1]!.child[0]).toMatchObject({ id: 9, bigNum: 2, smallNum: 0 })
  expect(rows).toMatchObject([{ id: 9, bigCount: 2 }])
})
