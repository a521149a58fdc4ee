// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { deliveryApi } from '../../src/api/delivery'
import type { Reply } from '../../src/api/endpoint'
import { productApi } from '../../src/api/product'
import { purchaseApi } from '../../src/api/purchase'
import { shopCouponApi } from '../../src/api/shop-coupon'
import { shopCoupons } from '../money/shopCoupons'
import { cancelUnpaid } from '../purchases/ordering'
import { purchases } from '../purchases/purchases'
import { shopById, state } from '../shop'
import { openShops, signIn, type SignedIn } from '../testing'
import './purchaseCheckout'

let owner: SignedIn
beforeEach(async () => {
  await openShops()
  owner = await signIn()
})

const shop = () => state.shops[0]!
/**
 * A wholesaler has two ids: that of its own shop, which the tests use, and that of its row among
 * the suppliers, which the form needs.
 */
const supplier = (shopId: number) => shop().suppliers.find((row) => row.shopId === shopId)!
/**
 * The wholesaler's own flower, whose stems fall when an order is placed.
 */
const flower = (shopId: number, name: string) => shopById(shopId)!.materials.find((row) => row.name === name)!
const line = (shopId: number, name: string, bigNum: number, smallNum = 0) => {
  const { id: productId, itemId } = flower(shopId, name)
  return { productId, itemId, bigNum, smallNum }
}
/**
 * A plain order without a red packet (hbId 0). What a test passes as `own` comes last and replaces
 * these fields.
 */
const form = (shopId: number, lines: object[], own = {}) => ({
  ghsId: supplier(shopId).id,
  product: JSON.stringify(lines),
  sendType: 0,
  transType: 4,
  xj: '""',
  hbId: 0,
  direct: 0,
  ...own,
})
const order = (...sent: Parameters<typeof form>): Promise<Reply> => owner(purchaseApi.createOrder, form(...sent))

it('orders once under one name, takes the flowers off the shelf, and knows a changed cart', async () => {
  const rose = flower(501, '红玫瑰 卡罗拉')
  // Read before the order, as `rose` is the live record and its stems change under the test.
  const [stems, count] = [rose.stems, purchases(shop()).length]
  const sent = [line(501, rose.name, 2, 3)]
  const { data } = await order(501, sent, { requestId: 'a' })
  expect(data).toMatchObject({ id: expect.any(Number), orderSn: expect.stringContaining('CG') })
  // Two bundles and three single stems: with 20 stems in a bundle that is 43.
  expect(rose.stems).toBe(stems - 2 * rose.ratio - 3)
  expect(await order(501, sent, { requestId: 'a' })).toEqual({ code: 1, msg: '操作成功', data })
  // Another carrier under the same requestId places no second order. The reply has the first one's
  // data and, in `known`, words that tell which order it was.
  const changed = await order(501, sent, { requestId: 'a', wlName: '安能' })
  expect(changed).toMatchObject({ data, known: { words: `${supplier(501).name} ¥${data.realPrice}，待付款` } })
  expect(purchases(shop())).toHaveLength(count + 1)
})

it('lets a shop keep flowers from others in five unpaid purchases at most', async () => {
  // Cancels whatever demo purchases are still unpaid, since they would count towards the five.
  cancelUnpaid('2999')
  const sent = [line(503, '红玫瑰 卡罗拉', 1)]
  const { data } = await order(503, sent)
  // Four more after the first make five, each under a name of its own, so none passes for a
  // repeat.
  for (const requestId of ['a', 'b', 'c', 'd']) expect(await order(503, sent, { requestId })).toMatchObject({ code: 1 })
  // The sixth is refused. The limit holds for one wholesaler, and a repeat of a placed order isn't
  // a new one, as the next lines show.
  expect(await order(503, sent)).toMatchObject({ code: 0, msg: '您在这家批发店有5单还没付款，请先付款或取消' })
  // The last one again, after a lost reply; another wholesaler.
  expect(await order(503, sent, { requestId: 'd' })).toMatchObject({ code: 1 })
  expect(await order(501, [line(501, '红玫瑰 卡罗拉', 1)])).toMatchObject({ code: 1 })
  // Cancelling one brings the number down to four, and there is room again.
  await owner(purchaseApi.cancelOrder, { id: data.id })
  expect(await order(503, sent)).toMatchObject({ code: 1 })
})

it('refuses a sum that nobody has seen', async () => {
  const sent = [line(501, '红玫瑰 卡罗拉', 2)]
  // The refusal names the true sum. The test reads it from the message and sends it back as the
  // price shown, which then goes through.
  const { msg } = await order(501, sent, { shownPrice: 1 })
  const price = Number(/¥([\d.]+)/.exec(msg)![1])
  expect(await order(501, sent, { shownPrice: price })).toMatchObject({ code: 1, data: { realPrice: price } })
})

it('offers what is left of flowers that have run short, and sells just that', async () => {
  const rose = flower(501, '红玫瑰 卡罗拉')
  // Three whole bundles and two loose stems. An order of five bundles can therefore get three, and
  // the two stems stay.
  rose.stems = 3 * rose.ratio + 2
  const sent = [line(501, rose.name, 5), line(501, '粉洋桔梗', 1)]
  // Nothing is placed yet: the reply lists what is short and names restPrice, the sum for what is
  // left.
  const { data } = await order(501, sent)
  expect(data).toMatchObject({ hasLackError: 1, lackList: [{ name: rose.name, stock: 3 }] })
  // With `direct` the buyer agrees to the rest, and shownPrice has to be the sum of that rest, not
  // of the full order.
  const placed = await order(501, sent, { direct: 1, shownPrice: data.restPrice })
  expect(placed).toMatchObject({ code: 1 })
  expect(
    purchases(shop())
      .at(-1)!
      .product.map(({ xhNum }) => xhNum),
  ).toEqual([3, 1])
  expect(rose.stems).toBe(2)
  // Two stems don't make a bundle, so nothing is left to sell and even `direct` is refused.
  expect(await order(501, [line(501, rose.name, 5)], { direct: 1 })).toMatchObject({ code: 0 })
})

