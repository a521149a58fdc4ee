/*
 * Registers the handlers for a shop's flowers: showing and editing them, cancelling specials,
 * booking losses, setting units and buying limits, and keeping their descriptions. A handler
 * typically finds the row with findMaterial in the caller's shop and changes it in place, so later
 * requests read the same books. Requests that add flowers or move stock go through once with their
 * requestId, so the work is handed over as a function instead of being run directly. Pricing,
 * stock and loss rules live in the imported stock modules; here the sent values are checked and
 * passed on.
 */
import { itemApi } from '../../src/api/item'
import { orderApi } from '../../src/api/order'
import { partApi } from '../../src/api/part'
import { productApi } from '../../src/api/product'
import { ptItemApi } from '../../src/api/pt-item'
import { found, paged } from '../lists'
import { findCustomer } from '../money/ledger'
import { countOf, oneOf, on, onSuper, refuse, reply } from '../on'
import { changesOf, once, short } from '../once'
import { customerRow } from '../people/customers'
import { nameMatches } from '../pinyin'
import { newId } from '../shop'
import { descriptionOf } from '../stock/descriptions'
import { boughtBundles, clearLimit } from '../stock/limitBuy'
import { moveToLosing, split, writeOff } from '../stock/losses'
import {
  addMaterial,
  byHand,
  costChanges,
  fixedBecause,
  followRetail,
  noSpecials,
  hasOnePrice,
  itemDescs,
  newMaterial,
  priceChanges,
  ratioOf,
  refuseWhileHeld,
  setRatio,
  takeForm,
  takeStock,
  unitNameOf,
  weightOf,
} from '../stock/materials'
import { platformItems, showPlatform } from '../stock/platform'
import { findMaterial, showMaterial } from '../stock/stock'

// The blank material comes first in the spread, so the stored fields win and the defaults only
// fill what a row lacks.
on(productApi.getProductDetail, ({ id }, { shop }) => {
  const held = { ...newMaterial(0), ...findMaterial(shop, id) }
  const { itemId, cgStaffId, partAcceptItem } = held
  const { limitBuyClearType, limitBuyClearIntervalDays, cleartAt, limitBuyClearTime } = held
  // An itemId of 0 is falsy, so flowers without a platform item never count as each other's twin.
  // Deleted rows are passed over too.
  const twin = shop.materials.find((row) => itemId && row.itemId === itemId && row.id !== held.id && !row.delStatus)
  // The reason doubles as the flag: an empty one gives hasRightChange 1, any text gives 0 and is
  // sent along for display.
  const reason = fixedBecause(shop, held)
  return {
    ...showMaterial(shop, held),
    repeatId: twin?.id ?? 0,
    ptItemInfo: { name: platformItems().find((row) => row.id === itemId)?.name ?? '' },
    cgStaffName: shop.staff.find((row) => row.id === cgStaffId)?.name ?? '',
    partAcceptItemName: shop.materials.find((row) => row.id === partAcceptItem)?.name ?? '',
    hasRightChange: reason ? 0 : 1,
    hasRightChangeReason: reason,
    limitBuyClearInfo: { limitBuyClearType, limitBuyClearIntervalDays, cleartAt, limitBuyClearTime },
  }
})

onSuper(productApi.addProduct, ({ requestId, ...form }, caller) =>
  once(caller, requestId, () => {
    // requestId was taken out of the form above, so it never reaches the new row.
    const added = addMaterial(caller.shop, form, byHand('新增花材', caller.staff.name))
    added.itemId = Number(form.itemId) || 0
  }),
)

/** What belongs to a flower alone, and not to its copies. */
const ownOnly = () => {
  // The values are read from a blank material, so the copy gets the same defaults as a new flower
  // and they needn't be repeated here.
  const { limitBuy, itemId, variety, presell, itemRemark, onStock, delStatus, partAcceptItem, auth } = newMaterial(0)
  return { limitBuy, itemId, variety, presell, itemRemark, onStock, delStatus, partAcceptItem, auth }
}

onSuper(productApi.cloneProduct, ({ requestId, ...form }, caller) =>
  once(caller, requestId, () => {
    const source = findMaterial(caller.shop, form.id)
    // Object.assign runs after addMaterial, so these defaults win over whatever the source or the
    // form has put into the same fields.
    Object.assign(addMaterial(caller.shop, form, byHand('复制新建', caller.staff.name), source), ownOnly())
  }),
)

onSuper(productApi.updateProduct, (sent, { shop, staff }) => {
  const material = findMaterial(shop, sent.id)
  const cause = byHand('修改花材', staff.name)
  // The row is found by the id as sent; only what changesOf makes of the request goes on to the
  // two steps below.
  const form = changesOf(sent)
  takeForm(shop, material, form, cause)
  takeStock(shop, material, form, cause)
  // This comes last because it works on the material as takeForm and takeStock have left it, and
  // only in a shop with one price.
  if (hasOnePrice(shop)) followRetail(material)
})

