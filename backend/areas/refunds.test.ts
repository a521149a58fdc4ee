// @vitest-environment node
import { expect, it } from 'vitest'
import { customApi2 } from '../../src/api/custom'
import { orderApi } from '../../src/api/order'
import { refundApi } from '../../src/api/refund'
import { statApi } from '../../src/api/stat'
import { yuan } from '../../src/utils/money'
import { moneyIn } from '../money/shopMoney'
import { refunds } from '../orders/refund'
import { demoPayCodes, payDebt } from '../orders/payment'
import { counterBill, customerWith, openCounter, orderOf, owner, sell, shop } from '../orders/testCounter'
import { callRunner, cancelRunner } from '../orders/runners'
import { unitPrices } from '../stock/stock'
import './refunds'
import './statistics'

openCounter()

/** Asks for money back, with bundles of the shop's first flower when there are some. */
const refund = async (id: number, price: number, own: Record<string, unknown> = {}) => {
  const { num, ...more } = own
  const { id: productId } = shop.materials[0]!
  const lines = num ? [{ productId, num, unitType: 0, unitName: '扎', unitPrice: 1, property: 1 }] : []
  const form = { id, price, remark: '', refundType: num ? 1 : 2, product: JSON.stringify(lines), refundHb: 0 }
  return owner(orderApi.refund, { ...form, ...more })
}

it('gives money and flowers back once, and the customer what the shop has not handed out', async () => {
  const [rose] = shop.materials
  const customer = customerWith(0)
  const { id } = await sell(counterBill({ customId: customer.id, modifyPrice: 50 }))
  const { stems } = rose!
  const asked = { num: 1, requestId: 'lost' }
  const { data } = await refund(id, 20, asked)
  expect(data).toMatchObject({ needFundAction: 1, hasReturn: 0, couldReturn: 1, sameDay: 1, refundPrice: 20 })
  expect((await refund(id, 20, asked)).data.id).toBe(data.id)
  expect(rose!.stems).toBe(stems + rose!.ratio)
  expect(orderOf(id)).toMatchObject({ tkPrice: 20, realPrice: 30, actPrice: 30, itemInfoList: [{ refundNum: 1 }] })
  expect((await refund(id, 5, { num: 2 })).msg).toContain('超过可退数量')
  expect((await refund(id, 30.01)).msg).toContain('最多可退30元')

  expect((await owner(refundApi.returnBalance, { id: data.id })).data).toMatchObject({ customBalance: 20 })
  expect((await owner(refundApi.returnBalance, { id: data.id })).code).toBe(0)
  expect((await owner(refundApi.markHasReturn, { id: data.id })).code).toBe(0)
  const log = (await owner(customApi2.getBalancePayChangeList, { customId: customer.id })).data.list
  expect(log).toMatchObject([{ amount: 20, io: 1, capitalType: 59, relateId: data.id }])
  expect((await owner(refundApi.refundDetail, { id: data.id })).data).toMatchObject({
    info: { returnBalance: 1 },
    itemList: [{ num: 1, xhNum: 1, name: rose!.name }],
  })
})

it('takes a refund off the debt, and puts into the balance what goes beyond it', async () => {
  const customer = customerWith(0)
  const { id } = await sell(counterBill({ customId: customer.id, hasPay: 2, modifyPrice: 80 }))
  expect((await refund(id, 20)).data).toMatchObject({ hasReturn: 1, sameDay: 1, needFundAction: 0 })
  payDebt(shop, orderOf(id), 50, '')
  const { data: eligible } = await owner(refundApi.checkNextDayEligible, { orderId: id })
  expect(eligible).toEqual({ ok: true, orderCleared: 0 })
  expect((await refund(id, 30)).data).toMatchObject({ hasReturn: 1, sameDay: 0, customBalance: 20 })
  expect(customer).toMatchObject({ debtAmount: 0, balancePay: 20 })
  expect(orderOf(id)).toMatchObject({ remainDebtPrice: 0, tkPrice: 20, nextDayTkPrice: 30 })
})

it('pays back online what was paid so, and leaves the cash beside it to the shop', async () => {
  const { id } = await sell(counterBill({ hasPay: 0, cash: 50, modifyPrice: 88 }))
  await owner(orderApi.codePay, { id, authCode: demoPayCodes.paid })
  const before = moneyIn(shop, 'balance')
  expect((await refund(id, 30)).data).toMatchObject({ hasReturn: 1, couldReturn: 0 })
  expect((await refund(id, 58)).data).toMatchObject({ hasReturn: 0, due: 50, needFundAction: 1 })
  expect(moneyIn(shop, 'balance')).toBe(yuan(before - 38))
})

