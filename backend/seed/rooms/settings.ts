/*
 * Fills the settings pages with pick-up addresses and freight lines. Shop 1 also gets a device and
 * its contact details, since the early return keeps other shops from those. The address page opens
 * with the first address.
 */
import { logistics } from '../../orders/logistics'
import { addresses } from '../../people/addresses'
import { wholeAddress } from '../../people/customers'
import { devices } from '../../phone/devices'
import { newId } from '../../shop'
import { openWith, seed } from '../seeds'

const places: [address: string, showAddress: string, floor: string, lat: string, long: string, remark: string][] = [
  ['文三路花鸟市场', '文三路478号', 'A区12号', '30.276800', '120.129500', ''],
  ['三墩鲜花冷库', '金蓬街368号', '2号库', '30.334800', '120.086300', '早上5点到8点收货'],
  ['城西婚礼花艺工作室与道具仓库', '古墩路1888号西溪花卉产业园', '6幢一层东门', '30.313500', '120.071400', ''],
]

/**
 * The row comes from map's index, so the first place is the default one. The full address is built
 * with an empty district.
 */
const addressOf = ([address, showAddress, floor, lat, long, remark]: (typeof places)[number], row: number) => {
  const place = { province: '浙江省', city: '杭州市', address, floor }
  const fullAddress = wholeAddress({ ...place, dist: '' })
  return { id: newId(), ...place, showAddress, fullAddress, remark, lat, long, default: row ? 0 : 1 }
}

// No printer is bound, so that the way to its settings is seen.
seed('settings', (shop) => {
  addresses(shop).push(...places.map(addressOf))
  const names = ['安能物流', '壹米滴答', '德邦快运', '杭州至义乌鲜花冷链专线（每天18:00发车）']
  // The first name gets the highest turn: four names give 40, 30, 20 and 10. Ids are simply 1 to
  // 4.
  logistics(shop).push(...names.map((name, row) => ({ id: row + 1, name, inTurn: 10 * (names.length - row) })))
  if (shop.id !== 1) return
  // Merged into what is there, so other fields of the device and of the shop's info stay.
  Object.assign(devices(shop), { lbSn: '8880021537', lbVersion: '2' })
  Object.assign(shop.info, {
    telephone: '0571-88001234',
    telephone2: '13800000001',
    serviceMobile: '0571-88001234',
    introduction: '街角的一家老花店，鲜花每天凌晨从市场拿回来。',
    serviceWx: 'static/images/service-code.svg',
  })
})

openWith({
  '/admin/shop/add': ({ id }) => ({ id }),
  '/admin/shop/downloadCode': ({ id }) => ({ id }),
  '/admin/shop/addressUpdate': (shop) => ({ id: addresses(shop)[0]!.id }),
})