on(productApi.delStatusUpdate, ({ id, delStatus }, { shop }) => {
  // Deleting only sets a flag, and the row stays in shop.materials. That is why the same endpoint
  // can restore it with 0, and why the twin search above has to look at delStatus.
  findMaterial(shop, id).delStatus = oneOf(Number(delStatus), [0, 1])
  return reply({ msg: Number(delStatus) ? '删除成功' : '恢复成功' })
})

on(itemApi.changeFrontHide, ({ id, status }, { shop }) => {
  findMaterial(shop, id).frontHide = oneOf(status, [0, 1])
})

onSuper(productApi.cancelDiscountPrice, ({ id }, { shop }) => {
  Object.assign(findMaterial(shop, id), noSpecials)
  return reply({ msg: '特价已取消' })
})

onSuper(productApi.cancelFullOffFn, ({ id }, { shop }) => {
  // Both fields go to 0 together, so neither a threshold without a discount nor a discount without
  // a threshold stays behind.
  Object.assign(findMaterial(shop, id), { reachNum: 0, reachNumDiscount: 0 })
  return reply({ msg: '满减已取消' })
})

// The demo shop has no label printer: what it would print stands in the console.
on(productApi.print, ({ id, num, type }, { shop }) => {
  const { name, skPrice } = findMaterial(shop, id)
  // Written as a negation so that text which is no number is refused as well: NaN > 0 is false,
  // but NaN <= 0 would be false too and let it through.
  if (!(Number(num) > 0)) refuse('数量不能小于1')
  // With type 1, the name 玫瑰, skPrice 12 and num 3 this gives "价码 玫瑰 ¥12 × 3"; with type 0 it
  // gives "标签 玫瑰 × 3", without the price.
  console.log(`${Number(type) ? '价码' : '标签'} ${name}${Number(type) ? ` ¥${skPrice}` : ''} × ${num}`)
})

on(orderApi.wastage, ({ requestId, ...sent }, caller) => {
  const { shop, staff } = caller
  // The write-off happens only when act is called, so it is up to once whether a request with this
  // requestId does any work.
  const act = () => reply({ data: { orderSn: writeOff(shop, sent, staff.name).orderSn } })
  return once(caller, requestId, act, (said) => `报损 ${said}`)
})
on(partApi.partItem, ({ requestId, ...sent }, caller) => {
  const { shop, staff } = caller
  // As with wastage, the order number in the answer comes from the order that split makes.
  const act = () => reply({ data: { orderSn: split(shop, sent, staff.name).orderSn } })
  return once(caller, requestId, act, (said) => `拆散 ${said}`)
})
on(itemApi.moveToLosing, ({ requestId, id, num }, caller) => {
  const { shop, staff } = caller
  function move() {
    moveToLosing(shop, findMaterial(shop, id), num, staff.name)
    return reply({ msg: '已挪到处理区' })
  }
  // The label looks the flower up again by id when it is called, and shortens the name.
  return once(caller, requestId, move, (said) => `挪到处理区 ${short(findMaterial(shop, id).name)} ${said}`)
})

on(itemApi.changeVirtualStock, ({ id, virtualStock }, { shop }) => {
  findMaterial(shop, id).virtualStock = oneOf(virtualStock, [0, 1])
})

onSuper(productApi.modifyOnStockFn, ({ id, onStock }, { shop }) => {
  findMaterial(shop, id).onStock = countOf(onStock, '请填写数量')
  return reply({ msg: '修改成功' })
})

on(productApi.modifyPartAcceptItem, ({ big, small }, { shop }) => {
  const material = findMaterial(shop, big)
  const taker = findMaterial(shop, small)
  // The ids of the rows found are compared, not the values sent, so "5" and 5 count as the same
  // flower.
  if (taker.id === material.id) refuse('不能拆散到自己')
  material.partAcceptItem = taker.id
})

on(productApi.changeBelongCost, ({ id, belongCost }, { shop }) => {
  findMaterial(shop, id).belongCost = oneOf(belongCost, [0, 1])
  return reply({ msg: '修改成功' })
})

on(itemApi.modifyCgStaff, ({ id, staffId }, { shop }) => {
  // refuse doesn't return, so past this line the buyer exists. The id is taken from the staff row,
  // which keeps a number in cgStaffId even if text was sent.
  const { id: buyer } = shop.staff.find((row) => row.id === Number(staffId)) ?? refuse('员工不存在')
  findMaterial(shop, id).cgStaffId = buyer
  return reply({ msg: '修改成功' })
})

