import type { SheetLine } from '@/records/order'
import { indexBy, type Item, type Row, type Section } from '@/selection'
import type { Count } from '@/selection/types'
import { merged, type Shape } from '@/utils/changedFields'
import { yuan } from '@/utils/money'

/** The order has taken its flowers out of the stock already, and keeps the prices that were agreed on. */
function withHeld(item: Item, line: SheetLine): Item {
  const ratio = Number(item.ratio) || 1
  const stems = (Number(item.bigNum) + Number(line.bigNum)) * ratio + Number(item.smallNum) + Number(line.smallNum || 0)
  const left = Math.max(0, stems)
  const { price, bigPrice = price, smallPrice = item.smallPrice } = line
  return {
    ...item,
    price: bigPrice,
    bigPrice,
    smallPrice,
    stock: yuan(left / ratio),
    bigNum: Math.trunc(left / ratio),
    smallNum: left % ratio,
  }
}

/**
 * What an order may choose from, and what it has. Flowers that the shop no longer lists stay in reach as long as they
 * are on the order.
 */
export function openLines(sections: Section[], lines: SheetLine[]): { sections: Section[]; rows: Row[] } {
  const catalogue = indexBy(sections.flatMap(({ child }) => child))
  const held = new Map(
    lines.map((line) => {
      const item = catalogue.get(String(line.id)) ?? { ...line, property: 1, bigNum: 0, smallNum: 0 }
      return [String(line.id), withHeld(item, line)]
    }),
  )
  const listed = sections.map((section) => ({
    ...section,
    child: section.child.map((item) => held.get(String(item.id)) ?? item),
  }))
  const gone = [...held.values()].filter(({ id }) => !catalogue.has(String(id)))
  return {
    sections: gone.length ? [...listed, { classId: 'gone', className: '已下架', child: gone }] : listed,
    rows: lines.map((line) => ({
      ...held.get(String(line.id))!,
      bigCount: Number(line.bigNum) || 0,
      smallCount: Number(line.smallNum) || 0,
    })),
  }
}

const lineOf = (classId: Item['classId'], id: Item['id'], bigCount: Count, smallCount: Count) => ({
  key: id,
  classId,
  productId: id,
  bigNum: Number(bigCount) || 0,
  smallNum: Number(smallCount) || 0,
})
const linesOf = (lines: SheetLine[]) => lines.map((line) => lineOf(line.classId, line.id, line.bigNum, line.smallNum))

/** The whole new list, as the backend takes it, with what a colleague has made of the order since it was `opened`. */
export function linesText(rows: readonly Row[], opened: SheetLine[], now: SheetLine[]): string {
  const chosen = rows.map(({ classId, id, bigCount, smallCount }) => lineOf(classId, id, bigCount, smallCount))
  const { lines } = merged([{ lines: linesOf(opened) }], { lines: chosen }, { lines: linesOf(now) }, shape)
  return JSON.stringify(lines, ['classId', 'productId', 'bigNum', 'smallNum'])
}
const shape: Shape = { tables: { lines: { by: 'key', together: [['bigNum', 'smallNum']] } } }
