import { clearApi } from '@/api/clear'
import { customRechargeApi } from '@/api/custom-recharge'
import type { Reply } from '@/api/endpoint'
import { purchaseApi } from '@/api/purchase'
import { ClearStatus } from '@/records/supplierAccount'
import { isPaidStatus } from './usePayableOrder'

export interface CashierQuery {
  /** A purchase, with the salt of whoever is invited to pay it. */
  purchaseId?: string
  salt?: string
  /** "gather" for a settlement bill. */
  scene?: string
  clearId?: string
  /** A recharge at a supplier, started by the page `from`. */
  orderSn?: string
  ghsId?: string
  from?: string
  /** The purchase that is to be paid from it. */
  payFor?: string
}

export type SceneName = 'purchase' | 'gather' | 'recharge'

interface Scene {
  name: SceneName
  /** What other pages are told once the money is there. */
  event: string
  /** Whether there is anything to ask for. */
  known: boolean
  ask: () => Promise<Reply | undefined>
  isPaid: (data: any) => boolean
}

const quietly = { hideError: true } as const

/** What the cashier is open for, and how the backend is asked whether it has been paid. */
export function sceneOf({ purchaseId, salt, scene, clearId, orderSn }: CashierQuery): Scene {
  if (purchaseId) {
    return {
      name: 'purchase',
      event: '/purchase/paid',
      known: true,
      ask: () => purchaseApi.getDetail({ id: purchaseId, salt }, quietly),
      isPaid: ({ status }) => isPaidStatus(status),
    }
  }
  if (scene === 'gather') {
    return {
      name: 'gather',
      event: '/purchase-clear/paid',
      known: !!clearId,
      ask: () => clearApi.detail({ id: clearId! }, quietly),
      isPaid: ({ status }) => Number(status) === ClearStatus.settled,
    }
  }
  return {
    name: 'recharge',
    event: '/custom-recharge/paid',
    known: !!orderSn,
    ask: () => customRechargeApi.rechargePayStatus({ orderSn: orderSn! }, quietly),
    isPaid: ({ payStatus }) => Number(payStatus) === 1,
  }
}
