import type { Goods } from '../../src/records/goods'
import { yuan } from '../../src/utils/money'
import type { HeldOrder, ShopBooks } from '../shop'
import type { BillLines } from './billLines'

/** A goods keeps one cost: a spec with three times the stems costs three times as much to make. */
function goodsCost(goods: Goods | undefined, styleId: number): number {
  if (!goods) return 0
  const { cost, flowerNum, specList } = goods
  const stems = specList.find(({ id }) => id === styleId)?.flowerNum
  return stems && flowerNum ? yuan((cost * stems) / flowerNum) : cost
}

/** What one unit of each line costs the shop today, goods first: what a later purchase costs changes no past profit. */
export function costsNow(shop: ShopBooks, { goodsInfoList, itemInfoList }: BillLines): number[] {
  const costs = new Map(shop.materials.map(({ id, cost, ratio }) => [id, { cost, ratio }]))
  return [
    ...goodsInfoList.map(({ goodsId, goodsStyleId }) =>
      goodsCost(
        shop.goods.find(({ id }) => id === goodsId),
        goodsStyleId,
      ),
    ),
    ...itemInfoList.map(({ itemId, unitType }) => {
      const { cost, ratio } = costs.get(itemId) ?? { cost: 0, ratio: 1 }
      return unitType ? cost / ratio : cost
    }),
  ]
}

/** What the lines of an order have cost, or so many units of one of them. */
export function costOf(order: HeldOrder, num = (line: BillLines[keyof BillLines][number]) => line.num): number {
  const { goodsInfoList, itemInfoList, unitCosts = [] } = order
  return yuan([...goodsInfoList, ...itemInfoList].reduce((sum, line, at) => sum + num(line) * (unitCosts[at] ?? 0), 0))
}
