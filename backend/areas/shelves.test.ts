// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { ghsApi } from '../../src/api/ghs'
import { productApi } from '../../src/api/product'
import { purchaseApi } from '../../src/api/purchase'
import './shelves'
import { clearLimit } from '../stock/limitBuy'
import { state } from '../shop'
import { openShops, signIn, type SignedIn } from '../testing'

let owner: SignedIn
beforeEach(async () => {
  await openShops()
  owner = await signIn()
})

/**
 * A supplier is the buyer's own record of a wholesaler. Its id differs in meaning from its shopId,
 * which names the wholesaler's shop.
 */
const supplier = (shopId: number) => state.shops[0]!.suppliers.find((row) => row.shopId === shopId)!
const wholesaler = (shopId: number) => state.shops.find(({ id }) => id === shopId)!
/**
 * Tests name the wholesaler's shop, but the request wants the id of the supplier record, so it is
 * translated here.
 */
const shelf = async (shopId: number, showAll = 0) =>
  (await owner(productApi.getGhsProductListV2, { id: supplier(shopId).id, showAll })).data
const flower = (name: string, shopId = 501) => wholesaler(shopId).materials.find((row) => row.name === name)!

it('shows the wholesaler’s shelf at this buyer’s prices, and nothing of what it pays or asks others', async () => {
  const { classItem, itemList } = await shelf(501)
  const on = (name: string) => itemList.find((item) => item.name === name)
  // Three classes with negative ids come ahead of the first ordinary one.
  expect(classItem.slice(0, 4).map(({ classId }) => classId)).toEqual([-1, -2, -3, 1])
  // No flower may stand in the list twice, whatever classes it belongs to.
  expect(new Set(itemList.map(({ id }) => id)).size).toBe(itemList.length)
  // This buyer pays 28 instead of 30. The limit of 2 comes back in the test about limits further
  // down.
  expect(on('弗洛伊德')).toMatchObject({ price: 28, bigPrice: 28, prePrice: 30, discountPrice: 28, limitBuy: 2 })
  expect(on('粉洋桔梗')).toMatchObject({ price: 32, reachNum: 5, reachPrice: 30 })
  expect(on('红玫瑰 卡罗拉')).toMatchObject({ myDisplay: 1, myStock: expect.any(Number) })
  // Prices and costs that are the wholesaler's own business must be absent from the item, not
  // merely empty.
  for (const secret of ['cost', 'skPrice', 'hjPrice', 'addPrice']) expect(itemList[0]).not.toHaveProperty(secret)
  expect(on('重瓣百合')).toBeUndefined()

  // The same flower at another wholesaler, where this buyer has level 2 and so sees other prices.
  const member = (await shelf(503)).itemList.find(({ name }) => name === '弗洛伊德')
  expect(member).toMatchObject({ price: 27, prePrice: 29, defaultGradePrice: 30, myLevel: 2 })
})

it('lets bookings name what is sold out and off the shelf', async () => {
  const names = async (showAll: number) => (await shelf(501, showAll)).itemList.map(({ name }) => name)
  expect(await names(0)).not.toContain('相思梅')
  expect(await names(1)).toContain('相思梅')
})

it('counts what was bought towards a limit until it is cleared', async () => {
  const [special, ordinary] = [flower('弗洛伊德'), flower('南非帝王花')]
  // Three flowers are asked about and two answers expected: the sunflower has no limit and is left
  // out.
  const list = [
    { id: special.id, bigCount: 3 },
    { id: ordinary.id, bigCount: 4 },
    { id: flower('向日葵').id, bigCount: 9 },
  ]
  const ask = async () => (await owner(purchaseApi.getLimitBuyInfo, { ghsId: supplier(501).id, list })).data
  // exceedNum sets what was bought against the limit, without the amount now wanted. With the
  // limit of 2 and one bought it is 1 − 2 = −1. The limit counts as reached because 1 + 3 is more
  // than 2.
  expect(await ask()).toEqual([
    expect.objectContaining({ specialPrice: true, reachLimitBuyNum: true, hasBuyNum: 1, exceedNum: -1 }),
    expect.objectContaining({ specialPrice: false, reachLimitBuyNum: true, hasBuyNum: 0, exceedNum: -3 }),
  ])
  clearLimit(wholesaler(501), special)
  // Once cleared, the count starts at nothing again: 0 − 2 = −2.
  expect((await ask())[0]).toMatchObject({ hasBuyNum: 0, exceedNum: -2 })
})

it('tells the wholesaler who looked in, as one customer', async () => {
  const { customers } = wholesaler(504)
  const before = customers.length
  for (let times = 0; times < 2; times++) await owner(ghsApi.visitMall, { id: supplier(504).id })
  // Two visits leave one new customer, named after the visiting shop. The array has to match in
  // length, so a second entry would fail.
  expect(customers.slice(before)).toMatchObject([{ name: '花漾时光', visitTime: expect.stringMatching(/^\d{4}/) }])
})
