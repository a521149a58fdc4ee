// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { clearApi } from '../../src/api/clear'
import { purchaseApi } from '../../src/api/purchase'
import { PayWay } from '../../src/records/order'
import { yuan } from '../../src/utils/money'
import { clearPrice, clears, type HeldClear, payClear } from '../purchases/clears'
import { owing, payIn } from '../purchases/purchases'
import { type ShopBooks, state } from '../shop'
import { call, openShops, signIn, type SignedIn } from '../testing'
import './clears'

let owner: SignedIn
let shop: ShopBooks
let bill: HeldClear

beforeEach(async () => {
  await openShops()
  owner = await signIn()
  shop = state.shops[0]!
  // Each test gets newly opened books and works on the last bill that clears lists for the first
  // shop.
  bill = clears(shop).at(-1)!
})

it('shows how a bill comes to its sum, with what had been paid on its orders before', async () => {
  // The price is taken before the payment, because clearPrice works it out anew: the 10 paid in on
  // the next line lowers what the same bill then shows as realPrice.
  const price = clearPrice(shop, bill)
  payIn(shop, bill.ghsId, 10, { event: '线下付款' }, [])
  const { data } = await owner(clearApi.getDetail, { id: bill.id })
  expect(data.realPrice).toBe(yuan(price - 10))
  expect(yuan(data.prePrice - data.discountAmount)).toBe(data.realPrice)
  // An older one was given up.
  expect(data.orderList[0]!.orderClearList).toHaveLength(2)
})

it('frees the orders of a cancelled bill, and cancels none that was paid', async () => {
  const { id } = bill.purchases[0]!
  // Asks for a bill on one purchase of the given bill. While that bill is open the call hands it
  // back with hasUnComplete 1; once it is cancelled the same call makes a new one.
  const again = () => owner(purchaseApi.purchaseClearCreateOrder, { purchaseIds: String(id), ghsId: bill.ghsId })
  expect((await again()).data).toMatchObject({ hasUnComplete: 1, id: bill.id })
  expect((await owner(clearApi.cancel, { id: bill.id })).code).toBe(1)
  const { data } = await again()
  expect(data.hasUnComplete).toBeUndefined()

  const next = clears(shop).find((row) => row.id === data.id)!
  payClear(shop, next, clearPrice(shop, next), { payWay: PayWay.alipay, onlinePay: 2 })
  // Code 0 is the refusal: a paid bill stays paid, and its purchase stays out of what is owed.
  expect(await owner(clearApi.cancel, { id: next.id })).toMatchObject({ code: 0 })
  expect(owing(shop, bill.ghsId).some((purchase) => purchase.id === id)).toBe(false)
  const { list } = (await owner(clearApi.getClearList, { ghsId: bill.ghsId, page: 1 })).data
  // The list runs newest first, so the paid bill (2) stands before the cancelled one (3).
  expect(list.slice(0, 2).map((row) => [row.id, row.status])).toEqual([
    [next.id, 2],
    [bill.id, 3],
  ])
})

it('opens a bill to guests by its salt alone', async () => {
  const { id, salt } = bill
  expect((await call(clearApi.getDetail, { id, salt })).data.id).toBe(id)
  // A guest who leaves out the salt or sends a wrong one is refused, though the id exists.
  for (const query of [{ id }, { id, salt: 'other' }]) expect((await call(clearApi.getDetail, query)).code).toBe(0)
  // This account has another shop, so the id alone finds nothing there. With the salt it sees the
  // bill marked readOnly, a mark the bill's own shop does not get even when it sends the salt.
  const stranger = await signIn('13800000003')
  expect((await stranger(clearApi.getDetail, { id })).code).toBe(0)
  expect((await stranger(clearApi.getDetail, { id, salt })).data.readOnly).toBe(1)
  expect((await owner(clearApi.getDetail, { id, salt })).data.readOnly).toBeUndefined()
})
