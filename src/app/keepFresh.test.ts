/*
 * Runs the composables that load lists, records and forms inside a mounted component with a fake
 * page, and checks when they ask the backend and what they keep of its answers. `open` returns
 * what the setup made, together with `tell`, which plays page events, and `close`, which unmounts.
 * Changes elsewhere are played with `emit` on the app's event channel, and the backend is a mock
 * or a `stored` object that a test alters as a colleague would. Promises have to be flushed, and
 * faked clocks moved on, before the asks are counted.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { defineComponent, reactive, unref } from 'vue'
import { CallFailure, get, installClient, type Paged } from '@/api/endpoint'
import { useLoginStore } from '@/stores/login'
import { emit } from './events'
import { keepFresh } from './keepFresh'
import type { PageEvent } from './pageStack'
import { useList } from './useList'
import { usePagedList } from './usePagedList'
import { pageKey, usePage } from './usePage'
import { useRecord } from './useRecord'
import { useRowDialog } from './useRowDialog'
import { useSharedForm } from './useSharedForm'

// The session always says yes here; the test that waits for a login changes the login store
// instead.
vi.mock('./session', () => ({ isLogin: () => true, loginByToken: vi.fn() }))

/**
 * Stands for what a page shows. In these tests, changes under "/order" and "/refund" concern it,
 * and one under "/goods" doesn't.
 */
const rows = get<{ name: string; page?: number }, Paged<number>>('/order/list', { shows: ['orders'] })

const events: PageEvent[] = ['show', 'hide', 'unload', 'pullDownRefresh', 'reachBottom', 'scroll']

/** A page that runs `setup`, and what may happen to it. */
function open<Used>(setup: () => Used) {
  // Each event has its own set of handlers from the start, so that `tell` finds one even if
  // nothing was hooked to it.
  const hooks = Object.fromEntries(events.map((event) => [event, new Set<() => unknown>()]))
  const page = { hooks, shown: false, row: {}, option: {} }
  let used!: Used
  const wrapper = mount(
    defineComponent(() => {
      // The setup has to run inside a component: there it can inject the page, and its listeners
      // end when the component is unmounted.
      used = setup()
      return () => null
    }),
    { global: { provide: { [pageKey as symbol]: page } } },
  )
  const tell = async (event: PageEvent) => {
    // Any event but "show" marks the page as hidden, even "scroll". That suits the tests, which
    // send nothing but "show" and "hide".
    page.shown = event === 'show'
    // Handlers are started and not awaited, so a load whose answer is held back doesn't block the
    // test.
    for (const handler of hooks[event]!) handler()
    await flushPromises()
  }
  return { used, tell, close: () => wrapper.unmount() }
}

beforeEach(() => {
  setActivePinia(createPinia())
  useLoginStore().setLoginInfo({ shopId: 1 })
})

it('loads when it first shows, and again after calls that concern it', async () => {
  const load = vi.fn()
  const { tell, close } = open(() => keepFresh(load, [rows]))
  await tell('show')
  expect(load).toHaveBeenCalledTimes(1)

  emit('called', '/goods/add')
  await flushPromises()
  expect(load).toHaveBeenCalledTimes(1)
  emit('called', '/order/create-order')
  await flushPromises()
  emit('refused', '/refund/refund')
  await flushPromises()
  // One load for the first show, one for the order and one for the refused refund.
  expect(load).toHaveBeenCalledTimes(3)

  // Out of sight it waits, and then asks once.
  await tell('hide')
  emit('called', '/order/create-order')
  emit('called', '/order/cancel')
  expect(load).toHaveBeenCalledTimes(3)
  await tell('show')
  // Two changes were heard while the page was hidden, and one load covers both. The next hide and
  // show, with nothing heard between, adds none.
  expect(load).toHaveBeenCalledTimes(4)
  await tell('hide')
  await tell('show')
  expect(load).toHaveBeenCalledTimes(4)

  close()
  emit('called', '/order/cancel')
  await flushPromises()
  expect(load).toHaveBeenCalledTimes(4)
})

