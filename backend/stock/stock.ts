import type { Goods } from '../../src/records/goods'
import type { Material } from '../../src/records/material'
import { yuan } from '../../src/utils/money'
import { found } from '../lists'
import { newId, type HeldMaterial, type ShopBooks, type StockRow } from '../shop'
import { nowText } from '../time'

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
    className: shop.materialClasses.find(({ id }) => id === material.classId)?.name ?? '',
    stock: yuan(stems / material.ratio),
    bigNum: Math.trunc(stems / material.ratio),
    smallNum: stems % material.ratio,
    price: bigPrice,
    bigPrice,
    smallPrice,
  }
}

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

/** Moves so many pieces of a goods; one that is always available keeps its figure. */
export function moveGoods(shop: ShopBooks, goods: Goods, num: number, cause: Cause) {
  if (!num || !goods.stockSet) return
  goods.stock += num
  goods.bigNum = goods.stock
  log(shop, 'goods', goods.id, num, goods.stock, cause)
}

export const findMaterial = (shop: ShopBooks, id: unknown): HeldMaterial => found(shop.materials, id, '花材不存在')

export const findGoods = (shop: ShopBooks, id: unknown): Goods => found(shop.goods, id, '商品不存在')
