// @vitest-environment node
import { EventEmitter } from 'node:events'
import { beforeEach, expect, it, vi } from 'vitest'
import { adminApi } from '../../src/api/admin'
import { cashierApi } from '../../src/api/cashier'
import { itemApi } from '../../src/api/item'
import { merchantApi } from '../../src/api/merchant'
import { askPayment, onPaid } from '../areas/cashier'
import { purchases } from '../purchases/purchases'
import { awaitStockIn } from '../purchases/stockInNotices'
import { change, state } from '../shop'
import { notify, socketFor } from './sockets'
import { call, openShops, signIn } from '../testing'

beforeEach(openShops)

/** An app that has opened the channel. */
function connect() {
  const heard: any[] = []
  // Stands in for a real connection: whatever is sent to it is parsed and collected in `heard`.
  const socket = Object.assign(new EventEmitter(), { send: (text: string) => heard.push(JSON.parse(text)) })
  const request = { url: '/push' } as any
  socketFor(request)!(socket as any, request)
  // The first message carries the channel's id. `shift` takes it out, so `heard` holds only what
  // comes later.
  return { socket, heard, clientId: heard.shift().client_id as string }
}

it('announces what happens in a shop to the people signed in there, and to nobody else', async () => {
  const [owner, buyer] = [await signIn(), await signIn('13800000003')]
  const [own, others, guest] = [connect(), connect(), connect()]
  await owner(merchantApi.initSocket, { clientId: own.clientId })
  await buyer(merchantApi.initSocket, { clientId: others.clientId })
  // The guest's token belongs to no login, so binding is refused and this channel must stay silent
  // to the end.
  expect(await call(merchantApi.initSocket, { clientId: guest.clientId }, 'made-up')).toMatchObject({ code: 2 })

  // The notice is given before the change fails. Order 4 must not be heard, so notices may go out
  // only once their change has succeeded.
  const broken = () => {
    notify(1, { type: 'new_order', orderId: 4 })
    throw new Error('The disk is full')
  }
  expect(() => change(broken)).toThrow()
  change(() => notify(1, { type: 'money', amount: 5, orderId: 1 }))
  change(() => notify(1, { type: 'new_order', orderId: 2 }))
  // From here the owner's login has ended: order 3 is announced in the shop, but this channel no
  // longer gets it.
  await owner(adminApi.clearLogin)
  change(() => notify(1, { type: 'new_order', orderId: 3 }))
  expect(own.heard).toEqual([
    { type: 'money', url: '/audio/money.wav' },
    { type: 'new_order', url: '/audio/new-order.wav' },
  ])
  expect([others.heard, guest.heard]).toEqual([[], []])
})

it('tells the shop’s other phones what somebody has changed', async () => {
  const phones = await Promise.all(
    ['13800000001', '13800000002', '13800000003'].map(async (mobile) => {
      const [{ heard, clientId }, ask] = [connect(), await signIn(mobile)]
      await ask(merchantApi.initSocket, { clientId })
      return { heard, ask }
    }),
  )
  // Drops whatever arrived while the phones were being bound, so that only the requests below
  // count.
  for (const { heard } of phones) heard.length = 0
  const { id } = state.shops[0]!.materials[0]!
  await phones[0]!.ask(itemApi.changeFrontHide, { id, status: 1 })
  // Only the first of these three requests changes something. This one names a material that
  // doesn't exist, and the next one only reads.
  await phones[0]!.ask(itemApi.changeFrontHide, { id: 'none', status: 1 })
  await phones[0]!.ask(itemApi.getCostChangeList, { id })
  const change = { type: 'change', path: itemApi.changeFrontHide.path }
  // The phone that made the change hears nothing of it, the second one in the same shop hears of
  // it once, and the third belongs to another shop.
  expect(phones.map(({ heard }) => heard)).toEqual([[], [change], []])
})

it('announces new orders only to those who want it', async () => {
  const [own, owner] = [connect(), await signIn()]
  await owner(merchantApi.initSocket, { clientId: own.clientId })
  // With `remind` at 0 this person misses new orders, yet still hears of money.
  change(() => void (state.shops[0]!.staff[0]!.remind = 0))
  change(() => notify(1, { type: 'new_order', orderId: 1 }))
  change(() => notify(1, { type: 'money', amount: 5, orderId: 1 }))
  expect(own.heard).toEqual([{ type: 'money', url: '/audio/money.wav' }])
})

