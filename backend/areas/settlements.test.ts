// @vitest-environment node
import { expect, it } from 'vitest'
import { customApi, customApi2 } from '../../src/api/custom'
import { orderApi } from '../../src/api/order'
import { settleApi } from '../../src/api/settle'
import { yuan } from '../../src/utils/money'
import { settlements } from '../money/settlements'
import { refunds } from '../orders/refund'
import { newSettlement } from '../orders/settle'
import { counterBill, customerWith, openCounter, orderOf, owner, sell, shop } from '../orders/testCounter'
import './scanPay'
import './settlements'

openCounter()

/**
 * Sells on credit, so the whole price stays owed by the customer, and gives back the order's id.
 */
const owe = async (customId: number, modifyPrice: number) =>
  (await sell(counterBill({ customId, hasPay: 2, modifyPrice }))).id
/**
 * Orders travel as JSON text, such as [{"id":1},{"id":2}] for two of them.
 */
const listed = (...ids: number[]) => JSON.stringify(ids.map((id) => ({ id })))

it('settles just what several orders owe, with a bill that the customer’s log names', async () => {
  const { id: customId } = customerWith(0)
  const [one, other] = [await owe(customId, 10.1), await owe(customId, 20.2)]
  // This bill stays open while another one pays the same order. It must then end as cancelled,
  // which the status 3 below checks.
  const { id: openId } = newSettlement(shop, [orderOf(one)])
  const paid = { id: listed(one, other), customId, payWay: 4, requestId: 'lost' }
  // The orders owe 10.1 + 20.2 = 30.3, so 30.20 is refused with the right sum in the message. The
  // refusal doesn't use up the requestId: the next call pays under the same one.
  expect((await owner(settleApi.confirmSettle, { ...paid, modifyPrice: '30.20' })).msg).toContain('30.3')
  const { data: bill } = await owner(settleApi.confirmSettle, { ...paid, modifyPrice: '30.30' })
  // Repeating the requestId brings back the same bill. A new one counts as a new payment and
  // fails, since nothing is owed any more.
  expect((await owner(settleApi.confirmSettle, { ...paid, modifyPrice: '30.30' })).data).toEqual(bill)
  expect((await owner(settleApi.confirmSettle, { ...paid, requestId: 'again' })).msg).toContain('已结清')

  expect(settlements(shop).find(({ id }) => id === openId)!.status).toBe(3)
  expect((await owner(orderApi.getDebtOrderList, { id: customId })).data).toMatchObject({ num: 0, totalAmount: 0 })
  expect((await owner(settleApi.getSettleDetail, { id: bill.id })).data).toMatchObject({
    status: 2,
    realPrice: 30.3,
    onlinePay: 0,
    orderList: [{ id: one, actSettleAmount: 10.1 }, { id: other }],
  })
  // Both bills are listed, but the cancelled one adds nothing to the amount.
  expect((await owner(settleApi.getList, { customId })).data).toMatchObject({ totalAmount: 30.3, totalNum: 2 })
  expect((await owner(customApi2.debtRecordList, { customId })).data.list[0]).toMatchObject({
    settleId: bill.id,
    settleNo: bill.settleSn,
    settleAmount: 30.3,
  })
  // The order still tells what its debt was after it has been paid.
  expect((await owner(orderApi.getDetail, { id: one })).data).toMatchObject({ clearId: bill.id, debtPrice: 10.1 })
})

it('has one figure for what is owed, wherever it stands', async () => {
  const { data } = await owner(customApi.getDebtListApi, { page: 1 })
  // More than 20 debtors against a page of 20 make sure that the amount below covers all of them
  // and not just the page.
  expect(data.customNum).toBeGreaterThan(20)
  expect(data.list).toHaveLength(20)
  // This adds up the customers' own debtAmount, while the debtor list adds up what the orders
  // still owe. If the two books drift apart, the next check fails.
  const all = yuan(shop.customers.reduce((sum, { debtAmount }) => sum + debtAmount, 0))
  expect(data.debtAmount).toBe(all)
  expect((await owner(customApi2.showTotalBalance)).data.lsAmount).toBe(all)

  const [debtor] = data.list
  const { data: orders } = await owner(customApi.getOrderDebtListApi, { id: debtor!.id })
  expect(orders.totalAmount).toBe(debtor!.remainDebtAmount)
  const before = settlements(shop).length
  const paid = { id: listed(...orders.list.map(({ id }) => id)), customId: debtor!.id, requestId: 'once' }
  // A colleague has taken something back since.
  expect((await owner(customApi.clearOrderApi, { ...paid, modifyPrice: '0.01' })).msg).toContain('现在欠款')
  await owner(customApi.clearOrderApi, { ...paid, modifyPrice: String(debtor!.remainDebtAmount) })
  expect(shop.customers.find(({ id }) => id === debtor!.id)!.debtAmount).toBe(0)
  // Debts collected this way leave no settlement behind.
  expect(settlements(shop)).toHaveLength(before)
})

it('gives a payment to the code back in parts, as refunds of its order', async () => {
  // Needs an order paid by code with nothing given back yet, or the sums below would start from
  // another figure.
  const paid = shop.orders.find(({ byCode, payStatus, refundLog }) => byCode && payStatus === 1 && !refundLog)!
  const ask = async (price: number) => owner(orderApi.scanPayRefund, { id: paid.id, price, remark: '' })
  await ask(10)
  // With 10 already returned, the full price is 10 more than what is left, so it is refused.
  expect((await ask(paid.orderPrice)).code).toBe(0)
  const { data } = await owner(orderApi.getScanPayDetail, { id: paid.id })
  expect(data).toMatchObject({ info: { tkPrice: 10 }, canRefundPrice: yuan(paid.orderPrice - 10) })
  expect(refunds(shop).at(-1)).toMatchObject({ refundSn: data.refundList[0]!.orderSn, hasReturn: 1 })
  // An order that was paid, but not by code, has no payment here to give back.
  const other = shop.orders.find(({ byCode, payStatus }) => !byCode && payStatus === 1)!
  expect((await owner(orderApi.scanPayRefund, { id: other.id, price: 1 })).msg).toBe('收款记录不存在')
})
