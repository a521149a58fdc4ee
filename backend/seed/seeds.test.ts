// @vitest-environment node
import { expect, it } from 'vitest'
import type { PageRow } from '../../src/app/pages'
import { state } from '../shop'
import { openShops } from '../testing'
import { openings } from './seeds'

/**
 * Eager loading gives the modules themselves instead of functions that load them, so the paths can
 * be read right away.
 */
const rooms = import.meta.glob<{ pages: PageRow[] }>('../../src/features/*/pages.ts', { eager: true })
/** So that a change in any of them runs this test. */
export const seeds = import.meta.glob('./rooms/*.ts')
const paths = Object.values(rooms).flatMap(({ pages }) => pages.map(({ path }) => path))

// Openings calls every registered query for the first shop, so one that reads the id of a missing
// record throws and fails the test as well. Comparing with an empty list makes a failure name the
// pages concerned.
it('knows for pages that exist which record opens them', async () => {
  await openShops()
  const known = openings(state.shops[0]!)
  expect(Object.keys(known).filter((path) => !paths.includes(path))).toEqual([])
  // An empty query would open the page without a record.
  expect(Object.keys(known).filter((path) => !known[path])).toEqual([])
  expect(known['/admin/order/detail']).toMatch(/^\?id=\d+$/)
})
