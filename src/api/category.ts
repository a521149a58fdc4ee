import type { Category } from '../records/goods'
import { changeByGet, get, post, readByPost } from './endpoint'

export const categoryApi = {
  getClass: get<{ flower?: string | number }, Category[]>('/category/list'),
  getList: get('/category/goods-list'),
  getClassB: get('/category/list'),
  getClassDetB: get('/category/detail'),
  classAddB: changeByGet('/category/add'),
  classUpdateB: changeByGet('/category/update'),
  changeStatusB: changeByGet('/category/change-status'),
  sort: post('/category/sort'),
  getMenu: readByPost<void, { class: Category[]; classIndex: Record<string, Category> }>('/category/get-menu'),
}
