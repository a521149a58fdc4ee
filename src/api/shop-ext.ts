import { get, post } from './endpoint'

export const shopExtApi = {
  getGhsXj: get('/shop-ext/get-ghs-xj'),
  updateMtAlone: get('/shop-ext/update-mt-alone'),
  modifyGatherRepeat: get('/shop-ext/modify-gather-repeat'),
  getExtInfo: get('/shop-ext/info'),
  setItem: post('/shop-ext/set-item'),
  getMyExtInfo: get('/shop-ext/my-info'),
  modifyExt: post('/shop-ext/modify-ext'),
}
