// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { reply } from './on'
import { once } from './once'
import { change, type ShopBooks, state } from './shop'
import { openShops } from './testing'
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
