import { areaList } from '@vant/area-data'
import type { Region } from '../src/records/place'

const regions = (list: Record<string, string>) => Object.entries(list).map(([id, name]) => ({ id, name }))

const counties = regions(areaList.county_list)

/** The regions one level down have codes that begin like their parent's. */
export const cities = regions(areaList.city_list).map((city) => ({
  ...city,
  children: counties.filter(({ id }) => id.startsWith(city.id.slice(0, 4))),
}))

/** Provinces with their cities, and those with their counties. */
export const regionTree: Region[] = regions(areaList.province_list).map((province) => ({
  ...province,
  children: cities.filter(({ id }) => id.startsWith(province.id.slice(0, 2))),
}))

/** The regions below one; "1" is the country. */
export const regionsIn = (code: string): Region[] =>
  code === '1' ? regionTree : ([...regionTree, ...cities].find(({ id }) => id === code)?.children ?? [])
