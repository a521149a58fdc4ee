import type { AmountBill, HasPay } from '@/records/order'
import { yuan } from '@/utils/money'

export interface CashierSale {
  amount: number
  /** 0 for nobody. */
  customId: number
  balance: number
  hasPay: HasPay
  /** The channel of an offline payment. */
  payWay: number
  /** Missing unless the customer pays in cash. */
  cash?: number
}

/** Why a sale can't be billed like that; empty when it can. */
export function saleRefusal({ amount, customId, balance, hasPay, cash }: CashierSale): string {
  if (!(amount > 0)) return '金额须大于 0'
  if ((hasPay === 2 || hasPay === 4) && !customId) return '请先选择客户'
  if (hasPay === 4 && balance < amount) return '客户余额不足'
  return cash === undefined || cash > 0 ? '' : '请输入收到的现金'
}

const isShort = ({ amount, cash }: CashierSale) => cash !== undefined && cash < amount

/** A customer whose balance is enough is asked to use it. */
export const offersBalance = (sale: CashierSale): boolean =>
  !isShort(sale) && sale.customId > 0 && sale.balance >= sale.amount && sale.hasPay !== 4

export const fromBalance = (sale: CashierSale): CashierSale => ({ ...sale, hasPay: 4, payWay: 0, cash: undefined })

/** A bill without goods, at exactly this amount. What the cash doesn't cover is collected by pay code. */
export function cashierBill(sale: CashierSale): AmountBill {
  const { amount, customId, cash = 0 } = sale
  const { hasPay, payWay } = isShort(sale) ? { hasPay: 0 as const, payWay: 0 } : sale
  return {
    orderName: '',
    lsGoodsPrice: amount,
    modifyPrice: amount,
    isCashier: 1,
    cash,
    customId,
    version: 3,
    zjGathering: 1,
    dealPrice: 1,
    sendType: 1,
    getGoods: 1,
    hasPay,
    payWay,
    skipMemberDiscount: 1,
    skipShopMeetCut: 1,
  }
}

/** What is left to collect by pay code, should the reply not say it. */
export const restOf = ({ amount, cash = 0 }: CashierSale): number => yuan(amount - cash)
