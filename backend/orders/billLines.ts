import type { Bill, BillGoods, BillProduct, GoodsLine, ItemLine, PriceDifference } from '../../src/records/order'
import { yuan } from '../../src/utils/money'
import { total } from '../money/figures'
import { countOf, listOf, moneyOf, refuse } from '../on'
import type { HeldMaterial, ShopBooks } from '../shop'
import { findGoods, findMaterial, unitPrices } from '../stock/stock'
import { smallPicture, storedPicture } from '../phone/uploads'

type FieldOf<Shape> = Shape extends unknown ? keyof Shape : never
/** What a page has sent, in whichever of these shapes: nothing of it is checked yet. */
type Sent<Shape> = { [Field in FieldOf<Shape>]?: unknown }
export type SentBill = Sent<Bill>

export interface BillLines {
  goodsInfoList: GoodsLine[]
  itemInfoList: ItemLine[]
}

const count = (value: unknown): number => countOf(value || 0)

const money = (value: unknown): number => moneyOf(value || 0)

/** The colours in which mixed flowers come. */
export const colours = ['红色', '粉色', '白色', '黄色', '紫色']

/** "（红色2，白色1）": what was picked of a mixed flower stands in its name, for whoever packs it. */
export function pickedColours(bill: { xj?: unknown }, { itemId }: Pick<HeldMaterial, 'itemId'>): string {
  const picks = listOf<{ ptItemId: unknown; list: unknown }>(bill.xj).find(
    ({ ptItemId }) => Number(ptItemId) === itemId,
  )
  const names = listOf<{ id: number; num: unknown }>(picks?.list).map(({ id, num }) => `${colours[id - 1]}${num}`)
  return names.length ? `（${names.join('，')}）` : ''
}

/** Bundles and stems of one material stand on lines of their own, so that each shows its price. */
function itemLines(shop: ShopBooks, bill: SentBill, sent: Sent<BillProduct>): ItemLine[] {
  const material = findMaterial(shop, sent.productId)
  const { bigPrice, smallPrice } = unitPrices(material)
  const own = money(sent.unitPrice)
  // Customers who order by themselves send their bundles as `num`.
  const bigNum = count(sent.bigNum ?? (sent.unitType === undefined ? sent.num : 0))
  const smallNum = count(sent.smallNum)
  if (!bigNum && !smallNum) return refuse(`请填写${material.name}的数量`)
  const line = (unitType: 0 | 1, num: number): ItemLine => {
    const unitPrice = own || (unitType ? smallPrice : bigPrice)
    return {
      itemId: material.id,
      classId: material.classId,
      name: material.name + pickedColours(bill, material),
      smallCover: smallPicture(material.cover),
      unitPrice,
      num,
      unitName: unitType ? material.smallUnit : material.bigUnit,
      unitType,
      price: yuan(unitPrice * num),
      remark: String(sent.remark ?? ''),
    }
  }
  return [...(bigNum ? [line(0, bigNum)] : []), ...(smallNum ? [line(1, smallNum)] : [])]
}

function goodsLine(
  shop: ShopBooks,
  goodsId: unknown,
  sent: { num: unknown; unitPrice?: unknown; styleId?: unknown; remark?: unknown },
): GoodsLine {
  const goods = findGoods(shop, goodsId)
  const style = goods.specList.find(({ id }) => id === Number(sent.styleId))
  const num = count(sent.num) || refuse(`请填写${goods.name}的数量`)
  const unitPrice = money(sent.unitPrice) || (style ?? goods).price
  return {
    goodsId: goods.id,
    goodsStyleId: style?.id ?? 0,
    sn: goods.sn,
    name: style ? `${goods.name}（${style.specName}）` : goods.name,
    smallCover: goods.smallCover,
    unitPrice,
    num,
    unitName: goods.unitName,
    price: yuan(unitPrice * num),
    seckillGoodsId: 0,
    remark: String(sent.remark ?? ''),
  }
}

/** The goods and flower materials of a bill, whichever page made it. */
export function readLines(shop: ShopBooks, bill: SentBill): BillLines {
  const lines: BillLines = { goodsInfoList: [], itemInfoList: [] }
  for (const { goodsId, goodsStyleId, goodsNum } of listOf<Sent<BillGoods>>(bill.goodsInfo)) {
    lines.goodsInfoList.push(goodsLine(shop, goodsId, { num: goodsNum, styleId: goodsStyleId }))
  }
  // Lines say by `property` what they are; without it, only orders made by hand hold goods.
  const isItem = ({ property }: Sent<BillProduct>) =>
    property === undefined ? Number(bill.orderType) === 2 || bill.nickname !== undefined : Number(property) === 1
  for (const sent of listOf<Sent<BillProduct>>(bill.product)) {
    if (isItem(sent)) lines.itemInfoList.push(...itemLines(shop, bill, sent))
    else lines.goodsInfoList.push(goodsLine(shop, sent.productId, { ...sent, num: sent.num ?? sent.bigNum }))
  }
  if (bill.unitGoodsPrice !== undefined) lines.goodsInfoList.push(bouquetToMake(bill))
  return lines
}

/** A bouquet that is no goods of the shop: made to a photo, at a price of its own. */
function bouquetToMake(bill: SentBill): GoodsLine {
  const num = count(bill.num) || refuse('请填写数量')
  const unitPrice = money(bill.unitGoodsPrice)
  return {
    goodsId: 0,
    goodsStyleId: 0,
    sn: '',
    name: String(bill.name || '花束'),
    smallCover: bill.cover ? storedPicture(String(bill.cover)).url : '',
    unitPrice,
    num,
    unitName: '份',
    price: yuan(unitPrice * num),
    seckillGoodsId: 0,
    remark: '',
  }
}

export const linesTotal = ({ goodsInfoList, itemInfoList }: BillLines): number =>
  total([...goodsInfoList, ...itemInfoList], ({ price }) => price)

/** The lines whose price is not the shop's own. */
export function priceDifferences(shop: ShopBooks, { goodsInfoList, itemInfoList }: BillLines): PriceDifference[] {
  const items = itemInfoList.flatMap(({ itemId, name, unitType, unitPrice }) => {
    const material = findMaterial(shop, itemId)
    const { bigPrice, smallPrice } = unitPrices(material)
    const price = unitType ? smallPrice : bigPrice
    return price === unitPrice ? [] : [{ name, price, kdPrice: unitPrice }]
  })
  const goods = goodsInfoList.flatMap(({ goodsId, goodsStyleId, name, unitPrice }) => {
    const held = shop.goods.find(({ id }) => id === goodsId)
    const { price, priceType } = held?.specList.find(({ id }) => id === goodsStyleId) ??
      held ?? { price: 0, priceType: 0 }
    return !priceType || price === unitPrice ? [] : [{ name, price, kdPrice: unitPrice }]
  })
  return [...items, ...goods]
}
