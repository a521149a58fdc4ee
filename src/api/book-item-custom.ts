/*
 * Maps the backend's book endpoints, of which only `getBookList` and `getBookDetail` have types.
 * The others resolve to `Untyped`, whose single parameter is a fixed sentence, so an ordinary call
 * to them doesn't compile. Giving one its query and reply types turns it into a usable endpoint.
 */
import type { Code } from '../records/codes'
import type { TutorialBlock, TutorialGroup } from '../records/tutorial'
import { changeByGet, get, post } from './endpoint'

/**
 * An area is the whole first part of a path: '/book/close-book' belongs to `book`,
 * '/book-item-custom/go-on' to `book-item-custom`. The tutorial list and detail therefore load
 * again after `closeBook` or `changeBook`, but not after `goOnFn`.
 */
export const bookItemCustomApi = {
  batchGoOnFn: post('/book-item-custom/batch-go-on'),
  goOffFn: changeByGet('/book-item-custom/go-off'),
  goOnFn: changeByGet('/book-item-custom/go-on'),
  toBoxFn: changeByGet('/book-item-custom/to-box'),
  cancelBoxFn: changeByGet('/book-item-custom/cancel-box'),
  getCombineFn: get('/book-io/get-combine'),
  getIoList: get('/book-io/get-io-list'),
  getGlobalBookChangeList: get('/book-change-global/list'),
  getGlobalBookOnChangeList: get('/book-on-change-global/list'),
  getGlobalBookRoadChangeList: get('/book-road-change-global/list'),
  getGlobalBookCgChangeList: get('/book-cg-change-global/list'),
  getCustomBookChangeList: get('/book-custom-change/list'),
  getCustomBookOnChangeList: get('/book-custom-on-change/list'),
  getCustomBookRoadChangeList: get('/book-custom-road-change/list'),
  getCustomBookCgChangeList: get('/book-custom-cg-change/list'),
  getBookChangeList: get('/book-change/list'),
  getBookOnChangeList: get('/book-on-change/list'),
  getBookCgChangeList: get('/book-cg-change/list'),
  getBookRoadChangeList: get('/book-road-change/list'),
  getBookItemCustomDetail: get('/book-item-ghs/list'),
  getBookItemCustomList: get('/book-item-custom/list'),
  getBookCustomList: get('/book-custom/list'),
  getJdBookList: get('/book/jd-list'),
  getBookList: get<void, { list: TutorialGroup[] }>('/book/list'),
  getBookDetail: get<{ id: Code }, { list: TutorialBlock[] }>('/book/detail'),
  closeBook: changeByGet('/book/close-book'),
  changeBook: changeByGet('/book/change-book'),
}
