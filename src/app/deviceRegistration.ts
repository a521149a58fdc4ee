import { adminApi } from '@/api/admin'
import { confirmed } from '@/platform/dialogs'
import { type NoticeContent, onNotice, pushClientId } from '@/platform/notices'
import { askPermission, permissionState } from '@/platform/permissions'
import { clearBadge, systemDeviceId } from '@/platform/phone'
import { hasPlugin, system } from '@/platform/shell'
import { storage } from '@/platform/storage'
import { parse } from '@/utils/query'
import { openPage } from './pageStack'

/** After every login the backend learns where this phone's notices go. `auto` 1: nobody typed anything. */
export async function afterAppLoginSuccess({ auto = 0 }: { auto?: 0 | 1 } = {}) {
  await setupAppDeviceId()
  if (auto !== 1) await requestAppNotificationPermission()
  await setupAppPushMessageListener()
  await syncAppPushClientId(auto)
}

const randomId = () =>
  [...crypto.getRandomValues(new Uint8Array(16))].map((byte) => byte.toString(16).padStart(2, '0')).join('')

/** The system's id of this phone, or one that the app makes once and keeps. */
export async function setupAppDeviceId() {
  const id = (await systemDeviceId().catch(() => '')) || storage.get('deviceId') || randomId()
  storage.set('deviceId', id)
}

const mayNotify = async () => (await permissionState('notifications')) === 'granted'

export async function requestAppNotificationPermission() {
  if (!hasPlugin('PushNotifications') || (await mayNotify())) return
  // The sign-in page is about to give way, and a dialog would close with it.
  await new Promise((settled) => setTimeout(settled, 1000))
  const asks =
    system === 'ios' ||
    (await confirmed({
      title: '提示',
      content: '开启通知权限后，可及时接收订单等重要消息',
      okText: '开启',
      cancelText: '暂不',
    }))
  if (asks) await askPermission('notifications').catch(() => false)
}

let listening = false

export async function setupAppPushMessageListener() {
  if (listening) return
  listening = true
  await onNotice(openNotice)
}

/** Opens the page that a notice names. */
export async function openNotice({ payload, params }: NoticeContent) {
  if (!payload?.page) return
  await openPage(`/${payload.page.replace(/^\//, '')}${parse(params ?? payload.params)}`)
  await clearBadge()
}

export async function syncAppPushClientId(auto: 0 | 1 = 0) {
  if (!hasPlugin('PushNotifications') || !(await mayNotify())) return
  const id = await pushClientId()
  if (id) await adminApi.replaceClientId({ id, deviceId: storage.get('deviceId'), auto })
}
