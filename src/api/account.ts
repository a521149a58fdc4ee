/*
 * Reads one account record, which loads again after calls that touch money or the account, and
 * posts two applications.
 */
import type { AccountRecord } from '../records/account'
import { get, post } from './endpoint'

export const accountApi = {
  mainMy: get<void, AccountRecord>('/main/my', { shows: ['money', 'account'] }),
  applyCash: post<void, void>('/cash/apply'),
  applyClose: post<{ mobile: string; remark: string }, void>('/auth/close-apply'),
}
