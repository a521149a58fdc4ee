import { clearApi } from '../../src/api/clear'
import { OrderStatus, PayWay } from '../../src/records/order'
import { type ClearBill, ClearStatus } from '../../src/records/supplierAccount'
import { yuan } from '../../src/utils/money'
import { found } from '../lists'
import { total } from '../money/figures'
import { refuse } from '../on'
import { findSupplier } from '../people/suppliers'
import { notify } from '../phone/sockets'
import { every, newId, newSalt, state, stored, type ShopBooks } from '../shop'
import { now, nowText, secondsTo, timeText, snOf } from '../time'
import { amountsOf, findPurchase, type HeldPurchase, payIn } from './purchases'

/** A bill that settles purchases on account of one supplier. */
export interface HeldClear {
  id: number
  salt: string
  orderSn: string
  ghsId: number
  status: number
  /** The purchases, with what each of them owed at first, in the end with what the bill has paid of it. */
  purchases: { id: number; amount: number }[]
  addTime: string
  /** Until then it can be paid. */
  deadline: string
  payTime: string
  payWay: number
  onlinePay: number
  /** The payment's number at the messaging platform. */
  thirdPayNo?: string
  staffName: string
}

export const clears = stored('purchaseClears', (): HeldClear[] => [])

/** The bills as they stand now: what is over has ended, however long ago the clock has last looked. */
export function clearsNow(shop: ShopBooks): HeldClear[] {
  endClears()
  return clears(shop)
}

export const findClear = (shop: ShopBooks, id: unknown): HeldClear => found(clearsNow(shop), id, '结账单不存在')

const isOpen = ({ status }: HeldClear) => status === ClearStatus.open

/** The open bill on which one of these purchases stands. */
export const openClearOf = (shop: ShopBooks, ids: number[]): HeldClear | undefined =>
  clearsNow(shop).findLast((bill) => isOpen(bill) && bill.purchases.some(({ id }) => ids.includes(id)))

/** Whether a bill that was paid has settled this purchase. */
export const isCleared = (shop: ShopBooks, purchaseId: number): boolean =>
  clears(shop).some(
    ({ status, purchases }) => status === ClearStatus.settled && purchases.some(({ id }) => id === purchaseId),
  )

export const openClearAt = (shop: ShopBooks, ghsId: number): HeldClear | undefined =>
  clearsNow(shop).findLast((bill) => isOpen(bill) && bill.ghsId === ghsId)

const owedNow = (shop: ShopBooks, id: number) => amountsOf(findPurchase(shop, id)).remainDebtPrice

/** An open bill costs what its purchases still owe. */
export const clearPrice = (shop: ShopBooks, bill: HeldClear): number =>
  total(bill.purchases, ({ id, amount }) => (isOpen(bill) ? owedNow(shop, id) : amount))

/** Gives its purchases free again. */
export function cancelClear(bill: HeldClear) {
  if (bill.status === ClearStatus.settled) refuse('结账单已结清，不能取消')
  bill.status = ClearStatus.cancelled
}

/** Minutes for paying. */
const patience = 30

export function makeClear(shop: ShopBooks, ghsId: number, chosen: HeldPurchase[], staffName: string): HeldClear {
  if (!chosen.length) refuse('请选择订单')
  for (const purchase of chosen) {
    if (purchase.ghsId !== ghsId) refuse('只能结算同一家批发店的订单')
    if (purchase.status === OrderStatus.cancelled) refuse('订单已取消')
    if (!amountsOf(purchase).remainDebtPrice) refuse(`订单 ${purchase.orderSn} 已结清`)
  }
  const id = newId()
  const addTime = nowText()
  const bill: HeldClear = {
    id,
    salt: newSalt(),
    orderSn: snOf('JZ', id),
    ghsId,
    status: ClearStatus.open,
    purchases: chosen.map((purchase) => ({ id: purchase.id, amount: amountsOf(purchase).remainDebtPrice })),
    addTime,
    deadline: timeText(new Date(now().getTime() + patience * 60_000)),
    payTime: '',
    payWay: -1,
    onlinePay: 1,
    staffName,
  }
  clears(shop).push(bill)
  return bill
}

/** Whether a bill can still be paid; refuses in words otherwise. */
export function mustBeOpen(bill: HeldClear) {
  if (bill.status === ClearStatus.settled) refuse('结账单已结清')
  if (!isOpen(bill) || bill.deadline <= nowText()) refuse('结账单已失效')
}

/** The money for a bill has come. What is beyond its debts stays at the supplier. */
export function payClear(
  shop: ShopBooks,
  bill: HeldClear,
  amount: number,
  paid: Pick<HeldClear, 'payWay' | 'onlinePay' | 'thirdPayNo'> = { payWay: PayWay.wechat, onlinePay: 1 },
  staffName = bill.staffName,
) {
  mustBeOpen(bill)
  const price = clearPrice(shop, bill)
  if (amount < price) refuse('结账单金额已变化，请重新付款')
  const owed = bill.purchases.map(({ id }) => ({ id, amount: owedNow(shop, id) }))
  const first = owed.map(({ id }) => findPurchase(shop, id))
  const words = { event: '结账单付款', capitalType: 65, relateId: bill.id, clearAmount: price, staffName }
  Object.assign(bill, { status: ClearStatus.settled, payTime: nowText(), purchases: owed, ...paid })
  payIn(shop, bill.ghsId, amount, words, first)
}

/** Ends bills whose time is over, or whose purchases have been paid in another way: the purchases are free again. */
export function endClears(time = nowText()) {
  for (const shop of state.shops) {
    for (const bill of clears(shop)) {
      if (!isOpen(bill) || (bill.deadline > time && clearPrice(shop, bill))) continue
      bill.status = ClearStatus.cancelled
      notify(shop.id, { type: 'change', path: clearApi.cancel.path })
    }
  }
}

every(10_000, endClears)

export function showClear(shop: ShopBooks, bill: HeldClear): ClearBill {
  const { id, salt, orderSn, ghsId, status } = bill
  return {
    id,
    salt,
    orderSn,
    ghsId,
    status,
    actPrice: yuan(clearPrice(shop, bill)),
    remainSecond: isOpen(bill) ? secondsTo(bill.deadline) : 0,
    live: findSupplier(shop, ghsId).live,
  }
}
