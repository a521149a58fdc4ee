import type { Shop, ShopForm } from '../../src/records/shop'
import { byPlace } from '../lists'
import { type Caller, countOf, oneOf, listOf, moneyOf, refuse } from '../on'
import { type Account, newId, openBooks, shopById, type ShopBooks, state } from '../shop'
import { emptyCategory } from '../stock/categories'
import { emptyClass } from '../stock/classes'
import { newCustomer, wholeAddress } from './customers'
import { shopsOf } from './sessions'
import { newStaff, ownerOf } from './staff'

/** The shop that a customer has opened by its number; their own where none was named. */
export const shopNamed = <Own>(id: unknown, own: Own): ShopBooks | Own =>
  id ? (shopById(Number(id)) ?? refuse('门店不存在')) : own

/** The record of a shop of which only this is known. */
export const newShopInfo = (id: number, given: Partial<Shop>): Shop => ({
  id,
  merchantId: id,
  merchantName: '',
  shopName: '首店',
  avatar: '',
  mobile: '',
  province: '',
  city: '',
  dist: '',
  address: '',
  floor: '',
  showAddress: '',
  fullAddress: '',
  lat: '0',
  long: '0',
  pfShopId: 0,
  onlyCg: 0,
  reachVip: 0,
  defaultCustomId: 0,
  open: 1,
  openStartTime: '',
  openEndTime: '',
  default: 0,
  join: 0,
  stockModel: 0,
  business: 0,
  telephone: '',
  telephone2: '',
  serviceMobile: '',
  introduction: '',
  img: [],
  superWx: '',
  serviceWx: '',
  meetNum: 0,
  meetAmount: 0,
  cutAmount: 0,
  cutStyle: 0,
  openIntraCity: 0,
  hcFreeKm: 0,
  hcMap: [],
  hsFreeKm: 0,
  hsAddFee: 0,
  ...given,
})

/**
 * Opens a shop, which has nothing of any other one and can bill at once. Whoever opens it for the first time, as a branch
 * or by buying wholesale hands over what its record is to hold.
 */
export function openShop(given: Partial<Shop>, owner: Account): ShopBooks {
  const shop = openBooks(newShopInfo(newId(), given), [newStaff(owner, ownerOf)])
  equip(shop)
  state.shops.push(shop)
  return shop
}

/** Gives a shop what it can't bill without, where that is missing. */
export function equip({ categories, materialClasses, customers, info }: ShopBooks) {
  // What a deleted category or class held goes to the default one.
  if (!categories.some((category) => category.default)) {
    const first = byPlace(categories).find(({ flower }) => flower)
    if (first) first.default = 1
    else categories.push(emptyCategory({ categoryName: '鲜花', flower: 1, inTurn: 100, default: 1 }))
  }
  if (!materialClasses.some(({ isDefault }) => isDefault)) {
    const [first] = byPlace(materialClasses)
    if (first) first.isDefault = 1
    else materialClasses.push(emptyClass({ name: '鲜花', inTurn: 100, isDefault: 1 }))
  }
  if (customers.some(({ id }) => id === info.defaultCustomId)) return
  const stranger = newCustomer(newId(), { name: '散客' })
  customers.push(stranger)
  info.defaultCustomId = stranger.id
}

/** All shops of a business. */
export const branches = ({ info }: ShopBooks): ShopBooks[] =>
  state.shops.filter((shop) => shop.info.merchantId === info.merchantId)

/** A shop where the account works; anybody else's can't be seen or changed. */
export const ownShop = (account: Account, id: unknown): ShopBooks =>
  shopsOf(account).find((shop) => shop.id === Number(id)) ?? refuse('门店不存在')

