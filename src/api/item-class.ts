import { get, post } from './endpoint'

export const itemClassApi = {
  getList: get('/item-class/list'),
  addClass: post('/item-class/add'),
  updateClass: post('/item-class/update'),
  getAllItemClass: get('/item-class/all'),
  getMenu: get('/item-class/get-menu'),
  delClass: get('/item-class/delete'),
}
