import { adminApi } from '@/api/admin'
import { CallFailure } from '@/api/endpoint'
import { merchantApi } from '@/api/merchant'
import { storage } from '@/platform/storage'
import { useLoginStore } from '@/stores/login'
import { useUserStore } from '@/stores/user'
import { emit } from './events'
import { workbench } from './pages'
import { rewind } from './pageStack'
import { begun } from './session'
import { leaveTries, leftKey } from './tries'

/** Kept from one shop to the next: the login, what is the phone's or its owner's own, and who invited them. */
const outliveShops = new Set(
  (
    'token account shopId deviceId privacyAgreed manualLogout currentMiniOpenId recent_cities last_sms_sent_time_login_hd ' +
    'harmony-refuse-permission hdApp_calculator_customDiscountZhe ' +
    `pendingGhsInvite ghsCgInviteTs ghsCgScene ghsCgOption ${leftKey}`
  ).split(' '),
)

/** Figures and hand-overs go. */
export function forgetShop() {
  storage.remove(...storage.keys().filter((key) => !outliveShops.has(key) && !begun.test(key)))
}

/** Nothing that the pages hold may outlive a login or a shop, so the whole program is loaded again. */
export async function startAnew(url: string) {
  emit('restart')
  await rewind()
  // The router takes the address that it leads back to from its own record.
  history.replaceState({ ...history.state, current: url }, '', `#${url}`)
  location.reload()
}

/** Starts the app anew at a page, after signing out, leaving a shop or switching to another one. */
export async function restartApp(url: string) {
  forgetShop()
  await startAnew(url)
}

/**
 * Another window of this browser may sign in as somebody else, sign out or switch shops: this one must not go on. What
 * the phone keeps is both windows' own; whoever changes the shop has emptied it already.
 */
export function followOtherWindows() {
  function follow({ key }: StorageEvent) {
    if (key !== 'token' && key !== 'shopId') return
    removeEventListener('storage', follow)
    void startAnew(workbench)
  }
  addEventListener('storage', follow)
}

/** Ends the login at the backend first; only then everything that the shop left in this browser goes. */
export async function signOut() {
  const token = storage.get('token')
  /** Somebody has signed in since, as the answer took so long: their login stays. */
  const isOver = () => !['', token].includes(storage.get('token'))
  const end = () => adminApi.clearLogin({ deviceId: storage.get('deviceId') }, { loading: true })
  try {
    await end()
  } catch {
    // Were only the answer lost, the pages would stay open for whoever takes the phone next.
    if (!isOver()) await end()
  }
  if (isOver()) return
  leaveTries()
  storage.remove(...storage.keys().filter((key) => !['deviceId', 'privacyAgreed', leftKey].includes(key)))
  storage.set('manualLogout', '1')
  useLoginStore().$reset()
  useUserStore().$reset()
  await restartApp(workbench)
}

/**
 * For calls that take the login to another shop, `toggleShop(…).catch(unlessMoved)`: when only the answer is lost, the
 * pages would go on showing one shop and booking in the other.
 */
export async function unlessMoved(reason: unknown): Promise<void> {
  if (!(reason instanceof CallFailure) || reason.code !== undefined) throw reason
  const { data } = await merchantApi.hasTokenAutoLogin()
  if (data.shopId === useLoginStore().loginInfo.shopId) throw reason
}
