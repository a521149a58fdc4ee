// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { callApi } from '../src/api/call'
import { customApi } from '../src/api/custom'
import type { Endpoint } from '../src/api/endpoint'
import { goodsApi } from '../src/api/goods'
import { itemApi } from '../src/api/item'
import { merchantApi } from '../src/api/merchant'
import { orderApi } from '../src/api/order'
import { rechargeApi } from '../src/api/recharge'
import { stockOutApi } from '../src/api/stock-out'
import { reply } from './on'
import { once } from './once'
import { change, type HeldMaterial, type ShopBooks, state } from './shop'
import { openShops, signIn } from './testing'
import { at } from './time'

let shop: ShopBooks
beforeEach(async () => {
  await openShops()
  shop = state.shops[0]!
})

it('does once what has a name, and answers the same again', () => {
  let done = 0
  // With no `query` on the caller there is no mark to compare, so a repeat counts as the same
  // call. An empty `requestId` goes straight to `act`.
  const ask = (requestId = '', answer?: unknown) =>
    change(() =>
      once({ shop }, requestId, () => {
        done++
        return answer
      }),
    )
  // A plain object already has something under `__proto__` and `constructor`, which would look
  // done before their first call. The `#` that `once` puts before a name keeps them apart.
  for (const name of ['a', '1', '__proto__', 'constructor']) {
    done = 0
    for (let again = 0; again < 3; again++) expect(ask(name, { id: 7 })).toEqual({ id: 7 })
    expect(done).toBe(1)
  }
  // An `Answer` is kept by its fields and built anew for a repeat, so it is compared by content.
  // 'nothing' shows that a kept `undefined` still counts as done. `done` stands at 1 from the last
  // name of the loop, and these two names bring it to 3.
  const said = reply({ msg: '已通知制作' })
  for (let again = 0; again < 3; again++) expect(ask('said', said)).toEqual(said)
  for (let again = 0; again < 3; again++) expect(ask('nothing')).toBeUndefined()
  expect(done).toBe(3)
  // Calls without a name aren't kept, so both of these run: 3 becomes 5.
  ask()
  ask()
  expect(done).toBe(5)
})

it('tries again what was refused, and forgets after some weeks', () => {
  let done = 0
  const ask = (days: number) =>
    at(new Date(2030, 0, 1 + days), () => change(() => once({ shop }, 'a', () => void done++)))
  // What throws in `act` never reaches `keep`, so the name stays free and the first `ask` below
  // does the work.
  expect(() =>
    once({ shop }, 'a', () => {
      throw new Error('no stock')
    }),
  ).toThrow()
  // Covers 1 to 30 January. A repeat of 'a' keeps nothing, so the second call gives each day an
  // entry: `keep` counts the days that have one, not those of the calendar.
  for (let day = 0; day < 30; day++) {
    ask(day)
    at(new Date(2030, 0, 1 + day), () => change(() => once({ shop }, `day ${day}`, () => 1)))
  }
  expect(done).toBe(1)
  // The 31st day with an entry pushes out 1 January, and 'a' with it. This must come before
  // `ask(31)`, because `once` looks a name up before `keep` drops old days.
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
  // Only hours and minutes, because the first call was made today; one from an earlier day would
  // show its date too.
  const known = { time: expect.stringMatching(/^\d\d:\d\d$/), words: `充值 ${shop.customers[0]!.name} ¥200` }
  expect(await owner(rechargeApi.toManRecharge, asked)).toEqual(answer)
  // Another `payWay` gives another mark, so `known` comes along, yet nothing more is booked.
  expect(await owner(rechargeApi.toManRecharge, { ...asked, payWay: 4 })).toEqual({ ...answer, known })
  expect(await owner(callApi.giveUp, { requestId: 'a' })).toMatchObject({ known })

  // The second `giveUp` finds the name given up and leaves without calling `once`, which would
  // refuse it.
  for (let again = 0; again < 2; again++) {
    expect((await owner(callApi.giveUp, { requestId: 'late' })).known).toBeUndefined()
  }
  expect((await owner(rechargeApi.toManRecharge, { ...asked, requestId: 'late' })).code).toBe(0)
  expect(rows()).toBe(before)
})

