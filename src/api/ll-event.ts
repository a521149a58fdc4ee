/*
 * Looks up defaulters and the events recorded about them, and adds events or further numbers and
 * names to them.
 */
import type { Code } from '../records/codes'
import type { DefaultEvent, DefaultForm, Defaulter, DefaulterDetail } from '../records/defaulter'
import { get, type Paged, post } from './endpoint'

/** 0 phone number, 1 WeChat, 2 number of an identity card or a licence. */
interface DefaulterQuery {
  search: string
  /**
   * Tells what `search` holds, so the two must change together: a WeChat name sent with 0 is
   * looked up as a phone number.
   */
  searchType: Code
  page?: Code
}

/**
 * Both details come wrapped, under `user` and under `event`.
 */
export const llEventApi = {
  getUserList: get<DefaulterQuery, Paged<Defaulter> & { totalUserNum: number }>('/ll-user/list'),
  getEventList: get<{ requestType: string; page?: Code }, Paged<DefaultEvent>>('/ll-event/list'),
  addEvent: post<DefaultForm, void>('/ll-event/add'),
  getUserDetail: get<{ id: Code }, { user: DefaulterDetail }>('/ll-user/detail'),
  getEventDetail: get<{ id: Code }, { event: DefaultEvent }>('/ll-event/detail'),
  addMobile: post<{ id: Code; mobile: string; requestId?: string }, void>('/ll-event/add-mobile'),
  addWx: post<{ id: Code; wx: string; requestId?: string }, void>('/ll-event/add-wx'),
  addNo: post<{ id: Code; no: string; requestId?: string }, void>('/ll-event/add-no'),
}
