import { ghsApi } from '@/api/ghs'
import { storage } from '@/platform/storage'
import { decoded } from '@/utils/query'
import { pageStack, restartAt } from './pageStack'
import { pages, workbench } from './pages'
import type { Page } from './usePage'

/**
 * The wholesale supplier whose code or link brought a florist here. It is remembered for 48 hours, through signing in
 * and registering, until the shop is known to buy from that supplier.
 */
export interface PendingInvite {
  ghsShopId: string | number
  ghsShopAdminId: string | number
  /** 1 when it came from a purchase share link. */
  fromCg: string | number
  source: 'mall_sun_code' | 'ghsCgOption' | 'hd_share' | 'query'
  /** When the context began, in milliseconds. */
  ts: number
}

type Options = Record<string, any>
type Invite = Omit<PendingInvite, 'ts'>

export const storefront = '/pagesPurchase/ghsProduct'

const lifetime = 48 * 3600 * 1000
const pendingKey = 'pendingGhsInvite'
const startKey = 'ghsCgInviteTs'
const sceneKey = 'ghsCgScene'
const optionKey = 'ghsCgOption'

function stored(): PendingInvite | undefined {
  const invite = storage.getJson<PendingInvite>(pendingKey)
  return invite?.ghsShopId ? invite : undefined
}

const startTime = () => Number(storage.get(startKey)) || stored()?.ts || 0
const isOver = (start: number) => start > 0 && Date.now() - start > lifetime

function keep(invite: Invite): PendingInvite {
  const kept = { ...invite, ts: startTime() || Date.now() }
  storage.setJson(pendingKey, kept)
  return kept
}

/** The fields of a QR code's scene, such as "sId%3D12%26gId%3D5". */
export const sceneFields = (scene = ''): Record<string, string | undefined> =>
  Object.fromEntries(
    decoded(scene)
      .split('&')
      .map((pair) => pair.split('=').slice(0, 2)),
  )

function fromScene(scene: string, fromCg: string | number = 0): Invite | undefined {
  const fields = sceneFields(scene)
  const ghsShopId = fields.sId || fields.shopId
  if (!ghsShopId) return undefined
  return { ghsShopId, ghsShopAdminId: fields.gId || fields.ghsShopAdminId || 0, fromCg, source: 'mall_sun_code' }
}

function fromOptions(options: Options): Invite | undefined {
  const { scene, fromCg = 0, ghsShopAdminId } = options
  if (scene) return fromScene(scene, fromCg)
  const ghsShopId = options.shopId || options.sId
  if (!ghsShopId) return ghsShopAdminId ? fromScene(storage.get(sceneKey)) : undefined
  return {
    ghsShopId,
    ghsShopAdminId: ghsShopAdminId || options.gId || 0,
    fromCg,
    source: Number(fromCg) === 1 ? 'hd_share' : 'query',
  }
}

/** Whether page options carry any sign of an invitation. */
export const optionHasInviteContext = (options?: Options): boolean =>
  !!options &&
  (!!(options.scene || options.shopId || options.sId) ||
    Number(options.fromCg) === 1 ||
    Number(options.ghsShopAdminId) > 0 ||
    Number(options.fromGhsId) > 0)

export const clearPendingInvite = () => storage.remove(pendingKey)

export const clearInviteContext = () => storage.remove(pendingKey, startKey, sceneKey, optionKey)

export function expireInviteIfNeeded(): boolean {
  const over = isOver(startTime())
  if (over) clearInviteContext()
  return over
}

export function savePendingInviteFromOption(options: Options): boolean {
  const invite = fromOptions(options)
  if (invite) keep(invite)
  return !!invite
}

/** Remembers the invitation in page options, if there is one. A later one within the lifetime doesn't prolong it. */
export function persistInviteContext(options?: Options): boolean {
  if (!options || !optionHasInviteContext(options)) return false
  expireInviteIfNeeded()
  if (!startTime()) storage.set(startKey, Date.now())
  const saved = savePendingInviteFromOption(options)
  if (options.scene) storage.set(sceneKey, options.scene)
  if (Number(options.fromCg) === 1 && (options.shopId || options.sId)) storage.setJson(optionKey, options)
  return saved
}

export function getPendingInvite(): PendingInvite | undefined {
  if (expireInviteIfNeeded()) return undefined
  const invite = stored()
  if (!invite || !isOver(invite.ts)) return invite
  clearInviteContext()
}

