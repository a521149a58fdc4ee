// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { callApi } from '../src/api/call'
import type { Endpoint } from '../src/api/endpoint'
import { goodsApi } from '../src/api/goods'
import { itemApi } from '../src/api/item'
import { orderApi } from '../src/api/order'
import { rechargeApi } from '../src/api/recharge'
import { reply } from './on'
import { once } from './once'
import { change, type ShopBooks, state } from './shop'
import { openShops, signIn } from './testing'
import { at } from './time'

let shop: ShopBooks
beforeEach(async () => {
  await openShops()
  shop = state.shops[0]!
})

it('does once what has a name, and answers the same again', () => {
  let done = 0
  const ask = (requestId = '', answer?: unknown) =>
    change(() =>
      once({ shop }, requestId, () => {
        done++
        return answer
      }),
    )
  for (const name of ['a', '1', '__proto__', 'constructor']) {
    done = 0
    for (let again = 0; again < 3; again++) expect(ask(name, { id: 7 })).toEqual({ id: 7 })
    expect(done).toBe(1)
  }
  const said = reply({ msg: '已通知制作' })
  for (let again = 0; again < 3; again++) expect(ask('said', said)).toEqual(said)
  for (let again = 0; again < 3; again++) expect(ask('nothing')).toBeUndefined()
  expect(done).toBe(3)
  ask()
  ask()
  expect(done).toBe(5)
})

it('tries again what was refused, and forgets after some weeks', () => {
  let done = 0
  const ask = (days: number) =>
    at(new Date(2030, 0, 1 + days), () => change(() => once({ shop }, 'a', () => void done++)))
  expect(() =>
    once({ shop }, 'a', () => {
      throw new Error('no stock')
    }),
  ).toThrow()
  for (let day = 0; day < 30; day++) {
    ask(day)
    at(new Date(2030, 0, 1 + day), () => change(() => once({ shop }, `day ${day}`, () => 1)))
  }
  expect(done).toBe(1)
  at(new Date(2030, 0, 31), () => change(() => once({ shop }, 'b', () => 1)))
  ask(31)
  expect(done).toBe(2)
})

it('does nothing else under a name, says what had been done, and never does what was given up', async () => {
  const owner = await signIn()
  const { id: customId } = shop.customers[0]!
  const asked = { customId, amount: '200', payWay: 0, remark: '', requestId: 'a' }
  const rows = () => shop.ledger.filter((row) => row.customId === customId).length
  const answer = await owner(rechargeApi.toManRecharge, asked)
  const before = rows()
  const known = { time: expect.stringMatching(/^\d\d:\d\d$/), words: `充值 ${shop.customers[0]!.name} ¥200` }
  expect(await owner(rechargeApi.toManRecharge, asked)).toEqual(answer)
  expect(await owner(rechargeApi.toManRecharge, { ...asked, payWay: 4 })).toEqual({ ...answer, known })
  expect(await owner(callApi.giveUp, { requestId: 'a' })).toMatchObject({ known })

  for (let again = 0; again < 2; again++) {
    expect((await owner(callApi.giveUp, { requestId: 'late' })).known).toBeUndefined()
  }
  expect((await owner(rechargeApi.toManRecharge, { ...asked, requestId: 'late' })).code).toBe(0)
  expect(rows()).toBe(before)
})

it('tells of each kind of form what had been done, in words by which the florist knows it', async () => {
  const owner = await signIn()
  const { id: productId, name } = shop.materials[0]!
  const lines = (bigNum: number) => JSON.stringify([{ productId, bigNum, smallNum: 3 }])
  const forms = [
    [goodsApi.categoryAddB, { categoryName: '母亲', img: '/a.png' }, { categoryName: '母亲节' }, '母亲'],
    [orderApi.wastage, { product: lines(1) }, { product: lines(2) }, `报损 ${name} 1种 数量1/3`],
    [itemApi.moveToLosing, { id: productId, num: 2 }, { num: 3 }, `挪到处理区 ${name} 数量2`],
  ] as const
  for (const [endpoint, form, change, words] of forms) {
    const asked = { ...form, requestId: words }
    expect(await owner(endpoint as Endpoint, asked)).toMatchObject({ code: 1 })
    expect(await owner(endpoint as Endpoint, { ...asked, ...change })).toMatchObject({ code: 1, known: { words } })
  }
})
