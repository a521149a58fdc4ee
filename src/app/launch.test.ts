/*
 * Checks `takeLaunch` against addresses of several shapes: the path and query it reads, and what
 * it leaves in local storage.
 */
import { expect, it } from 'vitest'
import { takeLaunch } from './launch'

it.each([
  ['', '/', {}],
  ['#/admin/home/me', '/admin/home/me', {}],
  ['#/admin/share/index?shopId=12&name=a%26b', '/admin/share/index', { shopId: '12', name: 'a&b' }],
  ['https://shop.example/app/#/common/success?titleType=2', '/common/success', { titleType: '2' }],
  [
    'app.petalyst.florist://pagesPurchase/ghsProduct?scene=sId%253D5',
    '/pagesPurchase/ghsProduct',
    { scene: 'sId%3D5' },
  ],
  ['petalyst://admin/home/me?token=stolen&account=1', '/admin/home/me', {}],
])('reads %s', (address, path, query) => {
  // The last row has nothing to store, so without this it would find the `scene` of the row
  // before.
  localStorage.clear()
  expect(takeLaunch(address)).toMatchObject({ path, query })
  expect(JSON.parse(localStorage.getItem('extraData') ?? '{}').query ?? {}).toEqual(query)
})