export const hasPendingInvite = (): boolean => getPendingInvite() !== undefined

/** The pending invitation, rebuilt from the link or the scene that it came with when none is stored. */
export function restorePendingInviteFromLegacy(): PendingInvite | undefined {
  const pending = getPendingInvite()
  if (pending) return pending
  const option = storage.getJson<Options>(optionKey)
  const invite: Invite | undefined = option?.shopId
    ? {
        ghsShopId: option.shopId,
        ghsShopAdminId: option.ghsShopAdminId || 0,
        fromCg: option.fromCg || 0,
        source: 'ghsCgOption',
      }
    : fromScene(storage.get(sceneKey))
  return invite && keep(invite)
}

/** The query that opens the inviting supplier's storefront. */
export function getGhsProductQueryFromPending(invite = getPendingInvite()) {
  if (!invite?.ghsShopId) return undefined
  return { shopId: invite.ghsShopId, id: 0, ghsShopAdminId: invite.ghsShopAdminId || 0, fromCg: invite.fromCg || 0 }
}

/** The inviter's fields in a shop's registration. */
export function getRegisterInviteParams(options: Options = {}) {
  const invite = restorePendingInviteFromLegacy()
  return {
    ghsShopAdminId: options.ghsShopAdminId || invite?.ghsShopAdminId || 0,
    hdShopAdminId: options.hdShopAdminId || 0,
    inviteGhsShopId: invite?.ghsShopId || 0,
  }
}

/** Whether to point out the inviting supplier: no longer once the shop buys from it. */
export function refreshPendingInviteState(suppliers: { shopId: string | number }[] = []): boolean {
  const invite = restorePendingInviteFromLegacy()
  if (!invite) return false
  const known = suppliers.some(({ shopId }) => Number(shopId) === Number(invite.ghsShopId))
  if (known) clearInviteContext()
  return !known
}

/** Asking for the supplier makes the shop its customer; the answer says whether it is one. */
async function isBound({ ghsShopId }: PendingInvite): Promise<boolean> {
  const reply = await ghsApi.ghsInfo({ shopId: ghsShopId }, { hideError: true })
  const bound = reply?.code === 1 && Number(reply.data?.id) > 0
  if (bound) clearInviteContext()
  return bound
}

/** After a login: binds the shop to the inviting supplier. Callers go on when it settles, whatever the answer. */
export async function tryBindPendingInvite(tries = 2): Promise<boolean> {
  const invite = storage.get('token') ? restorePendingInviteFromLegacy() : undefined
  if (!invite) return false
  for (let attempt = 1; attempt <= tries; attempt++) {
    if (attempt > 1) await new Promise((next) => setTimeout(next, 1000))
    if (await isBound(invite)) return true
  }
  return false
}

/** The message that invites a shop to buy from a supplier. */
export function buildGhsInviteSharePayload(supplier?: Options) {
  if (!supplier?.shopId) return undefined
  const ghsShopAdminId = supplier.ghsShopAdminId || supplier.shopAdminId || 0
  return {
    title: supplier.name || '批发店采购',
    desc: '',
    path: `pagesPurchase/ghsProduct?shopId=${supplier.shopId}&id=0&ghsShopAdminId=${ghsShopAdminId}&fromCg=1`,
    imageUrl: supplier.shareLogo || supplier.avatar || supplier.smallAvatar || '',
  }
}

/**
 * Leads from the sign-in page on to the inviting supplier's storefront; false, with nothing opened, when the login was for
 * something else.
 */
export async function navigateAfterLogin(page: Page): Promise<boolean> {
  const { fromType, itemId, ghsShopId } = page.option
  const query = getGhsProductQueryFromPending()
  const ownErrand = Number(fromType) === 2 || (itemId && Number(ghsShopId) > 0)
  if (!query || ownErrand) return false
  await tryBindPendingInvite()
  if (!pages.has(storefront)) return false
  // After signing in from there, the user finds the page as it was.
  if (pageStack.value.at(-2)?.row.path === storefront) await page.closeIn(0)
  else await page.leadOn(storefront, query, '登录成功')
  return true
}

/** Back to the page that asked for the login, which finds `backAction` "login"; without one, to the workbench. */
export async function defaultNavigateBack(page: Page) {
  const below = page.below()
  if (!below && page.isOnTop()) return restartAt(workbench)
  if (below) below.backAction = 'login'
  await page.closeIn(0)
}
