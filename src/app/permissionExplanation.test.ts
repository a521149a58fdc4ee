/*
 * Plays the system's part in a permission request and watches the panel, the settings dialog and
 * the stored refusals. `start` loads the module anew and registers it, which puts its listener
 * into `system`. `ask` and `answer` then begin and end a request through that listener, so they
 * work only after `start`.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { confirmModal } from '@/platform/dialogs'
import type { PermissionListener } from '@/platform/permissions'

vi.mock('@/platform/dialogs', () => ({ confirmModal: vi.fn() }))
let system: PermissionListener | undefined
const listen = vi.fn((listener?: PermissionListener) => (system = listener))
// The factory runs when `start` first imports the module, after `listen` has been set; a static
// import of that module would reach it too early.
vi.mock('@/platform/permissions', () => ({ listenToPermissions: listen, openAppSettings: vi.fn() }))

const place = { name: '定位', explain: '用于填写地址' }
const texts = {
  CAMERA: { name: '摄像头', explain: '拍照片' },
  READ: { name: '存储', explain: '上传图片' },
  COARSE: place,
  FINE: place,
}
const shown = () => document.querySelector('.per-modal')?.textContent

/** Starts the listener anew on a phone of this kind. */
async function start(userAgent = 'Android') {
  vi.resetModules()
  // The module tells HarmonyOS apart once, while loading, so the agent has to be in place before
  // the import.
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(userAgent)
  const module = await import('./permissionExplanation')
  module.listenerFunc(texts)
  return module
}

beforeEach(() => {
  vi.clearAllMocks()
  localStorage.clear()
  document.body.innerHTML = ''
})

const ask = (names: string[]) => {
  system!.request(Object.fromEntries(names.map((name) => [name, false])))
  system!.confirm(names)
}
const answer = (names: string[], granted: boolean) =>
  system!.complete(Object.fromEntries(names.map((name) => [name, granted])))

// The permission asked for last comes first in the text, and two that share a text are named once.
it.each([
  [['CAMERA', 'READ'], '存储、摄像头权限使用说明将获取存储、摄像头权限，用于上传图片；拍照片'],
  [['COARSE', 'FINE'], '定位权限使用说明将获取定位权限，用于用于填写地址'],
  [['UNNAMED'], undefined],
])('explains %j while the system asks', async (names, text) => {
  await start()
  ask(names)
  expect(shown()).toBe(text)
  answer(names, false)
  expect(shown()).toBeUndefined()
  expect(confirmModal).not.toHaveBeenCalled()
})

it('leads to the settings when the system no longer asks', async () => {
  await start()
  // Without `confirm` nothing has been explained, which is what makes the refusal lead to the
  // dialog.
  system!.request({ CAMERA: false })
  answer(['CAMERA'], false)
  expect(vi.mocked(confirmModal).mock.calls[0]![0]).toEqual({
    title: '温馨提示',
    content: '开启摄像头权限后，才能拍照片',
    okText: '去设置',
  })
})

it('explains a refused permission once on HarmonyOS, then offers the settings until it is granted', async () => {
  await start('Linux; HarmonyOS')
  ask(['CAMERA'])
  answer(['CAMERA'], false)
  ask(['CAMERA'])
  expect(shown()).toBeUndefined()
  answer(['CAMERA'], false)
  expect(confirmModal).toHaveBeenCalledTimes(1)
  ask(['CAMERA'])
  answer(['CAMERA'], true)
  expect(localStorage.getItem('harmony-refuse-permission')).toBe('[]')
})

it('listens once, however often the app is shown', async () => {
  const { listenerFunc } = await start()
  listenerFunc(texts)
  listenerFunc()
  expect(listen.mock.calls.filter(([listener]) => listener)).toHaveLength(1)
  ask(['CAMERA'])
  answer(['CAMERA'], true)
  // The request is finished, so this call registers again, with no texts left to show.
  listenerFunc({})
  ask(['CAMERA'])
  expect(shown()).toBeUndefined()
})
