// @vitest-environment node
import { mkdtempSync, readFileSync, statSync } from 'node:fs'
import type { Server } from 'node:http'
import { type AddressInfo, connect } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { createAdaptorServer } from '@hono/node-server'
import { beforeAll, expect, it, vi } from 'vitest'
import { accountApi } from '../src/api/account'
import { orderApi } from '../src/api/order'
import { post } from '../src/api/endpoint'
import { adminApi, adminApi2 } from '../src/api/admin'
import { statApi } from '../src/api/stat'
import { merchantApi } from '../src/api/merchant'
import { picTextApi } from '../src/api/pic-text'
import { rechargeSqApi } from '../src/api/recharge-sq'
import { applyApi } from '../src/api/apply'
import { OrderStatus } from '../src/records/order'
import { app, endpoints, loadAreas, unforeseen } from './app'
import { moneyIn, moveMoney } from './money/shopMoney'
import { applying, sendSmsCode } from './people/smsCodes'
import { removeUnwanted } from './phone/uploads'
import { claimedTwice, countOf, moneyOf, refuse, Refusal, routeKey, routes } from './on'
import { openDemoShops } from './seed'
import { change, openState, state } from './shop'
import { call, openShops, sentDot, signIn } from './testing'

/** So that a change in any of them runs this test. */
export const areas = import.meta.glob('./areas/*.ts')

// Runs once for the whole run of tests, not before each one, so what a test changes in the shops
// is still there for the next. A test that switches shops or fakes the clock has to put that back
// itself.
beforeAll(openShops)

it('loads every area, and no two answer the same endpoint', async () => {
  // A failed import is caught and collected by loadAreas, so it shows only in the returned list
  // and never as a thrown error.
  expect(await loadAreas()).toEqual([])
  expect(claimedTwice).toEqual([])
})

it('asks for a login, except where guests may go', async () => {
  expect(await call(orderApi.getList)).toMatchObject({ code: 2 })
  // A token that belongs to no login is treated like none at all: code 2 sends the user to the
  // login page, while code 0 would only show a message.
  expect(await call(orderApi.getList, {}, 'made-up')).toMatchObject({ code: 2 })
  expect(await call(applyApi.openPfFn)).toMatchObject({ code: 1, data: {} })
})

it('refuses what nothing handles: missing work must not look done', async () => {
  const owner = await signIn()
  expect(await owner(post<void, void>('/live/lets-see'))).toMatchObject({ code: 0 })
  // This endpoint is in the app's own list but has no route, which gives the message that it is
  // still being built. Once an area handles it, the test needs another endpoint of that kind.
  expect(await owner(statApi.getStatBookProfit as never)).toMatchObject({ code: 0, msg: '这个功能还在开发中' })
})

it('ends one login without touching others', async () => {
  const [phone, tablet] = [await signIn(), await signIn()]
  await phone(adminApi.clearLogin)
  expect(await phone(merchantApi.shopAll)).toMatchObject({ code: 2 })
  expect(await tablet(merchantApi.shopAll)).toMatchObject({ code: 1 })
})

it('takes a step once that is asked for again after a lost answer; another phone is told that it comes too late', async () => {
  const [phone, tablet] = [await signIn(), await signIn()]
  // The order has to be open for cancelling, because the first call must succeed before a repeat
  // can prove anything.
  const order = state.shops[0]!.orders.find(({ status, fromType }) => status === OrderStatus.waitPay && fromType !== 2)!
  const asked = { id: order.id, callId: 'first' }
  const reply = await phone(orderApi.cancelOrder, asked)
  expect(reply.code).toBe(1)
  // Answers are kept under the login's token together with the callId. The repeat gets the kept
  // answer; running the handler again would be refused, as the call with 'second' shows below.
  expect(await phone(orderApi.cancelOrder, asked)).toEqual(reply)
  // Reads are never answered from what was kept, even under the same callId, so the second read
  // must already show the changed telephone number.
  const read = async () => (await phone(merchantApi.getShopInfoApi, { callId: 'read' })).data.telephone
  const known = await read()
  change(() => void (state.shops[0]!.info.telephone = `${known}1`))
  expect(await read()).toBe(`${known}1`)
  expect(await phone(orderApi.cancelOrder, { ...asked, callId: 'second' })).toMatchObject({ code: 0 })
  // The callId is the same but the token is another one, so no kept answer is found and the
  // handler refuses the order that is already cancelled.
  expect(await tablet(orderApi.cancelOrder, asked)).toMatchObject({ code: 0 })
})

