export interface BookedBill {
  id: number
  orderId: number
  orderSn: string
  /** What is still to be collected. */
  actPrice: number
  status: number
  /** 1 when a receipt was asked for and the shop has no printer. */
  hasNoPrint?: number
  respondType?: undefined
}

/** What a bill comes to: an order, or the prices that somebody must agree to first. */
export type BillReply = BookedBill | { respondType: 'priceError'; diff: PriceDifference[]; id?: undefined }

/** A price on a bill that is not the shop's own. */
export interface PriceDifference {
  name: string
  price: number
  kdPrice: number
}

/** How a charge by pay code stands. The two codes mean that the customer has yet to confirm it. */
export interface ChargeReply {
  returnStatus: 'SUCCESS' | 'FAIL' | 'PENDING'
  returnCode: string
  /** What is asked of the customer's account, or was taken from it. */
  amount?: number
}

export const isPendingCharge = ({ returnCode }: ChargeReply): boolean => ['BBS11105', 'BBS10000'].includes(returnCode)
