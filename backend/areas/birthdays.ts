/*
 * Serves the birthday board: who has a birthday in a period, how far their gift has come, and the
 * steps that move it on. The list, the counts and the gift statistics all start from board with
 * the same kind of query, then filter by status. Notifying, collecting and changing a birthday act
 * on customers.
 */
import { birthdayGiftApi } from '../../src/api/birthday-gift'
import type { GiftCount } from '../../src/records/birthday'
import { paged } from '../lists'
import { findCustomer } from '../money/ledger'
import { on, refuse, reply } from '../on'
import { board, collect, giftOf, notifyOf, shownRow, soon } from '../people/birthdays'
import { birthdays, changeBirthday } from '../people/customers'

/** Whoever has said when they come waits for the gift, too. */
const inTab = (status: number, tab: number) => tab < 0 || status === tab || (tab === 2 && status === 3)

on(birthdayGiftApi.getBoardList, ({ status = '-1', searchText = '', ...query }, { shop }) => {
  const text = searchText.trim().toLowerCase()
  // An empty search matches everybody, because every text includes the empty one.
  const rows = board(shop, query).filter(
    ({ customer, status: state }) =>
      inTab(state, Number(status)) &&
      [customer.name.toLowerCase(), customer.py.toLowerCase(), customer.mobile].some((one) => one.includes(text)),
  )
  // A page in the query replaces the default '1', as it is spread later.
  const page = paged(rows, { page: '1', ...query })
  const near = soon(shop)
  return { ...page, finished: !page.moreData, list: page.list.map((row) => shownRow(shop, row, near)) }
})

on(birthdayGiftApi.getBoardCounts, (query, { shop }) => {
  const rows = board(shop, query)
  // Uses the same test as the list, so a tab's number agrees with its unsearched rows.
  const count = (tab: number) => rows.filter(({ status }) => inTab(status, tab)).length
  return {
    all: count(-1),
    pendingNotify: count(1),
    pendingClaim: count(2),
    collected: count(4),
    expired: count(5),
    noBirthday: count(0),
  }
})

on(birthdayGiftApi.getGiftStats, (query, { shop }) => {
  const rows = board(shop, query)
  const countOf = (states: number[]): GiftCount[] => {
    // One entry per person, repeats included: two roses and one empty name give a single line with
    // num 2, since empty names are dropped.
    const gifts = rows.filter(({ status }) => states.includes(status)).map((row) => giftOf(shop, row))
    return [...new Set(gifts)]
      .filter(Boolean)
      .map((giftName) => ({ giftName, num: gifts.filter((one) => one === giftName).length }))
  }
  // Status 3 counts as collected here, although inTab puts it with those still waiting.
  return { pending: countOf([1, 2]), collected: countOf([3, 4]) }
})

// `notifyBirthdayGift` calls the same, with the customer whom it means.
on(birthdayGiftApi.notifyTomorrow, ({ id }, { shop }) => {
  // With an id only that customer is meant; otherwise the range from 1 to 1 day ahead is tomorrow
  // alone.
  const told = notifyOf(shop, id ? [findCustomer(shop, id)] : birthdays(shop, 1, 1))
  // For a single customer, a count of 0 is a refusal and not merely an empty result.
  if (id) return told ? reply({ msg: '通知成功' }) : refuse('客户已经通知过，或生日不在7天内')
  return reply({ msg: told ? `已通知${told}位客户` : '明天没有要通知的客户' })
})

on(birthdayGiftApi.collectBirthdayGift, ({ id }, { shop }) => {
  collect(shop, findCustomer(shop, id))
  return reply({ msg: '更新成功' })
})

on(birthdayGiftApi.modifyBirthday, ({ customId, ...form }, { shop }) => {
  changeBirthday(findCustomer(shop, customId), form)
  return reply({ msg: '修改成功' })
})
