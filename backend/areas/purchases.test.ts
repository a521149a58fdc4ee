// @vitest-environment node
import { beforeEach, describe, expect, it } from 'vitest'
import { cgRefundApi } from '../../src/api/cg-refund'
import { ghsApi } from '../../src/api/ghs'
import { productApi } from '../../src/api/product'
import { purchaseApi } from '../../src/api/purchase'
import { PayWay } from '../../src/records/order'
import { total } from '../money/figures'
import { cancelUnpaid, payPurchase, placePurchase } from '../purchases/ordering'
import { amountsOf, findPurchase, purchases } from '../purchases/purchases'
import { shopOfSupplier } from '../people/suppliers'
import { type HeldMaterial, state, type ShopBooks } from '../shop'
import { costChanges } from '../stock/materials'
import { call, openShops, signIn, type SignedIn } from '../testing'
import './purchases'

let owner: SignedIn
let shop: ShopBooks
let theirs: HeldMaterial
let mine: HeldMaterial

const supplier = () => shop.suppliers[0]!

beforeEach(async () => {
  await openShops()
  owner = await signIn()
  shop = state.shops[0]!
  // One flower seen from two sides: the wholesaler's record and the shop's own share an itemId,
  // but have their own ids and stems.
  theirs = shopOfSupplier(supplier())!.materials[0]!
  mine = shop.materials.find(({ itemId }) => itemId === theirs.itemId)!
})

/** Ten bundles at 20, on two rows, and five stems at 2, paid now. */
function buy(payWay: number = PayWay.wechat) {
  // 4 × 20 + 6 × 20 + 5 × 2 = 210. The bundles are on two rows so that claims have to count both
  // together.
  const lines = [
    { productId: theirs.id, unitType: 0, num: 4, unitPrice: 20 },
    { productId: theirs.id, unitType: 0, num: 6, unitPrice: 20 },
    { productId: theirs.id, unitType: 1, num: 5, unitPrice: 2 },
  ]
  const purchase = placePurchase(shop, supplier(), '林晓月', lines)
  payPurchase(shop, purchase, { payWay })
  return purchase
}

/**
 * By default a claim for money only, 10 of it and without flowers; `own` replaces what a test
 * needs otherwise.
 */
const claim = (id: number, own: object = {}) =>
  owner(cgRefundApi.createRefund, { id, refundType: 2, price: '10', product: '[]', imgList: '[]', remark: '', ...own })

/**
 * Stocking a purchase goes through the price change, with the purchase as targetId. The rows in
 * `data` must not be empty.
 */
const stockIn = (targetId: number, data = '[{"id":1}]') =>
  owner(productApi.batchChangePrice, { data, changeType: 'cg', doType: 1, targetId })

/**
 * A claim names the flower by the shop's own id, not by the wholesaler's as the order did.
 */
const flowers = (num: unknown, unitType = 0) => ({
  refundType: 1,
  product: JSON.stringify([{ productId: mine.id, num, unitType }]),
})

it('has demo suppliers that are owed what their orders on account still cost', () => {
  for (const { id, balance } of shop.suppliers) {
    const owed = total(
      purchases(shop).filter(({ ghsId }) => ghsId === id),
      (purchase) => amountsOf(purchase).remainDebtPrice,
    )
    // A balance below zero is what the shop owes: -535 means 535. A credit counts as owing
    // nothing.
    expect(Math.max(0, -balance)).toBe(owed)
  }
  expect(shop.suppliers.map(({ balance }) => balance)).toEqual(expect.arrayContaining([-535, -85]))
})

it('keeps two of a wholesaler’s flowers apart that are one flower of the shop', async () => {
  // A copy with another id and the same itemId, so that both lead to the same flower in the shop.
  const other = { ...theirs, id: 7_000_001, name: '进口' }
  shopOfSupplier(supplier())!.materials.push(other)
  const line = (productId: number, num: number, unitPrice: number) => ({ productId, unitType: 0, num, unitPrice })
  const purchase = placePurchase(shop, supplier(), '', [line(theirs.id, 4, 20), line(other.id, 2, 30)])
  payPurchase(shop, purchase, { payWay: PayWay.wechat })
  // The shop's id fits both lines, and the unit price of 30 tells that the second one is meant.
  const product = JSON.stringify([{ productId: mine.id, num: 2, unitType: 0, unitPrice: 30 }])
  expect(await claim(purchase.id, { refundType: 1, product })).toMatchObject({ code: 1 })
  const { data } = await owner(purchaseApi.getFullInfo, { id: purchase.id })
  expect(data.product.map(({ refundNum }) => refundNum)).toEqual([0, 2])
  const before = mine.stems
  await stockIn(purchase.id)
  // Both bundles of the second line were claimed, so only the four of the first come in.
  expect(mine.stems).toBe(before + 4 * theirs.ratio)
})

