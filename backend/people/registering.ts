import type { Registration } from '../../src/records/registration'
import { checkMobile } from '../../src/utils/check'
import { feeWith, orderAt, orderWith } from '../money/memberOrders'
import { refuse } from '../on'
import { isDone, once } from '../once'
import { type Account, newId, type ShopBooks, state } from '../shop'
import { wholeAddress } from './customers'
import { accountByMobile } from './sessions'
import { inviteCode } from './shopInvitations'
import { openShop } from './shops'
import { applying, takeSmsCode } from './smsCodes'
import { addSupplier } from './suppliers'
import { fillWithSamples } from './template'

export type SentForm = { [Field in keyof Registration]?: string }

const ownedBy = (account: Account | undefined): ShopBooks[] =>
  state.shops.filter(({ staff }) => staff.some((one) => one.founder && one.status === 1 && one.adminId === account?.id))

/** The florist who recommends the app: a member of the staff, by the number that posters and links carry. */
export const recommender = (shopAdminId: unknown): ShopBooks | undefined =>
  state.shops.find(({ staff }) => staff.some(({ id, status }) => status === 1 && id === Number(shopAdminId)))

const required: [field: keyof Registration, msg: string][] = [
  ['name', '请填写名称'],
  ['city', '请选择城市'],
  ['address', '请填写地址'],
  ['adminName', '请填写姓名'],
]

function ownerOf({ adminName = '', mobile = '' }: SentForm): Account {
  const known = accountByMobile(mobile)
  if (known) return known
  const name = adminName.trim().slice(0, 20)
  state.accounts.push({ id: newId(), name, mobile, avatar: '', currentShopId: 0, password: '', payPassword: '' })
  return state.accounts.at(-1)!
}

/** Opens a florist's shop, once: the same call that comes again after a lost reply finds the shop that it has opened. */
export function register(sent: SentForm): { account: Account; shop: ShopBooks } {
  const mobile = checkMobile(sent.mobile) ? sent.mobile! : refuse('请输入正确手机号')
  // Only the phone that has sent the code knows both.
  const call = sent.requestId && `${sent.requestId} ${sent.authCode}`
  const known = accountByMobile(mobile)
  const owned = ownedBy(known)
  const opened = owned.find((shop) => isDone({ shop }, call))
  if (known && opened) return { account: known, shop: opened }
  if (owned.length) refuse('该手机号已注册，请直接登录', { data: { hasAccount: 1 } })

  for (const [field, msg] of required) if (!sent[field]?.trim()) refuse(msg)
  takeSmsCode(mobile, applying, sent.authCode || refuse('请填写验证码'))
  const shop = newShop(sent, mobile)
  once({ shop }, call, () => null)
  return { account: accountByMobile(mobile)!, shop }
}

function newShop(sent: SentForm, mobile: string): ShopBooks {
  const owner = ownerOf(sent)
  const text = (field: keyof Registration, most = 100) => (sent[field] ?? '').trim().slice(0, most)
  const place = {
    province: text('province'),
    city: text('city'),
    dist: text('dist'),
    address: text('address'),
    floor: text('floor'),
    showAddress: text('showAddress', 200),
  }
  const [lat, long] = [Number(sent.latitude), Number(sent.longitude)].map((part) => String(part || 0)) as [
    string,
    string,
  ]
  const given = { merchantName: text('name', 30), mobile, ...place, lat, long, onlyCg: 1, default: 1 }
  const shop = openShop({ ...given, fullAddress: wholeAddress(place) }, owner)
  owner.currentShopId = shop.id
  if (sent.genTemplate === '1') fillWithSamples(shop)
  // A link names the wholesaler's shop, or only somebody who works there.
  const wholesaler = Number(sent.inviteGhsShopId) || recommender(sent.ghsShopAdminId)?.id
  if (wholesaler) addSupplier(shop, wholesaler)

  const typed = sent.inviteCode?.trim()
  const friend = recommender(sent.hdShopAdminId)
  orderWith(shop, typed || (friend ? inviteCode(friend) : ''))
  // Who came by a poster has seen the full price; the friend's code is offered before it is paid.
  if (!typed) orderAt(shop, feeWith('', shop).payAmount)
  return shop
}