it('names the flower that is beyond its limit', async () => {
  const king = shopById(501)!.materials.find(({ limitBuy, discountPrice }) => limitBuy > 0 && !discountPrice)!
  // One more than allowed. The code is -1 and not 0, and the data says which flower it is and what
  // its limit is.
  const { code, data } = await order(501, [line(501, king.name, king.limitBuy + 1)])
  expect({ code, data }).toEqual({ code: -1, data: { productId: king.id, limitBuy: king.limitBuy, exceed: 1 } })
})

it('says why a red packet doesn’t fit what is left', async () => {
  const rose = flower(501, '红玫瑰 卡罗拉')
  // One bundle is left of the twenty ordered, which is what brings the sum below the 200 that the
  // red packet asks for.
  rose.stems = rose.ratio
  const times = { beginTime: '2020', endTime: '2999', take: 0 }
  shopCoupons(shop()).push({ id: 7, ghsId: supplier(501).id, name: '', amount: 5, miniCost: 200, ...times })
  const sent = [line(501, rose.name, 20)]
  // The shortage is told first, red packet or not.
  expect((await order(501, sent, { hbId: 7 })).data).toMatchObject({ hasLackError: 1 })
  // Now the red packet is held against the sum of the one bundle that is left, and no longer
  // against the twenty.
  const taken = await order(501, sent, { hbId: 7, direct: 1 })
  expect(taken).toMatchObject({ code: 0, msg: '剩余不满200元，这个红包不能用' })
})

it('books without stock, at the price of the carrier', async () => {
  const peony = flower(502, '粉芍药 莎拉')
  // With no stems at all the booking still goes through, and the stock stays at 0 and doesn't fall
  // below it.
  peony.stems = 0
  const { data } = await order(502, [line(502, peony.name, 3)], { book: 1, transType: 2 })
  const held = purchases(shop()).at(-1)!
  expect(held).toMatchObject({ id: data.id, sendCost: 60, book: 1, bookPrice: data.realPrice })
  expect(peony.stems).toBe(0)
})

it('sends a runner for the price of its own quote, and none without one', async () => {
  const sent = [line(503, '红玫瑰 卡罗拉', 1)]
  expect(await order(503, sent, { sendType: 2 })).toMatchObject({ code: 0, msg: '暂无跑腿可用' })
  // The quotes are asked for the same flowers as in the order, one bundle of them.
  const selectList = [{ id: sent[0]!.productId, bigCount: 1, smallCount: 0 }]
  const { data } = await owner(deliveryApi.allDeliveryQuotes, { ghsId: supplier(503).id, weight: 1, selectList })
  const [quote] = data.deliveryList!
  // The price sent along is far too low on purpose: the purchase must carry the quote's price and
  // not this one.
  await order(503, sent, { sendType: 2, deliveryPlatform: quote!.en_name, deliveryPrice: 0.1 })
  // The quote counts in hundredths and the cost is rounded to one decimal: 1234 becomes 123.4,
  // then 123, then 12.3.
  expect(purchases(shop()).at(-1)!.sendCost).toBe(Math.round(Number(quote!.price) / 10) / 10)
})

it('takes a coupon off once, and gives it back with a cancelled order', async () => {
  const { id: ghsId } = supplier(501)
  const coupon = { id: 7, ghsId, name: '', amount: 5, miniCost: 50, beginTime: '2020', endTime: '2999', take: 0 }
  // Replaces all coupons of the shop, so that only this one can answer `has`.
  shopCoupons(shop()).splice(0, Infinity, coupon)
  const has = async (amount: number) => (await owner(shopCouponApi.shopHouponHas, { amount, ghsId })).data.has
  // The minimum itself is enough: 49.99 is too little for a miniCost of 50, and 50 will do.
  expect([await has(49.99), await has(50)]).toEqual([0, 1])
  const sent = [line(501, '红玫瑰 卡罗拉', 2)]
  const full = (await order(501, sent)).data
  const less = (await order(501, sent, { hbId: 7 })).data
  expect(less.realPrice).toBe(full.realPrice - 5)
  // The coupon was used up by the order before, though that one hasn't been paid.
  expect(await order(501, sent, { hbId: 7 })).toMatchObject({ code: 0 })
  await owner(purchaseApi.cancelOrder, { id: less.id })
  expect(await has(50)).toBe(1)
})

it('asks for what the storefront shows, less the offer on whole orders', async () => {
  const { data } = await owner(productApi.getGhsProductListV2, { id: supplier(503).id })
  const item = data.itemList.find(({ name }) => name === '红玫瑰 卡罗拉')!
  const buy = async (count: number) => (await order(503, [line(503, item.name, count)], { sendType: 1 })).data.realPrice
  // Ten bundles cost just ten times the storefront's price, so no delivery is added here.
  expect(await buy(10)).toBe(item.price * 10)
  // Twenty bundles get a tenth off the whole. The sum is compared loosely, because the product of
  // decimals may be off by a tiny fraction.
  expect(await buy(20)).toBeCloseTo(item.price * 20 * 0.9)
})
