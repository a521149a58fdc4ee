/*
 * Checks how the client settles, announces and repeats calls, with `fetch`, the dialogs and the
 * page stack replaced. A test sets the next answer with `answer` or a rejected `fetched`, sends
 * through `client`, and reads the promise by `outcome` and the messages from the mocked `toast`.
 * The client keeps its lost changes and its last success in module variables that live on from
 * test to test, so the order of calls within a test matters.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { showLoading, toast } from '@/platform/dialogs'
import { deliveryApi } from '@/api/delivery'
import { installClient } from '@/api/endpoint'
import { orderApi } from '@/api/order'
import { asLookedAt, client, quietly } from './client'
import { follow, listen } from './events'

// `showLoading` has to return a function, since `maskOn` calls the result to take the mask away.
vi.mock('@/platform/dialogs', () => ({ toast: vi.fn(), showLoading: vi.fn(() => vi.fn()), hideLoading: vi.fn() }))

/**
 * `vi.mock` is moved above the imports, so whatever its factory uses must be hoisted too. A page
 * is made by a function because the client compares pages by identity: a second call gives a
 * different page.
 */
const newPage = vi.hoisted(() => () => ({ isBooking: false, hooks: { show: new Set<() => void>() } }))
const topPage = vi.hoisted(() => ({ value: newPage() }))
vi.mock('./pageStack', () => ({ topPage }))

const ended = vi.fn()
// Registered once for the whole file; clearing the mocks resets its count but leaves it listening.
follow('loginEnded', ended)
const fetched = vi.fn()
/**
 * Makes a new Response for each call, because a body can be read only once.
 */
const answer = (body: unknown) => fetched.mockImplementation(async () => new Response(JSON.stringify(body)))
/** "open" when the promise has not settled by the time everything else has run. */
const outcome = (call: Promise<unknown>) =>
  Promise.race([
    call.then(
      (reply) => ({ resolved: reply }),
      (reason) => ({ rejected: reason }),
    ),
    new Promise((resolve) => setTimeout(resolve, 5, 'open')),
  ])

beforeEach(() => {
  // Clears the recorded calls but keeps the implementations, such as the unmasking function that
  // `showLoading` returns.
  vi.clearAllMocks()
  vi.stubGlobal('fetch', fetched)
  localStorage.clear()
  localStorage.setItem('token', 'now')
  localStorage.setItem('account', '7')
})

describe('a reply settles by its code', () => {
  const failure = (code: unknown) => ({ code, msg: '库存不足', data: null })
  it.each([
    [1, 'resolved', false],
    ['1', 'rejected', true],
    [0, 'rejected', true],
    [-1, 'rejected', true],
    [99, 'rejected', true],
    [2, 'open', false],
    ['2', 'open', false],
    [-10, 'open', false],
  ])('%j: %s', async (code, settled, shown) => {
    // The client compares the raw code with 1 but the converted one with 2 and -10. So the text
    // "1" is rejected with its message, while the text "2" stays open like the number.
    answer(failure(code))
    const result = await outcome(client.get('/order/list'))
    expect(result).toEqual(settled === 'open' ? 'open' : { [settled]: expect.objectContaining(failure(code)) })
    expect(vi.mocked(toast).mock.calls).toEqual(shown ? [['库存不足']] : [])
  })

  it('covers its page again for whoever comes back there before the answer', async () => {
    let arrive = (_reply: Response) => {}
    // The promise runs its executor at once, so `arrive` is already the real resolver when it is
    // called below.
    fetched.mockReturnValue(new Promise((resolve) => (arrive = resolve)))
    const { show } = topPage.value.hooks
    const call = client.post('/order/update', {}, { loading: true })
    // `send` runs up to its `fetch` before `post` returns, so the hook is in place by now. Calling
    // it stands for coming back to the page: one mask from the start and one from here make two.
    for (const shown of show) shown()
    expect(showLoading).toHaveBeenCalledTimes(2)
    arrive(new Response('{"code":1}'))
    await call
    // A hook left behind would mask the page on every later return.
    expect(show.size).toBe(0)
  })

  it('resolves whatever the code, and shows nothing, when errors are hidden', async () => {
    answer(failure(0))
    expect(await client.post('/order/create-order', {}, { hideError: true })).toEqual(failure(0))
    fetched.mockRejectedValue(new TypeError('offline'))
    expect(await client.get('/order/list', {}, { hideError: true })).toBeUndefined()
    expect(toast).not.toHaveBeenCalled()
  })

  it('says once that the network failed', async () => {
    fetched.mockRejectedValue(new TypeError('offline'))
    // Without `reads` even a `get` counts as a change, so its failure is told wherever the user
    // is.
    expect(await outcome(client.get('/order/list'))).toHaveProperty('rejected')
    expect(vi.mocked(toast).mock.calls).toEqual([['网络异常，请稍后重试']])
  })

  it('lets the word of a success stand when only the look after it fails, and is quiet about what it repeats', async () => {
    answer({ code: 1, msg: '', data: {} })
    await client.post('/recharge/add', {}, { loading: true })
    fetched.mockRejectedValue(new TypeError('offline'))
    const look = () => outcome(client.get('/custom/detail', {}, { reads: true }))
    await look()
    // The first look has noted that this success was told of, so the quiet one has nothing new to
    // say.
    await quietly(look)
    expect(vi.mocked(toast).mock.calls).toEqual([['操作已成功，最新数据还没有加载出来']])
    // The next sale is lost: nobody is to read that it has succeeded.
    await outcome(client.post('/order/create-order', {}, { loading: true }))
    // The lost sale has set the time of the last success back to -Infinity, so this look no longer
    // counts as following one.
    await look()
    expect(toast).toHaveBeenLastCalledWith('网络异常，请稍后重试')
  })

  it('says nothing of a failed look while something is being booked', async () => {
    topPage.value.isBooking = true
    answer(failure(0))
    await outcome(client.get('/custom/detail', {}, { reads: true }))
    expect(toast).not.toHaveBeenCalled()
    // Put back by hand, since `beforeEach` does not renew the page.
    topPage.value.isBooking = false
  })

  it('tells whoever has left the page only what has become of their doings', async () => {
    // Swaps the page while the request is on its way, so the page that asked is no longer on top
    // when the reply arrives.
    fetched.mockImplementation(async () => {
      topPage.value = newPage()
      return new Response(JSON.stringify(failure(0)))
    })
    expect(await outcome(client.get('/order/list', {}, { reads: true }))).toHaveProperty('rejected')
    expect(toast).not.toHaveBeenCalled()
    expect(await outcome(client.post('/order/create-order'))).toHaveProperty('rejected')
    expect(toast).toHaveBeenCalledWith('库存不足')
  })
})

