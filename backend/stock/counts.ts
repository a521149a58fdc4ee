import {
  countedZero,
  type CountForm,
  type CountLine,
  type CountRow,
  type Counted,
  CountStatus,
  recounted,
  StockRecord,
  takeOver,
} from '../../src/records/stock'
import type { Staff } from '../../src/records/shop'
import { isEmpty } from '../../src/utils/check'
import { total } from '../money/figures'
import { listOf, refuse } from '../on'
import { stored, type HeldMaterial, type ShopBooks } from '../shop'
import { nowText } from '../time'
import { findMaterial, mustHave, newSn, refuseListed, showMaterial, typeStems } from './stock'

export interface HeldCount extends Omit<CountRow, 'bigNum' | 'smallNum'> {
  /** What was there before stands in a booked count; a draft goes by what is there when it is looked at. */
  lines: CountLine[]
  /** Flowers that another count has booked out of the draft. */
  booked?: number[]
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
  const sent = listOf(itemInfo)
  mustHave(shop.materials, sent)
  const lines = sent.map(({ productId, bigNum, smallNum }) => {
    if (isEmpty(bigNum) && isEmpty(smallNum)) refuse('请填写数值')
    return lineOf(shop, findMaterial(shop, productId), countOf(bigNum), countOf(smallNum))
  })
  if (!lines.length) refuse('请选择花材')
  if (new Set(lines.map(({ id }) => id)).size < lines.length) refuse('有花材盘点了两次')
  return lines
}

type Sent = { [Field in keyof CountForm]?: unknown }

const remarkOf = (remark: unknown) => String(remark ?? '').slice(0, 50)

const newCount = (staff: Staff, status: string, { remark }: Sent, lines: CountLine[]): HeldCount => ({
  orderSn: newSn('PD'),
  status,
  remark: remarkOf(remark),
  updateTime: nowText(),
  adminName: staff.name,
  lines,
})

const listed = (rows: CountLine[]): Counted[] => rows.map(({ id: productId, ...line }) => ({ ...line, productId }))

/**
 * What becomes of a draft that several count in: what this phone has changed in it since it last read it, and the rest as
 * the others have left it. `lost` are the flowers on this phone's list that have no place there any more, `recounts` those
 * that a colleague has counted anew since, with another number than the phone shows.
 */
function merge({ lines, remark, booked = [] }: HeldCount, sent: Sent, mine: CountLine[]) {
  const before = sent.oldItemInfo === undefined ? listed(lines) : listOf<Counted>(sent.oldItemInfo)
  const changed = recounted(before, listed(mine))
  const others = [before, listed(mine)].map((counts) => recounted(counts, listed(lines)))
  const late = before.map(({ productId }) => Number(productId)).filter((id) => booked.includes(id))
  const merged = takeOver(lines, mine, new Set([...changed].filter((id) => !late.includes(id))))
  return {
    lines: merged,
    remark: sent.remark === sent.oldRemark ? remark : sent.remark,
    lost: mine.filter(({ id }) => !merged.some((line) => line.id === id)),
    changed,
    recounts: lines.filter(({ id }) => mine.some((line) => line.id === id) && others.every((ids) => ids.has(id))),
  }
}

const refuseBooked = (lines: CountLine[]) =>
  refuseListed(
    lines.map(({ id, itemName: name }) => ({ id, name })),
    '已经盘点过了',
  )

/** Sets the stock to what was counted. Out of a draft only what the phone has read there is booked. */
export function bookCount(shop: ShopBooks, staff: Staff, sent: Sent): HeldCount {
  const counted = linesOf(shop, sent.itemInfo)
  let { remark } = sent
  if (sent.draftSn) {
    const draft = merge(findDraft(shop, sent.draftSn), sent, counted)
    refuseBooked(draft.lost)
    const recounts = draft.recounts.map(({ itemName }) => itemName).join('、')
    if (recounts) refuse(`${recounts}有同事重新盘点过，请核对`)
    remark = draft.remark
  }
  const lines = counted.map((line) => ({ ...line, bigNum: bundlesOf(line) }))
  const count = newCount(staff, CountStatus.done, { remark }, lines)
  const { orderSn } = count
  for (const { id, bigNum, smallNum } of lines) {
    const material = findMaterial(shop, id)
    const cause = { event: '盘点', recordType: StockRecord.stockTaking, orderSn, relateName: '', staffName: staff.name }
    typeStems(shop, material, bigNum * material.ratio + smallNum - material.stems, cause)
  }
  dropFromDrafts(shop, lines)
  counts(shop).push(count)
  return count
}

/** Drafts are open to all staff: none may book flowers once more that have been booked. */
function dropFromDrafts(shop: ShopBooks, lines: CountLine[]) {
  const isBooked = ({ id }: CountLine) => lines.some((line) => line.id === id)
  for (const draft of counts(shop).filter(({ status }) => status === CountStatus.draft)) {
    draft.booked = [...(draft.booked ?? []), ...draft.lines.filter(isBooked).map(({ id }) => id)]
    draft.lines = draft.lines.filter((line) => !isBooked(line))
  }
}

export function addDraft(shop: ShopBooks, staff: Staff, sent: Sent): HeldCount {
  const draft = newCount(staff, CountStatus.draft, sent, linesOf(shop, sent.itemInfo))
  counts(shop).push(draft)
  return draft
}

export function changeDraft(shop: ShopBooks, orderSn: unknown, sent: Sent): HeldCount {
  const draft = findDraft(shop, orderSn)
  const { lines, remark, lost, changed } = merge(draft, sent, linesOf(shop, sent.itemInfo))
  refuseBooked(lost.filter(({ id }) => changed.has(id)))
  const booked = draft.booked?.filter((id) => !lines.some((line) => line.id === id))
  return Object.assign(draft, { lines, booked, remark: remarkOf(remark), updateTime: nowText() })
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
  return lines.flatMap(({ id, bigNum, smallNum }) => {
    const material = findMaterial(shop, id)
    return material.delStatus ? [] : lineOf(shop, material, bigNum, smallNum)
  })
}
