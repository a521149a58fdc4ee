import { get, post } from './endpoint'

export const shopNoticeApi = {
  shopNoticeList: get('/shop-notice/list'),
  shopNoticeShowList: get('/shop-notice/show-list'),
  getShopNotice: get('/shop-notice/detail'),
  createShopNotice: post('/shop-notice/add'),
  updateShopNotice: post('/shop-notice/update'),
  shopNoticeDelete: post('/shop-notice/delete'),
  updateShopNoticeStatus: post('/shop-notice/update-status'),
}
