/*
 * Runs a paged list against a backend whose answers wait until a test releases them, so that calls
 * can overlap in a chosen order. The tests change the rows or let the backend fail while requests
 * hang, then compare the rows listed and the pages asked for.
 */
import { expect, it, vi } from 'vitest'
import { CallFailure, type Reply } from '@/api/endpoint'
import { usePagedList } from './usePagedList'

/** A backend of five rows, two a page, that answers when it is told to. */
function paged() {
  const backend = { rows: [1, 2, 3, 4, 5], fails: false, asked: [] as number[], waits: [] as (() => void)[] }
  const list = usePagedList<number>(
    async (page) => {
      backend.asked.push(page)
      // Taken before the wait, so an answer released late carries the rows of the time it was
      // asked for. `fails` is read after the wait and can still be changed.
      const { rows } = backend
      await new Promise<void>((answer) => backend.waits.push(answer))
      if (backend.fails) throw new CallFailure({ code: 0 })
      return { code: 1, data: { list: rows.slice(page * 2 - 2, page * 2), moreData: page * 2 < rows.length } } as Reply
    },
    { followPage: false },
  )
  const answered = async (call: Promise<unknown>) => {
    // Releases just the requests that wait now; one that follows from their answers needs another
    // release.
    backend.waits.splice(0).forEach((answer) => answer())
    await call
  }
  return { backend, list, answered }
}

it('refreshes every page that is shown, in place, and goes on after the last of them', async () => {
  const { backend, list, answered } = paged()
  await answered(list.refresh())
  // A refresh that comes between a further page and its reply brings that page too.
  void list.more()
  // The refresh brings [1, 3] and [4, 5] from these; the superseded page 2 was cut from the old
  // rows and would bring 3 and 4.
  backend.rows = [1, 3, 4, 5, 6]
  const refreshed = list.refresh()
  expect(list.data).toEqual([1, 2])
  await answered(refreshed)
  expect(list.data).toEqual([1, 3, 4, 5])
  await answered(list.more())
  expect(list.data).toEqual([1, 3, 4, 5, 6])
  expect(backend.asked).toEqual([1, 2, 1, 2, 3])
  expect(list.finished).toBe(true)
})

it('goes on for whoever has reached the end during a refresh', async () => {
  const { backend, list, answered } = paged()
  await answered(list.reload())
  const refreshed = list.refresh()
  // Sends nothing while the refresh is on its way; the wish is noted, and `refresh` asks for page
  // 2 after its own answer.
  await list.more()
  void answered(refreshed)
  await vi.waitFor(() => expect(backend.asked).toEqual([1, 1, 2]))
  await answered(refreshed)
  expect(list.data).toEqual([1, 2, 3, 4])
})

it('keeps its rows when a refresh fails, and none of an older filter after a restart', async () => {
  const { backend, list, answered } = paged()
  await answered(list.reload())
  backend.fails = true
  await answered(list.refresh())
  expect([list.data, list.failed]).toEqual([[1, 2], true])

  backend.fails = false
  // Holds [1, 2] of the old rows, which must not show after the restart.
  const late = list.refresh()
  backend.rows = [8]
  const restarted = list.restart()
  expect(list.data).toEqual([])
  await answered(Promise.all([restarted, late]).then(() => undefined))
  expect(list.data).toEqual([8])
})

it('brings what a lost refresh has missed with the next page', async () => {
  const { backend, list, answered } = paged()
  await answered(list.reload())
  backend.rows = [9, 1, 2, 3]
  backend.fails = true
  await answered(list.refresh())
  backend.fails = false
  // After a failure this asks for pages 1 and 2 together; page 2 alone would add [2, 3] to [1, 2]
  // and miss the 9.
  await answered(list.more())
  expect(list.data).toEqual([9, 1, 2, 3])
})

it('asks for nothing more when a late answer belongs to an older filter', async () => {
  const { backend, list, answered } = paged()
  await answered(list.reload())
  void list.look()
  void list.refresh()
  void list.more()
  // Holds back the look and the refresh, so that the next release answers the restart alone.
  const late = backend.waits.splice(0)
  backend.rows = [7, 8, 9]
  await answered(list.restart())
  backend.asked = []
  late.forEach((answer) => answer())
  // The timer fires after the pending promise steps, so a request caused by the late answers would
  // be recorded by now.
  await new Promise((settled) => setTimeout(settled))
  expect([backend.asked, list.data]).toEqual([[], [7, 8]])
})

it('looks at the first page alone while it is what is shown', async () => {
  const { backend, list, answered } = paged()
  await answered(list.reload())
  await answered(list.more())
  backend.asked = []
  await answered(list.look())
  expect(backend.asked).toEqual([1])

  backend.rows = [7, 1, 2, 3, 4, 5]
  const looked = list.look()
  // Answers the look alone. Its first page has changed, so it goes on to refresh pages 1 and 2,
  // which wait for the next release.
  await answered(Promise.resolve())
  await vi.waitFor(() => expect(backend.asked).toEqual([1, 1, 1, 2]))
  await answered(looked)
  expect(list.data).toEqual([7, 1, 2, 3])
})

it('takes no answer for newer than a look that was asked for after it', async () => {
  const { backend, list, answered } = paged()
  await answered(list.reload())
  const refreshed = list.refresh()
  backend.rows = [7, 1, 2]
  const looked = list.look()
  // Answers the look before the older refresh, which still carries [1, 2]; the look therefore has
  // to ask again.
  backend.waits.pop()!()
  await vi.waitFor(() => expect(backend.waits).toHaveLength(2))
  await answered(Promise.all([refreshed, looked]).then(() => undefined))
  expect(list.data).toEqual([7, 1])
})

it('knows no counts until an answer has come, and keeps the last ones as long as the filters stay', async () => {
  const { backend, list, answered } = paged()
  backend.fails = true
  const slow = list.reload()
  // Turns true 300 ms into the wait, before any answer.
  await vi.waitFor(() => expect(list.unknown).toBe(true))
  await answered(slow)
  backend.fails = false
  await answered(list.reload())
  expect(list.unknown).toBe(false)
  backend.fails = true
  await answered(list.refresh())
  expect([list.failed, list.unknown]).toEqual([true, false])
  // Unlike the failed refresh above, a restart makes the counts outdated, so its failure clears
  // them.
  await answered(list.restart())
  expect([list.failed, list.unknown, list.info]).toEqual([true, true, {}])
})
