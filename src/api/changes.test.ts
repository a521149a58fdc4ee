/*
 * Guards `changes` against misspelt or outdated areas: each must belong to at least one endpoint
 * that is declared as changing something.
 */
import { expect, it } from 'vitest'
import * as map from '.'
import { changes } from './changes'

it('names areas of the backend that change something', () => {
  const endpoints = Object.values(map).flatMap((api) => Object.values(api)) as { path?: string; reads?: boolean }[]
  // A path starts with a slash, so the part at index 0 is empty: '/cash/apply' gives 'cash' at
  // index 1.
  const changing = new Set(endpoints.filter(({ reads }) => reads === false).map(({ path }) => path?.split('/')[1]))
  // Comparing the leftovers with an empty list makes a failure print the areas that don't match.
  expect([...new Set(Object.values(changes).flat())].filter((area) => !changing.has(area))).toEqual([])
})
