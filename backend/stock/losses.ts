import type { StockWorkDetail, StockWorkLine } from '../../src/records/stockWork'
import { yuan } from '../../src/utils/money'
import { listOf, refuse } from '../on'
import { extension } from '../orders/extension'
import { stored, type HeldMaterial, type ShopBooks } from '../shop'
import { nowText } from '../time'
import { byHand, stemsOf } from './materials'
import { findMaterial, moveStems, newSn, refuseListed, refuseShort, salePrice } from './stock'

/** Flowers that were written off, or taken apart into stems. Amounts are what they had cost. */
export interface StockWorkRecord extends StockWorkDetail {
  /** What they would have sold for. */
  price?: number
  lines: (StockWorkLine & { productId: number })[]
}

export const writeOffs = stored('writeOffs', (): StockWorkRecord[] => [])
export const splits = stored('splits', (): StockWorkRecord[] => [])

interface Part {
  material: HeldMaterial
  bigNum: number
  smallNum: number
  stems: number
}

/** Half a bundle can break, too. */
const bundlesOf = (value: unknown): number => {
  const number = Number(value ?? 0)
  return number >= 0 && number < 1_000_000 ? number : refuse('请填写数量')
}

/** Refuses more stems than there are, by the flower's name. */
function checkHeld(material: HeldMaterial, wanted: number) {
  const { stems, delStatus } = material
  if (wanted <= 0) refuse('请填写数量')
  if (wanted <= stems) return
  // Nobody can choose less of it. What is left of a deleted flower can still be thrown away.
  if (delStatus || stems <= 0) refuseListed([material], delStatus ? '已删除' : '没有库存了')
  refuseShort(material, stems)
}

/** What a page sends to leave the shelves: all of it is there, or nothing happens. */
export function partsOf(shop: ShopBooks, product: unknown): Part[] {
  const parts = listOf(product).map((sent): Part => {
    const material = findMaterial(shop, sent.productId)
    const bigNum = bundlesOf(sent.bigNum)
    const smallNum = Math.round(bundlesOf(sent.smallNum))
    return { material, bigNum, smallNum, stems: stemsOf(material, bigNum) + smallNum }
  })
  if (!parts.length) refuse('请选择花材')
  for (const { material } of parts) {
    const wanted = parts.reduce((sum, part) => sum + (part.material.id === material.id ? part.stems : 0), 0)
    checkHeld(material, wanted)
  }
  return parts
}

function record(shop: ShopBooks, prefix: string, parts: Part[], remark: unknown, shopAdminName: string) {
  const addTime = nowText()
  const lines = parts.map(({ material, stems }) => {
    const itemNum = yuan(stems / material.ratio)
    const { id: productId, name, cover, cost } = material
    return { productId, name, cover, itemNum, itemCost: yuan(cost * itemNum) }
  })
  const sum = (values: number[]) => yuan(values.reduce((one, other) => one + other, 0))
  return {
    orderSn: newSn(prefix),
    addTime,
    ptStyle: shop.info.pfShopId > 0 ? 2 : 1,
    shopAdminName,
    remark: String(remark ?? ''),
    num: sum(lines.map(({ itemNum }) => itemNum)),
    bigNum: sum(parts.map(({ bigNum }) => bigNum)),
    smallNum: sum(parts.map(({ smallNum }) => smallNum)),
    cost: sum(lines.map(({ itemCost }) => itemCost)),
    price: sum(parts.map(({ material, stems }) => yuan((salePrice(material) * stems) / material.ratio))),
    lines,
  }
}

interface Sent {
  product?: unknown
  remark?: unknown
}

export function writeOff(shop: ShopBooks, { product, remark }: Sent, staffName: string): StockWorkRecord {
  const parts = partsOf(shop, product)
  const made = record(shop, 'BS', parts, remark, staffName)
  for (const { material, stems } of parts) moveStems(shop, material, -stems, byHand('报损', staffName, made.orderSn))
  writeOffs(shop).push(made)
  return made
}

/** Takes bundles apart. Their stems go to the flower that is set for them; without one they come back to their own. */
export function split(shop: ShopBooks, { product, remark }: Sent, staffName: string): StockWorkRecord {
  const parts = partsOf(shop, product)
  const made = record(shop, 'CS', parts, remark, staffName)
  for (const { material, stems } of parts) {
    const taker = shop.materials.find(({ id, delStatus }) => id === material.partAcceptItem && !delStatus) ?? material
    moveToOther(shop, material, taker, stems, '拆散', staffName, made.orderSn)
  }
  splits(shop).push(made)
  return made
}

function moveToOther(
  shop: ShopBooks,
  from: HeldMaterial,
  to: HeldMaterial,
  stems: number,
  event: string,
  staffName: string,
  orderSn = '',
) {
  moveStems(shop, from, -stems, { ...byHand(`${event}转出`, staffName, orderSn), relateName: to.name })
  moveStems(shop, to, stems, { ...byHand(`${event}转入`, staffName, orderSn), relateName: from.name })
}

/** Moves bundles to the flower under which the shop sells off what others leave over. */
export function moveToLosing(shop: ShopBooks, material: HeldMaterial, num: unknown, staffName: string) {
  const { losingItem } = extension(shop)
  const taker = shop.materials.find(({ id, delStatus }) => id === losingItem && !delStatus)
  if (!taker) return refuse('请先在设置里选择处理花材')
  if (taker.id === material.id) return refuse('这就是处理花材')
  const stems = stemsOf(material, bundlesOf(num))
  checkHeld(material, stems)
  moveToOther(shop, material, taker, stems, '处理', staffName)
}
