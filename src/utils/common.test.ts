/*
 * Checks the page helpers for sorting, addresses, delivery fees, roles and uploads. The merchant
 * API is replaced by a mock, so the upload test can inspect what is sent without a request.
 */
import { expect, it, vi } from 'vitest'
import type { Endpoint } from '@/api/endpoint'
import { merchantApi } from '@/api/merchant'
import { bubbleSort, calcDistance, getMiniAppUrl, getRoleTypeId, upLoadImg } from './common'

// Vitest hoists this above the imports. That matters because `common.ts` takes `uploadPic` from
// the API as it loads, and so holds this very mock.
vi.mock('@/api/merchant', () => ({ merchantApi: { uploadPic: vi.fn() } }))

it('orders levels by number, equal ones as they came', () => {
  // Levels are compared as numbers: as texts, '10' would come before '9'.
  const rows = [{ level: 10 }, { level: '9', name: 'a' }, { level: 9, name: 'b' }, { level: 1 }]
  expect(bubbleSort(rows)).toBe(rows)
  expect(rows).toEqual([{ level: 1 }, { level: '9', name: 'a' }, { level: 9, name: 'b' }, { level: 10 }])
  expect(bubbleSort('3,1,2' as never)).toBe('array is not an Array!')
})

it('names the open page with a query', () => {
  location.hash = '#/admin/shop/detail?id=1'
  expect(getMiniAppUrl({ id: 2 })).toBe('admin/shop/detail?id=2')
  expect(getMiniAppUrl({}, true)).toMatch(/^http.*\/#\/admin\/shop\/detail$/)
  // Without a route there is no page to name, hence false.
  location.hash = ''
  expect(getMiniAppUrl()).toBe(false)
})

it('counts whole kilometres and the fee beyond the first ones', () => {
  const kunming = { lat: 25.04, lng: 102.71 }
  const chenggong = { latitude: '24.88', longitude: '102.80' }
  const fee = { first: 3, add: 2 }
  expect(calcDistance(kunming, chenggong, fee, true)).toBe(19)
  // 19 whole kilometres less the first 3 leave 16, at 2 each.
  expect(calcDistance(kunming, chenggong, fee)).toBe(32)
  expect(calcDistance(kunming, kunming, fee)).toBe(0)
  // A missing longitude gives 0, the same as no fee.
  expect(calcDistance(kunming, { lat: 25 }, fee)).toBe(0)
})

it('knows the short name of a role', () => {
  // The role list holds a longer text for the first of these, so it is matched separately; an
  // unknown role gives undefined.
  expect(['项目经理', '设计师', '花艺师'].map(getRoleTypeId)).toEqual([4, 3, undefined])
})

it('uploads pictures under the field names of the backend', async () => {
  const upload = vi.mocked(merchantApi.uploadPic as Endpoint)
  upload.mockResolvedValue({ code: 1, msg: '', status: 'success', data: { image_url: ['b', 'a'] } })
  expect(await upLoadImg([])).toEqual([])
  // This has to come before the real uploads, since the mock counts calls across the whole test.
  expect(upload).not.toHaveBeenCalled()
  // The reply lists the addresses in reverse, and the helper turns them round in a copy.
  expect(await upLoadImg(['1', '2'])).toEqual(['a', 'b'])
  await upLoadImg(['1'])
  // Several pictures go as a list, a single one as a bare object.
  expect(upload.mock.calls.map(([sent]) => sent?.file)).toEqual([
    [{ content: '1' }, { content: '2' }],
    { content: '1' },
  ])
})
