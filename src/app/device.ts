import { closeOverlay } from '@/platform/overlay'
import { clearBadge, listenToShell, quitApp } from '@/platform/phone'
import { isNative, system } from '@/platform/shell'
import { useLoginStore } from '@/stores/login'
import { parse } from '@/utils/query'
import { afterAppLoginSuccess } from './deviceRegistration'
import { follow } from './events'
import { persistInviteContext, storefront, tryBindPendingInvite } from './inviteContext'
import { type Launch, takeLaunch } from './launch'
import { pages } from './pages'
import { goBack, openPage, topPage } from './pageStack'
import { listenerFunc, type PermissionTexts } from './permissionExplanation'
import { closePriceSocket, priceSocketFun } from './pushSocket'
import { captureWxConfirmReceiveCallback } from './receiptConfirmation'

const whereabouts = {
  name: '定位',
  explain: '在您主动使用注册填址、查找附近批发店、订单导航等功能时获取位置，用于匹配地址或打开地图',
}
const reading = {
  name: '读取外部存储空间',
  explain: '为了修改个人头像和上传花材图片, 我们需要申请您设备的相机和存储权限',
}

const permissionTexts: PermissionTexts = {
  ACCESS_COARSE_LOCATION: whereabouts,
  ACCESS_FINE_LOCATION: whereabouts,
  CALL_PHONE: { name: '电话', explain: '为了方便联系客服, 我们需要申请您设备的拨打电话权限' },
  CAMERA: { name: '使用摄像头', explain: '为了方便给花材拍照片，上传花材图片等' },
  READ_EXTERNAL_STORAGE: reading,
  WRITE_EXTERNAL_STORAGE: {
    name: '写入外部存储空间',
    explain: '为了保存推广海报和小程序码到手机相册, 我们需要申请您设备的存储权限',
  },
  READ_MEDIA_IMAGES: reading,
  READ_MEDIA_VIDEO: reading,
  READ_MEDIA_AUDIO: reading,
  POST_NOTIFICATIONS: { name: '通知', explain: '为了及时接收订单等重要消息，我们需要申请通知权限' },
}

function shown() {
  void clearBadge()
  if (system === 'android') listenerFunc(permissionTexts)
}

/** A phone that can't be registered is still signed in. */
async function followLogin(auto: 0 | 1) {
  priceSocketFun()
  await afterAppLoginSuccess({ auto })
}

/** The phone's back key closes the page on top; on a tab there is nothing to close but the app. */
function back() {
  if (closeOverlay()) return
  if (topPage.value?.row.tab) void quitApp()
  else goBack()
}

/** A supplier's storefront notes by itself who invited the florist; without one, the invitation is noted here. */
function noteInvitation({ path, query }: Launch) {
  if (path !== storefront || pages.has(path)) return
  persistInviteContext(query)
  void tryBindPendingInvite()
}

function openLink(url: string) {
  const launch = takeLaunch(url)
  captureWxConfirmReceiveCallback(launch)
  noteInvitation(launch)
  if (launch.path !== '/') void openPage(launch.path + parse(launch.query))
}

/** Everything of the phone that can wait until the first page stands. */
export function startDevice(launch: Launch) {
  follow('login', followLogin)
  follow('loginEnded', closePriceSocket)
  follow('restart', closePriceSocket)
  noteInvitation(launch)
  if (useLoginStore().isSignedIn) void followLogin(1)
  shown()
  if (isNative) void listenToShell({ back, show: shown, link: openLink })
}
