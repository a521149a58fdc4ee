/*
 * Makes the accounts, staff records and shops that the demo starts from. `accounts` has to run
 * first, because `shops` takes its owner, assistant and buyer from that list by position.
 * `shopInfo` and `staff` fill in usual values, let the caller's own fields win, and hand the
 * result to `openBooks`, which yields the books of a shop.
 */
import type { Shop, Staff } from '../../src/records/shop'
import { hashPassword } from '../people/passwords'
import { newShopInfo } from '../people/shops'
import { newStaff, ownerOf } from '../people/staff'
import { openBooks, type Account, type ShopBooks } from '../shop'
import { daysAgo } from './random'

export const demoPassword = 'petalyst'

const account = (id: number, name: string, mobile: string, currentShopId: number, password: string): Account => ({
  id,
  name,
  mobile,
  avatar: '',
  currentShopId,
  password,
  payPassword: '',
})

export function accounts(): Account[] {
  // Hashing is slow on purpose, and every test opens the demo shops anew.
  const password = hashPassword(demoPassword)
  // The order is a contract with `shops`, which reads the first three as owner, assistant and
  // buyer. New accounts belong at the end.
  return [
    account(1, '林晓月', '13800000001', 1, password),
    account(2, '陈小美', '13800000002', 1, password),
    account(3, '周子涵', '13800000003', 3, password),
    account(4, '吴建国', '13800000004', 501, password),
  ]
}

/**
 * `given` replaces `ownerOf` as a whole instead of adding to it, so `{ super: 1 }` brings none of
 * the owner's fields along. Lower ids joined earlier: id 1 came 399 days ago, id 4 came 396 days
 * ago.
 */
export const staff = (id: number, who: Account, given: Partial<Staff> = ownerOf): Staff =>
  newStaff(who, { id, addTime: daysAgo(400 - id, 9, 0), ...given })

/**
 * Shop 2 shares merchant 1 with the first shop and is not its default.
 */
export const shopInfo = (id: number, merchantName: string, shopName: string, own: Partial<Shop>): Shop =>
  newShopInfo(id, {
    merchantId: id === 2 ? 1 : id,
    merchantName,
    shopName,
    avatar: '/static/goods/rose.webp',
    mobile: '13800000001',
    province: '浙江省',
    city: '杭州市',
    dist: '西湖区',
    address: '文三路花鸟市场',
    floor: 'A区12号',
    showAddress: '文三路478号',
    fullAddress: '浙江省杭州市西湖区文三路478号文三路花鸟市场A区12号',
    lat: '30.276800',
    long: '120.129500',
    default: id === 2 ? 0 : 1,
    openStartTime: '08:30',
    openEndTime: '21:00',
    meetNum: 10,
    meetAmount: 300,
    cutAmount: 20,
    openIntraCity: 1,
    hcFreeKm: 2,
    hcMap: [{ num: 5, price: 200, distance: 5 }],
    hsFreeKm: 3,
    hsAddFee: 2,
    ...own,
  })

/** Two shops of one florist, and a small one that only buys. */
export function shops([owner, assistant, buyer]: Account[]): ShopBooks[] {
  return [
    openBooks(shopInfo(1, '花漾时光', '首店', {}), [staff(1, owner!), staff(2, assistant!, { super: 1 })]),
    openBooks(
      shopInfo(2, '花漾时光', '滨江店', {
        dist: '滨江区',
        address: '星光大道',
        floor: '1层106',
        showAddress: '江南大道228号',
        fullAddress: '浙江省杭州市滨江区江南大道228号星光大道1层106',
        lat: '30.207400',
        long: '120.211900',
      }),
      [staff(3, owner!)],
    ),
    openBooks(shopInfo(3, '子涵花艺工作室', '首店', { onlyCg: 1, mobile: '13800000003' }), [staff(4, buyer!)]),
  ]
}
