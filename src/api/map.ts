import { get } from './endpoint'

export const mapApi = {
  mapResolve: get('/map/resolve'),
  mapNearby: get('/map/nearby'),
}
