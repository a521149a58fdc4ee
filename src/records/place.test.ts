/*
 * Checks that both forms of a map place give the same trimmed texts.
 */
import { expect, it } from 'vitest'
import { readPlace } from './place'

// A coordinate of 0 must survive as '0', and splitting an empty location leaves latitude
// undefined, which reads as ''.
it.each([
  [
    { title: '会展中心', location: { lat: 30.2, lng: 120.1 } },
    { name: '会展中心', longitude: '120.1', latitude: '30.2' },
  ],
  [
    { name: '会展中心', location: '120.1, 30.2' },
    { name: '会展中心', longitude: '120.1', latitude: '30.2' },
  ],
  [
    { name: '小店', location: { longitude: 0, latitude: '' } },
    { name: '小店', longitude: '0', latitude: '' },
  ],
  [
    { name: '小店', location: '' },
    { name: '小店', longitude: '', latitude: '' },
  ],
  [{}, { name: '', longitude: '', latitude: '' }],
])('reads %j', (entry, read) => expect(readPlace(entry)).toEqual(read))