it('shows each answer before it asks again, however much happens on a slow line', async () => {
  const answers: (() => void)[] = []
  // Each load stays open until the test calls its entry in `answers`, which makes the line as slow
  // as the test wants.
  const load = vi.fn(() => new Promise<void>((answer) => answers.push(answer)))
  const { tell } = open(() => keepFresh(load, [rows]))
  await tell('show')
  answers[0]!()
  // Ten events arrive in five rounds. The first starts the second load, and the others wait,
  // because that load has no answer yet.
  for (let sale = 0; sale < 5; sale++) {
    emit('called', '/order/create-order')
    emit('called', '/order/new')
    await flushPromises()
    expect(load).toHaveBeenCalledTimes(2)
  }
  // What was heard during the second load is settled by a single third one, and its answer leaves
  // nothing more to ask.
  answers[1]!()
  await flushPromises()
  expect(load).toHaveBeenCalledTimes(3)
  answers[2]!()
  await flushPromises()
  expect(load).toHaveBeenCalledTimes(3)
})

it('gives the backend a rest after a long list', async () => {
  vi.useFakeTimers()
  // There is always more data, so each `more` adds a page. With three pages loaded, a refresh
  // takes three asks.
  const ask = vi.fn(async () => ({ code: 1, msg: '', data: { list: [1], moreData: true } }))
  const { used: list, tell } = open(() => {
    const list = usePagedList(ask)
    keepFresh(list.refresh, [rows])
    return list
  })
  await tell('show')
  await list.more()
  await list.more()
  // Seconds to let pass after a change, and the asks counted then. The first refresh brings 3 to 6
  // at once. The next change waits until 1.9 + 0.1 = 2 seconds of rest are over, and then 6
  // becomes 9.
  for (const [seconds, calls] of [
    [0, 6],
    [1.9, 6],
    [0.1, 9],
  ]) {
    emit('called', '/order/create-order')
    await vi.advanceTimersByTimeAsync(seconds! * 1000)
    expect(ask).toHaveBeenCalledTimes(calls!)
  }
})

it('loads at once after a call that got lost, and once more when the page comes back', async () => {
  const load = vi.fn()
  const { tell } = open(() => keepFresh(load, [rows]))
  await tell('show')
  emit('lost', '/order/create-order')
  await flushPromises()
  expect(load).toHaveBeenCalledTimes(2)
  await tell('hide')
  await tell('show')
  // Nothing new was heard while the page was hidden. It loads all the same, for the lost change
  // may have arrived after the reload before.
  expect(load).toHaveBeenCalledTimes(3)
})

it('waits for a login, and asks on each show whether it is due', async () => {
  const login = useLoginStore()
  login.setLoginInfo({})
  const load = vi.fn()
  let isDue = false
  // With no areas given, loading depends on the login and on `isDue` alone.
  const { tell } = open(() => keepFresh(load, [], () => isDue))
  await tell('show')
  expect(load).not.toHaveBeenCalled()
  login.setLoginInfo({ shopId: 1 })
  await flushPromises()
  // The login is enough to start the first load: no second show is needed, and `isDue` is still
  // false.
  expect(load).toHaveBeenCalledTimes(1)

  await tell('hide')
  isDue = true
  await tell('show')
  expect(load).toHaveBeenCalledTimes(2)
})

