import { post } from './endpoint'

/** The local backend's stand-in for an outside payment company; the real backend has no such endpoint. */
export interface TestPayment {
  id: string
  title: string
  amount: number
}

export const cashierApi = {
  payTest: post<{ id: string }, Record<string, never>>('/test-cashier/pay'),
  /** A customer pays in ahead at the shop with this `id`. */
  rechargeTest: post<{ id: string; mobile: string; amount: string }, { payUrl: string }>('/test-cashier/recharge'),
}
