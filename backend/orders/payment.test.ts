// @vitest-environment node
import { expect, it } from 'vitest'
import { customApi2 } from '../../src/api/custom'
import type { Endpoint } from '../../src/api/endpoint'
import { orderApi } from '../../src/api/order'
import { settleApi } from '../../src/api/settle'
import { yuan } from '../../src/utils/money'
import { book } from '../money/ledger'
import { refundOrder } from './refund'
import { demoPayCodes } from './payment'
import { cancelOverdue } from './timers'
import { unitPrices } from '../stock/stock'
import { counterBill, customerWith, openCounter, orderOf, owner, sell, shop } from './testCounter'

openCounter()

// The customer's order has a deadline between 23 and 25 hours from now. Past it, the order goes
// from 1, waiting for payment, to 5, cancelled, while the shop's own unpaid bill stays at 1.
it('gives up what customers have ordered themselves at its deadline, and keeps the shop’s own bills', async () => {
  const [rose] = shop.materials
  // The stock before the order, as a plain number, to compare with once the cancelled order has
  // given its rose back.
  const { stems } = rose!
  const product = JSON.stringify([{ productId: rose!.id, num: 1 }])
  const { id } = await sell({ shopId: 1, nickname: '小满', mobile: '13911112222', sendType: '1', product })
  const own = await sell({ zjGathering: 1, modifyPrice: 20, hasPay: 0, sendType: 1 })
  cancelOverdue(Date.now() + 23 * 3600_000)
  expect(orderOf(id).status).toBe(1)
  cancelOverdue(Date.now() + 25 * 3600_000)
  expect([id, own.id].map((one) => orderOf(one!).status)).toEqual([5, 1])
  expect(rose!.stems).toBe(stems)
})

it('keeps debts and balances to the cent', async () => {
  const customer = customerWith(100)
  const { id } = customer
  book(shop, customer, 'balanceGive', 10, { event: '赠送', staffName: '' })
  const held = async () => (await owner(customApi2.getCustomInfo, { id })).data.custom

  await sell(counterBill({ customId: id, hasPay: 4, modifyPrice: 104.45 }))
  // 100 paid in and 10 given make 110. The paid part is used up first, the remaining 4.45 comes
  // from the gift, and 5.55 of it is left.
  expect(await held()).toMatchObject({ balance: 5.55, balancePay: 0, balanceGive: 5.55 })

  const data = await sell(counterBill({ customId: id, hasPay: 2, modifyPrice: 20.1 }))
  // Debt counts against the balance: 5.55 - 20.1 = -14.55. Settling brings it back to 5.55.
  expect(await held()).toMatchObject({ debtAmount: 20.1, balance: -14.55 })
  await owner(settleApi.confirmSettle, { id: JSON.stringify([{ id: data.id }]), payWay: 0, customId: id })
  expect(await held()).toMatchObject({ debtAmount: 0, balance: 5.55 })
  // The order keeps 3, on account, as its way of payment even when nothing is owed any more.
  expect(orderOf(data.id)).toMatchObject({
    remainDebtPrice: 0,
    payWay: 3,
    orderSettleList: [{ settleSn: expect.any(String) }],
  })
  // Nothing remains to be paid on this order, so settling it again is refused.
  expect(await owner(settleApi.confirmSettle, { id: JSON.stringify([{ id: data.id }]), payWay: 0 })).toMatchObject({
    code: 0,
  })
})

it('charges an order once, whatever becomes of the first charge', async () => {
  const make = async (own = {}) => await sell(counterBill({ hasPay: 0, ...own }))
  const pay = async (id: number, authCode: string) => (await owner(orderApi.codePay, { id, authCode })).data
  const verify = async (id: number) => (await owner(orderApi.codePayVerify, { id })).data.returnStatus

  const { id } = await make()
  expect(orderOf(id)).toMatchObject({ status: 1, payStatus: 0, deadline: expect.any(Number) })
  expect((await pay(id, demoPayCodes.refused)).returnStatus).toBe('FAIL')
  expect(await verify(id)).not.toBe('SUCCESS')
  expect((await pay(id, demoPayCodes.paid)).returnStatus).toBe('SUCCESS')
  // A paid order answers before the code is looked at, so even a code that would be refused
  // reports success and nothing is charged twice.
  expect((await pay(id, demoPayCodes.refused)).returnStatus).toBe('SUCCESS')
  expect(orderOf(id)).toMatchObject({ status: 4, onlinePay: 2 })
  // Once money has come in, cancelling is refused; that takes a refund.
  expect(await owner(orderApi.cancelOrder, { id })).toMatchObject({ code: 0 })

  const later = await make()
  // The charge stays open until somebody asks again. Asking is what settles it, with the amount
  // noted when it was made.
  expect(await pay(later.id, demoPayCodes.pendingThenPaid)).toMatchObject({ returnCode: 'BBS10000' })
  expect(await verify(later.id)).toBe('SUCCESS')

  const never = await make()
  await pay(never.id, demoPayCodes.pendingForEver)
  expect(await verify(never.id)).toBe('PENDING')
  // A new code replaces a charge that is still unconfirmed, so a customer who never confirms
  // doesn't block the order.
  expect((await pay(never.id, demoPayCodes.paid)).returnStatus).toBe('SUCCESS')
})

