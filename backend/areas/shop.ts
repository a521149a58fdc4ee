/*
 * Answers the pages that read about a shop and whoever is signed in: shared choices, usages,
 * festivals, the shop's own records, the staff entry and the account. The handlers build their
 * replies from the caller's `shop`, `staff` and `account` and change none of them. Stored
 * passwords are reduced to a flag or the word 'set' on the way out. `shopTitle` is exported, as
 * the posters print the same title.
 */
import { adminApi2 } from '../../src/api/admin'
import { goodsApi } from '../../src/api/goods'
import { merchantApi } from '../../src/api/merchant'
import { shopApi } from '../../src/api/shop'
import { shopPayWays } from '../../src/records/order'
import { moneyText } from '../../src/utils/money'
import { membership } from '../money/membership'
import { payoutAccount } from '../money/shopMoney'
import { on } from '../on'
import { usages } from '../orders/fulfilment'
import { carriers } from '../orders/parcels'
import type { ShopBooks } from '../shop'

/**
 * The value doubles as the id, so it has to be unique within one list of choices.
 */
const option = (value: string, name: string) => ({ id: value, value, name })

/** Choices that many pages offer. */
const dictionaries = {
  dateDefaultOption: [
    option('today', '今天'),
    option('yesterday', '昨天'),
    option('thisWeek', '本周'),
    option('lastWeek', '上周'),
    option('thisMonth', '本月'),
    option('lastMonth', '上月'),
    option('last7Days', '近7天'),
    option('last30Days', '近30天'),
    option('custom', '自定义'),
  ],
  htPayWayOption: shopPayWays,
  expressList: carriers,
  miniOriginalId: { current: { ghs: '', mall: '', hd: '' } },
}

// The app lays the reply itself over both records, so nothing else may stand beside them.
on(adminApi2.getDictionaries, (_, { shop }) => ({ dict: dictionaries, shop: shop.info }))

/**
 * Ids count from 1 in the order of the names: 情人节 gets 1 and 圣诞节, the seventh, gets 7. A name put
 * in between would shift the ids of those after it.
 */
const named = (field: string, ...names: string[]) => names.map((name, index) => ({ id: index + 1, [field]: name }))

on(goodsApi.usageListB, () => usages)
on(merchantApi.getFestList, () => named('festName', '情人节', '妇女节', '母亲节', '七夕', '教师节', '中秋节', '圣诞节'))

/** A first shop goes by the name of its business. */
export const shopTitle = ({ info }: ShopBooks): string =>
  info.shopName === '首店' ? info.merchantName : `${info.merchantName}·${info.shopName}`

// Later entries win, so `name` has to follow both spreads to replace a name that they may bring.
on(merchantApi.getShopInfoApi, (_, { shop }) => ({
  ...shop.info,
  ...membership(shop),
  name: shopTitle(shop),
  extend: { freeDistance: shop.info.hsFreeKm, freight: shop.info.hsAddFee },
}))
// Spreading a 0 adds no fields, so staff without `finance` get the shop without its payout
// account.
on(shopApi.currentShop, (_, { shop, staff }) => ({ ...shop.info, ...(staff.finance && payoutAccount(shop)) }))

// An account without a password keeps its empty value here, so a page can tell "none" from 'set'
// without seeing what is stored.
on(merchantApi.getStaffApi, (_, { staff, account }) => ({
  ...staff,
  hasPayPwd: account.payPassword ? 1 : 0,
  password: account.password && 'set',
  confirmPassword: account.confirmPassword && 'set',
}))

on(merchantApi.getShopUserApi, (_, { shop, account }) => {
  // Account and customer are tied by the mobile number alone. An account that is no customer of
  // this shop leaves `customer` undefined, hence the optional access below.
  const customer = shop.customers.find(({ mobile }) => mobile === account.mobile)
  return {
    id: account.id,
    name: account.name,
    mobile: account.mobile,
    hasPayPwd: account.payPassword ? 1 : 0,
    userAsset: { balance: moneyText(customer?.balance) },
  }
})
