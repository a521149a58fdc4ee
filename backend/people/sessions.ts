import { createHash, randomBytes } from 'node:crypto'
import { refuse, type Caller } from '../on'
import { shopById, state, type Account, type ShopBooks } from '../shop'
import { nowText } from '../time'

const tokenKey = (token: string) => createHash('sha256').update(token).digest('hex')

export const accountByMobile = (mobile: string): Account | undefined =>
  state.accounts.find((account) => account.mobile === mobile)

/** The shops where somebody works, in the order in which they were opened. */
export const shopsOf = (account: Account): ShopBooks[] =>
  state.shops.filter((shop) => shop.staff.some((staff) => staff.adminId === account.id && staff.status === 1))

function enter(account: Account, { id, info }: ShopBooks) {
  account.currentShopId = id
  account.lastShops = { ...account.lastShops, [info.merchantId]: id }
}

/** A phone tells its id at every login but the first, whenever its push line opens, and when it signs out. */
export function rememberPhone(account: Account, deviceId = '') {
  const { phones = [] } = account
  if (deviceId && !phones.includes(deviceId)) account.phones = [...phones, deviceId].slice(-20)
}

/** Whose wrong passwords count together: were it all of them, any stranger could lock the owner out. */
export const guesserAt = (mobile: string, deviceId = ''): string =>
  accountByMobile(mobile)?.phones?.includes(deviceId) ? `${mobile} ${deviceId}` : mobile

export function openSession(account: Account, deviceId = ''): string {
  rememberPhone(account, deviceId)
  const shops = shopsOf(account)
  const shop = shops.find(({ id }) => id === account.currentShopId) ?? shops[0]
  if (shop) enter(account, shop)
  const token = randomBytes(24).toString('base64url')
  state.sessions[tokenKey(token)] = {
    accountId: account.id,
    shopId: account.currentShopId,
    deviceId,
    since: nowText(),
  }
  return token
}

export function closeSession(token: string) {
  delete state.sessions[tokenKey(token)]
}

/** Ends every login of an account but the given one, after its password has changed. */
export function closeOtherSessions(account: Account, token: string) {
  const kept = tokenKey(token)
  for (const [key, session] of Object.entries(state.sessions)) {
    if (session.accountId === account.id && key !== kept) delete state.sessions[key]
  }
}

/** Who a token belongs to; nothing for one that is unknown, has ended, or whose owner no longer works there. */
export function findCaller(token: string): Omit<Caller, 'origin' | 'files'> | undefined {
  const session = token ? state.sessions[tokenKey(token)] : undefined
  const account = state.accounts.find(({ id }) => id === session?.accountId)
  const shop = session && shopById(session.shopId)
  const staff = shop?.staff.find(({ adminId, status }) => adminId === account?.id && status === 1)
  return account && shop && staff && { token, account, shop, staff }
}

/** The login goes on in another of the account's shops. */
export function moveSession(token: string, account: Account, shopId: number) {
  const shop = shopsOf(account).find(({ id }) => id === shopId) ?? refuse('您不在这家店')
  state.sessions[tokenKey(token)]!.shopId = shopId
  enter(account, shop)
}
