import { platformText } from '../../src/records/order'
import type { Quote } from '../../src/records/quote'
import type { PlatformStore } from '../../src/records/shipping'
import { calcDistanceFn } from '../../src/utils/distance'
import { yuan } from '../../src/utils/money'
import { found } from '../lists'
import { refuse } from '../on'
import { type ShopBooks, stored } from '../shop'

interface Tariff {
  type: string
  logo: string
  /** Yuan for the first three kilometres, and for each one more. */
  start: number
  more: number
  /** How far it rides. */
  reach: number
}

const tariffs: Record<string, Tariff> = {
  dada: { type: '约45分钟送达', logo: '📦', start: 7.5, more: 2, reach: 20 },
  shunfeng: { type: '约40分钟送达', logo: '🚚', start: 11, more: 2.5, reach: 25 },
  shansong: { type: '专人直送', logo: '⚡', start: 16, more: 3, reach: 60 },
  uu: { type: '约60分钟送达', logo: '🛵', start: 8.8, more: 2.2, reach: 15 },
  didi: { type: '约50分钟送达', logo: '🚗', start: 9, more: 2.2, reach: 20 },
  huolala: { type: '适合大件', logo: '🚛', start: 19, more: 2.8, reach: 40 },
  fengniao: { type: '约50分钟送达', logo: '🍜', start: 7, more: 2.4, reach: 6 },
}

/** A shop's account with a delivery platform, from which its rides are paid. */
interface Account {
  platform: string
  authorized: boolean
  /** In fen. */
  balance: number
  /** The shop's own store there; 0 while none is bound. */
  storeId: number
}

export const accounts = stored('platformAccounts', (): Account[] => [])

/** The account that may be used now. */
export function accountOf(shop: ShopBooks, platform: string | undefined): Account {
  const account = accounts(shop).find((one) => one.platform === platform && one.authorized)
  return account ?? refuse(`${platformText(platform ?? '')}还没有授权`)
}

export const isPlatform = (platform = ''): platform is string => Object.hasOwn(tariffs, platform)

/** The shop lets a platform deliver for it. Here it gives a little money to begin with. */
export function authorize(shop: ShopBooks, platform: string) {
  const known = accounts(shop).find((one) => one.platform === platform)
  if (known) known.authorized = true
  else accounts(shop).push({ platform, authorized: true, balance: 20_000, storeId: 0 })
}

export const platformList = (shop: ShopBooks) =>
  accounts(shop).map(({ platform, authorized, balance }) => ({
    id: platform,
    name: platformText(platform),
    logo: tariffs[platform]!.logo,
    is_authorized: authorized,
    access_type: '商家自有账号',
    balance: yuan(balance / 100),
  }))

/** Only one platform asks which of its stores the shop is. */
const needsStore = 'fengniao'

export function platformStores(shop: ShopBooks, platform: string | undefined): PlatformStore[] {
  if (platform !== needsStore) return []
  const { storeId } = accountOf(shop, platform)
  const { merchantName, shopName, fullAddress, city } = shop.info
  const store = (number: number, name: string, address: string, status: number) => {
    const id = shop.id * 1000 + number
    return { id, name: `${merchantName}（${name}）`, address, status, bindStatus: id === storeId ? 1 : 0 }
  }
  return [
    store(1, shopName, fullAddress, 20),
    store(2, '花市仓库', `${city}花卉市场3号门`, 20),
    store(3, '新店筹备', `${city}高新路88号`, 10),
    store(4, '旧店', `${city}解放路12号`, 50),
  ]
}

export function bindStore(shop: ShopBooks, platform: string | undefined, id: unknown) {
  const account = accountOf(shop, platform)
  const store = found(platformStores(shop, platform), id, '门店不存在')
  if (account.storeId && account.storeId !== store.id) refuse('已绑定其他门店，请先取消绑定')
  if (store.status !== 20) refuse('该门店状态异常，不能绑定')
  account.storeId = store.id
}

export function unbindStore(shop: ShopBooks, platform: string | undefined, id: unknown) {
  const account = accountOf(shop, platform)
  if (account.storeId === Number(id)) account.storeId = 0
}

interface Place {
  lat: string
  long: string
}

/** What a ride costs: so much for the first three kilometres, and so much for each one more. */
export const rideFee = (start: number, more: number, distance: number): number =>
  yuan(start + more * Math.max(0, Math.ceil(distance - 3)))

export const noPrice = '暂无报价'

/** Where a shop's runners start. A new branch's address was typed: it lies nowhere until one is picked on the map. */
export function startOf({ info }: ShopBooks): [lat: number, long: number] {
  const [lat, long] = [Number(info.lat), Number(info.long)]
  return lat && long ? [lat, long] : refuse('门店还没有地图位置，请到“修改门店”重新选择所在地址')
}

/** What the platforms that the shop has authorised ask for a ride now. */
export function quotes(shop: ShopBooks, to: Place, weight: number): Quote[] {
  if (!Number(to.lat) || !Number(to.long)) refuse('客户地址不完善，无法获取运力')
  const distance = calcDistanceFn(...startOf(shop), Number(to.lat), Number(to.long))
  const heavy = Math.max(0, Math.ceil(weight) - 5)
  const open = accounts(shop).filter(({ authorized }) => authorized)
  return Object.entries(tariffs).flatMap(([platform, { type, start, more, reach }]) => {
    const account = open.find((one) => one.platform === platform)
    if (!account) return []
    const price = Math.round(100 * rideFee(start + heavy, more, distance))
    return {
      en_name: platform,
      name: platformText(platform),
      type,
      price: platform === needsStore && !account.storeId ? noPrice : price,
      distance: Math.round(distance * 1000),
      isAble: distance <= reach,
    }
  })
}
