/*
 * Runs the city search and the list of recent cities against a small tree of provinces, so each
 * expected result can be worked out by hand.
 */
import { expect, it } from 'vitest'
import type { Region } from '@/records/place'
import { type City, cityOf, searchCities, withRecent } from './regions'

/**
 * 台湾省 has no children: a match on it still finds no city.
 */
const tree: Region[] = [
  { id: 11, name: '北京', children: [{ id: 1101, name: '北京' }] },
  {
    id: 33,
    name: '浙江省',
    children: [
      { id: 3301, name: '杭州' },
      { id: 3302, name: '宁波市' },
    ],
  },
  { id: 71, name: '台湾省' },
]

it.each([
  ['杭', ['杭州']],
  ['HANG', ['杭州']],
  ['ningbo', []],
  ['浙江省', ['杭州', '宁波市']],
  ['北京', ['北京']],
  ['台湾', []],
])('"%s" finds %j', (query, names) => {
  expect(searchCities(tree, query).map(({ cityName }) => cityName)).toEqual(names)
})

it('keeps the last three cities, each once', () => {
  const city = (id: number): City => cityOf(tree[1]!, { id, name: String(id) })
  // After 4 the list is 4, 3, 2 and 1 has dropped out; the second 3 moves to the front.
  const recent = [1, 2, 3, 4, 3].reduce((list, id) => withRecent(list, city(id)), [] as City[])
  expect(recent.map(({ cityCode }) => cityCode)).toEqual([3, 4, 2])
})
