// @vitest-environment node
import { expect, it } from 'vitest'
import { consoleApi } from '../../src/api/console'
import { orderApi } from '../../src/api/order'
import { rechargeApi } from '../../src/api/recharge'
import { statApi } from '../../src/api/stat'
import { dayFigures, total } from '../money/figures'
import { payPurchase, placePurchase } from '../purchases/ordering'
import { purchases } from '../purchases/purchases'
import { counterBill, customerWith, openCounter, orderOf, owner, sell, shop } from '../orders/testCounter'
import { sendOrder } from '../orders/shipping'
import { shopOfSupplier } from '../people/suppliers'
import { change } from '../shop'
import { signIn } from '../testing'
import './home'
import './recharges'
import './refunds'
import './statistics'

openCounter()

/**
 * The income and profit checks below read their report before and after an action and compare the
 * difference, so what the shop's books already hold doesn't disturb the expected numbers.
 */
const amount = (row: { amount: number }) => row.amount
const income = async () => (await owner(statApi.getStatKdProfile, { timeType: 'bill' })).data
const profit = async () => (await owner(statApi.getStatProfit)).data

it('names one income: by channel, by person and by source it is that of the workbench', async () => {
  const before = await income()
  // Of the 100, 30 is cash and the other 70 goes by payWay 1. One bill therefore has to raise two
  // channels, 现金 by 30 and 线下支付宝 by 70.
  await sell(counterBill({ modifyPrice: 100, cash: 30, payWay: 1 }))
  const now = await income()
  // A channel may have no row at all, above all in the earlier snapshot, and then counts as 0.
  const channel = (data: typeof now, name: string) => data.list.find((row) => row.name === name)?.amount ?? 0
  expect(channel(now, '现金') - channel(before, '现金')).toBe(30)
  expect(channel(now, '线下支付宝') - channel(before, '线下支付宝')).toBe(70)
  // These totals are compared with toBe, not toBeCloseTo: report, day figures and workbench must
  // agree to the last digit, so a rounding residue in one of them fails here.
  expect(now.totalIncome).toBe(dayFigures(shop, 'today').income)
  expect(now.totalIncome).toBe((await owner(consoleApi.consoleIndex)).data.todayData!.income)
  expect(total(now.list, amount)).toBe(now.totalIncome)
  // Each channel row is broken down twice, by class and by category, and either breakdown must add
  // up to the row by itself.
  for (const row of now.list) {
    expect(total(row.class, amount)).toBe(row.amount)
    expect(total(row.category, amount)).toBe(row.amount)
  }
  expect(total(now.staffAmountList, amount)).toBe(now.totalIncome)
  const { income: lines } = await profit()
  expect(total(lines, amount)).toBe(now.totalIncome)
})

it('finds bills that were booked beside a payment to the code, each once', async () => {
  // Sells through the counter and then marks the stored order as paid by code, so that the books
  // hold a code payment of 77.7.
  const scan = async () => {
    const { id } = await sell(counterBill({ modifyPrice: 77.7, payWay: 0 }))
    change(() => Object.assign(orderOf(id), { byCode: true, onlinePay: 2 }))
  }
  const before = (await income()).payCodeIncome
  await scan()
  // The second scan has the same amount as the first. With two equal candidates, a match that
  // counted every payment instead of every bill would give 155.4 further down.
  await scan()
  // Code payments alone must not move the figure; it takes a bill booked by hand beside them.
  expect((await income()).payCodeIncome).toBe(before)
  // 100 less 22.3 in cash leaves 77.7 on payWay 0, the amount of both scans. Only that part has to
  // match, not the price of the bill.
  await sell(counterBill({ modifyPrice: 100, cash: 22.3, payWay: 0 }))
  expect((await income()).payCodeIncome).toBeCloseTo(before + 77.7)
})

it('keeps what the flowers of a sale had cost, and takes it off again when they come back', async () => {
  const [rose] = shop.materials
  // A known cost makes the expected profit computable: 50 less 10 for each unit sold.
  change(() => Object.assign(rose!, { cost: 10 }))
  const before = await profit()
  const { id } = await sell(counterBill({ modifyPrice: 50 }))
  const [line] = orderOf(id).itemInfoList
  // Raising the cost after the sale shows that profit uses the cost held at the time of sale. Were
  // it read from the shelf, the line below would be off by 89 for each unit.
  change(() => Object.assign(rose!, { cost: 99 }))
  const sold = await profit()
  expect(sold.balance - before.balance).toBeCloseTo(50 - 10 * line!.num)
  // One unit of the rose comes back, which returns its cost of 10, while the customer gets 20. The
  // balance so falls by 10.
  const back = [{ productId: rose!.id, num: 1, unitType: 0, unitName: '扎', unitPrice: 1, property: 1 }]
  await owner(orderApi.refund, { id, price: 20, refundType: 1, product: JSON.stringify(back), refundHb: 0 })
  const refunded = await profit()
  expect(refunded.balance - sold.balance).toBeCloseTo(10 - 20)
  // Refunds and returned costs must be taken off within the lines or listed on the other side,
  // never shown as a negative amount.
  expect([...refunded.income, ...refunded.expend].every((row) => row.amount >= 0)).toBe(true)
  // Nobody outside of the reports gets to see it.
  expect((await owner(orderApi.getDetB, { id })).data).not.toHaveProperty('unitCosts')
})

