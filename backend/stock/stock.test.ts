// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { goodsApi } from '../../src/api/goods'
import { inventoryApi } from '../../src/api/inventory'
import { orderApi } from '../../src/api/order'
import { partApi } from '../../src/api/part'
import { pdGoodsApi } from '../../src/api/pd-goods'
import { stockOutApi } from '../../src/api/stock-out'
import { workApi } from '../../src/api/work'
import { type ShopBooks, state } from '../shop'
import { openShops, signIn, type SignedIn } from '../testing'
import './stock'

let owner: SignedIn
let shop: ShopBooks
beforeEach(async () => {
  await openShops()
  owner = await signIn()
  shop = state.shops[0]!
})

const transfer = { date: '2026-03-01', inShopId: 2, action: 'confirm' }

// Each row holds a label, the endpoint, the field that carries its list, the amounts of one line
// and whatever else the request needs.
it.each([
  ['flower count', inventoryApi.checkOrderApi, 'itemInfo', { bigNum: 1 }, {}],
  ['transfer', stockOutApi.createStockOutOrderApi, 'itemInfo', { bigNum: 1 }, transfer],
  ['write-off', orderApi.wastage, 'product', { bigNum: 1 }, {}],
  ['split', partApi.partItem, 'product', { bigNum: 1 }, {}],
  ['plant count', pdGoodsApi.createGdGoods, 'goodsInfo', { num: 1 }, {}],
  ['plant purchase', goodsApi.cgPlant, 'goods', { num: 1, price: 9 }, {}],
  ['list for the workroom', workApi.goodsCreateFn, 'goods', { num: 1 }, {}],
] as const)(
  'names what was deleted since it came on a %s; the rest can be sent',
  async (_, endpoint, list, count, own) => {
    // Only the flower rows count in `bigNum`, so that key tells which of the shop's two lists to
    // take from.
    const isFlower = 'bigNum' in count
    const [gone, there] = isFlower ? shop.materials : shop.goods
    const { id, name } = gone!
    const send = (...rows: { id: number; name: string }[]) => {
      // Both id fields are sent because flower lists are read by `productId` and goods lists by
      // `goodsId`.
      const lines = rows.map((row) => ({ ...count, productId: row.id, goodsId: row.id, name: row.name }))
      return owner(endpoint as typeof orderApi.wastage, { ...own, [list]: JSON.stringify(lines) })
    }
    // A deleted flower keeps its row with `delStatus` set, while a deleted goods leaves the array.
    // For goods, the refusal can therefore only take the name from the sent line.
    if (isFlower) Object.assign(gone!, { delStatus: 1, stems: 0 })
    else shop.goods.shift()

    const refusal = await send({ id, name }, there!)
    // `gone` must hold the deleted id alone, not the one that is still there.
    expect(refusal).toMatchObject({ code: 0, gone: [id] })
    expect(refusal.msg).toContain(name)
    expect((await send(there!)).code).toBe(1)
  },
)
