import { changeByGet, get, post } from './endpoint'

export const adApi = {
  getList: get('/ad/list'),
  getDet: get('/ad/detail'),
  add: post('/ad/add'),
  click: get('/ad/click'),
  update: post('/ad/update'),
  del: changeByGet('/ad/delete'),
  sort: changeByGet('/ad/sort'),
  updateStatus: changeByGet('/ad/update-status'),
}
