import { get, post } from './endpoint'

export const pdGoodsApi = {
  getPdGoodsInfo: get('/pd-goods/get-info'),
  getPdGoodsList: get('/pd-goods/list'),
  createGdGoods: post('/pd-goods/create-order'),
}
