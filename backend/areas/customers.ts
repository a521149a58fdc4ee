/*
 * Answers what pages and pickers ask about customers: lists with search and tabs, balances, one
 * customer's details, today's visitors and level settings. The handlers are registered when the
 * module is loaded, so importing it is enough. A list request is searched first, then split into
 * tabs, then paged, and only the rows of that page are built with `customerRows`. The balance
 * total uses the same search and tabs, so that it agrees with the list above which it stands.
 */
import { customApi2 } from '../../src/api/custom'
import { rechargeSqApi } from '../../src/api/recharge-sq'
import type { Customer } from '../../src/records/customer'
import { birthdays, customerRows, nextBirthday } from '../people/customers'
import { total, totalDebt, visitors } from '../money/figures'
import { findCustomer } from '../money/ledger'
import { paged, period } from '../lists'
import { on, onMoney } from '../on'
import { newestFirst } from '../orders/orders'
import { payCode } from '../phone/payCode'
import { nameMatches } from '../pinyin'
import { levelSettings, levelsOf } from '../people/levels'
import type { ShopBooks } from '../shop'

interface Search {
  searchText?: string
  /** What pickers send instead, with the same meaning in either style. */
  name?: string
  /** 0 by the end of the mobile number, 1 by name. */
  searchStyle?: string
}

/**
 * Blank text returns the customers as they came. A page picks one style by `searchStyle`; once
 * `name` is sent, the style is ignored: `xrk` looks at names only, while `0001`, with four
 * characters, also looks at the ends of mobile numbers.
 */
function searched(customers: Customer[], { searchText, name, searchStyle }: Search): Customer[] {
  const text = (searchText ?? name ?? '').trim()
  if (!text) return customers
  const byName = customers.filter((customer) => nameMatches(customer, text))
  const byMobile = customers.filter(({ mobile }) => mobile.endsWith(text))
  if (name === undefined) return Number(searchStyle) === 1 ? byName : byMobile
  // The set drops whoever matches both ways. Name matches come first, so the order given is kept
  // within each group but not across the two.
  return text.length >= 4 ? [...new Set([...byName, ...byMobile])] : byName
}

/** Customers by the filter of a tab; the numbers are those that pages send as `type`. */
function tabs(shop: ShopBooks, found: Customer[]) {
  // Deleted customers leave every tab except 4, so the counts of the others never include them.
  const kept = found.filter(({ delStatus }) => !delStatus)
  // Compared by identity, so `found` has to hold the shop's own customer objects, not copies.
  const celebrating = new Set(birthdays(shop, 0, 7))
  return {
    0: kept,
    1: kept.filter(({ buyAmount }) => buyAmount > 0).toSorted((a, b) => b.buyAmount - a.buyAmount),
    2: kept.filter(({ balance }) => balance > 0).toSorted((a, b) => b.balance - a.balance),
    3: kept.filter((customer) => celebrating.has(customer)),
    4: found.filter(({ delStatus }) => delStatus),
    5: kept.filter(({ vip }) => vip === 1),
  }
}

/** Whoever has just been added stands on top, too. */
const lastSeen = ({ visitTime, addTime }: Customer) => (visitTime > addTime ? visitTime : addTime)

on(rechargeSqApi.getList, (query, { shop }) => {
  // `toSorted` leaves the order of `shop.customers` alone. On equal times the higher id comes
  // first.
  const latest = shop.customers.toSorted((a, b) => lastSeen(b).localeCompare(lastSeen(a)) || b.id - a.id)
  const found = tabs(shop, searched(latest, query))
  // A picker that looks for a name finds also those who have never bought.
  const type = Number(query.type) === 1 && query.name ? 0 : (Number(query.type) as keyof typeof found)
  // A missing or unknown type gives no tab and falls back to all who are not deleted. The counts
  // below follow the search but not the chosen tab.
  const page = paged(found[type] ?? found[0], query)
  return {
    ...page,
    list: customerRows(shop, page.list),
    all: found[0].length,
    buyAmount: found[1].length,
    balance: found[2].length,
    birth: found[3].length,
    deleted: found[4].length,
    vip: found[5].length,
  }
})

on(rechargeSqApi.getBalanceStat, (query, { shop }) => {
  // Tab 2 holds those with a balance above 0, so deleted customers do not count here.
  const holders = tabs(shop, searched(shop.customers, query))[2]
  return { count: holders.length, totalBalance: total(holders, ({ balance }) => balance) }
})

on(rechargeSqApi.getUserDet, ({ id, userId }, { shop }) => {
  // Both parameters carry the customer's `id`; `userId` is just another name for it here. An
  // unknown one gets an empty object, not a refusal.
  const customer = shop.customers.find((row) => row.id === Number(id ?? userId))
  if (!customer) return {}
  const orders = newestFirst(
    shop.orders.filter(({ customId, payStatus }) => customId === customer.id && payStatus === 1),
  )
  return {
    ...customer,
    birthday: nextBirthday(customer),
    orderList: orders.slice(0, 10).map(({ addTime, actPrice, goodsInfoList, itemInfoList }) => {
      // An order without goods or items gives an empty string and is shown as a direct payment.
      const orderName = [...goodsInfoList, ...itemInfoList].map(({ name }) => name).join('、') || '直接收款'
      return { createTime: addTime, orderName, actPrice }
    }),
  }
})

on(customApi2.getCustomInfo, ({ id }, { shop }) => ({ custom: findCustomer(shop, id) }))

/** Where a customer sees their balance: the page on which they pay this shop. */
on(customApi2.getGatheringMiniCode, async ({ id }, { shop, origin }) => {
  // The result is not used: the code depends on the shop alone, so each customer gets the same
  // one.
  findCustomer(shop, id)
  return { imgUrl: await payCode(origin, shop.id) }
})

on(customApi2.getVisit, (query, { shop }) => {
  const latest = visitors(shop, period({ searchTime: 'today' })).sort((a, b) => b.visitTime.localeCompare(a.visitTime))
  // The first page is the default; a `page` in the query replaces it because it is spread later.
  const page = paged(latest, { page: '1', ...query })
  return { ...page, list: customerRows(shop, page.list) }
})

// A retail shop has no wholesale customers.
onMoney(customApi2.showTotalBalance, (_, { shop }) => ({ lsAmount: totalDebt(shop), pfAmount: 0 }))

// `memberLevelSet` looks at what is saved, while `member` comes from `levelsOf`, which also offers
// levels to a shop that has saved none.
on(rechargeSqApi.getLevelInitData, (_, { shop }) => ({
  memberLevelSet: shop.memberLevels.length ? 1 : 0,
  member: levelsOf(shop),
  reduceDay: levelSettings(shop).reduceDay,
}))
