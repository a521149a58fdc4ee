import { itemApi } from '../../src/api/item'
import { productApi } from '../../src/api/product'
import { shopExtApi } from '../../src/api/shop-ext'
import { unitApi } from '../../src/api/unit'
import { openFields } from '../../src/records/shelf'
import { yuan } from '../../src/utils/money'
import { colours } from '../orders/billLines'
import { byPlace, paged, pagedByNumber } from '../lists'
import { on, refuse, reply } from '../on'
import { initials, nameMatches } from '../pinyin'
import { drawGoodsPoster } from '../phone/goodsPoster'
import { shopNamed } from '../people/shops'
import type { HeldMaterial, ShopBooks } from '../shop'
import { newMaterial, units } from '../stock/materials'
import { findMaterial, runsShort, salePrice, showMaterial } from '../stock/stock'
import { findSupplier, shopOfSupplier } from '../people/suppliers'

/** What is sold now; `all` for those who look after the flowers: what is off the shelf, too, or what was deleted. */
const materialsOf = (shop: ShopBooks, all = false, deleted = 0) =>
  byPlace(shop.materials.filter(({ delStatus, status }) => delStatus === deleted && (all || status === 1)))

/** The same with the wholesale price as its `price`, for the pages that keep the flowers. */
const showKept = (shop: ShopBooks, row: HeldMaterial) => ({
  ...showMaterial(shop, row),
  price: row.prePrice,
  avCost: row.cost,
  ml: yuan(salePrice(row) - row.cost),
})

/** The same at what a bundle was last bought for, for whoever writes down a purchase. */
function showCost(shop: ShopBooks, row: HeldMaterial) {
  const { cost, ratio } = row
  return { ...showMaterial(shop, row), price: cost, bigPrice: cost, smallPrice: yuan(cost / ratio) }
}

// A search looks through all classes; the class that was open before still comes along with it.
on(itemApi.getItemList, (query, { shop }) => {
  const { search = '', classId, lookStock } = query
  const keeps = ['itemList', 'changePrice'].includes(query.requestType ?? '')
  const isWanted = ({ stems }: HeldMaterial) => !keeps || !Number(lookStock) || stems > 0 === (Number(lookStock) === 1)
  const buys = query.requestType === 'cg'
  // What is off the shelf wilts and breaks as well, and is what has to be bought.
  const all = keeps || buys || ['break', 'part'].includes(query.requestType ?? '')
  const found = materialsOf(shop, all).filter(
    (row) =>
      isWanted(row) && (search.trim() ? nameMatches(row, search) : !Number(classId) || row.classId === Number(classId)),
  )
  const page = pagedByNumber(found, query)
  const show = keeps ? showKept : buys ? showCost : showMaterial
  return { ...page, list: page.list.map((row) => show(shop, row)) }
})

/**
 * A flower as customers see it: at the price of the counter. Its cost is the shop's own matter, and so is whatever would
 * tell it, such as a mark-up; all that isn't named here stands as on a new flower.
 */
function showOpen(shop: ShopBooks, row: HeldMaterial) {
  const shown = showMaterial(shop, row)
  const open = [...openFields, 'price', 'bigPrice', 'smallPrice'] as const
  const known = Object.fromEntries(open.map((field) => [field, shown[field]]))
  return { ...showMaterial(shop, newMaterial(row.id)), ...known, itemName: row.name, itemRemark: '' }
}

on(productApi.getProductDataApi, ({ shopId, status, delStatus, type }, { shop }) => {
  const at = shopNamed(shopId, shop)
  const isOwn = at === shop
  const keeps = isOwn && status !== undefined
  const buys = type === 'purchase'
  const show = buys ? showCost : showMaterial
  // Customers see the flowers of the shop that they have opened, but not what it hides or pays for them.
  const materials = isOwn
    ? materialsOf(at, keeps || buys, Number(delStatus) || 0).map((row) => ({ ...show(at, row), itemName: row.name }))
    : materialsOf(at)
        .filter(({ frontHide, frontUse }) => !frontHide && !frontUse)
        .map((row) => showOpen(at, row))
  return byPlace(at.materialClasses)
    .map(({ id, name }) => ({ classId: id, className: name, child: materials.filter(({ classId }) => classId === id) }))
    .filter(({ child }) => keeps || child.length)
})

on(productApi.getAllProductDataApi, (query, { shop }) => {
  const { py = '', classId, showPage, type, ids } = query
  // Whoever puts a class in order has all of it, or what returns to the shelf stands anywhere.
  const all = Number(classId) > 0 && Number(showPage) === 1
  // What runs short may have left the shelf for it.
  const rows = type === 'waring' ? byPlace(shop.materials.filter(runsShort)) : materialsOf(shop, all)
  const found = rows.filter((row) => nameMatches(row, py) && (!Number(classId) || row.classId === Number(classId)))
  const asked = ids?.split(',').flatMap((id) => shop.materials.find((row) => row.id === Number(id)) ?? [])
  const page = asked ? paged(asked, {}) : paged(found, query)
  return {
    ...page,
    list: page.list.map((row) => ({
      ...showMaterial(shop, row),
      itemName: row.name,
      autoPrice: row.prePrice,
      autoSkPrice: row.skPrice,
    })),
  }
})

/** The colours of a mixed flower, the shop's own or a supplier's. Its bundles are spread over them. */
on(shopExtApi.getGhsXj, ({ ghsId, ptItemId }, { shop }) => {
  const at = Number(ghsId) ? shopOfSupplier(findSupplier(shop, ghsId)) : shop
  const material = at?.materials.find(({ itemId }) => itemId === Number(ptItemId))
  if (!at || !material) return { list: [] }
  const { name, cover, bigNum } = showMaterial(at, material)
  const list = colours.map((colour, row) => ({
    id: row + 1,
    name: colour,
    stock: Math.max(0, Math.floor((bigNum + colours.length - 1 - row) / colours.length)),
    cover,
    bigCover: cover,
  }))
  return { list, itemInfo: { name } }
})

on(productApi.py, ({ name = '' }) => ({ py: initials(name) }))

on(unitApi.getAllUnit, () => ({ list: units }))

on(itemApi.updateItemRemark, ({ id, itemRemark = '' }, { shop }) => {
  findMaterial(shop, id).itemRemark = itemRemark.trim() || refuse('请填写备注')
  return reply({ msg: '备注已保存' })
})

on(itemApi.clearItemRemark, ({ id }, { shop }) => {
  findMaterial(shop, id).itemRemark = ''
  return reply({ msg: '备注已删除' })
})

on(itemApi.getPoster, async ({ id }, { shop, origin }) => {
  const material = findMaterial(shop, id)
  const shown = { ...material, price: salePrice(material) }
  return { imgUrl: origin + (await drawGoodsPoster(shown, shop.info.merchantName)) }
})
