import { get, post } from './endpoint'

export const ptItemApi = {
  ptItemList: get('/pt-item/list'),
  getPtItemDetail: get('/pt-item/detail'),
  changeAuth: post('/pt-item/change-auth'),
}