it('a list begins anew with other filters, and keeps its rows while it follows other calls', async () => {
  vi.useFakeTimers()
  const asked: unknown[] = []
  const reply = { list: [1], moreData: false, totalPage: 1, totalNum: 1 }
  const client = async (_: string, query: unknown) => {
    asked.push(query)
    return { code: 1, msg: '', data: reply as never }
  }
  installClient({ get: client, post: client })
  const filters = reactive({ name: '' })
  // Spreading the filters reads each of them, so that Vue notices when one changes, and gives
  // every query a copy of its own.
  const { used: list, tell } = open(() => useList(rows, () => ({ ...filters })))
  await tell('show')
  expect(asked).toEqual([{ name: '', page: 1 }])
  expect(list.data).toEqual([1])

  emit('called', '/order/cancel')
  // Checked before the answer is in: a list that follows a call isn't emptied meanwhile.
  expect(list.data).toEqual([1])
  await flushPromises()
  expect(asked).toHaveLength(2)

  // A tap counts at once, and each further letter only after a pause.
  for (const name of ['王', '王芳', '王芳芳']) {
    filters.name = name
    await flushPromises()
  }
  expect(asked.slice(2)).toEqual([{ name: '王', page: 1 }])
  vi.advanceTimersByTime(300)
  // "王芳" is never asked for, since the next letter came within the pause. Only the last text goes
  // out after 300 milliseconds.
  expect(asked.slice(3)).toEqual([{ name: '王芳芳', page: 1 }])

  // After midnight "今天" is another day for every list.
  emit('called', '/day/new')
  await flushPromises()
  // The first show, the cancelled order, two filter texts and the new day make five.
  expect(asked).toHaveLength(5)
})

it('a form follows what a colleague saves, but for what has been changed in it', async () => {
  let stored = { title: '新年', price: 10, goods: ['玫瑰'] }
  // Cloned as a real answer would be; otherwise a push into the form's list would change the
  // backend's record as well.
  const ask = async () => ({ code: 1, msg: '', data: structuredClone(stored) })
  const { used: form, tell } = open(() => {
    const shared = useSharedForm<typeof stored>(ask)
    keepFresh(shared.load, [rows])
    return shared
  })
  await tell('show')
  form.record.value!.goods.push('百合')

  stored = { title: '情人节', price: 12, goods: [] }
  emit('called', '/order/change')
  await flushPromises()
  // Title and price were untouched and follow the colleague. The list was changed here, so it
  // stays whole, although the colleague has emptied it.
  expect(form.record.value).toEqual({ title: '情人节', price: 12, goods: ['玫瑰', '百合'] })

  // After its own save it shows what the backend has made of it, and follows again.
  stored = { title: '情人节', price: 12, goods: ['玫瑰', '百合 白'] }
  // Unlike `load`, this gives up the form's own changes: the list takes the backend's "百合 白".
  await form.reload()
  expect(form.record.value).toEqual(stored)
})

it('a start that found no line runs again once something has been answered', async () => {
  vi.useFakeTimers()
  const start = vi.fn(async () => undefined)
  start.mockRejectedValueOnce(new CallFailure({ statusCode: 0 }))
  const { tell } = open(() => usePage().init(start))
  await tell('show')
  vi.advanceTimersByTime(3000)
  emit('answered')
  emit('answered')
  await flushPromises()
  // Two answers arrive, and the start is repeated once.
  expect(start).toHaveBeenCalledTimes(2)
})

it('a record that is asked for by hand is not asked for by itself as well', async () => {
  vi.useFakeTimers()
  const answers: ((isLost: boolean) => void)[] = []
  const ask = () =>
    new Promise<{ data: number }>((answer, fail) => {
      // Each answer carries its own index, so the record tells which ask it came from.
      const at = answers.length
      answers.push((isLost) => (isLost ? fail(new CallFailure()) : answer({ data: at })))
    })
  const { used, tell } = open(() => useRecord(ask))
  await tell('show')
  void used.load()
  answers[0]!(true)
  await flushPromises()
  // A lost record asks again by itself after 2 seconds. The load by hand comes at 1.5 and takes
  // the place of that repeat, so neither the 3 seconds after it nor "answered" leads to a third
  // ask.
  await vi.advanceTimersByTimeAsync(1500)
  void used.load()
  await vi.advanceTimersByTimeAsync(3000)
  // Its own answer tells that the line is back.
  emit('answered')
  answers[1]!(false)
  await flushPromises()
  expect([answers.length, used.record.value]).toEqual([2, 1])
})