it('takes a step again that is asked for long after the lost answer: what can be withdrawn now came in since', async () => {
  const [shop, owner] = [state.shops[0]!, await signIn()]
  // Only the clock is faked. Each call waits for a real setImmediate in turnOf, and would hang if
  // that were faked too.
  vi.useFakeTimers({ toFake: ['Date'] })
  // Round one pays in 50 and withdraws it, leaving 0. One minute later the same callId brings only
  // the kept answer, so the new 50 stays. Nine minutes after that the call runs anew and takes the
  // 100 that have gathered, leaving 0 again.
  for (const minutes of [0, 1, 9]) {
    change(() => moveMoney(shop, 'balance', 50, { event: '收款' }))
    vi.advanceTimersByTime(minutes * 60_000)
    expect(await owner(accountApi.applyCash, { callId: 'withdraw' })).toMatchObject({ code: 1 })
    expect(moneyIn(shop, 'balance')).toBe(minutes === 1 ? 50 : 0)
  }
  vi.useRealTimers()
})

it('keeps names of its own out of the way of the records that replies are laid over', async () => {
  const owner = await signIn()
  const { data } = await owner(adminApi2.getDictionaries)
  // The exact list of keys matters: any field the server keeps for itself in that record would
  // turn up here as one more key.
  expect(Object.keys(data)).toEqual(['dict', 'shop'])
  const { data: login } = await owner(merchantApi.hasTokenAutoLogin)
  expect(login).not.toHaveProperty('name')
  expect(login.payPassword).toBe(0)
})

it('switches to own shops only, and shows nothing of one in the other', async () => {
  const owner = await signIn()
  const first = (await owner(orderApi.getList)).data.list[0]
  expect(await owner(merchantApi.toggleShop, { shopId: 3 })).toMatchObject({ code: 0 })
  await owner(merchantApi.toggleShop, { shopId: 2 })
  // The order belongs to shop 1 and is asked for while shop 2 is the current one, so its id must
  // find nothing.
  expect(await owner(orderApi.getDetail, { id: first.id })).toMatchObject({ code: 0 })
  // Goes back to the first shop, since later tests look for their results in state.shops[0].
  await owner(merchantApi.toggleShop, { shopId: 1 })
})

it('numbers customers and suppliers of all shops apart, since phones keep their lists by that number', () => {
  for (const kind of ['customers', 'suppliers'] as const) {
    const ids = state.shops.flatMap((shop) => shop[kind].map(({ id }) => id))
    // A Set drops duplicates, so the sizes agree only if no number occurs twice across the shops.
    // Customers and suppliers are checked apart, and one of each may share a number.
    expect(new Set(ids).size).toBe(ids.length)
  }
})

it('takes a code from an SMS once, for what it was sent, and no more after ten wrong ones', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const mobile = '13800000002'
  const code = () => state.smsCodes.find((sent) => sent.mobile === mobile)?.code
  const sendCode = () => call(merchantApi.sendLoginSms, { mobile })
  const type = (code?: string) => call(merchantApi.smsLogin, { mobile, code })

  // A code sent for changing the password must not open a login, although number and code are both
  // right.
  sendSmsCode(mobile, 'password')
  expect(await type(code())).toMatchObject({ code: 0 })
  // Without this, code() would go on finding the password code, as it takes the first entry for
  // the number.
  state.smsCodes = []

  await sendCode()
  const first = code()
  // The clock stands still, so the second request falls within the 60 seconds. Its refusal must
  // leave the first code usable, which the next line checks.
  expect(await sendCode()).toMatchObject({ code: 0, msg: '验证码已发送，请60秒后再试' })
  expect(await type(first)).toMatchObject({ code: 1, data: { admin: { mobile } } })
  expect(await type(first)).toMatchObject({ code: 0 })

  await sendCode()
  for (let tries = 0; tries < 10; tries++) expect(await type('x')).toMatchObject({ msg: '验证码错误' })
  // After ten wrong tries even the right code is refused, so guessing on is of no use.
  expect(await type(code())).toMatchObject({ code: 0 })
  // Moves the clock on so that a new code can be sent; that one works again, so the number isn't
  // shut out for good.
  vi.advanceTimersByTime(15 * 60_000)
  await sendCode()
  expect(await type(code())).toMatchObject({ code: 1 })
  vi.useRealTimers()
})

