// @vitest-environment node
import { beforeAll, expect, it } from 'vitest'
import { consoleApi } from '../../src/api/console'
import { productApi } from '../../src/api/product'
import { stockOutApi } from '../../src/api/stock-out'
import { openShops, signIn, type SignedIn } from '../testing'
import './stockLog'

let owner: SignedIn
// Opened once for both tests, which only read and so can't disturb each other.
beforeAll(async () => {
  await openShops()
  owner = await signIn()
})

it('ends with the stock that the shelf shows, newest first', async () => {
  const { data } = await owner(productApi.getProductDataApi)
  for (const { id, stock } of data[0]!.child) {
    const { list } = (await owner(stockOutApi.getStockDetailApi, { id })).data
    // The top line must carry the stock on the shelf, since the log is counted back from there.
    expect(list[0]).toMatchObject({ newStock: stock })
    // The first map makes a new array, so sorting it in place leaves the order under test
    // untouched.
    expect(list.map(({ addTime }) => addTime)).toEqual(
      list
        .map(({ addTime }) => addTime)
        .sort()
        .reverse(),
    )
  }
})

it('warns of as many flowers as the workbench counts', async () => {
  const { totalNum, list } = (await owner(productApi.getAllProductDataApi, { type: 'waring', page: 1 })).data
  const { notice } = (await owner(consoleApi.consoleIndex)).data
  expect(notice?.[0]?.title).toBe(`${totalNum}种花材库存不足`)
  // The threshold is inclusive: a flower exactly at its stockWarning is already short.
  expect(list.every(({ stock, stockWarning }) => stock <= stockWarning)).toBe(true)
})
