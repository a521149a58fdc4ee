/*
 * Serves the money pages of a shop: changes of the balance, income and spending with running
 * totals, withdrawals, and the account that withdrawals go to. The three lists start from the
 * balance rows of `moneyRows`, narrow them, cut out a page and only then turn amounts into text.
 * All handlers are registered by `onMoney`, which turns away staff without the right to finances.
 * The update writes into the object that `payoutAccount` returns.
 */
import { applyApi3 } from '../../src/api/apply'
import { shopApi } from '../../src/api/shop'
import { shopYeChangeApi } from '../../src/api/shop-ye-change'
import { moneyText, yuan } from '../../src/utils/money'
import { paged, period } from '../lists'
import { type MoneyRow, moneyRows, payoutAccount } from '../money/shopMoney'
import { onMoney, refuse } from '../on'
import type { ShopBooks } from '../shop'

/** A row as lists show it, with the channel of the order that it belongs to. */
function show({ orders }: ShopBooks, row: MoneyRow) {
  const { id, addTime, event, amount, ptStyle, capitalType, relateId } = row
  // `relateId` is looked up among the orders for these four kinds alone. For another kind an equal
  // number would lend the row the channel of an unrelated order. A row without an order gets 0.
  const isOfOrder = [0, 38, 79, 80].includes(capitalType)
  const fromType = (isOfOrder && orders.find((order) => order.id === relateId)?.fromType) || 0
  return { id, addTime, event, amount: moneyText(amount), ptStyle, fromType }
}

onMoney(shopYeChangeApi.changeList, (query, { shop }) => {
  const { has } = period(query)
  // Query values arrive as text, and '0' is truthy, so it does narrow the list. A missing or empty
  // value lets all rows pass.
  const isWanted = (sent: string | undefined, value: number) => !sent || Number(sent) === value
  const rows = moneyRows(shop, 'balance').filter(
    ({ addTime, io, capitalType }) =>
      has(addTime) && isWanted(query.io, io) && isWanted(query.capitalType, capitalType),
  )
  const page = paged(rows, query)
  const list = page.list.map((row) => {
    const { io, left, capitalType, relateId } = row
    return { ...show(shop, row), io, balance: moneyText(left), capitalType, relateId }
  })
  return { ...page, list }
})

onMoney(applyApi3.capitaList, ({ io, ...query }, { shop }) => {
  // Indexed by `io`: place 0 sums up spending, place 1 income.
  const totals = [0, 0]
  // The rows come newest first, so they are turned round to add up from the oldest. Filtering
  // comes after the sums: with 100 in, 30 out and 20 out, the last row tells 100 and 50 even if
  // spending alone is asked for.
  const rows = moneyRows(shop, 'balance')
    .toReversed()
    .map((row) => {
      totals[row.io] = yuan(totals[row.io]! + row.amount)
      return { row, totalIncome: moneyText(totals[1]), totalExpend: moneyText(totals[0]) }
    })
    .filter(({ row }) => !io || row.io === Number(io))
  // Back to newest first before the page is cut. Reversing in place is fine, as `filter` has just
  // made this array.
  const page = paged(rows.reverse(), query)
  return { ...page, list: page.list.map(({ row, ...sums }) => ({ ...show(shop, row), ...sums })) }
})

onMoney(applyApi3.withdrawCashList, (query, { shop }) => {
  const rows = moneyRows(shop, 'balance').filter(({ capitalType }) => capitalType === 6)
  const page = paged(rows, query)
  const list = page.list.map(({ id, addTime, ptStyle, amount }) => ({
    id,
    businessDate: addTime.slice(0, 10),
    ptStyle,
    addTime,
    amount: moneyText(amount),
  }))
  return { ...page, list }
})

onMoney(shopApi.cashUpdate, (query, { shop, staff }) => {
  // `onMoney` lets through staff who may see finances, but changing the account takes the founder.
  if (!staff.founder) refuse('请联系管理员修改')
  // Trims, then keeps 50 characters at most. A missing or blank value ends in the refusal.
  const text = (value = '', msg: string) => value.trim().slice(0, 50) || refuse(msg)
  // All three texts are checked before `Object.assign` runs, so one bad field leaves the whole
  // account as it was.
  Object.assign(payoutAccount(shop), {
    cashName: text(query.cashName, '请输入姓名'),
    cashAccount: text(query.cashAccount, '请输入账号'),
    cashBank: text(query.cashBank, '请输入开户行'),
  })
})
