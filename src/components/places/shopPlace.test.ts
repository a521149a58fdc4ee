/*
 * Compares the fields that a chosen place or another city writes into a form, starting from one
 * that already holds a full address in 杭州市.
 */
import { expect, it } from 'vitest'
import { fieldsOf, movedTo } from './shopPlace'

const form = {
  province: '浙江省',
  city: '杭州市',
  address: '星光大道',
  floor: '1708室',
  showAddress: '',
  lat: '30.2',
  long: '120.2',
}

// What follows the first 市 is kept. Without one, indexOf gives -1, the slice starts at 0 and the
// whole text stays.
it.each([
  ['浙江省杭州市西湖区', '西湖区'],
  ['呈贡区', '呈贡区'],
  [undefined, ''],
])('of the district "%s" the record keeps "%s"', (district, dist) => {
  const found = { name: '星光大道', address: '江南大道228号', location: '120.2119, 30.2074', district }
  expect(fieldsOf(found, form)).toEqual({
    address: '星光大道',
    floor: '1708室',
    showAddress: '江南大道228号',
    dist,
    lat: '30.2074',
    long: '120.2119',
  })
})

it('only another city empties the place', () => {
  // An empty result leaves the form's address and point untouched.
  expect(movedTo(form, '浙江省', '杭州市')).toEqual({})
  expect(movedTo(form, '浙江省', '宁波市')).toMatchObject({
    city: '宁波市',
    address: '',
    floor: '',
    dist: '',
    lat: '0',
    long: '0',
  })
})

it('keeps a door number with its address, and one that was typed before there was any', () => {
  const found = { name: '国贸C座' }
  expect(fieldsOf(found, form).floor).toBe('')
  expect(fieldsOf(found, { ...form, address: '' }).floor).toBe('1708室')
})
