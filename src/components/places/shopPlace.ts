import { doorAt, type PlaceEntry, readPlace } from '@/records/place'

/** A place: its name, its street, and its point on the map. */
export interface PlaceFields {
  province: string
  city: string
  dist?: string
  address: string
  floor: string
  showAddress: string
  lat: string
  long: string
}

/** The fields to empty when another city is chosen: the old place isn't in it. */
export const movedTo = (form: PlaceFields, province: string, city: string): Partial<PlaceFields> =>
  province === form.province && city === form.city
    ? {}
    : { province, city, dist: '', address: '', floor: doorAt('', form), showAddress: '', lat: '0', long: '0' }

/** A place that was found on the map, for a form that may have held another one. */
export function fieldsOf(place: PlaceEntry, form: Pick<PlaceFields, 'address' | 'floor'>): Partial<PlaceFields> {
  const { name: address, longitude: long, latitude: lat } = readPlace(place)
  const { address: showAddress = '', district = '' } = place
  // "浙江省杭州市西湖区": the district alone.
  const dist = district.slice(district.indexOf('市') + 1)
  return { address, floor: doorAt(address, form), showAddress, dist, lat, long }
}