it('leaves codes for others when one guest asks for hundreds', () => {
  // Every call takes another number, so the wait between two codes for one number never comes into
  // play and only the count for the sender is tested.
  const ask = (from: string, at: number) => change(() => sendSmsCode(`${13900000000 + at}`, applying, from))
  vi.spyOn(console, 'log').mockReturnValue()
  for (let at = 0; at < 500; at++) ask('203.0.113.1', at)
  expect(() => ask('203.0.113.1', 500)).toThrow('申请的人太多')
  // This is the number that was just refused, now asked for from another address. It must not
  // throw, because the limit belongs to the sender.
  ask('203.0.113.2', 500)
  vi.restoreAllMocks()
})

it('reads amounts as people type them, and nothing else', () => {
  // A trailing point is what stands in the field while somebody is still typing, and amounts may
  // come as numbers as well as texts.
  const amounts = ['0', '12', '12.', '0.5', 12.34, '9999999.99']
  expect(amounts.map((text) => moneyOf(text))).toEqual([0, 12, 12, 0.5, 12.34, 9999999.99])
  // Number() would turn several of these into amounts: '' into 0, '1e3' into 1000, '0x10' into 16
  // and ' 1' into 1. The form of the text has to be checked before it is converted.
  for (const text of [undefined, '', '-1', '1.234', '1e3', '0x10', ' 1']) {
    expect(() => moneyOf(text), text).toThrow('金额错误')
  }
  // The last one is a pay code that was scanned into the field.
  for (const text of ['10000000', '134567890123456789']) expect(() => moneyOf(text), text).toThrow('金额过大')
})

it('reads numbers of pieces as people type them, and nothing without an end', () => {
  // The greatest count is 9999999; one more is refused below. Unlike amounts, counts take no
  // decimals, but '12.' still reads as 12.
  expect(['0', '12', '12.', 3, '9999999'].map((text) => countOf(text))).toEqual([0, 12, 12, 3, 9999999])
  for (const text of [undefined, '', '-5', '1.5', '1e308', 'NaN', '[1]', '10000000']) {
    expect(() => countOf(text), text).toThrow('数量错误')
  }
})

it('gets every parameter as a text', async () => {
  const owner = await signIn()
  const { data } = await owner(orderApi.createOrder, {
    zjGathering: 1,
    modifyPrice: 5,
    hasPay: 1,
    receiveUserName: { x: 1 },
    remark: ['a', 'b'],
  })
  const search = await owner(orderApi.getList, { searchText: 'x' })
  // A form carries only texts, so the number 1 comes back as "1" inside the JSON. Record and list
  // each arrive as a single JSON text, not as an object.
  expect(search.data.list[0]).toMatchObject({ id: data.id, receiveUserName: '{"x":"1"}', remark: '["a","b"]' })
})

it('gets names whole, whatever they hold', async () => {
  const owner = await signIn()
  // Each of these signs means something in a query or form. Cut at the "&", or with its "+" read
  // as a space, the name would come back changed.
  const name = '花&艺=100%店#1+2'
  const { data } = await owner(rechargeSqApi.getList, { type: 0, name })
  expect(data.list.map((row: any) => row.name)).toEqual([name])
})

it('keeps pictures, shows them, and lets nobody but their shop delete them', async () => {
  const owner = await signIn()
  const { data } = await owner(merchantApi.uploadPic, { content: sentDot })
  // Asks for the picture in a given width, so the scaled form is tested along with the kept file,
  // and both must be gone at the end.
  const shown = () => app.request(`${data.url}?x-oss-process=image/resize,w_700`)
  expect((await shown()).headers.get('content-type')).toBe('image/jpeg')

  // The data URL calls itself a JPEG, but its content decides, and this one is refused.
  expect(await owner(merchantApi.uploadPic, { content: 'data:image/jpeg;base64,PGh0bWw+' })).toMatchObject({ code: 0 })
  const marks = `${'?'.repeat(300_000)}\n`
  // Only a file directly named below uploads/ may be deleted: no climbing out with "..", no other
  // folder, no absolute path, not the folder itself, and no endless text.
  for (const filePath of [
    'uploads/../shop.json',
    'package.json',
    '/etc/hosts',
    'uploads/',
    'uploads//etc/hosts',
    marks,
  ]) {
    expect(await owner(picTextApi.delImage, { filePath }), filePath.slice(0, 50)).toMatchObject({ code: 0 })
  }
  const neighbour = await signIn('13800000003')
  expect(await neighbour(picTextApi.delImage, { filePath: data.shortUrl })).toMatchObject({ code: 0 })
  // A refusal alone would not show that the file was left in place, so it is fetched once more.
  expect((await shown()).status).toBe(200)
  expect(await owner(picTextApi.delImage, { filePath: data.shortUrl })).toMatchObject({ code: 1 })
  removeUnwanted()
  expect((await shown()).status).toBe(404)
})

