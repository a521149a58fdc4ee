import type { Goods, GoodsSpec } from '../../src/records/goods'
import type { Material } from '../../src/records/material'
import { yuan } from '../../src/utils/money'
import { found } from '../lists'
import { refuse } from '../on'
import { smallPicture } from '../phone/uploads'
import { newId, type HeldMaterial, type ShopBooks, type StockRow } from '../shop'
import { nowText, snOf } from '../time'

export const salePrice = (material: HeldMaterial): number =>
  material.skDiscountPrice > 0 ? material.skDiscountPrice : material.skPrice

/** What one big or one small unit costs at the counter. */
export const unitPrices = (material: HeldMaterial) => {
  const bigPrice = salePrice(material)
  return { bigPrice, smallPrice: Math.max(0.01, yuan((bigPrice / material.ratio) * (material.smallRatio || 1))) }
}

/** A flower material as it travels, with what follows from its stems and prices. */
export function showMaterial(shop: ShopBooks, held: HeldMaterial): Material {
  const { stems, ...material } = held
  const { bigPrice, smallPrice } = unitPrices(held)
  return {
    ...material,
    cover: smallPicture(material.cover),
    className: shop.materialClasses.find(({ id }) => id === material.classId)?.name ?? '',
    stock: yuan(stems / material.ratio),
    bigNum: Math.trunc(stems / material.ratio),
    smallNum: stems % material.ratio,
    price: bigPrice,
    bigPrice,
    smallPrice,
  }
}

/** The number of a record that moves stock, with two letters for its kind. */
export const newSn = (kind: string): string => snOf(kind, newId())

/** Whether a flower has come down to its warning level. */
export const runsShort = ({ stems, ratio, stockWarning, delStatus }: HeldMaterial): boolean =>
  !delStatus && stems <= stockWarning * ratio

/** Why a stock changes, for its log: what happened, on which record, with whom. */
export type Cause = Pick<StockRow, 'event' | 'recordType' | 'orderSn' | 'relateName' | 'staffName'> & {
  remark?: string
}

function log(shop: ShopBooks, kind: 'item' | 'goods', productId: number, num: number, left: number, cause: Cause) {
  shop.stockLog.push({
    id: newId(),
    kind,
    productId,
    num,
    left,
    remark: '',
    ...cause,
    addTime: nowText(),
  })
}

/** Moves so many stems in, or out when below 0. The first that come in bring the flower back to its shelf. */
export function moveStems(shop: ShopBooks, material: HeldMaterial, stems: number, cause: Cause) {
  if (!stems) return
  material.stems += stems
  if (stems > 0 && material.stems > 0) material.status = 1
  log(shop, 'item', material.id, stems, material.stems, cause)
}

/** What holds the stock that a line draws on: the spec group that it names, else the first, else the goods itself. */
export const stockHolder = (goods: Goods, specId: number): Goods | GoodsSpec =>
  goods.specList.find(({ id }) => id === specId) ?? goods.specList[0] ?? goods

/** Moves so many pieces of a goods or of its spec group; what is always available keeps its figure. */
export function moveGoods(shop: ShopBooks, goods: Goods, num: number, cause: Cause, specId = 0) {
  const held = stockHolder(goods, specId)
  if (!num || !held.stockSet) return
  held.stock += num
  // A goods in several variants shows what there is of the first.
  goods.stock = stockHolder(goods, 0).stock
  goods.bigNum = goods.stock
  const remark = 'specName' in held ? held.specName : ''
  log(shop, 'goods', goods.id, num, held.stock, { remark, ...cause })
}

/** Sets the stock of a goods to what was counted. One that was always available is a counted one from then on. */
export function setGoods(shop: ShopBooks, goods: Goods, counted: number, cause: Cause) {
  const held = stockHolder(goods, 0)
  const before = held.stock
  if (!held.stockSet) {
    held.stockSet = 1
    held.stock = 0
    // Nothing moves, but from now on it is sold out: its log says since when.
    if (!counted) log(shop, 'goods', goods.id, 0, 0, cause)
  }
  moveGoods(shop, goods, counted - held.stock, cause)
  noteTyped(held, held.stock - before)
  Object.assign(goods, { stockSet: 1, stock: held.stock, typed: held.typed, bigNum: held.stock })
}

/** Remembers that a stock moved because somebody has typed or counted it. */
export const noteTyped = (held: { typed?: number }, by: number) => void (held.typed = (held.typed ?? 0) + by)

export function typeStems(shop: ShopBooks, material: HeldMaterial, stems: number, cause: Cause) {
  moveStems(shop, material, stems, cause)
  noteTyped(material, stems / material.ratio)
}

/**
 * How far a stock has moved since a form was opened, which has it as `oldStock`. What others have typed meanwhile is left
 * out: the last typed number replaces it, and only sales and deliveries are added.
 */
export const movedSince = ({ typed = 0 }: { typed?: number }, stock: number, form: Record<string, any>): number =>
  form.oldStock === undefined
    ? 0
    : yuan(stock - (Number(form.oldStock) || 0) - (typed - (Number(form.typed ?? typed) || 0)))

/** "2扎5支", as somebody at the shelf would say it. */
const stemsText = ({ ratio, bigUnit, smallUnit }: HeldMaterial, stems: number): string => {
  const [big, small] = [Math.trunc(stems / ratio), stems % ratio]
  return (big ? big + bigUnit : '') + (small ? small + smallUnit : '')
}

/** Refuses more of a flower than the `left` stems. */
export const refuseShort = (material: HeldMaterial, left: number) =>
  refuse(material.name + (left > 0 ? `库存不足，只剩${stemsText(material, left)}` : '没有库存了'))

interface Listed {
  id: number
  name: string
}

/** Refuses by name what can't stay on a list. The app takes it off there (`dropGone`). */
export function refuseListed(rows: Listed[], why: string) {
  const gone = rows.map(({ id }) => id)
  if (rows.length) refuse(`${rows.map(({ name }) => name).join('、')}${why}`, { gone })
}

/** Refuses what a list of flowers or goods still holds, though it has been deleted. */
export function mustHave(held: (Listed & { delStatus?: number })[], list: Record<string, unknown>[]) {
  const gone = list.flatMap(({ productId, goodsId = productId, name }) => {
    const row = held.find(({ id }) => id === Number(goodsId))
    return row && !row.delStatus ? [] : { id: Number(goodsId), name: row?.name ?? String(name || '有商品') }
  })
  refuseListed(gone, '已删除')
}

export const findMaterial = (shop: ShopBooks, id: unknown): HeldMaterial => found(shop.materials, id, '花材不存在')

export const findGoods = (shop: ShopBooks, id: unknown): Goods => found(shop.goods, id, '商品不存在')
