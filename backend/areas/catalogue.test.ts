// @vitest-environment node
import { beforeAll, expect, it } from 'vitest'
import { itemApi } from '../../src/api/item'
import { productApi } from '../../src/api/product'
import { endpoints } from '../app'
import { routeKey, routes } from '../on'
import { change, state } from '../shop'
import { openShops, signIn } from '../testing'
import './catalogue'

// Runs once for both tests, so the second starts from what the first has left.
beforeAll(openShops)

it('keeps a remark until it is cleared', async () => {
  const owner = await signIn()
  const first = async () => (await owner(itemApi.getItemList)).data.list[0]!
  const { id } = await first()
  await owner(itemApi.updateItemRemark, { id, itemRemark: ' 花头大 ' })
  expect(await first()).toMatchObject({ id, itemRemark: '花头大' })
  await owner(itemApi.clearItemRemark, { id })
  expect(await first()).toMatchObject({ id, itemRemark: '' })
})

it('tells nobody outside what a shop has paid for its flowers, whatever they ask for', async () => {
  // Numbers that stand nowhere else.
  const secret = { cost: 7000.01, addPrice: 7000.02, hjAddPrice: 7000.03, skMore: 7000.04, skAddPrice: 7000.05 }
  const florist = state.shops[0]!
  const wholesaler = state.shops.find(({ info }) => info.pfShopId > 0)!
  change(() => [florist, wholesaler].forEach((shop) => shop.materials.forEach((row) => Object.assign(row, secret))))

  // Signed in to neither of the two shops whose costs are looked for. The supplier row leads from
  // the third shop to the wholesaler.
  const stranger = await signIn('13800000003')
  const supplier = state.shops[2]!.suppliers.find(({ shopId }) => shopId === wholesaler.id)!
  const told = new Set<string>()
  for (const { id: shopId, materials } of [florist, wholesaler]) {
    const { id: productId, itemId } = materials[0]!
    // Endpoints differ in what they take `id` for, so each is asked with the shop's and with the
    // flower's.
    for (const id of [shopId, productId]) {
      const query = { id, shopId, ghsId: supplier.id, productId, itemId: productId, ptItemId: itemId }
      // Only what reads and has a handler registered here is asked.
      for (const endpoint of endpoints.filter(({ reads, verb, path }) => reads && routes.has(routeKey(verb, path)))) {
        // Matches each of the five secret numbers, 7000.01 to 7000.05, wherever it stands in the
        // reply.
        if (/7000\.0\d/.test(JSON.stringify(await stranger(endpoint, query)))) told.add(endpoint.path)
      }
    }
  }
  expect([...told]).toEqual([])
  // The stranger does get a price, so the empty list above doesn't come from flowers that nobody
  // is shown.
  const { data } = await stranger(productApi.getProductDataApi, { shopId: florist.id })
  expect(data[0]!.child[0]!.price).toBeGreaterThan(0)
}, 60_000)
