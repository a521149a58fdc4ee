// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { inventoryApi } from '../../src/api/inventory'
import { itemApi } from '../../src/api/item'
import { orderApi } from '../../src/api/order'
import { partApi } from '../../src/api/part'
import { productApi } from '../../src/api/product'
import './materials'
import { extension } from '../orders/extension'
import { state } from '../shop'
import { openShops, signIn, type SignedIn } from '../testing'

let owner: SignedIn
// Each test gets freshly opened shops, so stock, prices and used request ids don't carry over.
beforeEach(async () => {
  await openShops()
  owner = await signIn()
})

const shop = () => state.shops[0]!
/**
 * Looks the record up at each call and returns the live one, so a check after a save sees the new
 * values.
 */
const flower = (index = 0) => shop().materials[index]!
const detail = async (index = 0) => (await owner(productApi.getProductDetail, { id: flower(index).id })).data
/** What a form sends that was only opened. */
const form = async (index = 0) => {
  // The form uses other names and shapes than the detail: prePrice goes back as price and the
  // images as one text. The stock is sent twice, because oldStock tells the server what the person
  // saw when typing a new number.
  const { prePrice, images, stock, ...record } = await detail(index)
  return { ...record, price: prePrice, images: images.join(','), stock, oldStock: stock, cover: record.shortCover }
}
/**
 * The number is unknown on purpose, so that tests can also send texts that are no count.
 */
const bundles = (bigNum: unknown, index = 0) => ({
  product: JSON.stringify([{ productId: flower(index).id, bigNum, smallNum: null }]),
  remark: '',
})

it('changes nothing that nobody touched, and keeps a sale made meanwhile', async () => {
  // Saving gives this shop's other two prices the value of skPrice. They are made equal first, or
  // an untouched form would already change something.
  Object.assign(flower(), { prePrice: flower().skPrice, hjPrice: flower().skPrice })
  // A copy through JSON, since the record itself would change along with the shop.
  const before = JSON.parse(JSON.stringify(flower()))
  const opened = await form()
  expect((await owner(productApi.updateProduct, opened)).code).toBe(1)
  expect(flower()).toEqual(before)

  // Two bundles go while the form is open, so its stock is out of date from here on.
  await owner(orderApi.wastage, bundles(2))
  const edit = { ...opened, skPrice: '41', stock: opened.stock + 5, callId: 'a' }
  await owner(productApi.updateProduct, edit)
  await owner(productApi.updateProduct, edit)
  // The person added 5 bundles to what they saw and 2 were written off meanwhile, which leaves 3
  // more. The second send has the same callId and adds nothing.
  expect(flower().stems).toBe(before.stems + 3 * before.ratio)
  // Changed before it was tried again, it still names the stock from before the first try.
  await owner(productApi.updateProduct, { ...edit, callId: 'b', stock: opened.stock + 6, cost: '9' })
  expect(flower()).toMatchObject({ stems: before.stems + 4 * before.ratio, cost: 9 })
  // Three sends and one row, because the sale price changed only with the first.
  expect((await owner(itemApi.getPriceChangeList, { id: before.id, page: 1 })).data.list).toMatchObject([
    { skPrice: 41, staffName: '林晓月', ptStyle: 1 },
  ])
})

// Each case gives how many bundles two phones add to the same opened stock. The last types the old
// number again, which still has to undo the first.
it.each([
  ['the same number', 5, 5],
  ['another number', 5, 10],
  ['what it was', 5, 0],
])('puts a typed stock in the place of one that was typed or counted meanwhile: %s', async (_, one, other) => {
  const { stems, ratio } = flower()
  const phones = [await form(), await form()]
  // The changed list names what was touched. It makes the stock count as typed even where it
  // equals oldStock.
  const type = (phone: number, more: number) =>
    owner(productApi.updateProduct, { ...phones[phone]!, stock: phones[phone]!.stock + more, changed: 'id,stock' })
  await type(0, one)
  await owner(orderApi.wastage, bundles(2))
  await type(1, other)
  // The later number replaces the earlier one, and only the write-off between them still counts:
  // with 5 and then 10 it is 10 - 2 = 8 bundles more, not 13.
  expect(flower().stems).toBe(stems + (other - 2) * ratio)

  phones[0] = await form()
  const itemInfo = JSON.stringify([{ productId: flower().id, bigNum: 3 }])
  await owner(inventoryApi.checkOrderApi, { remark: '', itemInfo })
  await type(0, one)
  // A stock count in between is replaced in the same way, although the phone never saw its result.
  // The rounding is there because a stock in bundles can be a fraction.
  expect(flower().stems).toBe(Math.round((phones[0]!.stock + one) * ratio))
})

