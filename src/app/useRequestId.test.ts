/*
 * Runs `useRequestId` against a backend kept in memory, to check that a sale whose answer gets
 * lost is neither done twice nor passed over in silence. `answer` serves sales and call-offs alike
 * and notes the name in `done` before it waits for `slow` or fails on `cut`, so a lost answer
 * still leaves its sale done. The tests steer it through these variables and the mocked dialogs,
 * then compare `amounts()` with what the florist meant to sell.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { CallFailure, installClient, post } from '@/api/endpoint'
import { chooseAction, confirmed } from '@/platform/dialogs'
import { leaveTries } from './tries'
import { beginAnew, useRequestId } from './useRequestId'

vi.mock('@/platform/dialogs', () => ({
  chooseAction: vi.fn(),
  confirmed: vi.fn(),
}))

interface Sale {
  amount: number
  requestId?: string
}

/** What the backend has done, by name, and which of its answers get lost. */
let done: Map<string, number | null>
let cut: boolean
/** For what the next answer waits. */
let slow: Promise<void> | undefined
/** Whether the backend doesn't know how to call a try off. */
let isOld: boolean
/**
 * A name that was called off is held as null and is no sale: 200 and null give [200].
 */
const amounts = () => [...done.values()].filter((amount) => amount !== null)

beforeEach(() => {
  // A confirmation that no test has prepared lets the sale go on; an unprepared choice comes back
  // undefined, picks none of the ways and makes `send` throw.
  vi.mocked(chooseAction).mockReset()
  vi.mocked(confirmed).mockReset().mockResolvedValue(true)
  localStorage.clear()
  localStorage.setItem('token', 'now')
  done = new Map()
  cut = false
  isOld = false
  slow = undefined
  const answer = async (path: string, { requestId, amount = null }: any = {}) => {
    const before = done.get(requestId)
    // The first call with a name settles it: a call-off carries no amount and notes null, which a
    // sale arriving later can't replace and is refused for.
    if (before === undefined) done.set(requestId, amount)
    if (slow) await slow
    if (cut) throw new CallFailure({ statusCode: 0 })
    if (before === null && amount !== null) throw new CallFailure({ code: 0, msg: '已经放弃，没有提交' })
    if (isOld && path === '/call/give-up') throw new CallFailure({ statusCode: 404 })
    // Only a different request hears what was done. After a sale of 200, the same 200 gets a plain
    // answer, while 300, or a call-off with its null, gets ¥200 as `known`.
    const known = before && before !== amount && { known: { time: '05-01 09:30', words: `¥${before}` } }
    return { code: 1, msg: '', data: { amount: before ?? amount } as never, ...known }
  }
  installClient({ get: answer, post: answer })
})

/**
 * Stands for opening a page or dialog: without a cart the hook leaves the endpoint's last try at
 * once, with one it goes on with the name kept for the cart.
 */
const open = (cart?: { key: string }) => {
  const send = useRequestId(post<Sale, { amount: number }>('/sale/add'), cart)
  return {
    anew: send.anew,
    sell: async (amount: number) => (await send({ amount })).data.amount,
    async lose(amount: number) {
      cut = true
      await expect(send({ amount })).rejects.toMatchObject({ statusCode: 0 })
      cut = false
    },
  }
}

it('does once what is tried again, and again what is asked for again', async () => {
  const { sell, lose } = open()
  await lose(200)
  expect(await sell(200)).toBe(200)
  expect(amounts()).toEqual([200])
  await sell(200)
  expect(amounts()).toEqual([200, 200])
  expect(chooseAction).not.toHaveBeenCalled()
})

it('leaves it to the florist when something was changed after the answer got lost', async () => {
  const { sell, lose } = open()
  await lose(200)
  // -1 picks none of the ways, so `send` throws but keeps the name; that is why 0 can still be
  // answered with the 200 done before.
  for (const choice of [-1, 0]) {
    vi.mocked(chooseAction).mockResolvedValueOnce(choice)
    if (choice < 0) await expect(sell(300)).rejects.toThrow(CallFailure)
    else expect(await sell(300)).toBe(200)
    expect(vi.mocked(chooseAction).mock.lastCall![1]).toBe('05-01 09:30 已经成功：¥200')
    expect(amounts()).toEqual([200])
  }
  await lose(200)
  vi.mocked(chooseAction).mockResolvedValueOnce(1)
  expect(await sell(300)).toBe(300)
  expect(amounts()).toEqual([200, 200, 300])
})

it('keeps a cart’s try over a restart; an emptied cart is the next customer’s, who is never taken for the last', async () => {
  const cart = { key: 'bill_7' }
  await open(cart).lose(60)
  expect(await open(cart).sell(60)).toBe(60)
  expect(amounts()).toEqual([60])

  await open(cart).lose(60)
  cut = true
  beginAnew(cart.key)
  cut = false
  // The line was down when the cart was emptied: it is told now, and the new sale waits for a word.
  vi.mocked(confirmed).mockResolvedValueOnce(false)
  await expect(open(cart).sell(60)).rejects.toThrow(CallFailure)
  expect(vi.mocked(confirmed).mock.lastCall![0]).toMatchObject({ content: expect.stringContaining('¥60') })
  // The earlier sale was marked as read before the florist's no was thrown, so this one goes out
  // unasked, as the third 60.
  expect(await open(cart).sell(60)).toBe(60)
  expect(amounts()).toEqual([60, 60, 60])
})

