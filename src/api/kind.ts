import { get } from './endpoint'

export const kindApi = {
  getKindList: get('/kind/list'),
  getAllKind: get('/kind/get-all-kind'),
}
