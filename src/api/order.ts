import type { Code } from '../records/codes'
import type { StockWork } from '../records/material'
import type {
  Bill,
  BillReply,
  ChargeReply,
  DeliveryData,
  OrderCounts,
  OrderDetail,
  OrderListQuery,
  OrderRow,
} from '../records/order'
import type { RefundReply } from '../records/refund'
import type { ScanPayment, ScanPaymentDetail } from '../records/scanPay'
import type { SendStep } from '../records/shipping'
import type { Enrolment } from '../records/training'
import type { TestPayment } from './cashier'
import type { DebtQuery, DebtReply } from './custom'
import { changeByGet, get, type Paged, post } from './endpoint'

/** Most actions name the order and answer with a message only. */
type OrderId = { id: Code }

/** Where a parcel goes, and by whom. */
interface ParcelPlace {
  province: string
  city: string
  address: string
  floor: string
  long: string
  lat: string
  expressId: Code
  sendTime: string
}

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

interface OrderRefund extends OrderId {
  /** A JSON text of the lines that come back. */
  product: string
  price: Code
  remark: string
  /** 1 goods and money, 2 money only. */
  refundType: number
  /** 1 gives the red packet back, too. */
  refundHb: number
  getOriginalItem: 1
  version: 2
  /** 0 stands beside the order's amount, as for a day that is closed. */
  sameDay?: 0
  requestId?: string
}

const getList = get<OrderListQuery, Paged<OrderRow> & OrderCounts>('/order/list', { shows: ['orders'] })
const getDetail = get<OrderId, OrderDetail>('/order/detail', { shows: ['orders'] })
/** `hasNoPrint` is 1 while the shop has no printer. */
const onlinePrintOrder = get<OrderId, { hasNoPrint?: number }>('/order/print-order')
const reachOrder = changeByGet<OrderId, void>('/order/reach')

export const orderApi = {
  /** `cash` had been received for it and goes back to the customer. */
  cancelOrder: changeByGet<OrderId, { cash: number }>('/order/cancel'),
  codePay: changeByGet<OrderId & { authCode: string }, ChargeReply>('/order/code-pay'),
  codePayCheck: changeByGet<OrderId, ChargeReply>('/order/code-pay-check'),
  codePayVerify: changeByGet<OrderId, ChargeReply>('/order/code-pay-verify'),
  /** `changed` names the fields that are to change; without it all of them do. */
  updateOrder: post<DeliveryData & OrderId & { changed?: string }, void>('/order/update'),
  getDebtOrderList: get<DebtQuery, DebtReply>('/order/debt-list', { shows: ['customers'] }),
  sendOrder: changeByGet<OrderId, void>('/order/send'),
  fetchOrder: changeByGet<OrderId, void>('/order/fetch'),
  batchFetchOrder: post('/order/batch-fetch'),
  onlinePrintOrder,
  refund: post<OrderRefund, RefundReply>('/refund/create-order'),
  wastage: post<StockWork, { orderSn: string }>('/wastage/create-order'),
  getList,
  getDetail,
  comment: post('/order/comment'),
  createOrder: post<Bill, BillReply>('/order/create-order'),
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
  /** Hands the order to a company that brings parcels, to this address and at the freight that was quoted. */
  sendExpressage: changeByGet<OrderId & ParcelPlace & { sendCost: Code; requestId?: string }, void>(
    '/order/third-send',
  ),
  sendReach: reachOrder,
  /** Replaces an order's flower materials; `product` is the whole new list as JSON text. */
  chooseOrderProductApi: post<OrderId & { product: string }, void>('/order-item/reset'),
  freeShipping: changeByGet<OrderId, void>('/order/without-send'),
  orderSendDet: get<OrderId, SendStep[]>('/order-send/detail'),
  /** `option` is 1 when the shop has a sheet of its own; `hasNoPrint` is 1 while it has no printer. */
  printOrder: post<OrderId & { option: 1 | 2 }, { hasNoPrint?: number }>('/order-send/print-order'),
  orderSend: post<OrderId & { option: number; sendType: number; sendTime: string; sendSide: string }, void>(
    '/order-send/deliver',
  ),
  orderReach: post<OrderId & { option: number }, void>('/order-send/reach'),
  updateSheet: post<
    Omit<DeliveryData, 'dist' | 'lat' | 'long'> & OrderId & { latitude: string; longitude: string; changed?: string },
    void
  >('/order/update-sheet'),
  orderClass: post<OrderId & { categoryId: Code; usageId: Code }, void>('/order/classify'),
  orderUpdatePrice: changeByGet('/order/update-price'),
  /** The fee under either name, for a platform's code or a carrier's. */
  freight: get<Record<string, string | number>, { sndCost: number; sedCost: number }>('/order/freight'),
  thirdSend: changeByGet('/order/third-send'),
  selfSend: changeByGet<OrderId, void>('/order/self-send'),
  reachOrder,
  /** `status` 0 asks for all. */
  getScanPayList: get<{ status: Code; page?: Code }, Paged<ScanPayment>>('/scan-pay/list', { shows: ['orders'] }),
  getScanPayDetail: get<OrderId, ScanPaymentDetail>('/scan-pay/detail', { shows: ['orders'] }),
  scanPayRefund: post<OrderId & { price: Code; remark: string; requestId?: string }, void>('/scan-pay/refund'),
  cloudPrintOrder: onlinePrintOrder,
}