it('by the day of leaving, counts what has come back no earlier than the sale', async () => {
  const [rose] = shop.materials
  change(() => Object.assign(rose!, { cost: 10 }))
  const sent = async () => (await owner(statApi.getStatProfit, { timeType: 'send' })).data.balance
  const before = await sent()
  // With getGoods 0 the flowers haven't left yet, so the report by day of leaving doesn't know
  // this sale until sendOrder runs.
  const { id } = await sell(counterBill({ modifyPrice: 50, getGoods: 0 }))
  const back = [{ productId: rose!.id, num: 1, unitType: 0, unitName: '扎', unitPrice: 1, property: 1 }]
  await owner(orderApi.refund, { id, price: 20, refundType: 1, product: JSON.stringify(back), refundHb: 0 })
  // The refund is booked before the goods leave. Counted by its own day it would already pull the
  // balance down by 20 with no sale to set against it.
  expect(await sent()).toBe(before)
  change(() => sendOrder(orderOf(id), ''))
  // Once sent, sale and refund arrive together: 50 paid, less 20 refunded, less the cost of 10
  // that remains after one unit came back, makes 20.
  expect((await sent()) - before).toBeCloseTo(50 - 20 - 10)
})

it('names one amount for a supplier and for its flowers, refunds taken off', async () => {
  const supplier = shop.suppliers[0]!
  const [flower] = shopOfSupplier(supplier)!.materials
  // Each call also checks that the two reports agree, so the agreement is tested after every step
  // below. A supplier with no row has to show a total of 0.
  const bought = async () => {
    const { list } = (await owner(statApi.getStatCgGhsProfile, { timeType: 'bill' })).data
    const { totalAmount } = (await owner(statApi.getStatCgItem, { ghsId: supplier.id })).data
    const row = list.find(({ ghsName }) => ghsName === supplier.name)
    expect(totalAmount).toBe(row?.amount ?? 0)
    return totalAmount
  }
  const before = await bought()
  change(() => {
    const purchase = placePurchase(shop, supplier, '', [
      { productId: flower!.id, unitType: 0, num: 3, unitPrice: 20 },
      { productId: flower!.id, unitType: 1, num: 5, unitPrice: 2 },
    ])
    payPurchase(shop, purchase, { payWay: 0 })
  })
  // 3 × 20 and 5 × 2 make 70, with both unit types in one purchase.
  expect((await bought()) - before).toBeCloseTo(70)
  const purchase = purchases(shop).at(-1)!
  const claim = { refundPrice: 7, sameDay: 1, status: 1, itemList: [] }
  // The claim is written straight into the books with just the fields set here, hence the cast. It
  // lowers the 70 to 63.
  change(() => void purchase.claims.push(claim as unknown as (typeof purchase.claims)[number]))
  expect((await bought()) - before).toBeCloseTo(63)
  // A discount on the purchase counts like a claim: 63 less 13 is 50.
  change(() => void Object.assign(purchase, { discountAmount: 13 }))
  expect((await bought()) - before).toBeCloseTo(50)
})

it('counts flowers at what was paid for them, without freight', async () => {
  const flowers = async () => total((await owner(statApi.getStatItemProfit)).data.list, amount)
  const before = await flowers()
  const [rose, lily] = shop.materials
  const line = (productId: number, unitPrice: number) => ({ productId, bigNum: 1, num: 1, unitPrice, property: 1 })
  const product = JSON.stringify([line(rose!.id, 50), line(lily!.id, 28)])
  // The listed prices add up to 78, but the customer pays 76.64, of which 8 is freight. The
  // flowers so bring 68.64, which is 0.88 of their list price: 44 for the rose and 24.64 for the
  // lily.
  const { id } = await sell({ ...counterBill({ dealPrice: 1, modifyPrice: 76.64, sendType: 2, sendCost: 8 }), product })
  expect((await flowers()) - before).toBeCloseTo(68.64)
  const back = [{ productId: lily!.id, num: 1, unitType: 0, unitName: '扎', unitPrice: 28, property: 1 }]
  // Refunding exactly the lily's share must leave the rose's 44. A split by anything but list
  // price would still pass the check before, but not this pair.
  await owner(orderApi.refund, { id, price: 24.64, refundType: 1, product: JSON.stringify(back), refundHb: 0 })
  expect((await flowers()) - before).toBeCloseTo(44)
})

