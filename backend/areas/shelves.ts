/*
 * Lets a shop look into its wholesalers' shops: shelf, flowers, limits, notices, levels and guide.
 * Most requests name a supplier of the buyer; findSupplier looks it up in the buyer's shop, and
 * shopOfSupplier leads from there to the wholesaler's. A supplier may have no shop here: the
 * flower's detail is then refused, a visit goes unrecorded, and notices and levels come back
 * empty.
 */
import { ghsApi } from '../../src/api/ghs'
import { picTextApi } from '../../src/api/pic-text'
import { productApi } from '../../src/api/product'
import { purchaseApi } from '../../src/api/purchase'
import { found } from '../lists'
import { listOf, on, onOpen, refuse } from '../on'
import { buyerAt } from '../people/buyers'
import { forBuyers } from '../people/forBuyers'
import { findSupplier, shopOfSupplier } from '../people/suppliers'
import { limitStandings, shelfOf, showShelf } from '../purchases/shelf'
import { shopById, state } from '../shop'
import { itemDescs } from '../stock/materials'
import { findMaterial } from '../stock/stock'
import { nowText } from '../time'

on(productApi.getGhsProductListV2, ({ id, showAll }, { shop }) =>
  shelfOf(shop, findSupplier(shop, id), Number(showAll) === 1),
)

on(productApi.getGhsProductDetail, ({ id, ghsId }, { shop }) => {
  const supplier = findSupplier(shop, ghsId)
  const wholesaler = shopOfSupplier(supplier) ?? refuse('花材不存在')
  const material = findMaterial(wholesaler, id)
  // A flower that was deleted or hidden from buyers can still be found by its id, so both marks
  // are checked here.
  if (material.delStatus || material.frontHide) refuse('花材已下架')
  const { content } = itemDescs(wholesaler).find(({ itemId }) => itemId === material.id) ?? {}
  // The flower goes through showShelf like those on the shelf, so its price is this buyer's in
  // both places. picTextGoods is left out altogether when there is no text, as spreading undefined
  // adds nothing.
  return {
    ...showShelf(shop, supplier, wholesaler)(material),
    images: material.images.join(','),
    largeCover: material.cover,
    ...(content && { picTextGoods: { content } }),
  }
})

on(purchaseApi.getLimitBuyInfo, ({ ghsId, list }, { shop }) =>
  limitStandings(shop, findSupplier(shop, ghsId), listOf(list)),
)

on(ghsApi.visitMall, ({ id }, { shop }) => {
  const wholesaler = shopOfSupplier(findSupplier(shop, id))
  // buyerAt gives this shop's customer entry at the wholesaler. The time is written onto that
  // entry, so a later visit overwrites the earlier one.
  if (wholesaler) buyerAt(wholesaler, shop).visitTime = nowText()
})

on(ghsApi.ghsCommonInfo, ({ ghsId }, { shop }) => {
  const wholesaler = shopOfSupplier(findSupplier(shop, ghsId))
  const notices = wholesaler ? forBuyers(wholesaler).notices : []
  // The list carries four fields of each notice; the notice itself comes from getGhsNoticeDetail.
  return { ghsNoticeList: notices.map(({ id, title, summary, positions }) => ({ id, title, summary, positions })) }
})

// Works without a login and without naming a wholesaler. The id is looked for among the notices of
// all shops, so it has to be unique across them.
onOpen(ghsApi.getGhsNoticeDetail, ({ id }) =>
  found(
    state.shops.flatMap((shop) => forBuyers(shop).notices),
    id,
    '公告不存在',
  ),
)

on(ghsApi.getCustomLevel, ({ id }, { shop }) => {
  const wholesaler = shopOfSupplier(findSupplier(shop, id))
  return { list: wholesaler ? forBuyers(wholesaler).levels : [] }
})

// Here the id is that of the wholesaler's shop, not of a supplier. An unknown shop, or one without
// a pfShopId, gets an empty guide.
on(picTextApi.getShopPurchaseGuide, ({ shopId }) => {
  const wholesaler = shopById(Number(shopId))
  return { picText: { content: wholesaler?.info.pfShopId ? forBuyers(wholesaler).guide : '' } }
})