it('a form sends what a colleague has saved meanwhile, and its own change again after a lost try', async () => {
  let stored = { fee: 10, free: 99, note: '' }
  const ask = async () => ({ code: 1, msg: '', data: structuredClone(stored) })
  const { used: form } = open(() => useSharedForm<typeof stored>(ask))
  await form.load()
  const sent: unknown[] = []
  let isCut = false
  const save = () =>
    form.save(
      async (one) => {
        sent.push({ ...one })
        stored = { ...one }
        // Thrown after `stored` is written: the change has arrived, but the form doesn't learn of
        // it.
        if (isCut) throw new CallFailure({ statusCode: 0 })
      },
      ({ free }) => (free < 0 ? '不能为负' : ''),
    )

  stored.free = 199
  // The control kit makes texts of numbers.
  Object.assign(form.record.value!, { fee: 12, free: '99' })
  isCut = true
  await expect(save()).rejects.toThrow(CallFailure)
  // Typed back to what was loaded: the try may have arrived.
  form.record.value!.fee = 10
  isCut = false
  await save()
  // The text "99" equals the loaded 99 and counts as unchanged, so the colleague's 199 is sent. In
  // the second try the fee of 10 equals what was loaded, yet it has to go out, because the backend
  // holds 12 by then.
  expect(sent).toEqual([
    { fee: 12, free: 199, note: '' },
    { fee: 10, free: 199, note: '' },
  ])

  // A colleague's change makes the form wrong: nothing is sent.
  stored.free = -1
  // The check runs on the record merged with the backend's news, so a value that wasn't typed here
  // can also stop the save.
  await expect(save()).rejects.toThrow('不能为负')
  expect(sent).toHaveLength(2)
})

it.each([
  ['leaves what a colleague has saved since', true, 15],
  ['sends its own change', false, 12],
])('a form that is saved again %s if its try without an answer had arrived: %s', async (_, isDone, fee) => {
  // Answers whether the lost try, known by its `callId`, was carried out.
  const client = async () => ({ code: 1, msg: '', data: { isDone } as never })
  installClient({ get: client, post: client })
  let stored = { fee: 10, note: '' }
  const ask = async () => ({ code: 1, msg: '', data: structuredClone(stored) })
  const { used: form } = open(() => useSharedForm<typeof stored>(ask))
  await form.load()
  form.record.value!.fee = 12
  const lost = async () => Promise.reject(new CallFailure({ statusCode: 0, callId: 'a' }))
  await expect(form.save(lost)).rejects.toThrow(CallFailure)
  // The try wanted 12, and a colleague saves 15 afterwards. If the try had arrived, 15 is the
  // later word and stays; if not, 12 is still to be sent. The note is a new change and goes out
  // either way.
  stored.fee = 15
  form.record.value!.note = '周末'
  await form.save(async (one) => void (stored = { ...one }))
  expect(stored).toEqual({ fee, note: '周末' })
})

it('a form sends what was put on a list between a look and the late arrival of a try', async () => {
  let isDone = false
  const client = async () => ({ code: 1, msg: '', data: { isDone } as never })
  installClient({ get: client, post: client })
  let stored = { fee: 10, goods: ['玫瑰'] }
  const ask = async () => ({ code: 1, msg: '', data: structuredClone(stored) })
  const { used: form } = open(() => useSharedForm<typeof stored>(ask))
  await form.load()
  form.record.value!.fee = 12
  await expect(form.save(() => Promise.reject(new CallFailure({ callId: 'a' })))).rejects.toThrow(CallFailure)
  // This look still finds the old fee, since the try hasn't arrived.
  await form.load()
  form.record.value!.goods.push('百合')
  // Now the try arrives. It carried the fee but not the goods added since, so its arrival mustn't
  // mark those as saved.
  stored.fee = 12
  isDone = true
  await form.save(async (one) => void (stored = { ...one }))
  expect(stored).toEqual({ fee: 12, goods: ['玫瑰', '百合'] })
})

