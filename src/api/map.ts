/*
 * Resolves a place and lists the places near a point.
 */
import type { PlaceEntry } from '../records/place'
import { get } from './endpoint'

export const mapApi = {
  mapResolve: get('/map/resolve'),
  mapNearby: get<{ lat: number; long: number; locationType: string }, { list: PlaceEntry[] }>('/map/nearby'),
}
