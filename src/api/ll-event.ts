import { get, post } from './endpoint'

export const llEventApi = {
  getUserList: get('/ll-user/list'),
  getEventList: get('/ll-event/list'),
  addEvent: post('/ll-event/add'),
  getUserDetail: get('/ll-user/detail'),
  getEventDetail: get('/ll-event/detail'),
  addMobile: post('/ll-event/add-mobile'),
  addWx: post('/ll-event/add-wx'),
  addNo: post('/ll-event/add-no'),
}
