import type { Code } from '../records/codes'
import type { BuyerLevel, BuyerNotice } from '../records/shelf'
import type { Banner, Supplier, SupplierRow } from '../records/supplier'
import type { SupplierAccount, SupplierChange, SupplierRecharge } from '../records/supplierAccount'
import { changeByGet, get, type Paged, post } from './endpoint'

export interface SupplierQuery {
  page?: Code
  name?: string
  type?: Code
  /** 1 those that the shop has taken off its list. */
  delStatus?: Code
}

interface AccountQuery {
  page?: Code
  ghsId?: Code
  salt?: string
}

export const ghsApi = {
  /** What a runner asks by the supplier's own tariff, in yuan, and how far it is, in metres. */
  calcCustomPtFee: get<{ id: Code; sendType: number }, { sendCost: number; distance: number }>(
    '/ghs/calc-custom-pt-fee',
  ),
  hasMoreGhs: get<void, { needNotice: number }>('/ghs/remind-more-ghs'),
  /** The supplier, and how the shop stands there. */
  getGhsData: get<{ id: Code; salt: string }, { ghs: Supplier; custom: SupplierAccount }>('/ghs/get-ghs-data', {
    shows: ['purchases'],
  }),
  getWlList: get<{ id: Code }, { list?: { id: number; name: string }[] }>('/ghs/get-wl-list'),
  addGhsFn: post<{ name: string; requestId?: string }, { id: number }>('/ghs/add-ghs'),
  changeDelStatus: changeByGet<{ delStatus: number; ghsId: number }, void>('/ghs/change-del-status'),
  getGhsWl: get('/ghs/get-all-wl'),
  hasClassRemind: get('/ghs/has-class-remind'),
  getClassRemind: get('/ghs/get-class-remind'),
  /** Whole, with the banners above it, unless a page is asked for. */
  getList: get<SupplierQuery, Paged<SupplierRow> & { ad?: Banner[] }>('/ghs/list', { shows: ['purchases'] }),
  getGhsDataApi: get<{ id: Code; salt?: string }, Supplier>('/ghs/detail'),
  ghsInfo: changeByGet<{ shopId: Code }, Partial<Supplier>>('/ghs/info'),
  getCustomLevel: get<{ id: Code }, { list: BuyerLevel[] }>('/ghs/get-custom-level'),
  /** Tells the supplier who looked in. */
  visitMall: changeByGet<{ id: Code }, void>('/ghs/visit-mall'),
  bcGhs: changeByGet('/ghs/bc-ghs'),
  debtChangeList: get<AccountQuery, Paged<SupplierChange>>('/ghs-debt-change/list', { shows: ['purchases'] }),
  balanceChangeList: get<AccountQuery, Paged<SupplierChange>>('/ghs-balance-change/list', { shows: ['purchases'] }),
  getRechargeList: get<AccountQuery, Paged<SupplierRecharge>>('/ghs-recharge/list', { shows: ['purchases'] }),
  refundGhsRecharge: post('/ghs-recharge/refund'),
  searchNearbyGhs: changeByGet<{ locationType: string; lat: number; long: number }, void>('/ghs/search-nearby-ghs'),
  ghsCommonInfo: get<{ ghsId: Code }, { ghsNoticeList: Omit<BuyerNotice, 'content'>[] }>('/ghs/common-info'),
  getGhsNoticeDetail: get<{ id: Code }, BuyerNotice>('/ghs/ghs-notice-detail'),
}