it('puts into the balance only what came from there', async () => {
  const member = customerWith(100)
  const { id } = await sell(counterBill({ customId: member.id, hasPay: 4, cash: 20, modifyPrice: 50 }))
  expect((await refund(id, 50)).data).toMatchObject({ due: 20, needFundAction: 1, customBalance: 100 })
  expect((await owner(refundApi.returnBalance, { id: refunds(shop).at(-1)!.id })).data.customBalance).toBe(120)
  // The voucher tells what was credited by hand.
  expect(refunds(shop).at(-1)).toMatchObject({ due: 20, refundPrice: 50, returnBalance: 1 })
})

it('gives the red packet back with the whole order only', async () => {
  const packet = shop.redPackets.find(({ status }) => status === 0)!
  const { id } = await sell(
    counterBill({ customId: packet.customId, hbId: packet.id, modifyPrice: undefined }, { bigNum: 5, num: 5 }),
  )
  expect((await refund(id, 1, { refundHb: 1 })).msg).toContain('全额退款')
  expect(orderOf(id).tkPrice).toBe(0)
  await refund(id, orderOf(id).orderPrice, { refundHb: 1 })
  expect(packet.status).toBe(0)
})

it('ships no order whose money has gone back, and keeps its flowers', async () => {
  const { stems } = shop.materials[0]!
  const profit = (await owner(statApi.getStatProfit, {})).data.balance
  const [waiting, called] = [await sell(counterBill({ getGoods: 0 })), await sell(counterBill({ getGoods: 0 }))]
  callRunner(shop, orderOf(called.id), { en_name: 'dada', name: '达达', type: '', price: 100, isAble: true })
  for (const { id } of [waiting, called]) await refund(id, orderOf(id).orderPrice)
  expect(await owner(orderApi.batchFh, { ids: `${waiting.id}` })).toMatchObject({ code: 0 })
  // The runner is still on the way to the shop.
  expect(orderOf(called.id).status).toBe(3)
  expect(shop.materials[0]!.stems).toBe(stems - 40)
  cancelRunner(shop, orderOf(called.id))
  expect([waiting, called].map(({ id }) => orderOf(id).status)).toEqual([5, 5])
  expect(shop.materials[0]!.stems).toBe(stems)
  // Nothing of the day has been earned or spent with them.
  expect(yuan((await owner(statApi.getStatProfit, {})).data.balance)).toBe(profit)
  expect((await refund(waiting.id, 1)).msg).toBe('订单已全额退款')
})

it('decides on what a customer has asked for once', async () => {
  const waiting = refunds(shop).filter(({ status }) => status === 0)
  const [first, second] = waiting.map(({ id }) => ({ id }))
  const { list } = (await owner(refundApi.refundList, { sameDay: '0', status: '0' })).data
  expect(list.map(({ id }) => id).toSorted()).toEqual(waiting.map(({ id }) => id).toSorted())
  expect((await owner(refundApi.passRefund, first)).data).toMatchObject({ status: 1 })
  expect((await owner(refundApi.passRefund, first)).msg).toContain('已经处理过')
  expect((await owner(refundApi.rejectRefund, { ...second, rejectReason: ' ' })).msg).toBe('请填写驳回原因')
  await owner(refundApi.rejectRefund, { ...second, rejectReason: '超时' })
  expect((await owner(refundApi.passRefund, second)).code).toBe(0)
})

it('refunds flowers without an order for what they come to', async () => {
  const [rose] = shop.materials
  const { stems, id: productId } = rose!
  const { smallPrice } = unitPrices(rose!)
  const line = { productId, num: 5, unitType: 1, unitName: '支', unitPrice: smallPrice, property: 1 }
  const form = { customId: customerWith(0).id, payWay: 4, returnWay: 1, remark: '', product: JSON.stringify([line]) }
  expect((await owner(refundApi.createFreeRefund, { ...form, price: 195 })).code).toBe(0)
  const { data } = await owner(refundApi.createFreeRefund, { ...form, price: yuan(5 * smallPrice) })
  expect(data).toMatchObject({ orderId: 0, status: 1, orderSn: data.refundSn, needFundAction: 1 })
  expect(rose!.stems).toBe(stems + 5)
  expect((await owner(refundApi.refundDetail, { id: data.id })).data.info.orderSn).toBe('')
})
