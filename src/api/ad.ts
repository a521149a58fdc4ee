import { get, post } from './endpoint'

export const adApi = {
  getList: get('/ad/list'),
  getDet: get('/ad/detail'),
  add: post('/ad/add'),
  click: get('/ad/click'),
  update: post('/ad/update'),
  del: get('/ad/delete'),
  sort: get('/ad/sort'),
  updateStatus: get('/ad/update-status'),
}