it('takes an order off the wholesaler’s shelf, and puts back what is cancelled or never paid', async () => {
  const before = theirs.stems
  const order = () =>
    placePurchase(shop, supplier(), '', [{ productId: theirs.id, unitType: 0, num: 2, unitPrice: 20 }])
  const first = order()
  const second = order()
  // Two orders of two bundles each, gone from the shelf before anything is paid.
  expect(theirs.stems).toBe(before - 4 * theirs.ratio)
  expect(await owner(purchaseApi.cancelOrder, { id: first.id })).toMatchObject({ code: 1 })
  // A second cancellation is refused; otherwise the same flowers would be put back twice.
  expect(await owner(purchaseApi.cancelOrder, { id: first.id })).toMatchObject({ code: 0 })
  // The text '9999' sorts after every real time, so the second order counts as waiting too long
  // and is cancelled with status 5.
  cancelUnpaid('9999')
  expect(findPurchase(shop, second.id).status).toBe(5)
  expect(theirs.stems).toBe(before)
})

it('puts into the stock what was bought and kept, once', async () => {
  const { id } = buy()
  // Copied before the claim and the stocking, as `mine` is the live record.
  const { stems, skPrice } = mine
  expect(await claim(id, { ...flowers(2), price: '40' })).toMatchObject({ code: 1 })
  // Refused without rows, and the purchase can still be stocked afterwards, as the next call
  // shows.
  expect(await stockIn(id, '[]')).toMatchObject({ code: 0 })
  expect(await stockIn(id)).toMatchObject({ code: 1, msg: '入库成功' })
  expect(await stockIn(id)).toMatchObject({ code: 0, msg: '这单已经入库了' })
  // Ten bundles less the two claimed, and the five single stems: 165 stems at 20 in a bundle.
  expect(mine.stems).toBe(stems + 8 * theirs.ratio + 5)
  expect(mine.skPrice).toBe(skPrice)
  // 210 for 205 stems, twenty in a bundle.
  expect(mine.cost).toBe(20.49)
  expect(costChanges(shop).at(-1)).toMatchObject({ productId: mine.id, cost: 20.49, event: '采购入库' })
  // Of what has been stocked, flowers that go back leave it again, and stay when the claim is withdrawn.
  const { data } = await claim(id, { ...flowers(5, 1) })
  expect(mine.stems).toBe(stems + 8 * theirs.ratio)
  await owner(cgRefundApi.cancelRefund, { id: data.id })
  expect(mine.stems).toBe(stems + 8 * theirs.ratio + 5)
  // What has been sold can't go back; its money can.
  mine.stems = 4
  const refused = { code: 0, msg: `${mine.name}库存不足，已卖出或报损的请选择仅退款` }
  // Five stems are claimed and four are there. The refusal points to a claim for money only, which
  // the last line makes.
  expect(await claim(id, flowers(5, 1))).toMatchObject(refused)
  // The refused claim hasn't taken the four that were left.
  expect(mine.stems).toBe(4)
  expect(await claim(id)).toMatchObject({ code: 1 })
})

it('shows a booking as it came, once it is in the stock', async () => {
  const line = { productId: theirs.id, unitType: 0, num: 4, unitPrice: 20 }
  // A booking starts with stockChange 0; stocking it has to turn that into 1.
  const booked = placePurchase(shop, supplier(), '', [line], { book: 1, bookPrice: 80, stockChange: 0 })
  payPurchase(shop, booked, { payWay: PayWay.wechat })
  await stockIn(booked.id)
  expect((await owner(purchaseApi.getDetail, { id: booked.id })).data.stockChange).toBe(1)
})

