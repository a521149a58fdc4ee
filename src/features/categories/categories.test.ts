/*
 * Checks the ad slots, the icon paths and the sorting of categories. The sorting tests hand
 * useSorting fake ask and send functions and keep the callbacks of each pending send, so they
 * decide when an order is answered and whether it fails.
 */
import { expect, it, vi } from 'vitest'
import { CallFailure } from '@/api/endpoint'
import { onShow } from '@/app/usePage'
import { constant } from '@/utils/constants'
import { linkLabel, missing, readAds, storedAds } from './ads'
import { iconPath } from './icons'
import { useSorting } from './useSorting'

vi.mock('@/platform/dialogs', () => ({ toast: vi.fn() }))
vi.mock('@/app/usePage', () => ({ onShow: vi.fn() }))

it('reads any stored ads into three slots and stores the complete ones', () => {
  for (const nothing of [undefined, '', 'not json', '{}', '[]']) {
    expect(readAds(nothing).map(({ type, img }) => [type, img])).toEqual(Array(3).fill([1, '']))
  }
  const ad = { type: 3, img: 'a.jpg', value: '12,99' }
  // The first ad has no picture and isn't stored. Type '0' falls back to 1, the number 5 becomes
  // the text '5', and the fourth ad has no slot.
  const slots = readAds([{ img: '' }, ad, { type: '0', img: 'b.jpg', value: 5 }, ad])
  // No category has the id 99, so the id itself stands in for a name.
  expect(linkLabel(slots[1]!, [{ id: 12, categoryName: '生日' }])).toBe('生日、99')
  expect(linkLabel(slots[2]!, [])).toBe('图文ID:5')
  expect(storedAds(slots)).toBe(JSON.stringify([ad, { type: 1, img: 'b.jpg', value: '5' }]))

  // Links are kept by type: type 2 has none, and going back to 3 finds '12,99' again.
  slots[1]!.type = 2
  expect(missing(slots)).toBe('请完善广告位2的关联内容')
  slots[1]!.type = 3
  slots[2]!.img = ''
  expect(missing(slots)).toBe('请上传广告位3的图片')
  slots[2]!.links = {}
  expect(missing(slots)).toBe('')
})

it.each([
  ['/retail/icon/huashu.webp', 'retail/icon/huashu.webp'],
  [`${constant.imgUrl}/retail/icon/huashu.webp?w=1`, 'retail/icon/huashu.webp'],
  ['https://other.example/x/retail/icon/huashu.webp', 'retail/icon/huashu.webp'],
  ['https://other.example/own.png?v=2', 'https://other.example/own.png'],
  ['', ''],
])('keeps the icon %s as %s', (address, path) => expect(iconPath(address)).toBe(path))

const reply = (data: any) => ({ code: 1, msg: '', data })

it('loads all before it sorts, saves one order at a time, and ends with the newest', async () => {
  const answers: (() => void)[] = []
  const send = vi.fn((_places: { id: number; inTurn: number }[]) => new Promise<void>((done) => answers.push(done)))
  // Row 2 comes on two pages, as when rows shift between calls, and must be listed once.
  const pages = [[1, 2], [2, 3], [4]]
  const ask = async (page: number) =>
    reply({ list: pages[page - 1]!.map((id) => ({ id })), moreData: page < pages.length })
  const { rows, load, save } = useSorting(ask, send)
  await load()
  const order = (...ids: number[]) => (rows.value = ids.map((id) => ({ id })))
  expect(rows.value).toEqual([{ id: 1 }, { id: 2 }, { id: 3 }, { id: 4 }])

  order(4, 1, 2, 3)
  const saved = save()
  order(3, 4, 1, 2)
  void save()
  order(2, 3, 4, 1)
  void save()
  // Both later saves wait for the first answer. Then one call carries the newest order, and 3, 4,
  // 1, 2 is never sent.
  expect(send).toHaveBeenCalledTimes(1)
  answers[0]!()
  await vi.waitFor(() => expect(send).toHaveBeenCalledTimes(2))
  // The first row gets the highest inTurn: with four rows they run from 4 down to 1.
  expect(send.mock.calls[1]![0].map(({ id, inTurn }) => [id, inTurn])).toEqual([
    [2, 4],
    [3, 3],
    [4, 2],
    [1, 1],
  ])
  answers[1]!()
  await saved
  expect(send).toHaveBeenCalledTimes(2)
})

it('shows the order that the backend has after a failure, and a way to ask again when that fails, too', async () => {
  let stored: number[] | undefined = [1, 2]
  const ask = async () =>
    stored ? reply({ list: stored.map((id) => ({ id })) }) : Promise.reject(new CallFailure({ code: 0 }))
  // Each send fails here, so what is shown after a save comes from asking again.
  const { rows, failed, load, save } = useSorting(ask, () => Promise.reject(new CallFailure()))
  await load()
  // The answer got lost, not the order.
  stored = [2, 1]
  rows.value = [{ id: 2 }, { id: 1 }]
  await save()
  expect(rows.value).toEqual([{ id: 2 }, { id: 1 }])

  // Now asking fails as well: the rows become undefined rather than keep an order nobody has
  // confirmed.
  stored = undefined
  rows.value = [{ id: 1 }, { id: 2 }]
  await save()
  expect([rows.value, failed.value]).toEqual([undefined, true])
})

it('ends quietly when the rows have gone while an order was sent once more', async () => {
  const answers: ((reason?: unknown) => void)[] = []
  const send = () => new Promise<void>((done, fail) => answers.push((reason) => (reason ? fail(reason) : done())))
  let isDown = false
  const ask = async () =>
    isDown ? Promise.reject(new CallFailure()) : reply({ list: [{ id: 1 }, { id: 2 }], moreData: false })
  const { rows, load, save } = useSorting(ask, send)
  await load()
  rows.value = [{ id: 2 }, { id: 1 }]
  const first = save()
  const shown = vi.mocked(onShow).mock.calls.at(-1)![0]
  // The page's return sends the order again while the first send is still unanswered, which puts a
  // second callback into answers.
  shown()
  isDown = true
  answers[0]!(new CallFailure())
  await first
  expect(rows.value).toBeUndefined()
  // The second send succeeds only after the failed reload has cleared the rows, so its follow-up
  // has to cope with undefined.
  answers[1]!()
  // A crash would fail the run.
  await new Promise((settled) => setTimeout(settled))
})