it('refuses a typed special price that is none, and ends an old one that the new price reaches', async () => {
  Object.assign(flower(), { skPrice: 46, skDiscountPrice: 25 })
  // Sends only the prices given and names them as changed; the array of keys joins itself with
  // commas.
  const change = (prices: object) =>
    owner(productApi.updateProduct, { id: flower().id, ...prices, changed: `id,${Object.keys(prices)}` })
  // 50 is not below the sale price of 46, so it is refused and the 25 from before stays.
  expect(await change({ skDiscountPrice: '50' })).toMatchObject({ code: 0, msg: '特价要低于原来的价格' })
  expect(flower().skDiscountPrice).toBe(25)
  // At 25 the sale price equals the special price, which then is no reduction any more and is
  // cleared.
  await change({ skPrice: '25' })
  expect(flower()).toMatchObject({ skPrice: 25, skDiscountPrice: 0, discountPrice: 0 })
})

it('leaves a colleague’s price alone when somebody saves another field', async () => {
  const opened = await form()
  flower().skPrice = 45
  // A shop that sells retail only doesn't see the wholesale prices, which its form still has from before.
  const hidden = { price: opened.skPrice, hjPrice: opened.skPrice }
  // The form still holds the old sale price, but doesn't list it as changed, so the colleague's 45
  // stays. The two hidden prices are listed with old values, and yet have to follow the 45.
  await owner(productApi.updateProduct, { ...opened, ...hidden, cost: '20', changed: 'id,cost,price,hjPrice' })
  expect(flower()).toMatchObject({ skPrice: 45, prePrice: 45, hjPrice: 45, cost: 20 })

  // This other shop does sell wholesale, so here hjPrice keeps its own value beside skPrice.
  const wholesaler = await signIn('13800000004')
  const { id } = state.shops.find(({ info }) => info.pfShopId === 501)!.materials[0]!
  await wholesaler(productApi.updateProduct, { id, skPrice: '45', hjPrice: '30', changed: 'id,skPrice,hjPrice' })
  expect((await wholesaler(productApi.getProductDetail, { id })).data).toMatchObject({ skPrice: 45, hjPrice: 30 })
})

it('writes off once, and never more than there is', async () => {
  const { stems, ratio } = flower()
  const sent = { ...bundles(2), requestId: 'a' }
  await owner(orderApi.wastage, sent)
  await owner(orderApi.wastage, sent)
  expect(flower().stems).toBe(stems - 2 * ratio)
  // The log counts stems, and what leaves is negative.
  expect(shop().stockLog.at(-1)).toMatchObject({ event: '报损', num: -2 * ratio })
  // None of these may be booked; the stock is compared once more after the loop.
  for (const count of ['0', '', '-1', '1e5']) {
    expect((await owner(orderApi.wastage, bundles(count))).code).toBe(0)
  }
  expect(flower().stems).toBe(stems - 2 * ratio)
})

it('sends split stems to the flower that takes them, and left-overs to the one that is sold off', async () => {
  const [from, to] = [flower(0).stems, flower(1).stems]
  await owner(partApi.partItem, bundles(1))
  // As long as no flower is named to take the split stems, nothing may leave the first one either.
  expect(flower(0).stems).toBe(from)
  await owner(productApi.modifyPartAcceptItem, { big: flower(0).id, small: flower(1).id })
  await owner(partApi.partItem, bundles(1))
  // One bundle is 20 stems: what one flower loses, the other gains.
  expect([flower(0).stems, flower(1).stems]).toEqual([from - 20, to + 20])

  // With no flower set for left-overs the move is refused, and the stock stays as the split left
  // it.
  extension(shop()).losingItem = 0
  expect((await owner(itemApi.moveToLosing, { id: flower(0).id, num: 1 })).code).toBe(0)
  extension(shop()).losingItem = flower(1).id
  await owner(itemApi.moveToLosing, { id: flower(0).id, num: 1 })
  // Counted from the start of the test: 20 stems split and 20 moved.
  expect([flower(0).stems, flower(1).stems]).toEqual([from - 40, to + 40])
})

