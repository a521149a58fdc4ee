import { stored, type ShopBooks } from '../shop'

/** What a customer pays, or is to pay, for several orders on account at once. */
export interface HeldSettlement {
  id: number
  settleSn: string
  customId: number
  /** 1 open, 2 settled, 3 cancelled. */
  status: 1 | 2 | 3
  /** The orders, with what each of them owed. */
  orders: { id: number; amount: number }[]
  discountAmount: number
  payWay: number
  /** 1 when it was paid online, 0 at the counter. */
  onlinePay: number
  hasNoticeCustom: number
  deadline: string
  remark: string
  /** Empty when the customer has done it. */
  staffName: string
  addTime: string
}

export const settlements = stored('settlements', (): HeldSettlement[] => [])

/** An order owes another sum now: nobody may pay by the open bills that it stands on. */
export function endOpenBills(shop: ShopBooks, orderId: number) {
  for (const bill of settlements(shop)) {
    if (bill.status === 1 && bill.orders.some(({ id }) => id === orderId)) bill.status = 3
  }
}