it('reads long bodies only where pictures are sent', async () => {
  const owner = await signIn()
  // 1.5 MB lies between the two limits on a body: 16 MB where pictures are sent, 1 MB elsewhere.
  // The first call therefore reaches its handler, which objects to the content, and the second is
  // stopped for its length.
  const content = 'x'.repeat(1.5 * 1024 * 1024)
  expect((await owner(merchantApi.uploadPic, { content })).msg).toBe('只能上传图片或视频')
  expect((await owner(orderApi.updateOrder, { remark: content })).msg).toBe('内容太多，请分几次提交')
})

it('takes no more of one account in a day than all shops can keep', async () => {
  const [staff, owner] = [await signIn('13800000002'), await signIn()]
  const bill = { zjGathering: 1, modifyPrice: 5, hasPay: 1 }
  const remark = 'x'.repeat(900_000)
  const { id } = state.shops[0]!.orders.find(({ status }) => status === OrderStatus.waitPay)!
  // What is written anew takes no more room.
  for (let at = 10; at < 70; at++) {
    expect(await staff(orderApi.updateOrder, { id, remark: remark + at })).toMatchObject({ code: 1 })
  }
  const replies = []
  for (let at = 0; at < 60; at++) replies.push(await staff(orderApi.createOrder, { ...bill, remark }))
  // The 51st order brings the new text to 45.9 million characters and still passes; the 60th would
  // bring it to 54 million and is refused. The day's limit lies between.
  expect(replies[50]).toMatchObject({ code: 1 })
  expect(replies[59]).toMatchObject({ code: 0, msg: '今天提交的内容太多，请明天再试' })
  expect(await owner(orderApi.createOrder, bill)).toMatchObject({ code: 1 })
  // What is written is counted by account, so the owner is not held up, and reads are not counted,
  // so the staff member can still look at the orders.
  expect(await (await signIn('13800000002'))(orderApi.getList)).toMatchObject({ code: 1 })
})

it('takes no name that would fill every list, and long texts beside it', async () => {
  const owner = await signIn()
  const send = (name: string) => owner(rechargeSqApi.getList, { type: 0, name, remark: 'x'.repeat(1000) })
  // 200 characters are the most a name may have. The remark of 1000 passes in both calls, as only
  // fields ending in "name" or "title" are measured.
  expect([await send('花'.repeat(200)), await send('花'.repeat(201))]).toMatchObject([
    { code: 1 },
    { code: 0, msg: '名称太长，最多200字' },
  ])
})

it('takes no form apart with more names than the app sends', async () => {
  const owner = await signIn()
  const rows = (count: number) => Array.from({ length: count }, (_, id) => ({ id, inTurn: id }))
  const bill = { zjGathering: 1, modifyPrice: 5, hasPay: 1 }
  // 4000 rows with two names each make 8000 names, below the limit of 10,000, and the list itself
  // stays below 5000 entries.
  const { data } = await owner(orderApi.createOrder, { ...bill, remark: rows(4000) })
  const { remark } = state.shops[0]!.orders.find(({ id }) => id === data.id)!
  expect(JSON.parse(remark)).toHaveLength(4000)
  // Parameters are read before the login is looked up, so even a guest gets this message and not
  // code 2. The 100,000 names are far beyond the fifty allowed beside pictures.
  expect(await call(merchantApi.uploadPic, { content: rows(50_000) })).toMatchObject({ msg: '内容太多，请分几次提交' })
})

