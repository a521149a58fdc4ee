import type { MaterialClass } from '../records/material'
import { changeByGet, get, post } from './endpoint'

interface ClassMenu {
  class: MaterialClass[]
  /** By id. */
  classIndex: Record<string, MaterialClass>
  defaultClassId: number
}

export const itemClassApi = {
  getList: get('/item-class/list'),
  addClass: post('/item-class/add'),
  updateClass: post('/item-class/update'),
  getAllItemClass: get<void, MaterialClass[]>('/item-class/all'),
  getMenu: get<void, ClassMenu>('/item-class/get-menu'),
  delClass: changeByGet('/item-class/delete'),
}
