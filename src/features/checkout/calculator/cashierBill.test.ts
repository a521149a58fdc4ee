import { expect, it } from 'vitest'
import { cashierBill, type CashierSale, offersBalance, restOf, saleRefusal } from './cashierBill'

const sale = (own: Partial<CashierSale>): CashierSale => ({
  amount: 88,
  customId: 7,
  balance: 0,
  hasPay: 0,
  payWay: 0,
  ...own,
})

it.each([
  [{ amount: 0 }, '金额须大于 0'],
  [{ hasPay: 2, customId: 0 }, '请先选择客户'],
  [{ hasPay: 4, balance: 87.99 }, '客户余额不足'],
  [{ hasPay: 4, balance: 88 }, ''],
  [{ hasPay: 1, payWay: 4, cash: 0 }, '请输入收到的现金'],
] as [Partial<CashierSale>, string][])('%o: %s', (own, refusal) => expect(saleRefusal(sale(own))).toBe(refusal))

it('collects by pay code what the cash does not cover', () => {
  const cash = { hasPay: 1, payWay: 4 } as const
  expect(cashierBill(sale({ ...cash, cash: 100 }))).toMatchObject({ ...cash, cash: 100, modifyPrice: 88 })
  const short = sale({ ...cash, cash: 50.1, balance: 500 })
  expect(cashierBill(short)).toMatchObject({ hasPay: 0, payWay: 0, cash: 50.1, modifyPrice: 88 })
  expect(restOf(short)).toBe(37.9)
  expect([offersBalance(short), offersBalance(sale({ balance: 88 }))]).toEqual([false, true])
})
