import type { Supplier } from '../../src/records/supplier'
import type { ShopBooks } from '../shop'
import { newSupplier } from '../people/suppliers'
import { openBooks, shopInfo } from './people'
import { pictureOf } from './pictures'

interface Wholesaler {
  shopId: number
  name: string
  mobile: string
  place: string
  /** What sets it apart from the ordinary wholesaler round the corner. */
  own: Partial<Supplier>
}

/** One of every kind that the purchase pages tell apart. */
const wholesalers: Wholesaler[] = [
  {
    shopId: 501,
    name: '云上鲜花批发',
    mobile: '13900000501',
    place: '花鸟市场B区1号',
    own: { balance: 1280.5, distance: 320 },
  },
  {
    shopId: 502,
    name: '斗南直采',
    mobile: '13900000502',
    place: '昆明市呈贡区斗南花卉市场',
    own: {
      pfLevel: 1,
      openKmCg: 1,
      presell: 1,
      openIntraCity: 0,
      needAddPackFreight: 1,
      kmPackCost: [
        { num: 10, amount: 10 },
        { num: 30, amount: 20 },
      ],
      transCost: [
        { sign: 0, perKiloCost: 3 },
        { sign: 1, perKiloCost: 6 },
        {
          sign: 2,
          option: [
            { num: 20, amount: 60 },
            { num: 60, amount: 140 },
          ],
        },
        { sign: 3, perKiloCost: 8 },
        { sign: 4, perKiloCost: 1 },
      ],
    },
  },
  {
    shopId: 503,
    name: '城南绿植批发',
    mobile: '13900000503',
    place: '城南花卉基地6棚',
    own: {
      useNewShMethod: 1,
      distance: 8600,
      balance: -436,
      cutStyle: 1,
      cutAmount: 0.9,
      meetNum: 20,
      meetAmount: 500,
    },
  },
  {
    shopId: 504,
    name: '江南进口花材与永生花资材包装用品一站式批发中心',
    mobile: '13900000504',
    place: '石桥路花卉城3楼',
    own: { isOpen: 0, distance: 12400 },
  },
  {
    shopId: 505,
    name: '钱塘鲜切花基地',
    mobile: '13900000505',
    place: '钱塘区江东大道花卉基地',
    own: { distance: 2600 },
  },
]

/** This one is only found by an invitation or by searching the neighbourhood. */
const unknownShopId = 505

/** How a shop knows a wholesaler where it buys. */
function supplierFrom(id: number, { shopId, name, mobile, place, own }: Wholesaler): Supplier {
  const avatar = pictureOf(name)
  return newSupplier(id, {
    shopId,
    name,
    avatar,
    smallAvatar: avatar,
    telephone: mobile,
    fullAddress: place,
    shopAdminId: shopId * 10 + 1,
    ...own,
  })
}

/** The wholesalers' own shops: their stock is what their customers see in the storefront. */
export const wholesaleShops = (): ShopBooks[] =>
  wholesalers.map(({ shopId, name, mobile, place }) =>
    openBooks(shopInfo(shopId, name, '首店', { pfShopId: shopId, mobile, fullAddress: place, address: place })),
  )

/** Where a shop buys: at every wholesaler, and at a stall in the market that has no shop in the app. Numbered from `first`. */
export const suppliers = (first: number): Supplier[] => [
  ...wholesalers.filter(({ shopId }) => shopId !== unknownShopId).map((one, index) => supplierFrom(first + index, one)),
  newSupplier(first + 8, { name: '早市老周', telephone: '13900000509', live: 0, balance: -85 }),
]
