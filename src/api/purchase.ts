import type { Code } from '../records/codes'
import type { PurchaseCounts, PurchaseDetail, PurchaseRow } from '../records/purchase'
import type { PlacedPurchase, PurchaseForm, ShortPurchase } from '../records/purchaseForm'
import type { PurchaseOrder, PurchaseOrderForm, VirtualPurchaseForm } from '../records/purchaseOrder'
import type { SupplierMethod } from '../records/purchaseTerms'
import type { LimitStanding } from '../records/shelf'
import type { Supplier, SupplierRow } from '../records/supplier'
import type { ClearBill, OwedPurchase } from '../records/supplierAccount'
import { changeByGet, get, type Paged, post, readByPost } from './endpoint'
import type { SupplierQuery } from './ghs'

interface PurchaseQuery {
  id: Code
  /** Opens it without a login. */
  salt?: string
}

interface PayQuery {
  orderSn: string
  /** 0 by the messaging platform, 1 by Alipay. */
  payWay?: Code
  salt?: string
}

/** An outside cashier, which takes the money in a page of its own. */
interface PayPage {
  payUrl?: string
  orderSn?: string
  /** 1: what was bought can be paid for again under this number. */
  hasRenew?: number
}

/** What is owed at a supplier, by the days of the bill and of the dispatch. */
interface OwedQuery {
  id: Code
  salt?: string
  page?: Code
  pageSize?: Code
  searchTime?: string
  startTime?: string
  endTime?: string
  sendSearchTime?: string
  sendStartTime?: string
  sendEndTime?: string
}

export interface PurchaseListQuery {
  /** 0 for all. */
  status: Code
  page?: Code
  searchTime: string
  startTime: string
  endTime: string
  /** Which date that is: 0 of the order, 1 of the bill, 2 of the dispatch. */
  searchTimeType: Code
  ghsId: Code
}

/** What the florist might ask for a flower from now on. */
interface SuggestedPrices {
  productId: number
  suggestPrice: number
  suggestSkPrice: number
  suggestHjPrice: number
}

export const purchaseApi = {
  getShMethod: get<{ ghsId: Code }, { method?: SupplierMethod[] }>('/sh-method/get-all-method'),
  cancelOrder: changeByGet<{ id: Code }, void>('/purchase/cancel'),
  getAliPayCode: get('/purchase/get-ali-pay-code'),
  saveCgPrice: post('/cg-item/save-cg-price'),
  confirmTake: changeByGet('/purchase/confirm-take'),
  getFullInfo: get<{ id: Code; getOriginalItem: Code }, PurchaseDetail>('/purchase/get-full-info'),
  getCgItemInfo: get<{ id: Code }, { list: SuggestedPrices[] }>('/cg-item/get-cg-item-info'),
  getDetail: get<PurchaseQuery, PurchaseDetail>('/purchase/detail', { shows: ['purchases'] }),
  getPurchaseDetailApi: get<string, PurchaseOrder>('/purchase-order/detail', { params: (orderSn) => ({ orderSn }) }),
  getPurchaseListApi: get('/purchase-order/list'),
  createPurchaseOrderApi: post<PurchaseOrderForm, PlacedPurchase>('/purchase-order/create-order'),
  ghsList: get<SupplierQuery, Paged<SupplierRow>>('/ghs/list', { shows: ['purchases'] }),
  purchaseList: get<PurchaseListQuery, Paged<PurchaseRow> & { shop: PurchaseCounts }>('/purchase/list', {
    shows: ['purchases'],
  }),
  /** Orders that were placed together, whole. */
  getMergePurchaseList: get<{ mergeId: Code; salt?: string }, Paged<PurchaseRow> & { totalPrice: number }>(
    '/purchase/merge-order-list',
    { shows: ['purchases'] },
  ),
  purchaseDebtList: get<OwedQuery, Paged<OwedPurchase>>('/purchase/debt-list', { shows: ['purchases'] }),
  ghsDetail: get<PurchaseQuery, Supplier>('/ghs/detail'),
  /** The supplier's open settlement bill. */
  purchaseClearGetUnClear: get<{ ghsId: Code }, { info?: ClearBill }>('/purchase-clear/get-un-clear'),
  /** The bill that settles these orders; or one that has to be finished first, with `hasUnComplete` 1. */
  purchaseClearCreateOrder: post<{ purchaseIds: string; ghsId: Code }, { id?: number; hasUnComplete?: number }>(
    '/purchase-clear/create-order',
  ),
  purchaseClearWxPay: post('/purchase-clear/wx-pay'),
  purchaseClearAliPay: post<PayQuery, PayPage>('/purchase-clear/ali-pay'),
  purchaseBalancePay: changeByGet('/purchase/balance-pay'),
  purchaseCustomBalancePay: post<{ orderSn: string }, { id: number }>('/purchase/custom-balance-pay'),
  purchaseDebtPay: changeByGet<{ orderSn: string }, { id: number }>('/purchase/debt-pay'),
  purchaseDetail: get<PurchaseQuery, PurchaseDetail>('/purchase/detail', { shows: ['purchases'] }),
  purchaseAliPay: post<PayQuery, PayPage>('/purchase/ali-pay'),
  purchaseWxPay: post('/purchase/wx-pay'),
  /** What a runner asks for flowers that are ordered ahead. */
  freight: get<{ ghsId: Code; weight: Code }, { fee?: number }>('/purchase/freight'),
  createOrder: post<PurchaseForm, PlacedPurchase | ShortPurchase>('/purchase/create-order'),
  addVirtualCg: post<VirtualPurchaseForm, PlacedPurchase>('/purchase/add-virtual-cg'),
  /** How the shop stands with the limited flowers of a cart. */
  getLimitBuyInfo: readByPost<{ ghsId: Code; list: { id: Code; bigCount: unknown }[] }, LimitStanding[]>(
    '/purchase/limit-buy-info',
  ),
  /** What a bundle of each flower was bought for, and what it costs the shop now. */
  getCgItemList: get<{ id: Code }, { list: { productId: number; bigPrice: number; cost: number }[] }>('/cg-item/list'),
}
