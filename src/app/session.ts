import { ref } from 'vue'
import { adminApi, adminApi2 } from '@/api/admin'
import { CallFailure, type Reply } from '@/api/endpoint'
import { merchantApi } from '@/api/merchant'
import type { Login } from '@/records/shop'
import { closeDialogs, toast } from '@/platform/dialogs'
import { storage } from '@/platform/storage'
import { useLoginStore } from '@/stores/login'
import { useUserStore } from '@/stores/user'
import { workbench } from './pages'
import { openPage, rewind, topPage } from './pageStack'
import { leaveTries, leftKey } from './useRequestId'

const loginPage = '/admin/home/login'

/** A step that follows every login: registering the device, its notices, the push socket. */
type AfterLogin = (options: { auto: 0 | 1 }) => unknown
const afterLogin: AfterLogin[] = []
const afterLogout: (() => unknown)[] = []

export function onLogin(follow: AfterLogin) {
  afterLogin.push(follow)
}

export function onLogout(follow: () => unknown) {
  afterLogout.push(follow)
}

export const isLogin = (): boolean => storage.get('token') !== ''

export const getCheckLogin = async () => isLogin()

/** Loads the dictionaries and the current shop; pages read them later or follow their change. */
export async function loadConsole(token = storage.get('token')) {
  const { data } = await adminApi2.getDictionaries({ token })
  const login = useLoginStore()
  login.setDictionariesInfo({ ...data.dict, ...data })
  login.setMyShopInfo({ ...data.shop, ...data })
}

/** Pay ways, carriers and the shop's own record got lost on the way: the next page that shows asks for them again. */
let consoleLost = false

function askConsole() {
  consoleLost = false
  void loadConsole().catch(() => (consoleLost = true))
}

/** Loads anew what the stores hold of the shop and of its owner's others. */
export function reloadShops() {
  const user = useUserStore()
  return Promise.allSettled([loadConsole(), user.initMerchantInfo(), user.getShopInfo(true), user.setUserShopAll()])
}

/** Takes over a login from its reply: the store, the shop's records and everything that follows a login. */
export function commitLogin({ data }: Reply, auto: 0 | 1 = 0) {
  shownTo = data.admin?.id
  enterShop(data.admin?.currentShopId)
  askConsole()
  useLoginStore().setLoginInfo({ ...data.admin, ...data })
  void useUserStore().setUserShopAll()
  for (const follow of afterLogin) {
    // A phone that can't be registered is still signed in.
    void Promise.resolve({ auto }).then(follow).catch(console.error)
  }
}

/** The person whose data the open pages hold. */
let shownTo: number | undefined
let ofOthers = false

/** Whether somebody else, or another shop, has left pages open: whoever has signed in now must not see them. */
export const openPagesAreOfOthers = () => ofOthers

/**
 * Takes over the login that somebody has just asked for. False, with nothing stored, for a phone number without an
 * account.
 */
export function signIn(reply: Reply<Login>): boolean {
  const { token, admin } = reply.data ?? {}
  if (!token || !admin) {
    toast('请先注册')
    return false
  }
  const formerShop = storage.get('shopId')
  ofOthers =
    (shownTo !== undefined && shownTo !== admin.id) || (formerShop !== '' && formerShop !== String(admin.currentShopId))
  storage.set('token', token)
  storage.remove('manualLogout')
  commitLogin(reply)
  // Only the page that has asked takes the shop's name: another one may stand on top when it comes.
  const asking = topPage.value
  void useUserStore()
    .getShopInfo(true)
    .then((shop) => {
      if (shop?.name && asking) asking.title = shop.name
    })
  return true
}

/** Ends the login at the backend first; only then everything that the shop left in this browser goes. */
export async function signOut() {
  await adminApi.clearLogin({ deviceId: storage.get('deviceId') })
  leaveTries()
  storage.remove(...storage.keys().filter((key) => !['deviceId', 'privacyAgreed', leftKey].includes(key)))
  storage.set('manualLogout', '1')
  useLoginStore().$reset()
  useUserStore().$reset()
  await restartApp(workbench)
}

let loggingIn: Promise<void> | undefined
/** The stored login could not be taken up: whatever asks for one waits. */
export const cutOff = ref(false)

/** Signs in again by the stored token, once for all pages that wait for it. */
export function loginByToken(): Promise<void> {
  if (useLoginStore().isSignedIn || !isLogin()) {
    if (consoleLost) askConsole()
    return Promise.resolve()
  }
  cutOff.value = false
  loggingIn ??= merchantApi
    .hasTokenAutoLogin()
    .then((reply) => commitLogin(reply, 1))
    .catch(() => void (cutOff.value = true))
    .finally(() => (loggingIn = undefined))
  return loggingIn
}
addEventListener('online', () => void loginByToken())

/** The backend has ended the login: nothing of it stays in memory, and the sign-in page opens once. */
export function loginEnded() {
  closeDialogs()
  for (const follow of afterLogout) follow()
  useLoginStore().$reset()
  useUserStore().$reset()
  if (topPage.value?.row.path !== loginPage) void openPage(loginPage)
}

/** Kept from one shop to the next: the login, what is the phone's or its owner's own, and who invited them. */
const outliveShops = new Set(
  (
    'token account shopId deviceId privacyAgreed manualLogout currentMiniOpenId recent_cities last_sms_sent_time_login_hd ' +
    'harmony-refuse-permission hdApp_calculator_customDiscountZhe ' +
    `pendingGhsInvite ghsCgInviteTs ghsCgScene ghsCgOption ${leftKey}`
  ).split(' '),
)

/**
 * For calls that take the login to another shop, `toggleShop(…).catch(unlessMoved)`: when only the answer is lost, the
 * pages would go on showing one shop and booking in the other.
 */
export async function unlessMoved(reason: unknown): Promise<void> {
  if (!(reason instanceof CallFailure) || reason.code !== undefined) throw reason
  const { data } = await merchantApi.hasTokenAutoLogin()
  if (data.shopId === useLoginStore().loginInfo.shopId) throw reason
}

/** Keys that wait for their shop: lists of chosen goods, with the texts and colours beside them. */
const begun = /^(selectList|form_|xj|ghsColorItem|countRead_)/

function rename(key: string, name: string) {
  const value = storage.get(key)
  storage.remove(key)
  storage.set(name, value)
}

/** From now on the phone works for this shop. What was begun in another one has that shop's number behind its key. */
export function enterShop(id: unknown) {
  const former = storage.get('shopId')
  storage.set('shopId', String(id))
  if (!former || former === String(id)) return
  for (const key of storage.keys()) if (begun.test(key) && !key.includes('@')) rename(key, `${key}@${former}`)
  for (const key of storage.keys()) if (key.endsWith(`@${id}`)) rename(key, key.split('@')[0]!)
}

/** Figures and hand-overs go. */
export function forgetShop() {
  leaveTries()
  storage.remove(...storage.keys().filter((key) => !outliveShops.has(key) && !begun.test(key)))
}

/** Nothing that the pages hold may outlive a login or a shop, so the whole program is loaded again. */
async function startAnew(url: string) {
  for (const follow of afterLogout) follow()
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
