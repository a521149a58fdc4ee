/*
 * Serves a shop's goods categories, the order of goods within them, the settings and ads that go
 * with them, and its list of kinds. Handlers turn what was sent into numbers, choices and trimmed
 * names, and leave the rules about categories to the functions of `../stock/categories`. Rows are
 * changed in place in the caller's shop. What adds a row goes through `once`, so that a repeated
 * request doesn't add a second.
 */
import { categoryApi, categorySettingApi } from '../../src/api/category'
import { goodsApi } from '../../src/api/goods'
import { kindApi } from '../../src/api/kind'
import type { CategoryAd } from '../../src/records/goods'
import { byPlace, found, paged, placeOf } from '../lists'
import { listOf, on, oneOf, refuse } from '../on'
import { once } from '../once'
import { initials, nameMatches } from '../pinyin'
import { newId } from '../shop'
import {
  categorySetting,
  emptyCategory,
  findCategory,
  goodsOf,
  kinds,
  removeCategory,
  showCategories,
  showCategory,
  sortGoods,
  writeCategory,
} from '../stock/categories'

on(categoryApi.getMenu, (_, { shop }) => {
  const rows = showCategories(shop, shop.categories)
  return { class: rows, classIndex: Object.fromEntries(rows.map((row) => [row.id, row])) }
})

on(categoryApi.getClass, ({ flower, onlyEnabled }, { shop }) => {
  // `flower` arrives as text, so "0" asks for the plants, while a missing one leaves both sorts
  // in.
  const rows = shop.categories.filter(
    (row) => (!flower || row.flower === Number(flower)) && (!Number(onlyEnabled) || row.status === 1),
  )
  return showCategories(shop, rows)
})

on(goodsApi.categoryDetB, ({ categoryId }, { shop }) => showCategory(findCategory(shop, categoryId)))

on(goodsApi.categoryAddB, ({ requestId, ...sent }, caller) =>
  once(caller, requestId, () => {
    const row = emptyCategory()
    // Written before it is pushed, so a form that is refused leaves no half-filled category
    // behind.
    writeCategory(row, sent)
    caller.shop.categories.push(row)
  }),
)

on(goodsApi.categoryUpdateB, ({ categoryId, ...sent }, { shop }) => writeCategory(findCategory(shop, categoryId), sent))

on(goodsApi.categoryDelB, ({ categoryId }, { shop }) => removeCategory(shop, findCategory(shop, categoryId)))

on(goodsApi.getListB, ({ cId, name = '', ...query }, { shop }) => {
  const rows = goodsOf(shop, Number(cId) || 0).filter((row) => nameMatches(row, name))
  const page = paged(rows, query)
  return { ...page, total: page.totalNum }
})

on(goodsApi.sort, ({ cId, items }, { shop }) => {
  const rows = listOf(items).map(({ id, inTurn }) => ({ id: Number(id), inTurn: Number(inTurn) }))
  // An `inTurn` of 0 is a place like any other, but an id of 0 is not an id; text that isn't a
  // number becomes NaN and fails either way.
  if (!rows.length || rows.some(({ id, inTurn }) => !id || !Number.isFinite(inTurn))) refuse('参数错误')
  sortGoods(shop, findCategory(shop, cId).id, rows)
})

on(categorySettingApi.categorySettingDetail, (_, { shop }) => categorySetting(shop))

on(categorySettingApi.categorySettingSave, ({ itemCateName = '', isItemCateTop, isItemCateShow }, { shop }) => {
  Object.assign(categorySetting(shop), {
    itemCateName: itemCateName.trim() || refuse('请输入商城分类名称'),
    isItemCateTop: oneOf(isItemCateTop, [0, 1]),
    isItemCateShow: oneOf(isItemCateShow, [0, 1]),
  })
})

on(categorySettingApi.categorySettingSaveAdvertisement, ({ advertisement }, { shop }) => {
  // At most three ads are kept; any further ones are dropped without a word.
  const ads = listOf<Partial<CategoryAd>>(advertisement).slice(0, 3)
  categorySetting(shop).advertisement = JSON.stringify(
    ads.map(({ type, img, value }) => ({
      type: oneOf(type, [1, 2, 3]),
      img: String(img || refuse('请上传广告图')),
      value: String(value || refuse('请选择关联内容')),
    })),
  )
})

on(kindApi.getKindList, ({ page = '1', flower, name = '' }, { shop }) => {
  const rows = kinds(shop).filter((row) => (!flower || row.flower === Number(flower)) && nameMatches(row, name))
  return paged(byPlace(rows), { page })
})

/**
 * Name and initials are made together, so that a search by initials still finds a kind after it is
 * renamed.
 */
const kindName = (name = '') => ({ name: name.trim() || refuse('请输入品种名称'), py: initials(name) })

on(goodsApi.addKind, ({ requestId, name, inTurn, flower }, caller) =>
  once(caller, requestId, () => {
    const row = { id: newId(), inTurn: placeOf(inTurn, 0), flower: oneOf(flower, [0, 1]), status: 1 }
    kinds(caller.shop).push({ ...row, ...kindName(name) })
  }),
)

on(goodsApi.updateKind, ({ kindId, name, inTurn }, { shop }) => {
  const row = found(kinds(shop), kindId, '品种不存在')
  // Without a usable `inTurn`, the kind stays at its place.
  Object.assign(row, { ...kindName(name), inTurn: placeOf(inTurn, row.inTurn) })
})