// In all three cases the open charge is looked up before the endpoint does its own work. It turns
// out to be confirmed, so the order is settled as paid online and the endpoint then refuses. The
// settlement has to outlast that refusal, or the customer's money would be lost from the books.
it.each<[string, Endpoint]>([
  ['cancelled', orderApi.cancelOrder],
  ['put on account', orderApi.debtPay],
  ['paid in another way', orderApi.hasPay],
])('finds a payment under way before an order is %s', async (_, endpoint) => {
  const { id } = await sell({ zjGathering: 1, modifyPrice: 20, customId: 3005, hasPay: 0, sendType: 1 })
  await owner(orderApi.codePay, { id, authCode: demoPayCodes.pendingThenPaid })
  expect((await owner(endpoint, { id })).msg).toContain('订单已付款')
  expect(orderOf(id)).toMatchObject({ payStatus: 1, onlinePay: 2, remainDebtPrice: 0 })
})

it('collects what the cash has left open', async () => {
  const data = await sell(counterBill({ hasPay: 0, cash: 50, modifyPrice: 88 }))
  // While the order waits, `actPrice` is what is still to be collected: 88 - 50 = 38. Payment sets
  // it to the full 88, and `mainPay` keeps the 38.
  expect(data).toMatchObject({ actPrice: 38, status: 1 })
  const { data: charge } = await owner(orderApi.codePay, { id: data.id, authCode: demoPayCodes.paid })
  expect(charge).toMatchObject({ returnStatus: 'SUCCESS', amount: 38 })
  expect(orderOf(data.id)).toMatchObject({ cash: 50, mainPay: 38, actPrice: 88, payStatus: 1 })

  const givenUp = await sell(counterBill({ hasPay: 0, cash: 50, modifyPrice: 88 }))
  expect((await owner(orderApi.cancelOrder, { id: givenUp.id })).data).toEqual({ cash: 50 })
  // Whoever cancels twice, perhaps after a lost reply, is refused but still reminded of the cash
  // to hand back.
  expect((await owner(orderApi.cancelOrder, { id: givenUp.id })).msg).toContain('退还顾客现金¥50')
})

it('says that an order was paid only when its money has come in', async () => {
  const { id } = await sell(counterBill({ hasPay: 2, customId: 3005 }))
  const charged = await owner(orderApi.codePay, { id, authCode: demoPayCodes.paid })
  // An order on account is marked as paid although no money came in, so the debt has to be checked
  // before that mark. Code 1 says that the request was handled, `returnStatus` that there was no
  // payment.
  expect(charged).toMatchObject({ code: 1, msg: '订单已挂账，没有收款', data: { returnStatus: 'FAIL' } })
  expect((await owner(orderApi.codePayVerify, { id })).data.returnStatus).toBe('FAIL')
})

it('gives flowers and red packet back with a cancelled order', async () => {
  const packet = shop.redPackets.find(({ status }) => status === 0)!
  const { stems } = shop.materials[0]!
  // `modifyPrice: undefined` overrides any price the bill would bring, so that the total is worked
  // out from the flowers less the red packet.
  const own = { hasPay: 0, customId: packet.customId, hbId: packet.id, modifyPrice: undefined, needWork: 1 }
  const data = await sell(counterBill(own, { bigNum: 5, num: 5 }))
  expect(data.actPrice).toBe(yuan(5 * unitPrices(shop.materials[0]!).bigPrice - packet.amount))
  expect(packet).toMatchObject({ status: 1, orderId: data.id })
  await owner(orderApi.cancelOrder, { id: data.id })
  expect(packet.status).toBe(0)
  expect(shop.materials[0]!.stems).toBe(stems)
  // The negative id keeps a trace of the packet, but no longer matches it, so it can't be given
  // back a second time.
  expect(orderOf(data.id)).toMatchObject({ status: 5, hbId: -packet.id })
  expect(shop.tasks.at(-1)).toMatchObject({ orderId: data.id, status: 2 })
  // The code itself would pay, but a cancelled order that was never paid answers with a failure
  // before any charge is made.
  expect(await owner(orderApi.codePay, { id: data.id, authCode: demoPayCodes.paid })).toMatchObject({
    data: { returnStatus: 'FAIL' },
  })
})

it('takes refunds off the debt first, and puts balance money back', async () => {
  const owing = shop.orders.find(({ remainDebtPrice }) => remainDebtPrice > 50)!
  const debtor = shop.customers.find(({ id }) => id === owing.customId)!
  // Taken before the first refund, which changes both customer and order in place.
  const [debt, price] = [debtor.debtAmount, owing.orderPrice]
  const refund = { sameDay: true, refundId: 1, staffName: '' }
  expect(refundOrder(shop, owing, { ...refund, amount: 20 })).toBe(0)
  expect(debtor.debtAmount).toBe(yuan(debt - 20))
  expect(owing).toMatchObject({ tkPrice: 20, realPrice: yuan(price - 20), actPrice: yuan(price - 20), refundLog: 1 })
  // After 20 have gone back, the original price is more than what is left to refund.
  expect(() => refundOrder(shop, owing, { ...refund, amount: price })).toThrow('最多可退')

  const customer = customerWith(100)
  const { id } = await sell(counterBill({ customId: customer.id, hasPay: 4, modifyPrice: 80 }))
  // A refund on a later day is kept apart from one on the same day: it goes to `nextDayTkPrice`
  // and leaves `realPrice` at 80, while `actPrice` drops to 0. The same-day refund above lowered
  // both prices.
  expect(refundOrder(shop, orderOf(id), { ...refund, sameDay: false, amount: 80 })).toBe(0)
  // The purchase took 80 of the 100 from the balance, and the refund puts the same 80 back there.
  expect(customer.balance).toBe(100)
  expect(orderOf(id)).toMatchObject({ nextDayTkPrice: 80, realPrice: 80, actPrice: 0 })
})
