/*
 * Lists, adds, changes and deletes the classes of flower materials.
 */
import type { Code } from '../records/codes'
import type { ClassForm, ClassRow } from '../records/material'
import { changeByGet, get, type Paged, post } from './endpoint'

interface ClassMenu {
  /**
   * Carries the order of the classes; `classIndex` cannot, since an object walks whole-number keys
   * upwards, 3 before 12.
   */
  class: ClassRow[]
  /** By id. */
  classIndex: Record<string, ClassRow>
  /**
   * Finds its row in `classIndex` although the keys are text: 7 looks up "7".
   */
  defaultClassId: number
}

export const itemClassApi = {
  getList: get<{ page?: Code }, Paged<ClassRow>>('/item-class/list'),
  addClass: post<ClassForm, void>('/item-class/add'),
  updateClass: post<ClassForm, void>('/item-class/update'),
  getAllItemClass: get<void, ClassRow[]>('/item-class/all'),
  getMenu: get<void, ClassMenu>('/item-class/get-menu', { shows: ['stock'] }),
  delClass: changeByGet<{ id: Code }, void>('/item-class/delete'),
}
