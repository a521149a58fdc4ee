import { ref } from 'vue'
import { adminApi2 } from '@/api/admin'
import type { Reply } from '@/api/endpoint'
import { merchantApi } from '@/api/merchant'
import type { Login } from '@/records/shop'
import { closeDialogs, toast } from '@/platform/dialogs'
import { storage } from '@/platform/storage'
import { useLoginStore } from '@/stores/login'
import { useUserStore } from '@/stores/user'
import { isEmpty } from '@/utils/check'
import { isQuiet, quietly } from './client'
import { emit, follow } from './events'
import { livePages, openPage, topPage } from './pageStack'
import { isUnanswered } from './useRetry'

const loginPage = '/admin/home/login'

export const isLogin = (): boolean => storage.get('token') !== ''

export const getCheckLogin = async () => isLogin()

/** Loads the dictionaries and the current shop; pages read them later or follow their change. */
export async function loadConsole(token = storage.get('token')) {
  const { data } = await adminApi2.getDictionaries({ token })
  const login = useLoginStore()
  login.setDictionariesInfo({ ...data.dict, ...data })
  login.setMyShopInfo({ ...data.shop, ...data })
}

/** The shop's record, for whoever can't do without it: it follows a login by itself, and may still be on its way, or lost. */
export async function knownShop() {
  const login = useLoginStore()
  if (isEmpty(login.myShopInfo)) await loadConsole()
  return login.myShopInfo
}

/** Pay ways, carriers, the user's shops and the current one got lost on the way. */
let consoleLost = false
let again: ReturnType<typeof setTimeout> | undefined
let wait = 2000

/** As on the pages, what got no answer is asked for again by itself; what was refused, when a page next shows. */
function askAgain(reason: unknown) {
  if (isUnanswered(reason)) again = setTimeout(() => quietly(loginByToken), wait)
  wait = Math.min(2 * wait, 60_000)
}

function askConsole() {
  consoleLost = false
  void Promise.all([loadConsole(), useUserStore().setUserShopAll()]).catch((reason) => {
    consoleLost = true
    askAgain(reason)
  })
}

/** Takes over a login from its reply: the store, the shop's records and everything that follows a login. */
export function commitLogin({ data }: Reply, auto: 0 | 1 = 0) {
  shownTo = data.admin?.id
  enterShop(data.admin?.currentShopId)
  askConsole()
  useLoginStore().setLoginInfo({ ...data.admin, ...data })
  emit('login', auto)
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
export function signIn(reply: Reply<Login>, page: { setTitle(title: string): void }): boolean {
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
  void useUserStore()
    .getShopInfo(true)
    .then((shop) => shop?.name && page.setTitle(shop.name))
  return true
}

let loggingIn: Promise<void> | undefined
/** The stored login could not be taken up: whatever asks for one waits. */
export const cutOff = ref(false)

async function takeUpLogin() {
  const token = storage.get('token')
  try {
    const reply = await merchantApi.hasTokenAutoLogin()
    // Somebody else may have signed in meanwhile.
    if (token === storage.get('token')) commitLogin(reply, 1)
  } catch (reason) {
    askAgain(reason)
  }
  cutOff.value = isLogin() && !useLoginStore().isSignedIn
}

/** Signs in again by the stored token, once for all pages that wait for it. */
export function loginByToken(): Promise<void> {
  if (useLoginStore().isSignedIn || !isLogin()) {
    if (consoleLost) askConsole()
    return Promise.resolve()
  }
  if (!isQuiet()) cutOff.value = false
  clearTimeout(again)
  loggingIn ??= takeUpLogin().finally(() => (loggingIn = undefined))
  return loggingIn
}
addEventListener('online', () => void loginByToken())

// Nothing of an ended login stays in memory, and the sign-in page opens once.
follow('loginEnded', () => {
  closeDialogs()
  // Its answer has just said so, and never comes.
  loggingIn = undefined
  // Nor does that of what was being booked, for which nobody may leave.
  for (const page of livePages.value) page.isBooking = false
  useLoginStore().$reset()
  useUserStore().$reset()
  if (topPage.value?.row.path !== loginPage) void openPage(loginPage)
})

/** Keys that wait for their shop: lists of chosen goods, with the texts, colours and unanswered tries beside them. */
export const begun = /^(selectList|form_|xj|ghsColorItem|countRead_|requestId_)/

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
