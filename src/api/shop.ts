/*
 * Endpoints for the shop itself: its profile and opening hours, mobile number, printers and
 * speakers, payout account, recharge settings, logistics names and automatic shipping hours.
 * Settings have a call that reads and another that writes, so a page loads first and then sends
 * its changes: `getLb` answers with `AllSpeakers`, for instance, and `addCloudLb` takes a part of
 * it. Some changes go by `post` and others by `changeByGet`, so a new call has to use the helper
 * that its endpoint expects.
 */
import type { Code } from '../records/codes'
import type { Region } from '../records/place'
import type { AllPrinters, AllSpeakers, Printers } from '../records/device'
import type { RechargeSetting } from '../records/redPacketRules'
import type { AutoShipRow, LogisticsName, Shop, ShopDetail, ShopForm } from '../records/shop'
import type { PayoutAccount } from '../records/shopMoney'
import { changeByGet, get, type Paged, post } from './endpoint'

/**
 * Three fields follow `Shop` when their types change there; `smallAvatar` is declared here by
 * itself.
 */
type ShopRow = Pick<Shop, 'id' | 'shopName' | 'mobile'> & { smallAvatar: string }

/**
 * The three print calls take the same `Printers` and differ just in the path, so the path decides
 * what a printer is for. A change of mobile takes two steps: `changeMobileSms` comes first, as
 * `changeShopMobile` needs a `code` besides the old number and the new one given twice.
 * `getAutoFhHours` and `setAutoFhHours` share one path, where the `hours` parameter marks the
 * write; both answer with `rows`, so a page can redraw from either reply. `kjCustom` may come
 * without a `custom`, which callers have to allow for.
 */
export const shopApi = {
  getMyShop: get<void, { list: Pick<Shop, 'id' | 'merchantName' | 'shopName'>[] }>('/shop/my-shop'),
  /** 1: the shop only buys; 0: it also sells, and the app shows all of its pages. */
  changeOnlyCg: changeByGet<{ onlyCg: 0 | 1 }, void>('/shop/change-only-cg'),
  getDetail: get<{ shopId?: Code }, { info: ShopDetail }>('/shop/detail'),
  checkShop: get('/shop/check-shop'),
  addMtCloudPrint: changeByGet<Printers, void>('/shop-ext/add-mt-print'),
  getRegion: get<void, { region: Region[] }>('/shop/region'),
  /** Both fields of one place, under that place's names. */
  addCloudLb: changeByGet<Partial<AllSpeakers>, void>('/shop-ext/add-lb'),
  getLb: get<void, AllSpeakers>('/shop-ext/get-lb'),
  getList: get<{ page?: Code }, Paged<ShopRow>>('/shop/list', { shows: ['shops'] }),
  getGatheringCodeUrl: get<{ id: Code }, { url: string }>('/shop/get-gathering-code-url'),
  /** `changed` names the fields that count; the others stay as they are. */
  updateShop: post<Partial<ShopForm> & { id: Code; changed?: string }, void>('/shop/update'),
  changeShopMobile: post<
    { shopId: Code; oldMobile: string; code: string; newMobile: string; confirmMobile: string },
    void
  >('/shop-mobile/change'),
  changeMobileSms: changeByGet<{ mobile: string }, void>('/shop-mobile/change-mobile-sms'),
  updateShopOpenTime: post<
    Pick<Shop, 'open' | 'openStartTime' | 'openEndTime'> & { shopId: number; openType: number },
    void
  >('/shop/update-open-time'),
  addShop: post<ShopForm & { requestId?: string }, void>('/shop/add'),
  delShop: changeByGet('/shop/delete'),
  uploadShopAvatar: post('/shop/update-shop-avatar'),
  downQrCode: get('/shop/download-gathering-code', { config: { hideError: true } }),
  downMemberCode: get('/shop/download-apply-member-code', { config: { hideError: true } }),
  /** Where withdrawals go is for those who may see the shop's money. */
  currentShop: get<void, Shop & Partial<PayoutAccount>>('/shop/current-shop'),
  cashUpdate: changeByGet<PayoutAccount, void>('/shop/cash-update'),
  addCloudPrint: changeByGet<Printers, void>('/shop-ext/add-print'),
  addMakeCloudPrint: changeByGet<Printers, void>('/shop-ext/add-make-print'),
  getPrint: get<void, AllPrinters>('/shop-ext/get-print'),
  getCgPayWay: get('/shop/get-cg-pay-way'),
  kjCustom: get<void, { custom?: { id: number; name: string } }>('/shop/kj-custom'),
  kjCustomSet: changeByGet<{ id: Code }, void>('/shop/kj-custom-set'),
  miniGatheringCode: get<void, { imgUrl: string }>('/shop/mini-gathering-code'),
  modifySjName: changeByGet<{ name: string }, void>('/shop/modify-sj-name'),
  getRechargeSetting: get<void, RechargeSetting>('/shop/get-recharge-setting'),
  saveRechargeSetting: post<RechargeSetting, void>('/shop/save-recharge-setting'),
  updateWl: post<LogisticsName, void>('/wl/update'),
  addWl: post<LogisticsName & { requestId?: string }, void>('/wl/add'),
  delWl: changeByGet<{ id: Code }, void>('/wl/del-wl'),
  getAllWl: get('/wl/get-all-wl'),
  getWlList: get<{ page?: Code }, Paged<LogisticsName>>('/wl/list'),
  getAutoFhHours: get<void, { rows: AutoShipRow[] }>('/shop/auto-fh-hours'),
  /** `hours` is the JSON text of a record: the hours of each send type. */
  setAutoFhHours: changeByGet<{ hours: string }, { rows: AutoShipRow[] }>('/shop/auto-fh-hours'),
}
