import { changeByGet, get, post } from './endpoint'

export const addressApi = {
  getDetail: get('/address/detail'),
  delAddress: changeByGet('/address/del'),
  getAddressList: get('/address/list'),
  addAddress: post('/address/add'),
  updateAddress: post('/address/update'),
}