describe('an ended login', () => {
  it('is forgotten and told once, also when errors are hidden', async () => {
    answer({ code: 2 })
    // With `hideError` the reply is returned before the branch that leaves code 2 open for ever,
    // so this call can be awaited directly.
    expect(await client.get('/shop/all', {}, { hideError: true })).toEqual({ code: 2 })
    expect([localStorage.getItem('token'), localStorage.getItem('account')]).toEqual([null, null])
    expect(ended).toHaveBeenCalledTimes(1)
  })

  it('leaves a newer login alone when the reply comes late', async () => {
    fetched.mockImplementation(async () => {
      // The call went out with "now", so the client finds another token in the storage and removes
      // nothing. The promise stays open all the same.
      localStorage.setItem('token', 'newer')
      return new Response('{"code":2}')
    })
    expect(await outcome(client.get('/shop/all'))).toBe('open')
    expect(localStorage.getItem('token')).toBe('newer')
    expect(ended).not.toHaveBeenCalled()
  })
})

it('sends the login, the query and the form as the backend reads them', async () => {
  answer({ code: 1 })
  await client.get('/shop/list', { page: 1, name: '', title: '花&艺=100%店#1+2' })
  await client.post('/shop/add', { ids: [3, 4], remark: null, missing: undefined, none: [], shop: { name: 'a b' } })
  const [[url, get], [, post]] = fetched.mock.calls as [[string, RequestInit], [string, RequestInit]]
  expect(new URL(url).searchParams.get('title')).toBe('花&艺=100%店#1+2')
  // `title` follows `page` directly: the empty `name` is left out of a query.
  expect(url).toContain('/shop/list?page=1&title=')
  expect(get.headers).toMatchObject({ token: 'now', account: '7', appVersion: '3' })
  // In a form null becomes an empty text, while undefined and an empty list disappear. Lists and
  // objects are spelled out with brackets, here percent-encoded.
  expect(post.body).toMatch(/^ids%5B0%5D=3&ids%5B1%5D=4&remark=&shop%5Bname%5D=a%20b&callId=/)
})

it('asks for a change again under the name that it had when its answer got lost, and only then', async () => {
  const names: (string | null)[] = []
  const send = async (id: number, isLost = false, lookedAt?: number) => {
    if (isLost) fetched.mockRejectedValue(new TypeError('offline'))
    else answer({ code: 1 })
    await outcome(asLookedAt(lookedAt, () => client.post('/order/fetch', { id })))
    names.push(new URLSearchParams(fetched.mock.lastCall![1].body).get('callId'))
  }
  // The first two get lost and the third is answered, all under one name. The answer ends that
  // name, so the fourth and the fifth each get a new one.
  for (const isLost of [true, true, false, false, true]) await send(5, isLost)
  // Another request in the same area drops the lost fifth call, so asking for 5 again below starts
  // afresh.
  await send(6)
  await send(5, true)
  // The form has seen that a colleague changed it back.
  await send(5, false, Date.now())
  const [first, second, third, ...others] = names
  expect([second, third]).toEqual([first, first])
  // The first name and the five after the third make six.
  expect(new Set([first, ...others]).size).toBe(6)
})

it('tells lists of changes, not of questions: a list that woke itself would load for ever', async () => {
  const told: string[] = []
  // `listen` is called inside a scope so that stopping it at the end removes the listeners.
  const scope = effectScope()
  scope.run(() => {
    for (const event of ['called', 'refused', 'lost'] as const) listen(event, (path) => told.push(`${event} ${path}`))
  })
  // The api objects reach the backend only through the installed client, and they add the marks
  // that tell questions from changes.
  installClient(client)
  answer({ code: 1 })
  await orderApi.getList({ status: 2 })
  await deliveryApi.hdAllDeliveryQuotes({ orderId: 1 })
  await orderApi.cancelOrder({ id: 1 })
  await orderApi.updateOrder({ id: 1 } as never)
  answer({ code: 0 })
  await outcome(orderApi.sendOrder({ id: 1 }))
  fetched.mockRejectedValue(new TypeError('offline'))
  await outcome(orderApi.sendOrder({ id: 1 }))
  // The list and the quotes leave no trace. Code 0 is "refused" because the backend did answer;
  // only a missing answer is "lost".
  expect(told).toEqual(['called /order/cancel', 'called /order/update', 'refused /order/send', 'lost /order/send'])
  scope.stop()
})
