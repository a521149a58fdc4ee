/*
 * Reads and changes goods categories, and separately the settings for how they appear. The two
 * groups have different areas, `category` and `category-setting`, so saving settings doesn't
 * reload the category lists.
 */
import type { Code } from '../records/codes'
import type { Category, CategoryRow, CategorySetting } from '../records/goods'
import { changeByGet, get, post, readByPost } from './endpoint'

/**
 * `getClass` and `getClassB` ask the same path, but only the first has types and can be called.
 * `getMenu` goes out by POST and still counts as reading.
 */
export const categoryApi = {
  getClass: get<{ flower?: Code; onlyEnabled?: Code }, CategoryRow[]>('/category/list'),
  getList: get('/category/goods-list'),
  getClassB: get('/category/list'),
  getClassDetB: get('/category/detail'),
  classAddB: changeByGet('/category/add'),
  classUpdateB: changeByGet('/category/update'),
  changeStatusB: changeByGet('/category/change-status'),
  sort: post('/category/sort'),
  getMenu: readByPost<void, { class: Category[]; classIndex: Record<string, Category> }>('/category/get-menu'),
}

/**
 * The advertisement has its own save, and its type is left out of the general one, so saving the
 * other settings need not send it along.
 */
export const categorySettingApi = {
  categorySettingDetail: get<void, CategorySetting>('/category-setting/detail'),
  categorySettingSave: post<Omit<CategorySetting, 'advertisement'>, void>('/category-setting/save'),
  categorySettingSaveAdvertisement: post<{ advertisement: string }, void>('/category-setting/save-advertisement'),
}
