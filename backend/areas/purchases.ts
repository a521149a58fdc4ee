/*
 * Serves the purchases that a shop makes at its suppliers: finding and showing them, cancelling,
 * stocking in and claiming refunds. A handler looks the purchase up in the caller's own books and
 * hands it to the purchase functions, which make the changes. The detail call differs: it is open
 * without a login and goes through the books of every shop, with the salt in place of the login.
 */
import { cgRefundApi } from '../../src/api/cg-refund'
import { expressApi } from '../../src/api/express'
import { productApi } from '../../src/api/product'
import { purchaseApi } from '../../src/api/purchase'
import { OrderStatus } from '../../src/records/order'
import { paged, period } from '../lists'
import { listOf, mayNotPrice, oneOf, on, onOpen, refuse, reply } from '../on'
import { once } from '../once'
import { newestFirst } from '../orders/orders'
import { findClaim, makeClaim, withdrawClaim } from '../purchases/claims'
import { cancelIfLate, cancelPurchase } from '../purchases/ordering'
import { findPurchase, type HeldPurchase, purchases } from '../purchases/purchases'
import { showClaim, showClaims, showDetail, showRow } from '../purchases/show'
import { stockIn } from '../purchases/stockIn'
import { state } from '../shop'
import { changePrices } from '../stock/pricing'
import { findMaterial } from '../stock/stock'

const dates = ['addTime', 'payTime', 'sendTime'] as const

on(purchaseApi.purchaseList, (query, { shop }) => {
  const { status = '0', ghsId } = query
  // The number sent is an index into `dates`: 1 filters by `payTime`, and a missing one falls back
  // to 0, `addTime`.
  const date = dates[oneOf(query.searchTimeType ?? 0, [0, 1, 2])]
  const { has } = period(query)
  // A missing or zero `ghsId` matches every supplier. Purchases without the chosen time, such as
  // unpaid ones under `payTime`, are dropped before the period is checked.
  const found = purchases(shop).filter(
    (purchase) =>
      (!Number(ghsId) || purchase.ghsId === Number(ghsId)) &&
      (date === 'addTime' || purchase[date] !== '') &&
      has(purchase[date]),
  )
  // Counts on `found`, not on the rows of the chosen status, so the figures for the other statuses
  // stay the same when one is picked.
  const inState = (wanted: number) => found.filter((purchase: HeldPurchase) => purchase.status === wanted)
  const page = paged(newestFirst(Number(status) ? inState(Number(status)) : found), query)
  return {
    ...page,
    list: page.list.map((purchase) => showRow(shop, purchase)),
    shop: {
      totalPurchaseOrder: found.length,
      cgUnPay: inState(OrderStatus.waitPay).length,
      cgUnSend: inState(OrderStatus.waitSend).length,
      cgSending: inState(OrderStatus.sending).length,
      cgFinish: inState(OrderStatus.complete).length,
    },
  }
})

onOpen(purchaseApi.purchaseDetail, ({ id, salt }, { shop }) => {
  if (!shop && !salt) return refuse('请先登录')
  // With a salt the purchase may belong to any shop. A mismatch moves on to the next books instead
  // of refusing, because the same id could turn up there.
  for (const books of state.shops) {
    const purchase = purchases(books).find((row) => row.id === Number(id))
    if (!purchase || (salt && purchase.salt !== salt)) continue
    // Without a salt only the caller's own books count.
    if (!salt && books !== shop) continue
    // Comes before `showDetail`, so that whatever it changes in the purchase is already in this
    // reply.
    cancelIfLate(books, purchase)
    return showDetail(books, purchase, books !== shop)
  }
  return refuse('采购单不存在')
})

on(purchaseApi.getFullInfo, ({ id }, { shop }) => showDetail(shop, findPurchase(shop, id)))

on(purchaseApi.cancelOrder, ({ id }, { shop }) => cancelPurchase(shop, findPurchase(shop, id)))

on(expressApi.getCgExpressTrack, ({ id }, { shop }) => ({
  path_item_list: findPurchase(shop, id).track.map((action_msg) => ({ action_msg })),
}))

on(purchaseApi.getCgItemInfo, ({ id }, { shop }) => {
  // A flower that stands on two lines of the purchase gets one entry.
  const flowers = new Set(findPurchase(shop, id).product.map(({ productId }) => productId))
  const list = [...flowers].map((productId) => {
    const { prePrice, skPrice, hjPrice } = findMaterial(shop, productId)
    return { productId, suggestPrice: prePrice, suggestSkPrice: skPrice, suggestHjPrice: hjPrice }
  })
  return { list }
})

on(productApi.batchChangePrice, (query: Record<string, string>, { shop, staff }) => {
  const { data, changeType, targetId, doType, appVersion } = query
  // Only `cg` together with `doType` 1 takes in a delivery; every other combination changes prices
  // and needs a super staff member.
  const isPurchase = oneOf(changeType ?? '', ['', 'cg']) === 'cg'
  // Whoever takes in a delivery changes no prices.
  if (!isPurchase || Number(doType) !== 1) {
    if (!staff.super) return refuse(mayNotPrice)
    changePrices(shop, listOf(data), isPurchase || Number(appVersion) === 1, staff.name)
    return reply({ msg: '修改成功' })
  }
  if (!listOf(data).length) return refuse('没有要入库的花材')
  stockIn(shop, findPurchase(shop, targetId), staff.name)
  return reply({ msg: '入库成功' })
})

// `requestId` is taken out of the form, so `makeClaim` sees only the claim's own fields. The label
// names the purchase by the last four characters of its `orderSn`.
on(cgRefundApi.createRefund, ({ requestId, ...form }, caller) =>
  once(
    caller,
    requestId,
    () => ({ id: makeClaim(caller.shop, findPurchase(caller.shop, form.id), form, caller.staff.name).id }),
    (said) => `采购售后 尾号${findPurchase(caller.shop, form.id).orderSn.slice(-4)} ${said}`,
  ),
)

on(cgRefundApi.cancelRefund, ({ id }, { shop, staff }) => {
  withdrawClaim(shop, id, staff.name)
  return reply({ msg: '取消成功' })
})

// `cgId` picks the purchase; the rest of the query is left for paging.
on(cgRefundApi.cgRefundList, ({ cgId, ...query }, { shop }) => paged(showClaims(findPurchase(shop, cgId)), query))

on(cgRefundApi.getRefundData, ({ id }, { shop }) => {
  const { purchase, claim } = findClaim(shop, id)
  return showClaim(purchase, claim)
})
