/*
 * Lists, adds, edits and describes the goods of a shop, and sets its price rise and delivery fee.
 * Adding and editing both go through writeGoods, which gets the name of the staff member and the
 * event for the stock log. Repeated requests are expected: once recognises an added goods by its
 * requestId, and a description is looked up by its goods before a new one is made. What goes out
 * as goods passes through showGoods, with the line of its category added.
 */
import { goodsApi } from '../../src/api/goods'
import { found, pagedByNumber } from '../lists'
import { moneyOf, on, onSuper, oneOf, refuse } from '../on'
import { once } from '../once'
import { drawGoodsPoster } from '../phone/goodsPoster'
import { nameMatches } from '../pinyin'
import { newId } from '../shop'
import { goodsOf, lineOf } from '../stock/categories'
import { emptyGoods, goodsDescs, mergeForm, nextSn, priceRise, showGoods, writeGoods } from '../stock/goods'
import { descriptionOf } from '../stock/descriptions'
import { findGoods } from '../stock/stock'

/** Whether a filter with -1 for all lets a value pass. */
const passes = (filter: string | undefined, value: number) =>
  filter === undefined || Number(filter) === -1 || Number(filter) === value

on(goodsApi.getCategoryToGoods, (query, { shop }) => {
  // Callers may use either name: search stands before searchText, and catId before cId.
  const { searchText = '', search = searchText, cId, catId = cId, flowerNum } = query
  const text = search.trim()
  // A text search looks through all categories, whichever one was sent along.
  const category = text ? 0 : Number(catId) || 0
  const rows = goodsOf(shop, category).filter((row) => {
    if (query.flower && !row.catIds.some((id) => lineOf(shop, id) === Number(query.flower))) return false
    if (!passes(query.status, row.status) || !passes(query.priceType, row.priceType)) return false
    if (!passes(query.hasStock, Number(row.stock > 0))) return false
    // An empty flowerNum or 0 sets no limit.
    if (Number(flowerNum) && row.flowerNum !== Number(flowerNum)) return false
    if (!text) return true
    // Type 1 wants the exact number of the goods. Any other type searches the name, initials
    // included.
    return Number(query.searchType) === 1 ? row.sn === text : nameMatches(row, text)
  })
  const page = pagedByNumber(rows, query)
  // One that stands in several categories shows in that which was asked for.
  const list = page.list.map((row) => {
    const classId = category || row.classId
    return { ...showGoods(row), classId, flower: Number(query.flower || lineOf(shop, classId)) }
  })
  return { ...page, list }
})

on(goodsApi.getGoodsDetail, ({ id }, { shop }) => {
  const goods = shop.goods.find((row) => row.id === Number(id))
  // For an unknown id the reply is empty and not an error.
  return goods && { ...showGoods(goods), flower: lineOf(shop, goods.classId) }
})

onSuper(goodsApi.addGoodsData, ({ requestId, ...sent }, caller) =>
  once(caller, requestId, () => {
    // Runs only for a requestId not seen before. A repeated one gets the id and name of the first
    // goods.
    const { shop, staff } = caller
    shop.goods.push(emptyGoods(shop))
    // Written where it stands, so that its stock is logged like any other.
    const goods = shop.goods.at(-1)!
    writeGoods(shop, goods, sent, '新增商品', staff.name)
    return { id: goods.id, name: goods.name }
  }),
)

onSuper(goodsApi.updateGoodsData, (sent, { shop, staff }) => {
  const goods = findGoods(shop, sent.id)
  // mergeForm lays the form over what is held now, not over what was held when the form was
  // opened, so that sales and edits made meanwhile survive.
  writeGoods(shop, goods, mergeForm(goods, sent), '修改库存', staff.name)
})

on(goodsApi.createSn, ({ id }, { shop }) => {
  const goods = findGoods(shop, id)
  // A number is given only where there is none, so asking again returns the same one.
  goods.sn ||= nextSn(shop)
  return { sn: goods.sn }
})

on(goodsApi.print, ({ id, num }, { shop }) => {
  const { name, sn } = findGoods(shop, id)
  // Negated so that text that is no number is refused along with 0 and less.
  if (!(Number(num) > 0)) refuse('请输入有效的打印数量')
  console.log(`Label for ${name} #${sn}: ${Number(num)} copies`)
})

on(goodsApi.getPoster, async ({ id }, { shop, origin }) => ({
  imgUrl: origin + (await drawGoodsPoster(findGoods(shop, id), shop.info.merchantName)),
}))

// A goods without a description is answered with the text 'not_exist', which callers must tell
// apart from a record.
on(
  goodsApi.getGoodsDesc,
  ({ id }, { shop }) => goodsDescs(shop).find(({ goodsId }) => goodsId === Number(id)) ?? 'not_exist',
)

on(goodsApi.createGoodsDesc, ({ goodsId, ...sent }, { shop }) => {
  const fields = descriptionOf(sent)
  const { id } = findGoods(shop, goodsId)
  // A second try after a lost reply finds the first one's.
  const known = goodsDescs(shop).find((row) => row.goodsId === id)
  // Overwrites the text but keeps the record and its id, so a goods has no second description.
  if (known) Object.assign(known, fields)
  else goodsDescs(shop).push({ id: newId(), goodsId: id, ...fields })
})

on(goodsApi.updateGoodsDesc, ({ id, ...sent }, { shop }) => {
  Object.assign(found(goodsDescs(shop), id, '简介不存在'), descriptionOf(sent))
})

on(goodsApi.getRise, (_, { shop }) => priceRise(shop))

onSuper(goodsApi.updateRise, ({ riseSwitch, riseType, riseAmount }, { shop }) => {
  // The new values are worked out in full before any is assigned, so a refused amount leaves the
  // old rise untouched.
  Object.assign(priceRise(shop), {
    riseSwitch: oneOf(riseSwitch, [0, 1]),
    riseType: oneOf(riseType, [0, 1]),
    riseAmount: moneyOf(riseAmount, '请填写金额或比例'),
  })
})

on(goodsApi.freightSet, ({ first, add }, { shop }) => {
  // Kept in the info of the shop, so the free distance and the fee per kilometre hold for the shop
  // and not for one goods.
  Object.assign(shop.info, {
    hsFreeKm: moneyOf(first, '请填写免运费的公里数'),
    hsAddFee: moneyOf(add, '请填写每公里加收的金额'),
  })
})
