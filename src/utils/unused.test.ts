/*
 * Checks a mixed set of helpers: sorting and removing duplicates in place, page addresses,
 * delivery fees, picture uploads, deep copies, status tables, name checks and icon sizes. The
 * backend's upload is mocked, so no request is sent; the page address is driven through
 * location.hash.
 */
import { expect, it, vi } from 'vitest'
import type { Endpoint } from '@/api/endpoint'
import { merchantApi } from '@/api/merchant'
import {
  bubbleSort,
  calcDistance,
  checkName,
  constFilter,
  copyObject,
  getDefined,
  getDefinedCopy,
  getDefinedValue,
  getMiniAppUrl,
  getRoleTypeId,
  iconStyle,
  imgSubstr,
  unique,
  upLoadImg,
} from './unused'

// Vitest lifts this above the imports, which matters because the tested module takes hold of
// uploadPic as it loads.
vi.mock('@/api/merchant', () => ({ merchantApi: { uploadPic: vi.fn() } }))

// Compared as texts, "10" would come before "9"; toBe shows that the given list itself is sorted
// and returned.
it('orders levels by number, equal ones as they came', () => {
  const rows = [{ level: 10 }, { level: '9', name: 'a' }, { level: 9, name: 'b' }, { level: 1 }]
  expect(bubbleSort(rows)).toBe(rows)
  expect(rows).toEqual([{ level: 1 }, { level: '9', name: 'a' }, { level: 9, name: 'b' }, { level: 10 }])
  expect(bubbleSort('3,1,2' as never)).toBe('array is not an Array!')
})

// The query of the open page, id=1, is dropped and only the given one is attached.
it('names the open page with a query', () => {
  location.hash = '#/admin/shop/detail?id=1'
  expect(getMiniAppUrl({ id: 2 })).toBe('admin/shop/detail?id=2')
  expect(getMiniAppUrl({}, true)).toMatch(/^http.*\/#\/admin\/shop\/detail$/)
  location.hash = ''
  expect(getMiniAppUrl()).toBe(false)
})

// The points lie just under 20 km apart, cut to 19. The fee is (19 - 3) * 2 = 32, and never falls
// below 0 within the first 3 km. A point without a longitude gives 0.
it('counts whole kilometres and the fee beyond the first ones', () => {
  const kunming = { lat: 25.04, lng: 102.71 }
  const chenggong = { latitude: '24.88', longitude: '102.80' }
  const fee = { first: 3, add: 2 }
  expect(calcDistance(kunming, chenggong, fee, true)).toBe(19)
  expect(calcDistance(kunming, chenggong, fee)).toBe(32)
  expect(calcDistance(kunming, kunming, fee)).toBe(0)
  expect(calcDistance(kunming, { lat: 25 }, fee)).toBe(0)
})

// The table holds 项目经理 only as part of a longer label, so this short form is matched separately.
it('knows the short name of a role', () => {
  expect(['项目经理', '设计师', '花艺师'].map(getRoleTypeId)).toEqual([4, 3, undefined])
})

// The addresses come back in reverse of the reply's order. One picture goes out as a single
// object, several as a list. The check for no call has to stand before the first real upload,
// since the mock keeps its calls.
it('uploads pictures under the field names of the backend', async () => {
  const upload = vi.mocked(merchantApi.uploadPic as Endpoint)
  upload.mockResolvedValue({ code: 1, msg: '', status: 'success', data: { image_url: ['b', 'a'] } })
  expect(await upLoadImg([])).toEqual([])
  expect(upload).not.toHaveBeenCalled()
  expect(await upLoadImg(['1', '2'])).toEqual(['a', 'b'])
  await upLoadImg(['1'])
  expect(upload.mock.calls.map(([sent]) => sent?.file)).toEqual([
    [{ content: '1' }, { content: '2' }],
    { content: '1' },
  ])
})

// null counts as an object and survives the trip through JSON; a plain text gives undefined.
it('copies deeply', () => {
  const order = { rows: [{ id: 1 }], sum: () => 1 }
  const copy = copyObject(order)
  copy.rows[0]!.id = 2
  expect([order.rows[0]!.id, copy]).toEqual([1, { rows: [{ id: 2 }] }])
  expect([copyObject(null), copyObject('text')]).toEqual([null, undefined])
})

// Classes are compared without conversion, so the text '1' is a different class from the number 1.
it('keeps the first record of each class, in the same list', () => {
  const rows = [
    { classId: 1, n: 1 },
    { classId: 2, n: 2 },
    { classId: 1, n: 3 },
    { classId: '1', n: 4 },
  ]
  expect(unique(rows)).toBe(rows)
  expect(rows.map(({ n }) => n)).toEqual([1, 2, 4])
})

// The query is cut off first, so an "uploads/" inside it has no effect; an address without that
// folder stays whole.
it.each([
  ['https://img.shop/uploads/a/rose.jpg?x=1&y=uploads/', 'uploads/a/rose.jpg'],
  ['/static/rose.jpg?x=1', '/static/rose.jpg'],
  [
    ['http://a/uploads/1.png?2', 'uploads/2.png'],
    ['uploads/1.png', 'uploads/2.png'],
  ],
  ['', []],
])('cuts the picture address %s', (address, cut) => expect(imgSubstr(address as string)).toEqual(cut))

it('reads the label of a status, as number or text', () => {
  expect([2, '2', 9].map((status) => constFilter(status, 'ORDER_STATUS'))).toEqual(['待发货', '待发货', undefined])
  expect(getDefinedValue('PROXY_STATUS', '已付费', 'label')).toEqual({ label: '已付费', value: 3 })
  expect(getDefinedValue('PROXY_STATUS', 99)).toEqual({})
})

// Every object inherits toString, so a plain property lookup would find something; only a table's
// own name counts.
it('names a table that does not exist', () => {
  expect(() => constFilter(1, 'toString' as 'ORDER_STATUS')).toThrow("constant dosen't find toString")
})

it('hands out copies that may be changed', () => {
  getDefinedCopy('SEND_STATUS')[0]!.label = '改'
  expect(getDefined('SEND_STATUS')[0]!.label).toBe('待接单')
})

// A middle dot must have letters on both sides, and digits or an empty text fail.
it('checks names', () => {
  expect(['王小花', 'Anna Li', '买买提·艾力', '王1', '·艾力', '王小花!', ''].map(checkName)).toEqual([
    true,
    true,
    true,
    false,
    false,
    false,
    false,
  ])
})

// Numbers get px, texts keep their own unit, and a missing height takes the width.
it.each([
  [[24], { width: '24px', height: '24px' }],
  [['2em', 10], { width: '2em', height: '10px' }],
] as const)('size %j', ([width, height]: readonly [number | string, number?], style) =>
  expect(iconStyle(width, height)).toEqual(style),
)
