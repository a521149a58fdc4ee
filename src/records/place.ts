/** A province with its cities, or a city with its districts. */
export interface Region {
  id: number | string
  name: string
  children?: Region[]
}

/** A place as the map service gives it, in either of its two forms. */
export interface PlaceEntry {
  title?: string
  name?: string
  address?: string
  province?: string
  city?: string
  district?: string
  /** A record, or the text "longitude,latitude". */
  location?: string | { lng?: Coordinate; longitude?: Coordinate; lat?: Coordinate; latitude?: Coordinate }
}

type Coordinate = number | string

/** What a place is called, and where it lies; coordinates that are missing are empty texts. */
export function readPlace({ title, name, location }: PlaceEntry) {
  const [longitude, latitude] =
    typeof location === 'string'
      ? location.split(',')
      : [location?.lng ?? location?.longitude, location?.lat ?? location?.latitude]
  const text = (part: Coordinate | undefined) => String(part ?? '').trim()
  return { name: title || name || '', longitude: text(longitude), latitude: text(latitude) }
}

/** The door number of an address that may be another one now. One that was typed before there was any stays. */
export const doorAt = (address: string, before: { address: string; floor: string }): string =>
  before.address && before.address !== address ? '' : before.floor
