/*
 * Reads students as one unpaged `list`, optionally narrowed by `name`.
 */
import type { Student } from '../records/training'
import { get } from './endpoint'

export const pxApplyApi = {
  pxApplyList: get<{ name?: string }, { list: Student[] }>('/px-apply/list', { shows: ['orders'] }),
}
