import type { Code } from '../records/codes'
import type { Region } from '../records/place'
import type { AutoShipRow, Shop } from '../records/shop'
import { changeByGet, get, post } from './endpoint'

export const shopApi = {
  getMyShop: get('/shop/my-shop'),
  changeOnlyCg: changeByGet('/shop/change-only-cg'),
  getDetail: get<{ shopId: Code }, { info: Shop }>('/shop/detail'),
  checkShop: get('/shop/check-shop'),
  addMtCloudPrint: changeByGet('/shop-ext/add-mt-print'),
  getRegion: get<void, { region: Region[] }>('/shop/region'),
  addCloudLb: changeByGet('/shop-ext/add-lb'),
  getLb: get('/shop-ext/get-lb'),
  getList: get('/shop/list'),
  getGatheringCodeUrl: get('/shop/get-gathering-code-url'),
  updateShop: post('/shop/update'),
  changeShopMobile: post('/shop-mobile/change'),
  changeMobileSms: changeByGet('/shop-mobile/change-mobile-sms'),
  updateShopOpenTime: post<
    Pick<Shop, 'open' | 'openStartTime' | 'openEndTime'> & { shopId: number; openType: number },
    void
  >('/shop/update-open-time'),
  addShop: post('/shop/add'),
  delShop: changeByGet('/shop/delete'),
  uploadShopAvatar: post('/shop/update-shop-avatar'),
  downQrCode: get('/shop/download-gathering-code', { config: { hideError: true } }),
  downMemberCode: get('/shop/download-apply-member-code', { config: { hideError: true } }),
  currentShop: get<void, Shop>('/shop/current-shop'),
  addCloudPrint: changeByGet('/shop-ext/add-print'),
  addMakeCloudPrint: changeByGet('/shop-ext/add-make-print'),
  getPrint: get('/shop-ext/get-print'),
  getCgPayWay: get('/shop/get-cg-pay-way'),
  kjCustom: get('/shop/kj-custom'),
  kjCustomSet: changeByGet('/shop/kj-custom-set'),
  miniGatheringCode: get('/shop/mini-gathering-code'),
  modifySjName: changeByGet<{ name: string }, void>('/shop/modify-sj-name'),
  getRechargeSetting: get('/shop/get-recharge-setting'),
  saveRechargeSetting: post('/shop/save-recharge-setting'),
  updateWl: post('/wl/update'),
  addWl: post('/wl/add'),
  delWl: changeByGet('/wl/del-wl'),
  getAllWl: get('/wl/get-all-wl'),
  getWlList: get('/wl/list'),
  getAutoFhHours: get<void, { rows: AutoShipRow[] }>('/shop/auto-fh-hours'),
  /** `hours` is the JSON text of a record: the hours of each send type. */
  setAutoFhHours: changeByGet<{ hours: string }, { rows: AutoShipRow[] }>('/shop/auto-fh-hours'),
}
