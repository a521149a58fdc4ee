// @vitest-environment node
import { expect, it } from 'vitest'
import { applyApi } from '../../src/api/apply'
import { cashierApi } from '../../src/api/cashier'
import { merchantApi } from '../../src/api/merchant'
import { ticketApi } from '../../src/api/ticket'
import { tickets } from '../people/tickets'
import { openShops, sentDot, signIn } from '../testing'
import { state } from '../shop'
import './tickets'

it('orders a ticket once, against photo and code, and takes its money once', async () => {
  await openShops()
  const buyer = await signIn('13800000003')
  const mobile = '13900001111'
  await buyer(applyApi.getAuthCode, { mobile })
  // The code is read from the shared state, where the one just requested is the last.
  const authCode = state.smsCodes.at(-1)!.code
  const content = sentDot
  const cover = (await buyer(merchantApi.uploadPic, { content })).data.shortUrl
  const form = { name: '子涵花艺', adminName: '周子涵', mobile, city: '杭州市', address: '文三路', requestId: 'a' }
  const apply = (more: object) => buyer(ticketApi.applyLjh, { ...form, authCode, cover, ...more })

  // Each attempt overrides one field of an otherwise valid form. All of them carry the same
  // requestId, so the third one going through shows that a refusal is not remembered as the
  // answer.
  expect(await apply({ cover: 'uploads/1-other.png' })).toMatchObject({ code: 0, msg: '请上传本人正面照' })
  expect(await apply({ authCode: 'wrong' })).toMatchObject({ code: 0 })
  const { data } = await apply({})
  expect(data.realPrice).toBe('770.00')
  // Repeating the accepted form returns the same ticket, and the shop still holds just one.
  expect((await apply({})).data).toEqual(data)
  expect(tickets(state.shops.find(({ id }) => id === 3)!)).toHaveLength(1)

  const pay = () => buyer(ticketApi.applyWxPay, { orderSn: data.orderSn })
  // Both payments are asked for while the ticket is unpaid, so only the check on arrival can stop
  // the second.
  const [first, second] = [await pay(), await pay()]
  expect(await buyer(cashierApi.payTest, { id: first.data.testPayment!.id })).toMatchObject({ code: 1 })
  expect(await buyer(cashierApi.payTest, { id: second.data.testPayment!.id })).toMatchObject({ code: 0 })
  expect(await pay()).toMatchObject({ code: 0, msg: '门票已付款，请勿重复支付' })
  // Another login cannot open the ticket by its id.
  expect(await (await signIn())(ticketApi.getDetail, { id: data.id })).toMatchObject({ code: 0 })
})
