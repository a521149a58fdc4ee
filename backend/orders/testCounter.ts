import { beforeEach } from 'vitest'
import { orderApi } from '../../src/api/order'
import type { BookedBill } from '../../src/records/order'
import { book } from '../money/ledger'
import { state, type ShopBooks } from '../shop'
import { unitPrices } from '../stock/stock'
import { openShops, signIn, type SignedIn } from '../testing'

export let owner: SignedIn
export let shop: ShopBooks

/** Opens the demo shops anew before each test, and has the first one's owner signed in. */
export const openCounter = () =>
  beforeEach(async () => {
    await openShops()
    owner = await signIn()
    shop = state.shops[0]!
  })

export const orderOf = (id: number) => shop.orders.find((order) => order.id === id)!

/** Posts a bill that becomes an order. */
export async function sell(bill: Record<string, unknown>): Promise<BookedBill> {
  const { msg, data } = await owner(orderApi.createOrder, bill)
  if (data.id === undefined) throw new Error(msg)
  return data
}

export const customerWith = (balance: number) => {
  const customer = shop.customers.find((row) => row.balance === 0 && row.passStatus === 1 && row.id !== 3001)!
  if (balance) book(shop, customer, 'balancePay', balance, { event: '充值', staffName: '' })
  return customer
}

/** The counter's bill for the shop's first flower, 20 stems a bundle, at the shop's own price. */
export function counterBill(own: Record<string, unknown> = {}, line: Record<string, unknown> = {}) {
  const rose = shop.materials[0]!
  const { bigPrice } = unitPrices(rose)
  const product = [
    { productId: rose.id, bigNum: 2, smallNum: 0, unitPrice: bigPrice, unitType: 0, num: 2, property: 1, ...line },
  ]
  return {
    orderType: 2,
    version: 3,
    fromType: 1,
    dealPrice: 0,
    hasPay: 1,
    payWay: 4,
    sendType: 1,
    getGoods: 1,
    modifyPrice: bigPrice * 2,
    sendCost: '',
    customId: '',
    hbId: undefined,
    ...own,
    product: JSON.stringify(product),
  }
}