describe('claims', () => {
  it('never exceed what was bought and paid', async () => {
    const { id } = buy()
    // Eleven is one more than the ten bundles of both rows together.
    expect(await claim(id, flowers(11))).toMatchObject({ code: 0, msg: `${mine.name} 超过可退数量` })
    // Empty, zero, negative and unreadable sums are refused, and so is one that is a cent above
    // the 210 paid.
    for (const price of ['', '0', '-5', 'x', '210.01']) expect(await claim(id, { price })).toMatchObject({ code: 0 })
    const first = await claim(id, { ...flowers(8), price: '200', requestId: 'a' })
    // The same requestId gives the same reply and makes no second claim; the sums below count just
    // one.
    expect(await claim(id, { ...flowers(8), price: '200', requestId: 'a' })).toEqual(first)
    // Eight of ten bundles are claimed, so three more are too many.
    expect(await claim(id, flowers(3))).toMatchObject({ code: 0 })
    // 210 less the 200 already claimed leaves 10.
    expect(await claim(id, { price: '10.01' })).toMatchObject({ code: 0, msg: '最多可退10元' })
    // The detail shows realPrice as what is left after claims, not as what was paid.
    expect((await owner(purchaseApi.getDetail, { id })).data).toMatchObject({
      tkPrice: 200,
      realPrice: 10,
      refundLog: 1,
    })
    await owner(cgRefundApi.cancelRefund, { id: first.data.id })
    // A claim can be withdrawn only once, or its money and flowers would count twice.
    expect(await owner(cgRefundApi.cancelRefund, { id: first.data.id })).toMatchObject({ code: 0 })
    // With the first claim withdrawn, everything can be claimed again.
    expect(await claim(id, { ...flowers(10), price: '210' })).toMatchObject({ code: 1 })
  })

  it('lower what is owed for an order on account, until they are withdrawn', async () => {
    supplier().balance = 60
    const purchase = buy(PayWay.debt)
    // The credit of 60 is used up first: 60 - 210 = -150.
    expect(supplier().balance).toBe(-150)
    const { data } = await claim(purchase.id, { price: '50' })
    expect(supplier().balance).toBe(-100)
    // Of the 210, 60 came out of the credit and 50 are claimed, so 100 are still owed.
    expect((await owner(purchaseApi.getDetail, { id: purchase.id })).data).toMatchObject({
      remainDebtPrice: 100,
      remainDebtAmount: 100,
      debt: 1,
    })
    await owner(cgRefundApi.cancelRefund, { id: data.id })
    expect(supplier().balance).toBe(-150)
  })

  it('follow the supplier’s rule', async () => {
    const { id } = buy()
    // The claim for money only fails by refundOnlyPrice 0, the one with flowers by the photo that
    // refundMustImg asks for.
    supplier().afterSaleRule = { refundMustImg: 1, refundOnlyPrice: 0 }
    expect(await claim(id)).toMatchObject({ code: 0, msg: '该批发店不支持仅退款' })
    expect(await claim(id, flowers(1))).toMatchObject({ code: 0, msg: '请上传照片' })
    // Replaces the whole rule, so the photo is no longer asked for: it is afterSale 0 that refuses
    // this claim.
    supplier().afterSaleRule = { afterSale: 0 }
    expect(await claim(id, flowers(1))).toMatchObject({ code: 0 })
  })
})

it('shows an order to whoever has its salt, without the shop’s account', async () => {
  const { id, salt } = findPurchase(shop, buy(PayWay.debt).id)
  // `call` sends no sign-in, and the id alone isn't enough.
  expect(await call(purchaseApi.purchaseDetail, { id })).toMatchObject({ code: 0 })
  // The order is on account, yet a reader with the salt sees no debt, and the field for the
  // supplier's salt comes back empty.
  expect((await call(purchaseApi.purchaseDetail, { id, salt })).data).toMatchObject({
    id,
    ghsSalt: '',
    remainDebtAmount: 0,
  })
})

it('counts each state under the other filters, and finds suppliers by initials', async () => {
  const ghsId = supplier().id
  // Status 4 picks the finished purchases, as the total below matches cgFinish.
  const query = { status: 4, searchTime: 'last30Days', searchTimeType: 2, ghsId, page: 1 }
  const { data } = await owner(purchaseApi.purchaseList, query)
  expect(data.totalNum).toBe(data.shop.cgFinish)
  // The counts obey the time filter as well: no unpaid order passes it, and every row that does
  // has a sendTime.
  expect(data.shop.cgUnPay).toBe(0)
  expect(data.list.every((row) => row.ghsId === ghsId && row.sendTime)).toBe(true)
  // The initials of 云上鲜花 (yun shang xian hua), the start of the name.
  const { data: found } = await owner(ghsApi.getList, { page: 1, name: 'ysxh' })
  expect(found.list.map(({ name }) => name)).toEqual(['云上鲜花批发'])
})
