/*
 * Puts together the figures of the start page: what waits, what runs short, the takings of two
 * days, the worth of the shop and the coming birthdays. Nothing is stored here, each request
 * counts afresh from the shop's records. Figures about money depend on the finance right of the
 * staff member.
 */
import { birthdayGiftApi } from '../../src/api/birthday-gift'
import { consoleApi } from '../../src/api/console'
import { birthdays } from '../people/customers'
import { dayFigures, total, totalDebt, waitingToShip } from '../money/figures'
import { on } from '../on'
import { runsShort, unitPrices } from '../stock/stock'

on(consoleApi.consoleIndex, (_, { shop, staff, account }) => {
  // Only the number of materials that run short is shown. With none there is no notice at all.
  const short = shop.materials.filter(runsShort)
  return {
    admin: { name: account.name, mobile: account.mobile },
    notice: short.length
      ? [{ title: `${short.length}种花材库存不足`, action: '去补货', page: '/pagesStorehouse/stockWarn/manage' }]
      : [],
    warning: '',
    warningUrl: '',
    lookMoney: staff.finance,
    waitSend: waitingToShip(shop),
    // Whoever may not see the shop's money does not get it either.
    todayData: staff.finance ? dayFigures(shop, 'today') : {},
    yesterdayData: staff.finance ? dayFigures(shop, 'yesterday') : {},
  }
})

on(consoleApi.getStat, (_, { shop, staff }) => {
  // The whole overview is withheld, the plain counts too, as it mixes them with money.
  if (!staff.finance) return { overview: [] }
  const materials = shop.materials.filter(({ delStatus }) => !delStatus)
  // Stems are turned into bundles and priced as such: 45 stems at a ratio of 10 and a bigPrice of
  // 20 are worth 90. Stock below zero counts as none and does not lower the sum.
  const worth = total(materials, (row) => (Math.max(0, row.stems) / row.ratio) * unitPrices(row).bigPrice)
  const customers = shop.customers.filter(({ delStatus }) => !delStatus)
  return {
    overview: [
      { name: '花材数', value: materials.length, url: '/admin/item/list2' },
      { name: '花材值(元)', value: worth, url: '/admin/stat/kind' },
      { name: '花束', value: shop.goods.length, url: '/admin/goods/manage' },
      { name: '客户总数', value: customers.length, url: '/admin/home/member', type: 4 },
      { name: '总订单', value: shop.orders.length, url: '/admin/home/order', type: 4 },
      { name: '总挂账(元)', value: totalDebt(shop), url: '/admin/custom/showTotalBalance' },
    ],
  }
})

// The numbers are the first day, counted from today, and how many days to cover. The week begins
// today, so it includes the other two figures.
on(birthdayGiftApi.getWorkbenchSummary, (_, { shop }) => ({
  today: birthdays(shop, 0, 1).length,
  tomorrow: birthdays(shop, 1, 1).length,
  week: birthdays(shop, 0, 7).length,
}))
