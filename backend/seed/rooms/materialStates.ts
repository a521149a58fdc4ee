/*
 * Gives a shop's materials the states that the plain list lacks: overrides looked up by name, a
 * flower sold out and set to status 2, four extra rows and a text with a picture. The rows must
 * stand in shop.materials beforehand, as the lookups are by exact name. Pages are then opened on
 * the first row and on one with a limitBuy.
 */
import { StockRecord } from '../../../src/records/stock'
import { initials } from '../../pinyin'
import { extension } from '../../orders/extension'
import { newId, type HeldMaterial, type ShopBooks } from '../../shop'
import { itemDescs, newMaterial } from '../../stock/materials'
import { moveStems } from '../../stock/stock'
import { pictureOf } from '../pictures'
import { openWith, seed, sellers } from '../seeds'
import { firstMaterialId } from './materials'
import './orders'

/** What a shop has made of some of its flowers. */
const changes: Record<string, Partial<HeldMaterial>> = {
  '红玫瑰 卡罗拉': { auth: 1 },
  '白百合 西伯利亚': { auth: 1 },
  重瓣百合: { frontHide: 1 },
  '粉芍药 莎拉': { presell: 1 },
  粉洋桔梗: { reachNum: 5, reachNumDiscount: 2 },
  弗洛伊德: { limitBuy: 2, limitBuyClearType: 0 },
  南非帝王花: { limitBuy: 3, limitBuyClearType: 0 },
  '尤加利叶 大叶': { onStock: 10 },
  白洋牡丹: { itemRemark: '花头大，提前一天醒花' },
}

/**
 * The id goes on from the end of the list, so the first row added to the 61 listed ones gets
 * offset 61. own is spread last and wins over the values here.
 */
function add(shop: ShopBooks, name: string, own: Partial<HeldMaterial>): HeldMaterial {
  const cover = pictureOf(name, '配花')
  const material: HeldMaterial = {
    ...newMaterial(firstMaterialId(shop) + shop.materials.length),
    name,
    py: initials(name),
    classId: 5,
    prePrice: 10,
    hjPrice: 9,
    skPrice: 15,
    cost: 7,
    cover,
    shortCover: cover.slice(1),
    images: [cover.slice(1)],
    stems: 60,
    status: 1,
    ...own,
  }
  shop.materials.push(material)
  return material
}

seed(
  'materialStates',
  (shop) => {
    // A name that is not in the list gives undefined despite the mark, and Object.assign then
    // throws.
    const flower = (name: string) => shop.materials.find((row) => row.name === name)!
    for (const [name, change] of Object.entries(changes)) Object.assign(flower(name), change)

    const gone = flower('相思梅')
    const cause = { event: '盘点', recordType: StockRecord.other, orderSn: '', relateName: '' }
    // The change is minus the whole stock, so it goes through moveStems with a cause like other
    // movements.
    moveStems(shop, gone, -gone.stems, { ...cause, staffName: shop.staff[0]!.name })
    gone.status = 2

    const loose = add(shop, '散枝鲜花', { ratio: 1, bigUnit: '支', bigUnitId: 2 })
    flower('粉雪山').partAcceptItem = loose.id
    add(shop, '康乃馨 进口红', { itemId: flower('红康乃馨 马斯特').itemId, classId: 2 })
    add(shop, '黄玫瑰 金枝', { delStatus: 1, classId: 1 })
    extension(shop).losingItem = add(shop, '特价处理花', { skPrice: 8 }).id

    // What goes in as itemId is the row's id, not its own itemId field.
    const { id: itemId, images } = flower('红玫瑰 卡罗拉')
    const content = [
      { type: 3, content: '云南高山种植，花头饱满。到店后剪根深水养护两小时。' },
      { type: 1, content: images[0] },
    ]
    itemDescs(shop).push({ id: newId(), itemId, title: '', content: JSON.stringify(content) })
  },
  (shop) => sellers(shop) || shop.id === 501,
)

const first = ({ materials }: ShopBooks) => ({ id: materials[0]!.id })
openWith({
  '/admin/item/detail': first,
  '/admin/item/copy': first,
  '/admin/item/picTextAdd-Edit': ({ materials }) => ({ itemId: materials[0]!.id }),
  '/admin/item/hasLimitBuyCustom': ({ materials }) => ({ id: materials.find(({ limitBuy }) => limitBuy)!.id }),
})