it('a form takes neither an old answer for news, nor news that come while it is being sent for its own change', async () => {
  const answers: ((data: object) => void)[] = []
  const ask = () =>
    new Promise<any>((settle) => answers.push((data) => settle({ code: 1, msg: '', data: structuredClone(data) })))
  const { used: form } = open(() => useSharedForm<{ fee: number; free: number }>(ask))
  const answer = async (at: number, data: object) => {
    answers[at]!(data)
    await flushPromises()
  }
  void form.load()
  await answer(0, { fee: 10, free: 99 })

  form.record.value!.fee = 12
  let arrive = () => {}
  void form.load()
  const saved = form.save(() => new Promise<void>((settle) => (arrive = settle)))
  // The save's own look is the third ask, and it is answered before the second. When the older
  // answer follows with 99, the form keeps 199.
  await answer(2, { fee: 10, free: 199 })
  await answer(1, { fee: 10, free: 99 })
  expect(form.record.value).toEqual({ fee: 12, free: 199 })

  void form.load()
  // This news comes while the record with 199 is being sent. If the form took the difference to
  // 299 for its own change, it would not follow to 399 below.
  await answer(3, { fee: 10, free: 299 })
  arrive()
  await saved
  void form.load()
  await answer(4, { fee: 12, free: 399 })
  expect(form.record.value).toEqual({ fee: 12, free: 399 })
})

it('a dialog that shows another row by the time it has looked sends nothing of that', async () => {
  type Found = { code: number; msg: string; data: { id: number; name: string } }
  let find!: (reply: Found) => void
  const look = () => new Promise<Found>((settle) => (find = settle))
  const { used: dialog } = open(() => useRowDialog(look, ({ id = 0, name = '' }) => ({ id, name })))
  const send = vi.fn(async () => undefined)
  dialog.open({ id: 1, name: '表白' })
  const saved = dialog.save(send)
  // The save is still waiting for its look at row 1 when the dialog moves on to row 2. The late
  // answer must neither send anything, nor close the dialog, nor overwrite the "生" being typed.
  dialog.open({ id: 2, name: '生日' })
  dialog.form.value.name = '生'
  find({ code: 1, msg: '', data: { id: 1, name: '表白' } })
  await expect(saved).rejects.toThrow(CallFailure)
  expect([send.mock.calls.length, dialog.show.value, dialog.form.value.name]).toEqual([0, true, '生'])
})

it.each([
  ['a record', (ask: () => Promise<any>) => useRecord(ask)],
  ['a list', (ask: () => Promise<any>) => usePagedList(ask)],
])('%s that got no answer asks again by itself while its page is on top, less and less often', async (_, use) => {
  vi.useFakeTimers()
  const ask = vi.fn(async () => ({ code: 1, msg: '', data: { list: [7] } }))
  const lose = (times: number) => {
    for (let time = 0; time < times; time++) ask.mockRejectedValueOnce(new CallFailure({ statusCode: 0 }))
  }
  const { used, tell } = open(() => {
    const one = use(ask)
    // A record and a list name their loading differently; the rest of the test treats them alike.
    const load = 'load' in one ? one.load : one.refresh
    keepFresh(load, [rows])
    return one
  })
  lose(3)
  await tell('show')
  // Seconds to let pass and the asks counted then: the first repeat comes after 2 seconds, the
  // next after 4 more. `failed` stays true throughout, as all three asks are lost.
  for (const [seconds, calls] of [
    [1.9, 1],
    [0.1, 2],
    [4, 3],
  ]) {
    await vi.advanceTimersByTimeAsync(seconds! * 1000)
    expect(ask).toHaveBeenCalledTimes(calls!)
    expect(unref(used.failed)).toBe(true)
  }
  await tell('hide')
  // No repeats while the page is hidden, however long that lasts; the next show asks at once.
  await vi.advanceTimersByTimeAsync(60_000)
  expect(ask).toHaveBeenCalledTimes(3)
  await tell('show')
  expect(ask).toHaveBeenCalledTimes(4)
  // The fourth ask was answered, which ends the repeats.
  await vi.advanceTimersByTimeAsync(60_000)
  expect(ask).toHaveBeenCalledTimes(4)
  expect(unref(used.failed)).toBe(false)
})
