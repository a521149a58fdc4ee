import { get, post } from './endpoint'

export const addressApi = {
  getDetail: get('/address/detail'),
  delAddress: get('/address/del'),
  getAddressList: get('/address/list'),
  addAddress: post('/address/add'),
  updateAddress: post('/address/update'),
}
