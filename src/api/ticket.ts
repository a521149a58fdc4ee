import type { Code } from '../records/codes'
import type { TestPayment } from './cashier'
import { get, post } from './endpoint'

/** Who comes to the conference, and from which shop. */
export interface TicketForm {
  /** The shop; of somebody without one their nickname. */
  name: string
  mobile: string
  province: string
  city: string
  dist: string
  address: string
  adminName: string
  main: number
  licenseNo: string
  license: string
  floor: string
  longitude: string
  latitude: string
  showAddress: string
  /** The code that was sent to the mobile number. */
  authCode: string
  /** Their face, by which they are let in. */
  cover: string
}

interface TicketOrder {
  id: number
  orderSn: string
  realPrice: string
  paid: boolean
}

export const ticketApi = {
  applyLjh: post<TicketForm & { miniOpenId: string; requestId?: string }, TicketOrder>('/ticket/apply'),
  getDetail: get<{ id: Code }, TicketOrder>('/ticket/detail'),
  applyWxPay: post<{ orderSn: string; miniOpenId: string }, { hasNoMiniOpenId?: number; testPayment?: TestPayment }>(
    '/ticket/wx-pay',
  ),
}
