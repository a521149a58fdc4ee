import { get } from './endpoint'

export const wastageApi = {
  wastageList: get('/wastage/list'),
  wastageDetail: get('/wastage/detail'),
}