it('keeps the name of a lost try when the answer to the one before comes late', async () => {
  let arrive = () => {}
  slow = new Promise((resolve) => (arrive = resolve))
  const first = open().sell(60)
  // Once the name is noted, the backend already waits for this promise, so clearing `slow`
  // afterwards holds up the first answer alone.
  await vi.waitFor(() => expect(done.size).toBe(1))
  slow = undefined
  const next = open()
  await next.lose(60)
  arrive()
  await first
  expect(await next.sell(60)).toBe(60)
  expect(amounts()).toEqual([60, 60])
})

it('never does later what was given up before it arrived', async () => {
  await open().lose(99)
  // As if the sale had never reached the backend: opening the next form calls its name off, which
  // leaves null in `done`.
  done.clear()
  const { sell } = open()
  await vi.waitFor(() => expect([...done.values()]).toEqual([null]))
  expect(await sell(99)).toBe(99)
  expect(amounts()).toEqual([99])
  expect(confirmed).not.toHaveBeenCalled()
})

it('goes on selling where the backend can’t call a try off', async () => {
  isOld = true
  const { lose } = open()
  await lose(99)
  expect(await open().sell(99)).toBe(99)
})

it('asks about a lost try in the shop where it was tried', async () => {
  localStorage.setItem('shopId', '1')
  await open().lose(60)
  leaveTries()
  localStorage.setItem('shopId', '2')
  await open().sell(60)
  expect(confirmed).not.toHaveBeenCalled()
  localStorage.setItem('shopId', '1')
  await open().sell(60)
  expect(vi.mocked(confirmed).mock.lastCall![0]).toMatchObject({ content: expect.stringContaining('¥60') })
})

const content = () => (vi.mocked(confirmed).mock.lastCall![0] as { content: string }).content

it('asks before the next customer’s sale about the one that another cart has lost, once', async () => {
  const [first, second] = [{ key: 'bill_1' }, { key: 'bill_2' }]
  await open(first).lose(78)
  // Another page has closed the question: nobody has read it.
  vi.mocked(confirmed).mockReturnValueOnce(new Promise(() => {}))
  void open(second).sell(78)
  await vi.waitFor(() => expect(confirmed).toHaveBeenCalledTimes(1))
  vi.mocked(confirmed).mockResolvedValueOnce(false)
  await expect(open(second).sell(78)).rejects.toThrow(CallFailure)
  expect(content()).toContain('¥78。还要提交这次吗？')
  await open(second).sell(39)
  expect(confirmed).toHaveBeenCalledTimes(2)
  // Its own cart is still full, and knows it.
  vi.mocked(chooseAction).mockResolvedValueOnce(0)
  expect(await open(first).sell(80)).toBe(78)
  expect(amounts()).toEqual([78, 39])
})

it('sells from a cart whose lost try was called off, though the answer to that got lost, too', async () => {
  const [first, second] = [{ key: 'bill_1' }, { key: 'bill_2' }]
  await open(first).lose(78)
  done.clear()
  // The 39 is never sent: calling off the 78 comes first, and the lost answer to that makes
  // `askFirst` throw. The null it leaves behind lets the first cart start again under a new name.
  await open(second).lose(39)
  expect([...done.values()]).toEqual([null])
  expect(await open(first).sell(78)).toBe(78)
  expect(await open(second).sell(39)).toBe(39)
  expect(amounts()).toEqual([78, 39])
  expect(confirmed).not.toHaveBeenCalled()
})

it('calls off no sale that is still under way', async () => {
  let arrive = () => {}
  slow = new Promise((resolve) => (arrive = resolve))
  const first = open({ key: 'bill_1' }).sell(78)
  await vi.waitFor(() => expect(done.size).toBe(1))
  slow = undefined
  // `underWay` holds the first name until its answer comes, so `callOff` passes over it and no
  // question about the 78 appears.
  await open({ key: 'bill_2' }).sell(39)
  arrive()
  expect(await first).toBe(78)
  expect(done.size).toBe(2)
  expect(confirmed).not.toHaveBeenCalled()
})

it('tells once of a lost sale, though the emptied cart and the next sale ask about it at the same moment', async () => {
  const cart = { key: 'bill_1' }
  await open(cart).lose(78)
  let arrive = () => {}
  slow = new Promise((resolve) => (arrive = resolve))
  beginAnew(cart.key)
  const next = open(cart).sell(39)
  // Lets both call-offs get under way before either is answered; `tellOfLeft` then finds the name
  // in `askedFirst` and leaves the telling to the sale.
  await new Promise((resolve) => setTimeout(resolve))
  arrive()
  await next
  expect(confirmed).toHaveBeenCalledTimes(1)
  expect(content()).toContain('¥78。还要提交这次吗？')
})

it('says nothing to a dialog that was opened anew while the answer was on its way, and tells of what has been done', async () => {
  const { sell, anew } = open()
  let arrive = () => {}
  slow = new Promise((resolve) => (arrive = resolve))
  const first = sell(88)
  await vi.waitFor(() => expect(done.size).toBe(1))
  slow = undefined
  anew()
  arrive()
  // The form that sent the 88 has been replaced by `anew`, so its caller gets a failure, and
  // `tellOfLeft` reports the sale instead.
  await expect(first).rejects.toThrow(CallFailure)
  await vi.waitFor(() => expect(content()).toContain('¥88'))
  expect(await sell(20)).toBe(20)
  expect(confirmed).toHaveBeenCalledTimes(1)
})

it('does nothing twice whose answer got lost, though another form of its kind was opened over it', async () => {
  const below = open()
  await below.lose(200)
  const above = open()
  await vi.waitFor(() => expect(content()).toContain('¥200'))
  expect(await above.sell(200)).toBe(200)
  expect(amounts()).toEqual([200, 200])
  // The lower form still holds its own name and puts it back into the storage, so the backend
  // knows the try and adds no third 200.
  expect(await below.sell(200)).toBe(200)
  expect(amounts()).toEqual([200, 200])
})