it('counts recharges as the list behind them does, and shows no money to who may not see it', async () => {
  const customer = customerWith(0)
  await owner(rechargeApi.toManRecharge, { customId: customer.id, amount: 120.5, payWay: 4, remark: '' })
  const { summary, channelList } = (await owner(rechargeApi.rechargeStat)).data
  const list = async (query: object) => (await owner(rechargeApi.rechargeList, { searchTime: 'today', ...query })).data
  expect(total((await list({ io: 1 })).list, amount)).toBe(summary.rechargeAmount)
  for (const { channelKey, rechargeCount, reduceCount } of channelList) {
    // The list holds recharges and reductions alike, so its number is compared with the sum of
    // both counts.
    expect((await list({ channelKey })).totalNum).toBe(rechargeCount + reduceCount)
  }
  const assistant = await signIn('13800000002')
  // The right is withdrawn after signing in, so the refusals must come from the staff record as it
  // stands at the request.
  change(() => Object.assign(shop.staff[1]!, { finance: 0 }))
  const asked = [
    assistant(statApi.getStatProfit),
    assistant(statApi.getMainProfile),
    assistant(rechargeApi.rechargeStat),
  ]
  for (const reply of await Promise.all(asked)) expect(reply.code).toBe(0)
})

it('counts a bouquet as made once it has left, by its size and by who sent it', async () => {
  const rose = shop.goods.find(({ flowerNum, stockSet }) => flowerNum && !stockSet)!
  const made = async () => {
    const { kindStat, workTotalUseSmallNum } = (await owner(statApi.getKindStatProfit)).data
    const { makeStat } = (await owner(statApi.getStatMake)).data
    // Sums over all kinds and all staff, so the test needn't know which row the bouquet falls
    // into. Staff figures are keyed by flowerNum, and a size that nobody has made yet has no
    // entry.
    return {
      made: total(kindStat, ({ makeNum }) => makeNum),
      sold: total(kindStat, ({ saleNum }) => saleNum),
      stems: workTotalUseSmallNum,
      byStaff: total(makeStat[rose.flowerNum] ?? [], ({ num }) => num),
    }
  }
  const before = await made()
  const product = JSON.stringify([{ productId: rose.id, num: 2, property: 0 }])
  const bill = { ...counterBill(), product, modifyPrice: 100, orderType: 1, needWork: 1, getGoods: 0, sendType: 1 }
  const { id } = await sell(bill)
  // Selling moves only the sold count. Made, stems and staff figures have to wait until the order
  // is sent.
  const sold = { ...before, sold: before.sold + 2 }
  expect(await made()).toEqual(sold)
  change(() => sendOrder(orderOf(id), '林晓月'))
  // Stems are counted per bouquet: two pieces use twice its flowerNum.
  const stems = before.stems + 2 * rose.flowerNum
  expect(await made()).toEqual({ ...sold, made: before.made + 2, stems, byStaff: before.byStaff + 2 })
})

it('takes size and cost of a bouquet from the spec that was sold', async () => {
  const rose = shop.goods.find(({ flowerNum, stockSet, priceType }) => flowerNum && !stockSet && priceType)!
  const spec = { ...rose, shortImgList: [], smallImgList: [] }
  // The specs get the ids 1 and 2, for 11 and 33 stems. The goods record itself keeps the smaller
  // size, so reading that instead of the spec would show.
  const specList = [11, 33].map((flowerNum, id) => ({ ...spec, id: id + 1, specName: `${flowerNum}枝`, flowerNum }))
  change(() => Object.assign(rose, { flowerNum: 11, cost: 40, specList }))
  const product = JSON.stringify([{ productId: rose.id, styleId: 2, num: 1, property: 0 }])
  const bill = { ...counterBill(), product, modifyPrice: 300, orderType: 1, needWork: 1, getGoods: 0, sendType: 1 }
  const { id } = await sell(bill)
  // The cost of 40 belongs to 11 stems. The spec sold has 33, three times as many, and so costs
  // 120.
  expect(orderOf(id).unitCosts).toEqual([120])
  expect(shop.tasks.find(({ orderId }) => orderId === id)!.flowerNum).toBe('33')
})