onSuper(itemApi.modifyRatio, ({ id, ratio }, { shop, staff }) =>
  setRatio(shop, findMaterial(shop, id), ratioOf(ratio), staff.name),
)

on(itemApi.modifyWeight, ({ id, weight }, { shop }) => {
  const material = findMaterial(shop, id)
  // Checked before anything is written, so a refusal leaves the weight as it was.
  refuseWhileHeld(shop, material)
  // A weight of 0 is falsy and ends in the refusal too, so 0 never gets stored.
  material.weight = weightOf(weight) || refuse('请填写重量，最小0.1')
})

on(itemApi.modifyUnit, ({ id, type, unitId }, { shop }) => {
  const material = findMaterial(shop, id)
  refuseWhileHeld(shop, material)
  const name = unitNameOf(unitId, '请选择单位')
  // Name and id of a unit are written together and must stay a pair. Both the unit and the type
  // are checked first, so a refusal changes neither.
  if (oneOf(type, ['big', 'small']) === 'big') Object.assign(material, { bigUnit: name, bigUnitId: Number(unitId) })
  else Object.assign(material, { smallUnit: name, smallUnitId: Number(unitId) })
})

// Both lists are answered alike and differ only in where the changes come from. The filter makes a
// new array, and the change recorded last is shown first.
for (const [endpoint, changes] of [
  [itemApi.getPriceChangeList, priceChanges],
  [itemApi.getCostChangeList, costChanges],
] as const) {
  on(endpoint, ({ id, ...query }, { shop }) =>
    paged(
      changes(shop)
        .filter(({ productId }) => productId === Number(id))
        .toReversed(),
      query,
    ),
  )
}

on(ptItemApi.ptItemList, ({ name = '', ...query }, { shop }) => {
  // Filtering and paging come before showPlatform, so only the rows of the asked page are prepared
  // for display.
  const page = paged(
    platformItems().filter((row) => nameMatches(row, name)),
    query,
  )
  return { ...page, list: page.list.map(showPlatform(shop)) }
})

on(ptItemApi.getPtItemDetail, ({ id }) => found(platformItems(), id, '平台没有这个花材'))

on(itemApi.clearLimitBuy, ({ id }, { shop }) => clearLimit(shop, findMaterial(shop, id)))
// Unlike the endpoint above, this one names a customer, and findCustomer looks him up before
// anything is cleared.
on(itemApi.clearOneLimitBuy, ({ customId, productId }, { shop }) =>
  clearLimit(shop, findMaterial(shop, productId), findCustomer(shop, customId).id),
)

on(itemApi.hasLimitBuyCustomList, ({ id }, { shop }) => {
  const material = findMaterial(shop, id)
  // A map from customer id to the number of bundles bought; whoever isn't in it is left out of the
  // list.
  const bought = boughtBundles(shop, material)
  const customList = shop.customers
    .filter((customer) => bought.has(customer.id))
    .map((customer) => {
      // The filter above has kept only customers in the map, so the value exists. With limitBuy 5,
      // a customer with 5 bundles has reached the limit and one with 4 hasn't; with limitBuy 0
      // nobody has.
      const hasLimitBuyNum = bought.get(customer.id)!
      return {
        ...customerRow(customer),
        hasLimitBuyNum,
        reachLimitBuyNum: material.limitBuy > 0 && hasLimitBuyNum >= material.limitBuy ? 1 : 0,
        specialPrice: material.skDiscountPrice > 0 ? 1 : 0,
      }
    })
  // The biggest buyers come first. Sorting in place is fine here, as filter and map have made a
  // new array and shop.customers keeps its order.
  return { customList: customList.sort((a, b) => b.hasLimitBuyNum - a.hasLimitBuyNum) }
})

// A flower without a description is answered with the text not_exist instead of a refusal, so the
// caller has to tell the two kinds of answer apart.
on(
  itemApi.getItemDesc,
  ({ itemId }, { shop }) => itemDescs(shop).find((row) => row.itemId === Number(itemId)) ?? 'not_exist',
)

on(itemApi.createItemDesc, ({ itemId, ...sent }, { shop }) => {
  const { id } = findMaterial(shop, itemId)
  // Checked before the list is touched, so a refused description stores nothing.
  const fields = descriptionOf(sent)
  // A second try after a lost reply finds the first one's.
  const known = itemDescs(shop).find((row) => row.itemId === id)
  if (known) Object.assign(known, fields)
  else itemDescs(shop).push({ id: newId(), itemId: id, ...fields })
})

// Here id is that of the description itself, while the two endpoints above go by the flower's
// itemId.
on(itemApi.updateItemDesc, ({ id, ...sent }, { shop }) => {
  Object.assign(found(itemDescs(shop), id, '简介不存在'), descriptionOf(sent))
})
