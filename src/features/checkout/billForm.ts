import { billPicksKey, picksOf } from '@/selection/colours'
import type { billQuery } from '@/features/billing/useBill'
import { type BillProduct, type CounterBill, type HasPay, PayWay, SendType } from '@/records/order'
import type { Rows } from '@/selection/rows'
import type { PickupTime } from '@/components/forms/pickupTimes'
import type { ShownQuote } from '@/components/places/quotes'
import type { ReductionRule } from '@/records/freeDelivery'
import type { useBillPrice } from './useBillPrice'

export const hasPayList: { id: HasPay; name: string; question: string; hint: string }[] = [
  { id: 0, name: '扫码', question: '确认扫码？', hint: '扫码付款、分享小程序付款 选扫码；仅支持自取' },
  { id: 4, name: '余额', question: '确认余额支付？', hint: '使用余额支付' },
  { id: 1, name: '线下', question: '确认线下付款？', hint: '' },
  { id: 2, name: '挂账', question: '确认挂账？', hint: '客户要赊账欠款的 选挂账' },
]

/** The channels of an offline payment. */
export const payWayList = [
  { id: PayWay.wechat, name: '线下微信（收款码）' },
  { id: PayWay.alipay, name: '线下支付宝（收款码）' },
  { id: PayWay.cash, name: '现金' },
  { id: PayWay.bankCard, name: '银行卡' },
]

/** Pick-up comes first; it goes with every way of payment. */
export const sendTypeList = [
  { id: SendType.pickUp, name: '自取' },
  { id: SendType.own, name: '自配送' },
  { id: SendType.runner, name: '跑腿' },
  { id: SendType.logistics, name: '物流' },
]

/** What the florist chooses on a bill. All of it is sent, in this order; what was never set is left out. */
export const emptyBill = () => ({
  shopId: '' as number | string,
  shopName: '',
  receiveProvince: '',
  receiveCity: '',
  receiveFloor: '',
  receiveAddress: '',
  receiveLong: '',
  receiveLat: '',
  /** As records count it: 0 own delivery, 1 pick-up, 2 runner, 3 logistics. */
  sendType: 1,
  sendSide: '2',
  sendDate: '',
  /** Empty: today. */
  reachDate: '',
  reachPeriod: '12:00',
  historyDate: '',
  sendCost: '' as number | string,
  /** The fee typed while the shop delivers free. */
  customSendCost: 0 as number | string,
  customId: '' as number | string,
  packCost: '',
  product: '',
  remark: '',
  /** The channel of an offline payment. */
  payWay: 0,
  /** 1 prints a receipt, 2 doesn't. */
  needPrint: 2,
  /** 1: the customer has the goods already. */
  getGoods: 1,
  hasPay: 0 as HasPay,
  getStaffName: '',
  /** 1: prices other than the shop's own have been agreed to. */
  dealPrice: 0,
  needWork: 0,
  fromType: 1,
  reductionRule: 0 as ReductionRule,
  callErrand: 0,
  weight: 1 as number | string,
  deliveryRemark: '',
  customName: undefined as string | undefined,
  getStaffId: undefined as number | undefined,
})

export type BillForm = ReturnType<typeof emptyBill>

/** The cart as the bill's lines. */
export const billLines = (rows: Rows): BillProduct[] =>
  rows.map(({ id, classId, itemId, remark, property, ...row }) => {
    const bigNum = Number(row.bigCount) || 0
    const smallNum = Number(row.smallCount) || 0
    return {
      productId: id,
      bigNum,
      smallNum,
      classId,
      itemId,
      unitPrice: Number(row.userPrice) || 0,
      remark,
      property,
      unitType: bigNum > 0 ? 0 : 1,
      num: bigNum > 0 ? bigNum : smallNum,
    }
  })

interface Bill {
  form: BillForm
  query: ReturnType<typeof billQuery>
  rows: Rows
  price: Pick<ReturnType<typeof useBillPrice>, 'modifyPrice' | 'selectedHb' | 'discountValue'>
  runner: {
    fee: number | string
    isFree: boolean
    selectedDeliveryData?: ShownQuote
    showDistance: number
    pickupTime: PickupTime
  }
}

/** All that is posted. */
export function billRequest({ form, query, rows, price, runner }: Bill): CounterBill {
  const rides = form.sendType === SendType.runner
  const callErrand = rides ? form.callErrand : 0
  const quote = rides ? runner.selectedDeliveryData : undefined
  const packet = price.selectedHb
  const colours = picksOf(billPicksKey(query.customId), rows)
  return {
    ...form,
    product: JSON.stringify(billLines(rows)),
    callErrand,
    sendCost: rides ? runner.fee : '',
    customSendCost: rides && runner.isFree ? runner.fee : 0,
    modifyPrice: price.modifyPrice,
    // Both are in the amount already.
    skipMemberDiscount: 1,
    skipShopMeetCut: 1,
    ...(price.discountValue > 0 && { discountRate: price.discountValue }),
    ...(quote && {
      deliveryPlatform: quote.en_name,
      deliveryPrice: quote.priceNumber,
      deliveryDistance: runner.showDistance,
      deliveryBracketContent: quote.bracketContent,
      deliveryAllParams: quote,
      ...(callErrand && { pickupTime: runner.pickupTime.value }),
    }),
    ...(packet && { hbId: packet.id, hbAmount: packet.amount }),
    // The colours that were picked for the bill's flowers.
    xj: JSON.stringify(colours.length ? colours : ''),
    orderType: 2,
    orderId: query.orderId,
    book: query.book,
    reduceStock: query.reduceStock,
    version: 3,
  }
}
