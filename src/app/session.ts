import { adminApi2 } from '@/api/admin'
import type { Reply } from '@/api/endpoint'
import { merchantApi } from '@/api/merchant'
import { closeDialogs } from '@/platform/dialogs'
import { storage } from '@/platform/storage'
import { useLoginStore } from '@/stores/login'
import { useUserStore } from '@/stores/user'
import { openPage, rewind, topPage } from './pageStack'

const loginPage = '/admin/home/login'

/** What follows every login, beyond the store: the device, its notices, the push socket. */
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

/** Takes over a login from its reply: the store, the shop's records and everything that follows a login. */
export function commitLogin({ data }: Reply, auto: 0 | 1 = 0) {
  const current = data.admin?.currentShopId
  storage.set('shopId', current)
  void loadConsole(storage.get('token')).catch(() => undefined)
  useLoginStore().setLoginInfo({ ...data.admin, ...data })
  void useUserStore()
    .setUserShopAll()
    .catch(() => undefined)
  for (const follow of afterLogin) follow({ auto })
}

let loggingIn: Promise<void> | undefined

/** Signs in again by the stored token, once for all pages that wait for it. */
export function loginByToken(): Promise<void> {
  if (useLoginStore().isSignedIn || !isLogin()) return Promise.resolve()
  loggingIn ??= merchantApi
    .hasTokenAutoLogin()
    .then((reply) => commitLogin(reply, 1))
    .catch(() => undefined)
    .finally(() => (loggingIn = undefined))
  return loggingIn
}

/** The backend has ended the login: nothing of it stays in memory, and the sign-in page opens once. */
export function loginEnded() {
  closeDialogs()
  for (const follow of afterLogout) follow()
  useLoginStore().$reset()
  useUserStore().$reset()
  if (topPage.value?.row.path !== loginPage) void openPage(loginPage)
}

/** Pick lists that carry no shop id: those of job 0 and those of a bare page type. */
const ofOneShop = /^selectList(_.+_target_0|(?!_)(?!.*_ghs_).+)$/

/**
 * Starts the app anew at a page: after signing out, leaving a shop or switching to another one. Nothing cached of
 * the old shop may show in the new one, so the whole program is loaded again.
 */
export async function restartApp(url: string) {
  for (const follow of afterLogout) follow()
  storage.remove(...storage.keys().filter((key) => ofOneShop.test(key)))
  await rewind()
  history.replaceState(history.state, '', `#${url}`)
  location.reload()
}
