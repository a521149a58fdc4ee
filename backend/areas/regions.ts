import { applyApi2 } from '../../src/api/apply'
import { expressApi } from '../../src/api/express'
import { merchantApi } from '../../src/api/merchant'
import { shopApi } from '../../src/api/shop'
import type { PlaceEntry } from '../../src/records/place'
import { on, onOpen } from '../on'
import { cities, regionTree } from '../regions'

onOpen(applyApi2.regionTree, () => ({ tree: regionTree }))
on(shopApi.getRegion, () => ({ region: regionTree }))

onOpen(expressApi.getHasMap, (_, { shop }) => ({
  hasMap: 1,
  shop: { province: shop?.info.province ?? '', city: shop?.info.city ?? '' },
}))

/** Places that every town has. There is no map service here, but a search finds something that looks like one. */
const kinds = ['', '小区', '大厦', '购物中心', '写字楼', '广场', '酒店', '地铁站']

/** A point in the same spot for the same text, so that a place does not move from one search to the next. */
function spot(text: string): [number, number] {
  let hash = 7
  for (const character of text) hash = (hash * 31 + character.codePointAt(0)!) % 100_003
  return [hash % 317, hash % 311]
}

export function placesNear(region: string, keyword: string): PlaceEntry[] {
  const districts = cities.find(({ name }) => name === region)?.children ?? []
  const [cityEast, cityNorth] = spot(region)
  // Hangzhou, where the demo shop stands, keeps its true place on the map.
  const [long, lat] = region === '杭州市' ? [120.05, 30.2] : [104 + cityEast / 25, 24 + cityNorth / 25]
  return kinds.map((kind, index) => {
    const name = keyword + kind
    const [east, north] = spot(name)
    const district = districts[(east + index) % districts.length]?.name ?? ''
    return {
      name,
      title: name,
      address: `${district}${['人民路', '中山路', '解放路', '文化路'][north % 4]}${(east % 300) + 1}号`,
      district: `${region}${district}`,
      location: `${(long + east / 2000).toFixed(6)},${(lat + north / 2000).toFixed(6)}`,
    }
  })
}

onOpen(merchantApi.suggestion, ({ region = '', keyword = '' }) => ({
  tips: region && keyword.trim() ? placesNear(region, keyword.trim()) : [],
}))
