import type { Category } from '../records/goods'
import { get, post } from './endpoint'

export const categoryApi = {
  getClass: get<{ flower?: string | number }, Category[]>('/category/list'),
  getList: get('/category/goods-list'),
  getClassB: get('/category/list'),
  getClassDetB: get('/category/detail'),
  classAddB: get('/category/add'),
  classUpdateB: get('/category/update'),
  changeStatusB: get('/category/change-status'),
  sort: post('/category/sort'),
  getMenu: post<void, { class: Category[]; classIndex: Record<string, Category> }>('/category/get-menu'),
}
