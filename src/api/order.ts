import type { Code } from '../records/codes'
import type {
  BillReply,
  ChargeReply,
  DeliveryData,
  OrderCounts,
  OrderDetail,
  OrderListQuery,
  OrderRow,
} from '../records/order'
import type { Shop } from '../records/shop'
import type { Enrolment } from '../records/training'
import type { TestPayment } from './cashier'
import { get, type Paged, post } from './endpoint'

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
const reachOrder = get<OrderId, void>('/order/reach')

export const orderApi = {
  cancelOrder: get<OrderId, void>('/order/cancel'),
  codePay: get<OrderId & { authCode: string }, ChargeReply>('/order/code-pay'),
  codePayCheck: get<OrderId, ChargeReply>('/order/code-pay-check'),
  codePayVerify: get<OrderId, ChargeReply>('/order/code-pay-verify'),
  updateOrder: post<DeliveryData & OrderId, void>('/order/update'),
  getDebtOrderList: get('/order/debt-list'),
  sendOrder: get<OrderId, void>('/order/send'),
  fetchOrder: get<OrderId, void>('/order/fetch'),
  batchFetchOrder: post('/order/batch-fetch'),
  onlinePrintOrder,
  refund: post('/refund/create-order'),
  wastage: post('/wastage/create-order'),
  getList,
  getDetail,
  comment: post('/order/comment'),
  createOrder: post<Record<string, unknown>, BillReply>('/order/create-order'),
  createPxClassOrder: get<Enrolment, void>('/px-apply/add'),
  orderRelate: get<void, { shop: Shop & { name: string } }>('/order/order-relate'),
  /** Pays a typed amount to the shop. Resolves whatever the reply's code. */
  fastPay: post<FastPay, { testPayment?: TestPayment }>('/order/fast-pay', { config: { hideError: true } }),
  balancePay: post('/order/balance-pay'),
  wxPay: post('/order/wx-pay'),
  getListB: getList,
  batchFh: post<{ ids: string }, void>('/order/batch-fh'),
  batchFhAll: post<void, void>('/order/batch-fh-all'),
  getDetB: getDetail,
  getOrderInfo: get<OrderId & { salt?: string }, OrderDetail>('/order/info'),
  debtPay: get<OrderId, void>('/order/debt'),
  hasPay: get<OrderId & { payWay?: Code }, void>('/order/has-pay'),
  sendExpressage: get('/order/third-send'),
  sendReach: reachOrder,
  /** Replaces an order's flower materials; `product` is the whole new list as JSON text. */
  chooseOrderProductApi: post<OrderId & { product: string }, void>('/order-item/reset'),
  freeShipping: get<OrderId, void>('/order/without-send'),
  orderSendDet: get('/order-send/detail'),
  printOrder: post('/order-send/print-order'),
  orderSend: post('/order-send/deliver'),
  orderReach: post('/order-send/reach'),
  updateSheet: post('/order/update-sheet'),
  orderClass: post('/order/classify'),
  orderUpdatePrice: get('/order/update-price'),
  /** The fee under either name, for a platform's code or a carrier's. */
  freight: get<Record<string, string | number>, { sndCost: number; sedCost: number }>('/order/freight'),
  thirdSend: get('/order/third-send'),
  selfSend: get('/order/self-send'),
  reachOrder,
  getScanPayList: get('/scan-pay/list'),
  getScanPayDetail: get('/scan-pay/detail'),
  scanPayRefund: post('/scan-pay/refund'),
  cloudPrintOrder: onlinePrintOrder,
}
