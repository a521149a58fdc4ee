/*
 * Manages the shop's notices, and reads those shown at one place through a list of its own.
 */
import type { Code } from '../records/codes'
import type { Notice } from '../records/shopfront'
import { get, type Paged, post } from './endpoint'

/** `position` has the places, joined with ",". */
export interface NoticeForm extends Pick<Notice, 'title' | 'summary' | 'status' | 'sort' | 'content'> {
  /**
   * Places 1 and 3 go out as "1,3", while `shopNoticeShowList` asks for a single place.
   */
  position: string
}

/**
 * `updateShopNoticeStatus` needs no form, so a notice can be switched from a list row without
 * loading it.
 */
export const shopNoticeApi = {
  shopNoticeList: get<{ title?: string; page?: Code; pageSize?: Code }, Paged<Notice>>('/shop-notice/list', {
    sizedBy: 'pageSize',
  }),
  shopNoticeShowList: get<{ position: Code }, Paged<Notice>>('/shop-notice/show-list'),
  getShopNotice: get<{ id: Code }, Notice>('/shop-notice/detail'),
  createShopNotice: post<NoticeForm & { requestId?: string }, void>('/shop-notice/add'),
  updateShopNotice: post<NoticeForm & { id: Code }, void>('/shop-notice/update'),
  shopNoticeDelete: post<{ id: Code }, void>('/shop-notice/delete'),
  updateShopNoticeStatus: post<{ id: Code; status: Code }, void>('/shop-notice/update-status'),
}
