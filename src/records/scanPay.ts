import { texts } from './codes'

/** A payment that a customer has made by scanning the shop's code. */
export interface ScanPayment {
  id: number
  orderSn: string
  actPrice: number
  /** Refunded so far. */
  tkPrice: number
  /** 1 waits for its payment, 2 paid, 3 cancelled. */
  status: number
  /** 0 and 1 were paid online. */
  payWay: number
  customName: string
  payTime: string
  addTime: string
}

export interface ScanRefund {
  addTime: string
  orderSn: string
  shopAdminName: string
  remark: string
  refundPrice: number
}

export interface ScanPaymentDetail {
  info: ScanPayment
  refundList: ScanRefund[]
  canRefundPrice: number
  payWayName: string
}

export const scanPayStatusText = texts({ 1: '待付款', 2: '已付款' }, '已取消')
export const scanPayStatusTone = (status: number) =>
  status === 1 ? ('orange' as const) : status === 2 ? ('green' as const) : ('grey' as const)

/** Its refund goes back by itself, the way that it came. */
export const isPaidOnline = ({ payWay }: Pick<ScanPayment, 'payWay'>): boolean => [0, 1].includes(Number(payWay))
