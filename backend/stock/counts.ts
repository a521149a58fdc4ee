import {
  countedZero,
  type CountForm,
  type CountLine,
  type CountRow,
  CountStatus,
  StockRecord,
} from '../../src/records/stock'
import type { Staff } from '../../src/records/shop'
import { total } from '../money/figures'
import { listOf, refuse } from '../on'
import { stored, type HeldMaterial, type ShopBooks } from '../shop'
import { nowText } from '../time'
import { findMaterial, moveStems, newSn, showMaterial } from './stock'

export interface HeldCount extends Omit<CountRow, 'bigNum' | 'smallNum'> {
  /** What was there before stands in a booked count; a draft goes by what is there when it is looked at. */
  lines: CountLine[]
}

export const counts = stored('counts', (): HeldCount[] => [])

export const findCount = (shop: ShopBooks, orderSn: unknown): HeldCount =>
  counts(shop).find((count) => count.orderSn === orderSn) ?? refuse('盘点单不存在')

const findDraft = (shop: ShopBooks, orderSn: unknown): HeldCount => {
  const count = findCount(shop, orderSn)
  return count.status === CountStatus.draft ? count : refuse('这单已经盘点了')
}

/** A number, typed digits, or nothing. */
function countOf(value: unknown): number {
  const text = String(value ?? '')
  return /^\d{0,6}$/.test(text) ? Number(text) : refuse('请填写数值')
}

const bundlesOf = ({ bigNum }: Pick<CountLine, 'bigNum'>): number => (bigNum === countedZero ? 0 : bigNum)

function lineOf(shop: ShopBooks, material: HeldMaterial, bigNum: number, smallNum: number): CountLine {
  const { id, name: itemName, cover, classId, itemId } = material
  const { bigNum: bigNumStock, smallNum: smallNumStock } = showMaterial(shop, material)
  return { id, itemName, cover, classId, itemId, bigNumStock, smallNumStock, bigNum, smallNum }
}

function linesOf(shop: ShopBooks, itemInfo: unknown): CountLine[] {
  const lines = listOf(itemInfo).map(({ productId, bigNum, smallNum }) =>
    lineOf(shop, findMaterial(shop, productId), countOf(bigNum), countOf(smallNum)),
  )
  if (!lines.length) refuse('请选择花材')
  if (new Set(lines.map(({ id }) => id)).size < lines.length) refuse('有花材盘点了两次')
  return lines
}

type Sent = { [Field in keyof CountForm]?: unknown }

const newCount = (staff: Staff, status: string, { remark }: Sent, lines: CountLine[]): HeldCount => ({
  orderSn: newSn('PD'),
  status,
  remark: String(remark ?? '').slice(0, 50),
  updateTime: nowText(),
  adminName: staff.name,
  lines,
})

/** Sets the stock to what was counted. */
export function bookCount(shop: ShopBooks, staff: Staff, sent: Sent): HeldCount {
  const lines = linesOf(shop, sent.itemInfo).map((line) => ({ ...line, bigNum: bundlesOf(line) }))
  const count = newCount(staff, CountStatus.done, sent, lines)
  const { orderSn } = count
  for (const { id, bigNum, smallNum } of lines) {
    const material = findMaterial(shop, id)
    const cause = { event: '盘点', recordType: StockRecord.stockTaking, orderSn, relateName: '', staffName: staff.name }
    moveStems(shop, material, bigNum * material.ratio + smallNum - material.stems, cause)
  }
  dropFromDrafts(shop, lines)
  counts(shop).push(count)
  return count
}

/** A count names no draft that it began with, and drafts are open to all staff: none may book its flowers once more. */
function dropFromDrafts(shop: ShopBooks, booked: CountLine[]) {
  const all = counts(shop)
  const isBooked = ({ id }: CountLine) => booked.some((line) => line.id === id)
  for (const draft of all.filter(({ status }) => status === CountStatus.draft)) {
    draft.lines = draft.lines.filter((line) => !isBooked(line))
    if (!draft.lines.length) all.splice(all.indexOf(draft), 1)
  }
}

export function addDraft(shop: ShopBooks, staff: Staff, sent: Sent): HeldCount {
  const draft = newCount(staff, CountStatus.draft, sent, linesOf(shop, sent.itemInfo))
  counts(shop).push(draft)
  return draft
}

export function changeDraft(shop: ShopBooks, orderSn: unknown, sent: Sent): HeldCount {
  const draft = findDraft(shop, orderSn)
  const lines = linesOf(shop, sent.itemInfo)
  return Object.assign(draft, { lines, remark: String(sent.remark ?? '').slice(0, 50), updateTime: nowText() })
}

export const showCount = ({ orderSn, status, remark, updateTime, adminName, lines }: HeldCount): CountRow => ({
  orderSn,
  status,
  remark,
  updateTime,
  adminName,
  bigNum: total(lines, bundlesOf),
  smallNum: total(lines, ({ smallNum }) => smallNum),
})

export function showLines(shop: ShopBooks, { status, lines }: HeldCount): CountLine[] {
  if (status === CountStatus.done) return lines
  return lines.map(({ id, bigNum, smallNum }) => lineOf(shop, findMaterial(shop, id), bigNum, smallNum))
}
