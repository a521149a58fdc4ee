// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { cgRefundApi } from '../../src/api/cg-refund'
import { itemApi } from '../../src/api/item'
import { productApi } from '../../src/api/product'
import { purchaseApi } from '../../src/api/purchase'
import { day } from '../../src/utils/date'
import { stockInDue } from '../purchases/byHand'
import { cancelUnpaid } from '../purchases/ordering'
import { purchases } from '../purchases/purchases'
import { type HeldMaterial, type ShopBooks, state } from '../shop'
import { costChanges } from '../stock/materials'
import { openShops, signIn, type SignedIn } from '../testing'
import './manualPurchase'

let owner: SignedIn
let shop: ShopBooks
let rose: HeldMaterial

// The shops are opened anew before each test, so the record of the rose has to be fetched again,
// too.
beforeEach(async () => {
  await openShops()
  owner = await signIn()
  shop = state.shops[0]!
  rose = shop.materials.find(({ name }) => name === '粉玫瑰 戴安娜')!
})

const tomorrow = day(new Date(Date.now() + 24 * 3600_000))
/**
 * One row of roses, in bundles and single stems. The itemPrice is for the whole row, not for a
 * bundle.
 */
const rows = (bigNum: number, smallNum: number, itemPrice: unknown) =>
  JSON.stringify([{ classId: rose.classId, productId: rose.id, bigNum, smallNum, itemPrice }])
/**
 * A purchase of 3 bundles of 20 and 10 single stems for 70, with 17.5 of charges on top. A test
 * passes only what differs.
 */
const write = (form: object = {}) =>
  owner(purchaseApi.createPurchaseOrderApi, {
    itemInfo: rows(3, 10, '70'),
    packingCharge: '5',
    shortCharge: '12.5',
    ...form,
  })
const stall = () => shop.suppliers.find(({ name }) => name === '早市老周')!

it('takes in at once what stands in the shop, at the price that was paid, and only once', async () => {
  const { stems } = rose
  const form = { requestId: 'a', introduction: '早市' }
  const { data } = await write(form)
  // The same requestId gets the same answer, and the next check shows that the stems came in once.
  expect((await write(form)).data).toEqual(data)
  // 70 for 70 stems.
  expect([rose.stems - stems, rose.cost]).toEqual([70, 20])
  expect(shop.stockLog.at(-1)).toMatchObject({ event: '采购入库', orderSn: data.orderSn, relateName: '自行采购' })
  // The total to pay is 70 + 5 + 12.5 = 87.5, and nothing is owed, as the purchase counts as paid.
  expect((await owner(purchaseApi.getPurchaseDetailApi, { orderSn: data.orderSn })).data).toMatchObject({
    status: 5,
    supplierName: '自行采购',
    supplierMobile: '',
    debt: 0,
    remark: '早市',
    price: 70,
    packingCharge: 5,
    shortCharge: 12.5,
    actPrice: 87.5,
    kind: 1,
    bigNum: 3,
    smallNum: 10,
    itemInfo: [{ id: rose.id, bigNum: 3, smallNum: 10, itemPrice: 70 }],
  })
  // Flowers that have been taken in can't be changed by sending the form again with their number.
  expect(await write({ orderSn: data.orderSn })).toMatchObject({ code: 0 })
  const { list } = (await owner(purchaseApi.getCgItemList, { id: data.id })).data
  // The price of a bundle is worked out from the row: 70 / 70 stems × 20.
  expect(list).toEqual([{ productId: rose.id, bigPrice: 20, cost: 20 }])
})

it('takes in later what comes later; until then it can be changed, and neither day nor hand does it twice', async () => {
  const { stems } = rose
  const { data } = await write({ entryTime: tomorrow })
  const held = purchases(shop).find(({ id }) => id === data.id)!
  // Today's run must pass over a purchase that is due tomorrow, and the cancelling of unpaid ones
  // must spare it, however late the limit.
  stockInDue()
  cancelUnpaid('9999')
  expect([rose.stems, held.status]).toEqual([stems, 3])
  // With an orderSn the form changes the waiting purchase and does not write a second one.
  expect(await write({ entryTime: tomorrow, orderSn: data.orderSn, itemInfo: rows(1, 0, '25') })).toMatchObject({
    code: 1,
  })
  // The form sees its own status: what is held as 3 appears as 1 while it waits. The new total is
  // 25 + 17.5 = 42.5.
  expect((await owner(purchaseApi.getPurchaseDetailApi, { orderSn: data.orderSn })).data).toMatchObject({
    status: 1,
    entryTime: tomorrow,
    price: 25,
    actPrice: 42.5,
  })
  // Taken in by hand ahead of its day. The run for that day, which follows, must then find nothing
  // left to do.
  await owner(productApi.batchChangePrice, { data: '[1]', changeType: 'cg', doType: 1, targetId: data.id })
  stockInDue(tomorrow)
  // One bundle, once: 20 stems at 25 a bundle.
  expect([rose.stems - stems, rose.cost]).toEqual([20, 25])
  // The list and the page of purchases know it, too.
  const query = { status: 0, searchTime: 'today', ghsId: 0, page: 1 }
  expect((await owner(purchaseApi.purchaseList, query)).data.list[0]).toMatchObject({
    id: data.id,
    ghsName: '自行采购',
  })
  expect((await owner(purchaseApi.getFullInfo, { id: data.id })).data).toMatchObject({ afterSale: 0, realPrice: 42.5 })
  const claim = { id: data.id, refundType: 2, price: '5', product: '[]', imgList: '[]' }
  // A purchase written down by hand offers no after-sale, so a claim on it is refused.
  expect(await owner(cgRefundApi.createRefund, claim)).toMatchObject({ code: 0 })
})