it('lets other calls come between many of one kind', async () => {
  const done: string[] = []
  // All twenty start together and share one path, so they queue behind each other, while the other
  // call has a queue of its own. If it had to wait for them all, it would stand at index 20.
  const signIns = Array.from({ length: 20 }, async () => done.push(typeof (await signIn())))
  await Promise.all([...signIns, call(applyApi.openPfFn).then(() => done.push('other'))])
  expect(done.indexOf('other')).toBeLessThan(5)
})

it('reads eight long bodies of one sender at a time, and the next when one of them has come', async () => {
  const ends: (() => void)[] = []
  const send = (remoteAddress: string) => {
    // With a highWaterMark of 0, pull runs only when the server begins to read. The length of ends
    // is therefore the number of bodies let in so far, and calling an entry completes that body.
    const pull = (body: ReadableStreamDefaultController) =>
      new Promise<void>((go) => {
        ends.push(() => {
          body.close()
          go()
        })
      })
    const request = { method: 'POST', duplex: 'half', body: new ReadableStream({ pull }, { highWaterMark: 0 }) }
    // The third argument takes the place of the Node request, from which the app gets the sender's
    // address and on which it sets its timeout. No Content-Length is given, and a body of unknown
    // length counts as long.
    return app.request('/api/upload/save-img', request as RequestInit, {
      incoming: { socket: { remoteAddress }, setTimeout() {}, once() {} },
    })
  }
  const calls = Array.from({ length: 10 }, () => send('203.0.113.1'))
  await vi.waitFor(() => expect(ends).toHaveLength(8))
  calls.push(send('203.0.113.2'))
  // Two calls of the first sender are still waiting, yet the other sender's body is read at once.
  await vi.waitFor(() => expect(ends).toHaveLength(9))
  ends[0]!()
  await vi.waitFor(() => expect(ends).toHaveLength(10))
  for (let at = 1; at < calls.length; at++) {
    await vi.waitFor(() => expect(ends.length).toBeGreaterThan(at))
    // Each body that ends may let a waiting one in, so the loop waits for the entry to exist
    // before it calls it.
    ends[at]!()
  }
  expect((await Promise.all(calls)).map(({ status }) => status)).toEqual(Array(11).fill(200))
})

it('ends an upload that has fallen silent, so that the next one comes in, and no slow one', async () => {
  const server = createAdaptorServer(app) as Server
  // A twentieth of the time.
  server.on('connection', (line) => {
    // Turns the 20,000 ms of silence that the app allows into 1000 ms. A timeout of 0, which
    // switches it off, stays 0.
    const { setTimeout } = line
    line.setTimeout = (time, act) => setTimeout.call(line, time / 20, act)
  })
  await new Promise<void>((opened) => server.listen(0, opened))
  const upload = () => {
    const line = connect((server.address() as AddressInfo).port)
    line.write(`POST /api/upload/save-img HTTP/1.1\r\nHost: x\r\nContent-Length: 100000\r\n\r\n`)
    // Whichever comes first settles the promise: the text of an answer, or '' when the line closes
    // without one.
    return {
      line,
      answer: new Promise<string>((go) => line.on('data', (text) => go(`${text}`)).on('close', () => go(''))),
    }
  }
  const [slow, ...silent] = Array.from({ length: 8 }, upload)
  // 5000 bytes every 100 ms fill the announced 100,000 in about two seconds. That is twice the
  // allowed silence, but each piece starts the time anew.
  const sending = setInterval(() => slow!.line.write('x'.repeat(5000)), 100)
  // Eight uploads from this address already hold all the places, so this one is read only after a
  // silent one has been cut off.
  const next = upload()
  next.line.write('x'.repeat(100_000))
  expect(await Promise.all(silent.map(({ answer }) => answer))).toEqual(Array(7).fill(''))
  expect(await next.answer).toContain('请选择图片')
  expect(await slow!.answer).toContain('请选择图片')
  clearInterval(sending)
  server.close()
})

it('takes no form apart that holds more files than anybody sends', async () => {
  const send = async (count: number) => {
    const body = new FormData()
    for (let sent = 0; sent < count; sent++) body.append('file', new Blob(['x']), 'a.jpg')
    return (await (await app.request('/api/upload/save-file', { method: 'POST', body })).json()).msg
  }
  // Both forms come from a guest. Fifty files get as far as the login check; with one more the
  // form is refused by a count of its field names, before it is taken apart.
  expect([await send(50), await send(51)]).toEqual(['请先登录', '一次最多上传50个文件'])
})

