import type { Code } from '../records/codes'
import type { StockWork } from '../records/material'
import type {
  BillReply,
  ChargeReply,
  DeliveryData,
  OrderCounts,
  OrderDetail,
  OrderListQuery,
  OrderRow,
} from '../records/order'
import type { Enrolment } from '../records/training'
import type { TestPayment } from './cashier'
import { changeByGet, get, type Paged, post, readByPost } from './endpoint'

/** Most actions name the order and answer with a message only. */
type OrderId = { id: Code }

interface FastPay {
  prePrice: string
  /** 0 the messaging platform's payment, 2 the payer's balance. */
  payWay: Code
  payPassword?: string
  store?: string
  sourceType?: string
  /** A second try after a lost reply carries the same one, and pays once. */
  requestId: string
  /** What the delivery form holds, when there is one. */
  [field: string]: unknown
}

const getList = get<OrderListQuery, Paged<OrderRow> & OrderCounts>('/order/list')
const getDetail = get<OrderId, OrderDetail>('/order/detail')
/** `hasNoPrint` is 1 while the shop has no printer. */
const onlinePrintOrder = get<OrderId, { hasNoPrint?: number }>('/order/print-order')
const reachOrder = changeByGet<OrderId, void>('/order/reach')

export const orderApi = {
  /** `cash` had been received for it and goes back to the customer. */
  cancelOrder: changeByGet<OrderId, { cash: number }>('/order/cancel'),
  codePay: changeByGet<OrderId & { authCode: string }, ChargeReply>('/order/code-pay'),
  codePayCheck: changeByGet<OrderId, ChargeReply>('/order/code-pay-check'),
  codePayVerify: changeByGet<OrderId, ChargeReply>('/order/code-pay-verify'),
  updateOrder: post<DeliveryData & OrderId, void>('/order/update'),
  getDebtOrderList: get('/order/debt-list'),
  sendOrder: changeByGet<OrderId, void>('/order/send'),
  fetchOrder: changeByGet<OrderId, void>('/order/fetch'),
  batchFetchOrder: post('/order/batch-fetch'),
  onlinePrintOrder,
  refund: post('/refund/create-order'),
  wastage: post<StockWork, void>('/wastage/create-order'),
  getList,
  getDetail,
  comment: post('/order/comment'),
  createOrder: post<Record<string, unknown> & { requestId?: string }, BillReply>('/order/create-order'),
  createPxClassOrder: changeByGet<Enrolment, void>('/px-apply/add'),
  /** The shop that is paid: the payer's own without `store`. */
  orderRelate: get<{ store?: Code }, { shop: { id: number; name: string } }>('/order/order-relate'),
  /** Pays a typed amount to the shop. Resolves whatever the reply's code. */
  fastPay: post<FastPay, { testPayment?: TestPayment }>('/order/fast-pay', { config: { hideError: true } }),
  balancePay: post('/order/balance-pay'),
  wxPay: post('/order/wx-pay'),
  getListB: getList,
  batchFh: post<{ ids: string }, void>('/order/batch-fh'),
  batchFhAll: post<void, void>('/order/batch-fh-all'),
  getDetB: getDetail,
  getOrderInfo: get<OrderId & { salt?: string }, OrderDetail>('/order/info'),
  debtPay: changeByGet<OrderId, void>('/order/debt'),
  hasPay: changeByGet<OrderId & { payWay?: Code }, void>('/order/has-pay'),
  sendExpressage: changeByGet('/order/third-send'),
  sendReach: reachOrder,
  /** Replaces an order's flower materials; `product` is the whole new list as JSON text. */
  chooseOrderProductApi: post<OrderId & { product: string }, void>('/order-item/reset'),
  freeShipping: changeByGet<OrderId, void>('/order/without-send'),
  orderSendDet: get('/order-send/detail'),
  printOrder: readByPost('/order-send/print-order'),
  orderSend: post('/order-send/deliver'),
  orderReach: post('/order-send/reach'),
  updateSheet: post<DeliveryData & OrderId, void>('/order/update-sheet'),
  orderClass: post('/order/classify'),
  orderUpdatePrice: changeByGet('/order/update-price'),
  /** The fee under either name, for a platform's code or a carrier's. */
  freight: get<Record<string, string | number>, { sndCost: number; sedCost: number }>('/order/freight'),
  thirdSend: changeByGet('/order/third-send'),
  selfSend: changeByGet('/order/self-send'),
  reachOrder,
  getScanPayList: get('/scan-pay/list'),
  getScanPayDetail: get('/scan-pay/detail'),
  scanPayRefund: post('/scan-pay/refund'),
  cloudPrintOrder: onlinePrintOrder,
}