it('keeps the bundles when they get other stems, unless an unpaid order holds the flower', async () => {
  const { id, stems } = flower()
  // The whole bundles at 20 stems each; stems beyond them are loose.
  const held = Math.trunc(stems / 20)
  const order = shop().orders.find(({ itemInfoList }) => itemInfoList.some(({ itemId }) => itemId === id))!
  // Other unpaid orders might hold the same flower, so they are moved on first. Then this one
  // order alone decides.
  for (const one of shop().orders) if (one.status === 1) one.status = 5
  order.status = 1
  expect((await owner(itemApi.modifyRatio, { id, ratio: 10 })).code).toBe(0)
  // Editing the flower must not get past the lock: the stems, the weight and the unit of a bundle
  // are all held.
  for (const change of [{ ratio: 10 }, { weight: 3 }, { bigUnitId: 4 }]) {
    expect((await owner(productApi.updateProduct, { ...(await form()), ...change })).code).toBe(0)
  }
  expect((await detail()).hasRightChange).toBe(0)
  order.status = 5
  await owner(itemApi.modifyRatio, { id, ratio: 10 })
  // Bundles keep their number and loose stems stay loose: 47 stems would be 2 bundles and 7, and
  // at 10 a bundle 2 × 10 + 7 = 27.
  expect(flower()).toMatchObject({ ratio: 10, stems: held * 10 + (stems % 20) })
})

it('adds and copies once, and refuses a price that is none', async () => {
  const source = await form()
  const count = shop().materials.length
  // Too many decimals, an exponent, nothing at all and a negative number: each has to be refused,
  // and none may leave a new flower behind.
  for (const price of ['12.345', '1e3', '', '-1']) {
    expect((await owner(productApi.addProduct, { ...source, id: 0, skPrice: price })).code).toBe(0)
  }
  expect((await owner(productApi.addProduct, { ...source, id: 0, ratio: '' })).msg).toBe('请填写几支装')
  expect(shop().materials).toHaveLength(count)
  const copy = { ...source, limitBuy: 3, name: '红玫瑰 新', stock: 3, requestId: 'b' }
  // The second send has the same requestId, so it must not make another flower.
  await owner(productApi.cloneProduct, copy)
  await owner(productApi.cloneProduct, copy)
  expect(shop().materials).toHaveLength(count + 1)
  // The stock of 3 bundles becomes 60 stems. The purchase limit is not copied: 3 was sent, but the
  // new flower starts with 0.
  expect(shop().materials.at(-1)).toMatchObject({
    itemId: 0,
    limitBuy: 0,
    name: '红玫瑰 新',
    stems: 60,
    skPrice: source.skPrice,
  })
  expect((await detail()).repeatId).toBe(0)
})

it('lets a customer order so many bundles, until the count is cleared', async () => {
  const material = flower(2)
  // At most 3 bundles for each customer, and no special price at first, as that changes what
  // happens beyond the limit.
  Object.assign(material, { limitBuy: 3, limitBuyClearType: 1, skDiscountPrice: 0 })
  const order = (num: number) =>
    owner(orderApi.createOrder, {
      nickname: '小林',
      mobile: '13800009999',
      shopId: 1,
      sendType: 1,
      product: JSON.stringify([{ productId: material.id, num }]),
    })
  expect((await order(2)).code).toBe(1)
  // 2 bundles are bought and 2 more would make 4, so the whole order is refused and the message
  // names the 1 that is left.
  expect((await order(2)).msg).toBe(`${material.name}每人限购3扎，还能买1扎`)
  const buyers = async () => (await owner(itemApi.hasLimitBuyCustomList, { id: material.id })).data.customList
  const buyer = (await buyers()).find(({ mobile }) => mobile === '13800009999')!
  expect(buyer).toMatchObject({ hasLimitBuyNum: 2, reachLimitBuyNum: 0 })

  // On offer, what goes beyond the limit costs the ordinary price.
  material.skDiscountPrice = 10
  // The same order passes now: 1 bundle still falls under the limit and costs 10, the other costs
  // the sale price. They become two rows because a row has one price.
  const { data } = await order(2)
  const { itemInfoList } = shop().orders.find(({ id }) => 'id' in data && id === data.id)!
  expect(itemInfoList).toMatchObject([
    { num: 1, unitPrice: 10 },
    { num: 1, unitPrice: material.skPrice },
  ])
  // Clearing takes this customer's count away, and with it their place on the list of buyers.
  await owner(itemApi.clearOneLimitBuy, { customId: buyer.id, productId: material.id })
  expect((await buyers()).map(({ id }) => id)).not.toContain(buyer.id)
})
