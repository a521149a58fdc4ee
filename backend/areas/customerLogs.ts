/*
 * Turns the shop's ledger rows into the change logs of a customer: balances, debt, member level,
 * and what was bought or earned. Rows are picked by customer and cut to one page before they are
 * given the shape the screens expect. Money logs share one shaping function, and the three score
 * logs share a handler factory that finds the customer by user id instead.
 */
import { customApi2 } from '../../src/api/custom'
import { rechargeSqApi } from '../../src/api/recharge-sq'
import { userApi } from '../../src/api/user'
import type { BalanceChange, ScoreChange } from '../../src/records/customerMoney'
import { paged } from '../lists'
import { total } from '../money/figures'
import { balanceChanges, changesOf } from '../money/ledger'
import { settlements } from '../money/settlements'
import { on } from '../on'
import type { LedgerRow, ShopBooks } from '../shop'
import { levelChanges } from '../people/levels'

/** One page of a log; only its own rows are looked up further. */
function shown(shop: ShopBooks, rows: LedgerRow[], query: { page?: string }, left: 'left' | 'balance' = 'left') {
  // The first page is the default for a query that names none.
  const page = paged(rows, { page: '1', ...query })
  return {
    ...page,
    list: page.list.map((row): BalanceChange => {
      const { id, addTime, event, amount, staffName, remark, capitalType, relateId, orderId, settleId } = row
      // A row without an orderId or settleId skips the search, and its spread below then adds no
      // fields.
      const refunded = orderId && shop.orders.find((order) => order.id === orderId)
      const bill = settleId && settlements(shop).find((one) => one.id === settleId)
      // The sign moves into io: an amount of -30 is sent as io 0 and amount 30. Zero counts as
      // incoming.
      return {
        id,
        addTime,
        event,
        staffName,
        remark,
        capitalType,
        relateId,
        io: amount < 0 ? 0 : 1,
        amount: Math.abs(amount),
        balance: row[left],
        ...(bill && {
          settleId: bill.id,
          settleNo: bill.settleSn,
          settleAmount: total(bill.orders, (order) => order.amount),
        }),
        ...(refunded && { refundOrderId: refunded.id, refundOrderSn: refunded.orderSn }),
      }
    }),
  }
}

// Here the running figure is read from the row's balance; the logs of the single accounts use
// left.
on(customApi2.getBalanceChangeList, (query, { shop }) =>
  shown(shop, balanceChanges(shop, Number(query.customId)), query, 'balance'),
)
on(customApi2.getBalancePayChangeList, (query, { shop }) =>
  shown(shop, changesOf(shop, Number(query.customId), 'balancePay'), query),
)
on(customApi2.getBalanceGiveChangeList, (query, { shop }) =>
  shown(shop, changesOf(shop, Number(query.customId), 'balanceGive'), query),
)
on(customApi2.debtRecordList, (query, { shop }) => shown(shop, changesOf(shop, Number(query.customId), 'debt'), query))

on(rechargeSqApi.getMemberChange, (query, { shop }) => {
  const { customId } = query
  // filter makes a new array, so reverse puts the latest change first without turning the stored
  // log round.
  return paged(
    levelChanges(shop)
      .filter((row) => row.customId === Number(customId))
      .reverse(),
    { page: '1', ...query },
  )
})

/** What somebody has bought, or earned by it, by the user behind the customer. */
function scores(kind: 'buyAmount' | 'growth' | 'integral') {
  // Returns the handler itself, with kind fixed, so it can be registered once for each figure.
  return (query: { page?: string; userId?: string }, { shop }: { shop: ShopBooks }) => {
    const customer = shop.customers.find(({ userId }) => userId === Number(query.userId))
    // A user who is no customer of this shop gets an empty page, not a refusal.
    const page = paged(customer ? changesOf(shop, customer.id, kind) : [], { page: '1', ...query })
    return {
      ...page,
      list: page.list.map(({ id, addTime, event, amount, left, staffName, remark, ...row }): ScoreChange => {
        // For capitalType 0 the relateId is itself the order; other rows name it in orderId, if at
        // all. 0 means no order, and relateType follows from it.
        const orderId = row.capitalType === 0 ? row.relateId : (row.orderId ?? 0)
        // num keeps its sign, unlike the amounts in the money logs. Rows hold only the staff name,
        // so the id is looked up by it and is 0 when nobody bears that name. The figure after the
        // change goes under the key named by kind.
        return {
          id,
          createTime: addTime,
          event,
          staffId: shop.staff.find(({ name }) => name === staffName)?.id ?? 0,
          staffName,
          num: amount,
          [kind]: left,
          remark,
          relateType: orderId ? 1 : 0,
          relateId: orderId,
          shopId: shop.id,
        }
      }),
    }
  }
}

on(userApi.getBuyAmountList, scores('buyAmount'))
on(userApi.getGrowthList, scores('growth'))
on(userApi.getIntegralList, scores('integral'))
