/*
 * Books a purchase of potted plants, either of goods the shop has or of one new plant made from a
 * kind. `buyPlants` lets `linesOf` check the input and, for a new plant, call `addPlant`; then it
 * sets costs, moves stock and stores the purchase. Totals aren't stored: `showPlantPurchase` works
 * them out from the lines and costs.
 */
import type { PlantLine, PlantPurchase, PlantPurchaseForm } from '../../src/records/plant'
import { StockRecord } from '../../src/records/stock'
import type { Staff } from '../../src/records/shop'
import { yuan } from '../../src/utils/money'
import { total } from '../money/figures'
import { byPlace, found } from '../lists'
import { countOf, listOf, moneyOf, oneOf, refuse } from '../on'
import { newId, stored, type ShopBooks } from '../shop'
import { nowText } from '../time'
import { kinds } from './categories'
import { emptyGoods, writeGoods } from './goods'
import { findGoods, moveGoods, mustHave, newSn } from './stock'

type Amounts = 'num' | 'orderPrice' | 'actPrice' | 'realPrice'
export interface HeldPlantPurchase extends Omit<PlantPurchase, Amounts> {
  lines: PlantLine[]
}

export const plantPurchases = stored('plantPurchases', (): HeldPlantPurchase[] => [])

export const findPlantPurchase = (shop: ShopBooks, id: unknown): HeldPlantPurchase =>
  found(plantPurchases(shop), id, '采购单不存在')

/** What follows from its lines and amounts. */
export function showPlantPurchase({ lines, ...held }: HeldPlantPurchase): PlantPurchase {
  // For example, 10 pots at 3.5 with a `sendCost` of 20 give an `orderPrice` of 55; a
  // `refundPrice` of 5 would leave 50 as `actPrice` and `realPrice`.
  const goods = total(lines, ({ num, price }) => num * price)
  const orderPrice = yuan(goods + held.sendCost + held.labourCost - held.discountAmount)
  const paid = yuan(orderPrice - held.refundPrice)
  return { ...held, num: total(lines, ({ num }) => num), orderPrice, actPrice: paid, realPrice: paid }
}

type Sent = { [Field in keyof PlantPurchaseForm]?: unknown }

/**
 * A count of 0 is refused too, since `||` treats it like a missing one.
 */
const numOf = (value: unknown): number => countOf(value, '请选择数量') || refuse('请选择数量')

/** A plant that the shop has not had before becomes a goods, which can be sold at once. */
function addPlant(shop: ShopBooks, staff: Staff, sent: Sent) {
  const { categories } = shop
  const category =
    byPlace(categories.filter(({ flower }) => !flower))[0] ?? refuse('请先添加绿植分类，否则找不到这个商品')
  const kind = found(kinds(shop), sent.kindId, '请选择品种')
  const price = moneyOf(sent.salePrice, '请填写销售单价哦')
  shop.goods.push(emptyGoods(shop))
  // Written where it stands, as any other goods.
  const goods = shop.goods.at(-1)!
  goods.kindId = kind.id
  // A price of 0 gives `priceType` 0, and a sent status of 2 becomes 0. `stockSet` has to be on,
  // because `moveGoods` skips goods whose stock isn't counted and the bought pots would not be
  // booked.
  const form = {
    name: kind.name,
    catIds: [category.id],
    priceType: Number(price > 0),
    price,
    shopImg: sent.shopImg,
    status: Number(oneOf(sent.status, [1, 2]) === 1),
    autoRise: 1,
    freightType: 1,
    needSend: 0,
    stockSet: 1,
    weight: 1,
  }
  writeGoods(shop, goods, form, '新增商品', staff.name)
  return goods
}

function linesOf(shop: ShopBooks, staff: Staff, sent: Sent): PlantLine[] {
  mustHave(shop.goods, listOf(sent.goods))
  // With a `kindId` the purchase has just this one line. `num` and `price` are evaluated before
  // `addPlant`, so a wrong number is refused before a goods is added.
  const picked = sent.kindId
    ? [{ num: numOf(sent.num), price: moneyOf(sent.cgPrice, '请填写进货单价哦'), goods: addPlant(shop, staff, sent) }]
    : listOf(sent.goods).map(({ goodsId, num, price }) => ({
        num: numOf(num),
        price: moneyOf(price) || refuse('金额要大于0'),
        goods: findGoods(shop, goodsId),
      }))
  if (!picked.length) refuse('请选择商品')
  // Each line sets its goods' cost, so with two lines for one goods the later price would silently
  // win.
  if (new Set(picked.map(({ goods }) => goods.id)).size < picked.length) refuse('有商品选择了两次')
  return picked.map(({ num, price, goods: { id: goodsId, kindId = 0, name, cover } }) => ({
    goodsId,
    kindId,
    name,
    cover,
    num,
    price,
  }))
}

/** Writes down what came from the market: the pots stand in the shop already. */
export function buyPlants(shop: ShopBooks, staff: Staff, sent: Sent): HeldPlantPurchase {
  // Checked ahead of `linesOf`, which may already add a goods to the shop.
  const sendCost = moneyOf(sent.sendCost || 0)
  const lines = linesOf(shop, staff, sent)
  const purchase: HeldPlantPurchase = {
    id: newId(),
    orderSn: newSn('LZ'),
    addTime: nowText(),
    deadline: '',
    staffName: staff.name,
    status: 3,
    remark: String(sent.remark ?? '').slice(0, 200),
    sendCost,
    labourCost: 0,
    discountAmount: 0,
    discountType: 0,
    refundPrice: 0,
    lines,
  }
  const { orderSn, staffName } = purchase
  const cause = { event: '采购入库', recordType: StockRecord.purchase, orderSn, relateName: '绿植采购', staffName }
  for (const { goodsId, num, price } of lines) {
    const goods = findGoods(shop, goodsId)
    // The latest price replaces the cost and isn't averaged: 10 pots at 3, then 2 at 5, leave a
    // cost of 5. It changes even where `moveGoods` leaves the stock alone.
    goods.cost = price
    // One that is always available stays so: three new pots don't tell how many stand there.
    moveGoods(shop, goods, num, cause)
  }
  plantPurchases(shop).push(purchase)
  return purchase
}