// Whatever part of the form is wrong, the purchase must be refused before it is added to the list.
it.each([
  [{ itemInfo: '[]' }, '请选择花材'],
  [{ itemInfo: '[{"productId":1,"bigNum":1,"itemPrice":"5"}]' }, '花材不存在'],
  [{ packingCharge: 'x' }, '金额错误'],
  [{ entryTime: '明天' }, '日期错误'],
])('refuses %o', async (form, msg) => {
  const count = purchases(shop).length
  expect(await write(form)).toMatchObject({ code: 0, msg })
  expect(purchases(shop)).toHaveLength(count)
})

it('owes a supplier without a shop in the app what was agreed, once, for flowers that are there at once', async () => {
  // Takes the numbers out now, since the records themselves change with the purchase.
  const [{ stems }, { balance }] = [rose, stall()]
  const form = {
    ghsId: stall().id,
    sendCost: '10',
    modifyPrice: 65,
    product: JSON.stringify([{ productId: rose.id, bigNum: 2, smallNum: 0, unitPrice: 30, remark: '花头小' }]),
    requestId: 'b',
  }
  const { data } = await owner(purchaseApi.addVirtualCg, form)
  await owner(purchaseApi.addVirtualCg, form)
  // Sent twice, booked once: 2 bundles of 20 stems at 30 a bundle. The balance falls by the agreed
  // 65, not by the 2 × 30 + 10 = 70 that the rows and the delivery come to.
  expect([rose.stems - stems, rose.cost, stall().balance]).toEqual([40, 30, balance - 65])
  expect(costChanges(shop).at(-1)).toMatchObject({ productId: rose.id, cost: 30 })
  // The difference between 70 and 65 is shown as a discount, and the remark on a flower becomes
  // the remark of the purchase, led by its name.
  expect((await owner(purchaseApi.getFullInfo, { id: data.id })).data).toMatchObject({
    status: 4,
    payWay: 3,
    debt: 1,
    realPrice: 65,
    discountAmount: 5,
    remark: `${rose.name}：花头小`,
  })
})

it('shows whoever buys what flowers have cost, the sold out ones, too', async () => {
  // A flower that is out of stock is usually bought next, so having no stems must not drop it from
  // either list.
  Object.assign(rose, { cost: 12, stems: 0, status: 2 })
  // The cost is that of a bundle: 12 for 20 stems makes 0.6 a stem.
  const costs = { id: rose.id, price: 12, bigPrice: 12, smallPrice: 0.6 }
  const { data } = await owner(productApi.getProductDataApi, { type: 'purchase' })
  expect(data.flatMap(({ child }) => child)).toContainEqual(expect.objectContaining(costs))
  const { list } = (await owner(itemApi.getItemList, { requestType: 'cg', classId: rose.classId })).data
  expect(list).toContainEqual(expect.objectContaining(costs))
})

it('changes sale prices after a purchase, and moves no stock with them', async () => {
  const { data } = await write()
  // Read after the purchase, whose stems are already in, so any difference below would come from
  // the change of prices.
  const { stems } = rose
  const sent = JSON.stringify([{ id: rose.id, price: 33, skPrice: 39 }])
  // Without a doType this only sets prices; in the test above, doType 1 takes the flowers in.
  await owner(productApi.batchChangePrice, { data: sent, changeType: 'cg', targetId: data.id })
  expect([rose.prePrice, rose.skPrice, rose.stems]).toEqual([33, 39, stems])
  const { list } = (await owner(productApi.getAllProductDataApi, { ids: String(rose.id) })).data
  expect(list).toEqual([expect.objectContaining({ id: rose.id, autoPrice: 33, autoSkPrice: 39 })])
})
