/*
 * Lists the shop's balance movements in one direction, by default those with io 1. The rows are
 * cut to a page first, and only then is each joined with the customer and the way of payment.
 */
import { merchantCapitalApi } from '../../src/api/merchant-capital'
import { moneyText } from '../../src/utils/money'
import { paged } from '../lists'
import { type MoneyRow, moneyRows } from '../money/shopMoney'
import { recharges } from '../money/recharges'
import { onMoney } from '../on'
import type { ShopBooks } from '../shop'

/** Who has paid, and how: an order and a recharge tell. */
function payment(shop: ShopBooks, { capitalType, relateId }: MoneyRow) {
  // The relateId is a recharge's number for type 4 and otherwise an order's, so the type must
  // decide where to look. If neither is found, the fields come out empty.
  const record = capitalType === 4 ? recharges(shop).find(({ id }) => id === relateId) : undefined
  const order = record ? undefined : shop.orders.find(({ id }) => id === relateId)
  const customer = shop.customers.find(({ id }) => id === (record ?? order)?.customId)
  return {
    img: customer?.smallAvatar ?? '',
    userName: customer?.name ?? order?.customName ?? '',
    payWay: (record ?? order)?.payWay ?? 0,
  }
}

onMoney(merchantCapitalApi.getListB, (query, { shop }) => {
  const page = paged(
    moneyRows(shop, 'balance').filter(({ io }) => io === Number(query.io ?? 1)),
    query,
  )
  const list = page.list.map((row) => ({
    id: row.id,
    event: row.event,
    amount: moneyText(row.amount),
    addTime: Math.floor(new Date(row.addTime).getTime() / 1000),
    ...payment(shop, row),
  }))
  return { ...page, list }
})
