/*
 * Checks what follows a login on an Android phone: whether the user is asked about notices, what
 * is reported to the backend, which device id is kept, and which page a tapped notice opens. The
 * phone's parts are mocks, and `allowed` plays the system's switch, read by `permissionState` and
 * turned on by `askPermission`.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { adminApi } from '@/api/admin'
import { confirmed } from '@/platform/dialogs'
import { onNotice } from '@/platform/notices'
import { askPermission, permissionState } from '@/platform/permissions'
import { systemDeviceId } from '@/platform/phone'
import { afterAppLoginSuccess, openNotice } from './deviceRegistration'
import { openPage } from './pageStack'

vi.mock('@/platform/shell', () => ({ system: 'android', isNative: true, hasPlugin: () => true }))
vi.mock('@/platform/dialogs', () => ({ confirmed: vi.fn() }))
vi.mock('@/platform/notices', () => ({ onNotice: vi.fn(), pushClientId: async () => 'push-7' }))
vi.mock('@/platform/permissions', () => ({ askPermission: vi.fn(), permissionState: vi.fn() }))
vi.mock('@/platform/phone', () => ({ clearBadge: vi.fn(), systemDeviceId: vi.fn(async () => '') }))
vi.mock('./pageStack', () => ({ openPage: vi.fn() }))
/**
 * Spied on rather than mocked as a module, so the rest of `adminApi` stays real.
 */
const report = vi.spyOn(adminApi, 'replaceClientId').mockResolvedValue({ code: 1, data: undefined, msg: '' })

/** The phone's switch for notices, which the system's question may turn on. */
let allowed: boolean
beforeEach(() => {
  vi.clearAllMocks()
  localStorage.clear()
  // Granting in one case would otherwise spare the next one its question.
  allowed = false
  vi.mocked(permissionState).mockImplementation(async () => (allowed ? 'granted' : 'prompt'))
  vi.mocked(askPermission).mockImplementation(async () => (allowed = true))
})

// The columns are `auto`, the user's answer, how often the question is put, and what is reported.
// A login by token asks nothing, and without permission nothing is reported.
it.each([
  ['typed in, allows notices', 0, true, 1, [{ id: 'push-7', deviceId: 'phone', auto: 0 }]],
  ['typed in, wants none', 0, false, 1, []],
  ['signed in by token', 1, true, 0, []],
] as const)('%s', async (_case, auto, agrees, questions, reports) => {
  localStorage.setItem('deviceId', 'phone')
  vi.mocked(confirmed).mockResolvedValue(agrees)
  await afterAppLoginSuccess({ auto })
  expect(confirmed).toHaveBeenCalledTimes(questions)
  expect(report.mock.calls.map(([sent]) => sent)).toEqual(reports)
})

it('keeps the id that it made, until the system gives a better one', async () => {
  const id = async () => {
    await afterAppLoginSuccess({ auto: 1 })
    return localStorage.getItem('deviceId')
  }
  // The mocked system gives an empty id, so the phone makes its own of 32 hex digits and finds it
  // again at the next login.
  const own = await id()
  expect(own).toMatch(/^[0-9a-f]{32}$/)
  expect(await id()).toBe(own)
  vi.mocked(systemDeviceId).mockResolvedValueOnce('of-the-system')
  expect(await id()).toBe('of-the-system')
  // Three logins may attach the listener once at most; it may already have been attached by an
  // earlier test.
  expect(vi.mocked(onNotice).mock.calls.length).toBeLessThan(2)
})

it.each([
  [{ payload: { page: 'admin/order/detail' }, params: { id: 5 } }, '/admin/order/detail?id=5'],
  [{ payload: { page: '/admin/order/detail', params: { name: 'a&b' } } }, '/admin/order/detail?name=a%26b'],
  [{ params: { id: 5 } }, undefined],
])('a tapped notice %j opens %s', async (content, page) => {
  await openNotice(content)
  // Undefined stands for no page opened, as for the notice without a payload. The parameters may
  // lie beside the payload or within it, and a missing leading slash is added.
  expect(vi.mocked(openPage).mock.calls[0]?.[0]).toBe(page)
})
