/*
 * Opens the books of the wholesalers, each with its place on the map and with staff taken from the
 * accounts that are currently in that shop. The result is one set of books per row of the table,
 * otherwise empty.
 */
import type { Shop } from '../../src/records/shop'
import { openBooks, type Account, type ShopBooks } from '../shop'
import { shopInfo, staff } from './people'
import { pictureOf } from './pictures'

/** From next door to the other end of the country. */
const wholesalers: [id: number, name: string, place: Partial<Shop>][] = [
  [501, '云上鲜花批发', { address: '花鸟市场B区1号', lat: '30.278900', long: '120.131800' }],
  [
    502,
    '斗南直采',
    {
      province: '云南省',
      city: '昆明市',
      dist: '呈贡区',
      address: '斗南花卉市场',
      lat: '24.905800',
      long: '102.796500',
    },
  ],
  [503, '城南绿植批发', { dist: '上城区', address: '城南花卉基地6棚', lat: '30.211300', long: '120.175900' }],
  [
    504,
    '江南进口花材与永生花资材包装用品一站式批发中心',
    { dist: '拱墅区', address: '石桥路花卉城3楼', lat: '30.346500', long: '120.181200' },
  ],
  [505, '钱塘鲜切花基地', { dist: '钱塘区', address: '江东大道花卉基地', lat: '30.297100', long: '120.142200' }],
  [506, '良渚玫瑰园', { dist: '余杭区', address: '良渚街道花田路18号', lat: '30.371200', long: '120.031500' }],
]

/** The wholesalers' own shops: their stock is what their customers see in the storefront. */
export const wholesaleShops = (accounts: Account[]): ShopBooks[] =>
  wholesalers.map(([id, name, place]) => {
    // The place is spread last, so that whatever a row gives wins over the values before it.
    const own = { pfShopId: id, mobile: `13900000${id}`, avatar: pictureOf(name), floor: '', showAddress: '', ...place }
    // The first shopInfo call is only there to learn the parts of the address with its defaults
    // filled in, as a row such as 501 gives no province or city. The second call gets them joined:
    // for 502 that is 云南省昆明市呈贡区斗南花卉市场.
    const { province, city, dist, address } = shopInfo(id, name, '首店', own)
    // A wholesaler that no account is in opens with an empty staff list.
    const owners = accounts.filter(({ currentShopId }) => currentShopId === id)
    return openBooks(
      shopInfo(id, name, '首店', { ...own, fullAddress: `${province}${city}${dist}${address}` }),
      owners.map((owner) => staff(owner.id + 1, owner)),
    )
  })
