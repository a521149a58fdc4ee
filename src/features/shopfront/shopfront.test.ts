/*
 * Tests the shopfront's helpers for banners, countdowns, offers, ads and the navigation draft. The
 * draft tests go through the real storage module, so what one test leaves there can reach the
 * next.
 */
import { beforeEach, expect, it } from 'vitest'
import { storage } from '@/platform/storage'
import type { NavEntry, OfferGoods, Slide } from '@/records/shopfront'
import { adFault, formOfAd } from './ads'
import { countdown, soldText } from './countdown'
import { draftEntry, keepDraft, readGrid, sendingDraft, withDraft, writeEntry } from './navDraft'
import { entryFault, entryForm, formsOfGoods, secondsOf, timeText } from './offers'
import { bannerFault } from './slides'

const slide = (img: string, value = ''): Slide => ({ type: 1, img, value })

// A single blank slide stands for no banner and passes. Beside a complete one it is named by its
// place, counted from 1, and a half-filled slide gets the longer message.
it.each([
  ['', [slide('')]],
  ['', [slide('a', '1'), slide('b', '2')]],
  ['请完善轮播图2', [slide('a', '1'), slide('')]],
  ['请完善轮播图1的图片和关联内容', [slide('a')]],
])('asks for what a banner lacks: "%s"', (fault, slides) => expect(bannerFault(slides)).toBe(fault))

it('counts down to the end of an offer, and shows none before and after it', () => {
  // The clock stands at second 1,000,000, given in milliseconds.
  const left = (start: number, end: number) => countdown(start, end, 1_000_000_000)
  // 90,061 seconds are left: one day of 86,400, and 3,661 for one hour, one minute and one second.
  expect(left(1, 1_000_000 + 86_400 + 3661)).toEqual({ days: '01', clock: ['01', '01', '01'] })
  expect(left(1, 1_000_000 + 59)).toEqual({ days: '', clock: ['00', '00', '59'] })
  // In turn: no start is set, the end is reached at this very second, and the start is still one
  // second away.
  for (const times of [
    [0, 2_000_000],
    [1, 1_000_000],
    [1_000_001, 2_000_000],
  ]) {
    expect(left(times[0]!, times[1]!)).toBeUndefined()
  }
  expect([9999, 10_000, 12_345, 'x'].map(soldText)).toEqual(['9999', '1.0万+', '1.2万+', '0'])
})

it('reads a typed time back as it was shown', () => {
  // timeText puts ":00" behind the minutes, so only a time with zero seconds can come back
  // unchanged.
  const text = '2027-01-02 09:30:00'
  expect(timeText(secondsOf(text))).toBe(text)
  expect([secondsOf(''), timeText(0)]).toEqual([0, ''])
})

it('makes an entry of each spec, and names the spec that lacks something', () => {
  const spec = { stockSet: 1, stock: 3, price: 9, shortCover: '' }
  const specList = [
    { ...spec, id: 1, specName: '红色' },
    { ...spec, id: 2, specName: '白色', stockSet: 0, stock: 9999 },
  ] as any
  const forms = formsOfGoods({ id: 7, name: '花瓶', specEnabled: 1, specList }, entryForm())
  // The stock of the second spec isn't counted, so its 9999 becomes 0, which entryFault takes as
  // no limit.
  expect(forms.map(({ goodsId, realStock }) => [goodsId, realStock])).toEqual([
    [1, 3],
    [2, 0],
  ])
  // With specs enabled but none listed, the goods itself makes the one entry.
  expect(formsOfGoods({ id: 7, specEnabled: 1, specList: [] }, entryForm())).toHaveLength(1)

  const typed = { ...forms[0]!, price: '0.5', stock: '4', limit: '9' }
  expect(entryFault(forms[1]!, '秒杀', false, '规格「白色」')).toBe('请输入规格「白色」秒杀价格')
  expect(entryFault(typed, '秒杀', false)).toBe('秒杀库存不能超过实际库存(3)')
  expect(entryFault({ ...typed, stock: '3' }, '秒杀', false)).toBe('')
  // Another entry offers some of the same.
  expect(entryFault({ ...typed, stock: '2' }, '秒杀', false, '', 2)).toContain('其他活动条目已占2')
  // The default group size of 3 passes, so the missing minutes of the virtual group are the first
  // fault.
  expect(entryFault({ ...typed, stock: '3', virtualGroup: 1 }, '团购', true)).toBe('请填写虚拟成团时间')
  expect(entryForm({ price: 0, groupSize: 5 } as OfferGoods)).toMatchObject({ price: '', groupSize: 5 })
})

it('asks for the days of an ad whose end is taken back', () => {
  const ad = { ...formOfAd({ adName: '春天', adImgUrl: '/a.jpg', endTime: 4102416000 }) }
  expect(ad).toMatchObject({ isPerpetual: true, startTime: 0, endTime: 0 })
  expect(adFault(ad)).toBe('')
  // Both days are 0 here, and the start is asked for first.
  expect(adFault({ ...ad, isPerpetual: false })).toBe('请选择开始时间')
})

// Runs before the tests above as well, since hooks are registered before the first test starts.
beforeEach(() => storage.remove('navGridDraft'))

it('takes unsaved navigation up again, with what colleagues have saved since', () => {
  const icon = (id: string, name = id) => ({ ...readGrid({ list: [{} as NavEntry] }).list[0]!, id, name })
  const stored = readGrid({ enabled: 1, cols: 4, list: [icon('a'), icon('b')] })
  keepDraft(stored, stored)
  writeEntry(icon('b', '送长辈'))
  writeEntry(icon('nav_1', '送爱人'))
  // Meanwhile colleagues chose 5 columns, removed "a" and added "c". The draft changed neither the
  // columns nor "a", so their changes stand, while its new name for "b" and its added entry are
  // kept.
  const now = { ...stored, cols: 5, list: [icon('b'), icon('c')] }
  expect(withDraft(now)).toMatchObject({ cols: 5, list: [{ name: '送长辈' }, { name: 'c' }, { name: '送爱人' }] })

  // The draft is still stored after the merge, so it is the other shop alone that makes withDraft
  // give back the very grid it got.
  storage.set('shopId', 7)
  expect(withDraft(now)).toBe(now)
})

it('a save drops its own navigation draft, not the one that was begun since', () => {
  const stored = readGrid({ list: [{ id: 'a' } as NavEntry] })
  keepDraft(stored, stored)
  const dropDraft = sendingDraft()
  // The words are the same, but keepDraft gives each draft a new `begun`, by which the older save
  // sees that this one isn't its own.
  keepDraft(stored, stored)
  dropDraft()
  expect(draftEntry('a')).toBeDefined()
  sendingDraft()()
  expect(draftEntry('a')).toBeUndefined()
})
