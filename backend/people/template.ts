import { dice } from '../seed/random'
import { goods, goodsCategories } from '../seed/rooms/goods'
import { materialClasses, materials } from '../seed/rooms/materials'
import { newId, type ShopBooks } from '../shop'
import { nowText } from '../time'

/** Gives a shop that has just opened sample categories, bouquets and flowers. Nothing of it is in stock. */
export function fillWithSamples(shop: ShopBooks) {
  const luck = dice(shop.id)
  const fresh = { actualSold: 0, addTime: nowText() }
  shop.materialClasses = materialClasses()
  shop.materials = materials(0, luck).map((material) => ({ ...material, ...fresh, id: newId(), stems: 0 }))
  shop.categories = goodsCategories()
  shop.goods = goods(0, luck).map((one) => {
    const counted = one.stockSet ? { stock: 0, bigNum: 0 } : {}
    const specList = one.specList.map((spec) => ({ ...spec, id: newId(), stock: 0 }))
    return { ...one, ...fresh, ...counted, id: newId(), sold: 0, specList }
  })
}