it('reminds once a day of flowers that were paid for and aren’t in the stock', async () => {
  const [own, owner] = [connect(), await signIn()]
  const bind = () => owner(merchantApi.initSocket, { clientId: own.clientId })
  // `splice(0)` empties the list while reading it, so each call returns only the ids that came
  // since the last one.
  const texts = () => own.heard.splice(0).map(({ payload }) => payload.params.id)
  await bind()
  // Not on the day on which the shop begins, unless something was paid while nobody was there.
  expect(texts()).toEqual([])
  const last = purchases(state.shops[0]!).findLast(({ status }) => status === 2)!
  change(() => awaitStockIn(state.shops[0]!, last))
  await bind()
  expect(texts()).toEqual([last.id])
  // The expected reminders are worked out from the books: paid, not entered by hand, and in status
  // 2 or 3.
  const waiting = purchases(state.shops[0]!).filter(
    ({ status, payStatus, byHand }) => payStatus && !byHand && (status === 2 || status === 3),
  )
  // Moves the clock to the next day. Only `Date` is replaced; real timers keep running, so awaited
  // requests still finish.
  vi.useFakeTimers({ now: Date.now() + 24 * 3600_000, toFake: ['Date'] })
  await bind()
  expect(texts()).toEqual(waiting.map(({ id }) => id))
  // Binding again on the same day must not repeat the reminders.
  await bind()
  expect(texts()).toEqual([])
  vi.useRealTimers()
})

it('knows a phone whose login another one has ended, however many wrong passwords strangers have tried', async () => {
  const mobile = '13800000002'
  const [{ clientId }, phone, other] = [connect(), await signIn(mobile), await signIn(mobile)]
  // Binding also passes on the device's id, by which this phone is known after its login has
  // ended.
  await phone(merchantApi.initSocket, { clientId, deviceId: 'own' })
  const password = '一枝花'
  await other(adminApi.modifyPassword, { password })
  // The new password, set from the other login, has ended this one.
  expect(await phone(merchantApi.shopAll)).toMatchObject({ code: 2 })
  const enter = (form: object) => call(merchantApi.appLogin, { mobile, ...form })
  for (let tries = 0; tries < 10; tries++) await enter({ password: 'x', deviceId: 'other' })
  // After ten wrong tries even the right password is turned down on this device. The same password
  // works on the next line, so it is the tries that count here, and they don't lock out the known
  // phone.
  expect(await enter({ password, deviceId: 'other' })).toMatchObject({ code: 0 })
  expect(await enter({ password, deviceId: 'own' })).toMatchObject({ code: 1 })
})

it('tells a shop’s phones of what somebody outside has paid', async () => {
  const [{ heard, clientId }, owner] = [connect(), await signIn()]
  await owner(merchantApi.initSocket, { clientId })
  const elsewhere = connect()
  await (
    await signIn('13800000003')
  )(merchantApi.initSocket, { clientId: elsewhere.clientId })
  heard.length = elsewhere.heard.length = 0
  // Booking this kind of payment adds a copy of the first entry to the ledger, so that paying
  // really changes the shop's books.
  onPaid('gift', (shop) => void shop.ledger.push({ ...shop.ledger[0]! }))
  const { testPayment } = askPayment(
    { shop: state.shops[0]!, origin: 'http://shop' },
    { kind: 'gift', recordId: 1, title: '', amount: 1 },
  )
  // Sent without a login, as by a customer. The shop's phone must hear of it all the same.
  await call(cashierApi.payTest, { id: testPayment.id })
  expect(heard).toEqual([{ type: 'change', path: cashierApi.payTest.path }])
  expect(elsewhere.heard).toEqual([])
})

it('books a test payment once', async () => {
  const shop = state.shops[0]!
  const booked: number[] = []
  // Record and amount go into one flat list, so a single booking leaves exactly two numbers.
  onPaid('test', (_, { recordId, amount }) => booked.push(recordId, amount))
  const order = { kind: 'test', recordId: 7, title: '充值', amount: 100 }
  const { testPayment } = askPayment({ shop, origin: 'http://shop' }, order)
  expect(await call(cashierApi.payTest, { id: 'guess' })).toMatchObject({ code: 0 })
  // The second try is answered with success like the first, but books nothing: the list stays at 7
  // and 100 instead of holding the pair twice.
  for (let tries = 0; tries < 2; tries++)
    expect(await call(cashierApi.payTest, { id: testPayment.id })).toMatchObject({ code: 1 })
  expect(booked).toEqual([7, 100])
})
