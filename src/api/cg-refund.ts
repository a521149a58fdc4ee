/*
 * Files, lists, reads and cancels claims on purchases. The list and a claim's data also load again
 * after calls to the purchase and supplier areas.
 */
import type { Code } from '../records/codes'
import type { Claim, ClaimDetail, ClaimForm } from '../records/purchase'
import { changeByGet, get, type Paged, post } from './endpoint'

/**
 * `cg-refund` is named under both 'purchases' and 'stock', so filing or cancelling a claim reloads
 * stock pages too.
 */
export const cgRefundApi = {
  cancelRefund: changeByGet<{ id: Code }, void>('/cg-refund/cancel-refund'),
  createRefund: post<ClaimForm, { id: number }>('/cg-refund/create-refund'),
  refundDetail: get('/refund/detail'),
  cgRefundList: get<{ page?: Code; cgId: Code }, Paged<Claim>>('/cg-refund/list', { shows: ['purchases'] }),
  getRefundData: get<{ id: Code }, ClaimDetail>('/cg-refund/get-refund-data', { shows: ['purchases'] }),
}