it('books nothing in a shop to which the florist has gone on since', async () => {
  const owner = await signIn()
  // Counted in all shops, so that a sale booked in the old one would show as well as one in the
  // new.
  const orders = () => state.shops.map((one) => one.orders.length)
  const before = orders()
  await owner(merchantApi.toggleShop, { shopId: 2 })
  const sale = { zjGathering: 1, modifyPrice: '20', hasPay: 1, payWay: 4, sendType: 1, getGoods: 1 }
  expect((await owner(orderApi.createOrder, { ...sale, requestId: '1:late' })).code).toBe(0)
  expect(orders()).toEqual(before)
})

it('tells of each kind of form what had been done, in words by which the florist knows it', async () => {
  const owner = await signIn()
  const [rose, pink] = shop.materials as [HeldMaterial, HeldMaterial]
  // `bigNum` 1 and `smallNum` 3 read as 数量1/3. In `two`, 1 of each of two flowers makes 数量2, and
  // `smallNum` 0 leaves out the slash.
  const lines = (bigNum: number) => JSON.stringify([{ productId: rose.id, bigNum, smallNum: 3 }])
  const two = JSON.stringify([rose, pink].map(({ id: productId }) => ({ productId, bigNum: 1, smallNum: 0 })))
  const pots = shop.goods.filter(({ stockSet }) => stockSet)
  const potted = JSON.stringify(pots.slice(0, 2).map(({ id: goodsId }) => ({ goodsId, num: 2, price: 6 })))
  const switches = { priceType: 1, stockSet: 0, autoRise: 1, freightType: 1, needSend: 0, status: 1 }
  const bouquet = { ...switches, price: 99, catIds: [shop.categories[0]!.id], shopImg: ['uploads/a.jpg'], weight: 1 }
  const debts = shop.orders.filter(({ remainDebtPrice }) => remainDebtPrice > 0)
  // Needs a name of more than 20 letters, so that `short` cuts it to the first 11 and the last 8,
  // as `order` spells out.
  const debt = debts.find(({ customName }) => customName.length > 20)!
  const paid = { id: JSON.stringify([{ id: debt.id }]), customId: debt.customId, modifyPrice: debt.remainDebtPrice }
  const order = `杭州市西湖区云栖竹径度…公司宴会部王经理 尾号${debt.orderSn.slice(-4)} ¥${debt.remainDebtPrice}`
  const transfer = { date: '2030-01-01', inShopId: 2, itemInfo: two, action: 'save' }
  const forms = [
    [goodsApi.categoryAddB, { categoryName: '母亲', img: '/a.png' }, '添加 母亲'],
    [
      goodsApi.addGoodsData,
      { ...bouquet, name: '怦然心动 19枝粉玫瑰\n配尤加利 送女友生日 大号' },
      '添加 怦然心动 19枝粉玫瑰…送女友生日 大号 ¥99',
    ],
    [orderApi.wastage, { product: lines(1) }, `报损 ${rose.name} 数量1/3`],
    [itemApi.moveToLosing, { id: rose.id, num: 2 }, `挪到处理区 ${rose.name} 数量2`],
    [stockOutApi.createStockOutOrderApi, transfer, `调拨到${state.shops[1]!.info.shopName} ${rose.name}等2种 数量2`],
    [goodsApi.cgPlant, { goods: potted }, `采购 ${pots[0]!.name}等2种 ¥24`],
    [customApi.clearOrderApi, paid, `收款 ${order}`],
  ] as const
  // The words double as `requestId`, which gives each form its own name. The added `remark` makes
  // the second call differ from the first, or `known` would stay away.
  for (const [endpoint, form, words] of forms) {
    const asked = { ...form, requestId: words }
    expect(await owner(endpoint as Endpoint, asked)).toMatchObject({ code: 1 })
    expect(await owner(endpoint as Endpoint, { ...asked, remark: '改' })).toMatchObject({ code: 1, known: { words } })
  }
})