it('opens the whole state to tests only when it was asked to', async () => {
  expect((await app.request('/__shop')).status).toBe(404)
})

it('opens an order to guests with its own key only', async () => {
  const { id, salt } = state.shops[0]!.orders[0]!
  // The id alone must not do, nor the id with a wrong salt: ids are easy to count through, the
  // salt is not part of them.
  expect(await call(orderApi.getOrderInfo, { id })).toMatchObject({ code: 0 })
  expect(await call(orderApi.getOrderInfo, { id, salt: 'guess' })).toMatchObject({ code: 0 })
  expect(await call(orderApi.getOrderInfo, { id, salt })).toMatchObject({ code: 1, data: { id } })
})

it('survives a call of every endpoint without any parameter', async () => {
  const owner = await signIn()
  const broken: string[] = []
  // Clearing the login would end the owner's session, and every later endpoint would answer code 2
  // without its handler being tried.
  for (const endpoint of endpoints.filter(({ path }) => path !== '/admin/clear-login')) {
    const { msg } = await owner(endpoint)
    // Refusals are proper answers to missing parameters. Only this message shows that a handler
    // threw something else.
    if (msg === unforeseen) broken.push(endpoint.path)
  }
  expect(broken).toEqual([])
})

it.each(['NaN', '-5', '1e308', '[1]', '[null]', '[{', '{"x":{"y":1}}', '__proto__'])(
  'gives a plain answer to %s in every parameter of every endpoint',
  async (odd) => {
    const [shop, account] = [state.shops[0]!, state.accounts[0]!]
    const caller = { token: '', account, shop, staff: shop.staff[0]!, origin: 'http://localhost', files: [] }
    // Whatever parameter a handler reads, it gets the odd text, so no list of names has to be kept
    // up to date.
    const query = new Proxy({}, { get: () => odd })
    const broken: string[] = []
    for (const [key, { handler }] of routes) {
      // A Refusal is the plain answer wanted here, and so is the one thrown on purpose after each
      // handler; anything else marks the route as broken.
      const note = (fault: unknown) => void (fault instanceof Refusal || broken.push(key))
      let answer: unknown
      try {
        change(() => {
          answer = handler(query, caller)
          // Nothing of it is to stay.
          refuse('')
        })
      } catch (fault) {
        note(fault)
      }
      // A handler may return a promise, whose failure comes too late for the catch above. If the
      // handler threw at once, answer is undefined and this does nothing.
      await Promise.resolve(answer).catch(note)
    }
    expect(broken).toEqual([])
  },
)

it('changes nothing where an endpoint only asks: pages that show it would not load again', async () => {
  const file = join(mkdtempSync(join(tmpdir(), 'shop-')), 'shop.jsonl')
  openState(file, openDemoShops)
  const owner = await signIn()
  const { orders, customers, materials, goods, suppliers } = state.shops[0]!
  // The first record of five lists and the last shop give six ids to try.
  const ids = [orders, customers, materials, goods, suppliers, state.shops.slice(-1)].map((rows) => rows[0]!.id)
  const names = ['id', 'orderId', 'customId', 'ghsId', 'shopId', 'goodsId', 'productId', 'classId']
  let seen = statSync(file).size
  /** Records that a shop has not had yet begin with the first look at them. */
  const isNew = ({ path }: { path: string[] }) => path.at(-2) === 'more'
  const changed = new Set<string>()
  for (const endpoint of endpoints.filter(({ reads, verb, path }) => reads && routes.has(routeKey(verb, path)))) {
    // Each id goes out under all the names at once, so an endpoint finds its record whichever name
    // it reads.
    for (const id of ids) await owner(endpoint, Object.fromEntries(names.map((name) => [name, id])))
    if (statSync(file).size === seen) continue
    // Changes are appended to the file, so what lies beyond the old size was written by this
    // endpoint. The cut is made in bytes, as the size is, because Chinese characters take more
    // than one byte each.
    const written = readFileSync(file).subarray(seen).toString().trim().split('\n')
    if (!written.flatMap((line) => JSON.parse(line)).every(isNew)) changed.add(endpoint.path)
    seen = statSync(file).size
  }
  expect([...changed]).toEqual([])
  // Leaves the temporary file and returns to the usual shops.
  await openShops()
}, 120_000)
