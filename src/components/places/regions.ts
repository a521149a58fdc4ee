import type { Region } from '@/records/place'

export interface City {
  provinceCode: number | string
  cityCode: number | string
  provinceName: string
  cityName: string
  label: string
}

/** The region picker's result. */
export interface CityChoice extends City {
  /** Province and city index of the last choice made in the province list. */
  value: [number, number]
}

const latinNames: Record<string, string> = {
  昆明: 'kunming',
  北京: 'beijing',
  上海: 'shanghai',
  广州: 'guangzhou',
  深圳: 'shenzhen',
  杭州: 'hangzhou',
  南京: 'nanjing',
  成都: 'chengdu',
  武汉: 'wuhan',
  西安: 'xian',
  重庆: 'chongqing',
  天津: 'tianjin',
  苏州: 'suzhou',
}

export const cityOf = (province: Region, city: Region, joint = ' '): City => ({
  provinceCode: province.id,
  cityCode: city.id,
  provinceName: province.name,
  cityName: city.name,
  label: province.name + joint + city.name,
})

export const isSameCity = (one: City | undefined, other: City) =>
  one?.provinceCode === other.provinceCode && one.cityCode === other.cityCode

/** Cities whose name, or whose province's name, contains the text, in Chinese or in Latin letters. */
export function searchCities(tree: Region[], text: string): City[] {
  const query = text.toLowerCase()
  const matches = ({ name }: Region) => name.toLowerCase().includes(query) || latinNames[name]?.includes(query)
  return tree.flatMap((province) =>
    (province.children ?? [])
      .filter((city) => matches(province) || matches(city))
      .map((city) => cityOf(province, city)),
  )
}

/** The last three cities chosen, the newest first. */
export const withRecent = (recent: City[], city: City): City[] =>
  [city, ...recent.filter((one) => !isSameCity(one, city))].slice(0, 3)