/** One that the person may go on to, or change from where they are signed in: another branch takes a right. */
export function branchFor({ account, shop }: Pick<Caller, 'account' | 'shop'>, id: unknown): ShopBooks {
  const next = ownShop(account, id)
  // A visit to a shop of their own takes nobody from one branch to the other.
  const lastThere = account.lastShops?.[next.info.merchantId]
  const from = branches(next).includes(shop) ? shop : shopsOf(account).find((one) => one.id === lastThere)
  // Whoever has the right in one branch comes back from the others.
  const own = branches(next).flatMap(({ staff }) => staff.filter(({ adminId }) => adminId === account.id))
  if (from && from !== next && !own.some(({ status, switchShop }) => status && switchShop)) {
    refuse('您没有切换分店的权限')
  }
  return next
}

type Sent = { [Field in keyof ShopForm]?: string }

const timeOfDay = /^([01]\d|2[0-3]):[0-5]\d$/

export function setHours({ info }: ShopBooks, { open, openType, openStartTime = '', openEndTime = '' }: Sent) {
  const custom = openType === '1'
  const ends = openEndTime === '24:00' || timeOfDay.test(openEndTime)
  if (custom && !(timeOfDay.test(openStartTime) && ends)) refuse('请选择营业时间')
  Object.assign(info, {
    open: Number(open === '1'),
    openStartTime: custom ? openStartTime : '',
    openEndTime: custom ? openEndTime : '',
  })
}

const hours = ['open', 'openType', 'openStartTime', 'openEndTime'] as const

/** What a whole order must reach, and what comes off it. */
function setOffer({ info }: ShopBooks, sent: Sent) {
  const cutStyle = oneOf(sent.cutStyle ?? info.cutStyle, [0, 1])
  const negative = '满减优惠数值不能为负数'
  if (Number(sent.meetNum) < 0) refuse(negative)
  const cutAmount = Number(sent.cutAmount ?? info.cutAmount)
  if (cutStyle && !(cutAmount >= 0 && cutAmount < 1)) refuse('折扣请填写 0 到 1 之间的数字，如 95 折填 0.95')
  Object.assign(info, {
    cutStyle,
    meetNum: countOf((sent.meetNum ?? info.meetNum) || 0, '整单满扎数必须为整数'),
    meetAmount: moneyOf(sent.meetAmount ?? info.meetAmount, negative),
    cutAmount: cutStyle ? cutAmount : moneyOf(cutAmount, negative),
  })
}

const texts = [
  'shopName',
  'province',
  'city',
  'dist',
  'address',
  'showAddress',
  'floor',
  'lat',
  'long',
  'telephone',
  'telephone2',
  'serviceMobile',
  'introduction',
  'superWx',
  'serviceWx',
] as const

const addressWithStreet = (info: Shop) => wholeAddress({ ...info, address: info.showAddress + info.address })

/** Takes over what the shop's form has sent. The phone number is not among it: that takes a code of its own. */
export function writeShop(shop: ShopBooks, sent: Sent) {
  const { info } = shop
  const [{ city, showAddress }, before] = [{ ...info }, addressWithStreet(info)]
  for (const field of texts) info[field] = sent[field]?.trim() ?? info[field]
  if (!info.shopName) refuse('请输入名称')
  if (!info.province) refuse('请选择地址')
  if (!info.address) refuse('请填写详细地址')
  // The street of another city has stayed behind.
  if (info.city !== city && info.showAddress === showAddress) info.showAddress = ''
  const address = addressWithStreet(info)
  if (address !== before) info.fullAddress = address
  info.join = oneOf(sent.join ?? info.join, [0, 1])
  info.business = oneOf(sent.business ?? info.business, [0, 1, 2])
  info.stockModel = countOf((sent.stockModel ?? info.stockModel) || 0)
  if (sent.img !== undefined) info.img = listOf<string>(sent.img)
  if (hours.some((field) => sent[field] !== undefined)) {
    const { openStartTime, openEndTime } = info
    setHours(shop, { open: `${info.open}`, openType: openStartTime ? '1' : '0', openStartTime, openEndTime, ...sent })
  }
  setOffer(shop, sent)

  if (sent.default === '1') for (const one of branches(shop)) one.info.default = one === shop ? 1 : 0
  else if (sent.default === '0' && info.default) refuse('请到新的总店里打开总店开关')
}
