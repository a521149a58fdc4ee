/*
 * Plays the wallet's past for the selling shops: a top-up, a later withdrawal and, in shop 1
 * alone, two transfers of commission from the shops it invited.
 */
import { depositCommission, depositsOf } from '../../money/commission'
import { total } from '../../money/figures'
import { moveMoney } from '../../money/shopMoney'
import { invitedBy } from '../../people/shopInvitations'
import type { ShopBooks } from '../../shop'
import { at, nowText } from '../../time'
import { dateAgo } from '../random'
import { seed } from '../seeds'

/** The owner moves what invited shops have brought until then. */
function depositAll(shop: ShopBooks) {
  // An empty openTime means not opened yet. The comparison is one of texts, against the time that
  // `at` has set.
  const opened = invitedBy(shop).filter(({ openTime }) => openTime && openTime <= nowText())
  // What was deposited before is taken off: with 50 earned by the opened shops and 30 already
  // moved, 20 are left. When nothing is left, no deposit is made.
  const left = total(opened, ({ commission }) => commission) - total(depositsOf(shop), ({ amount }) => amount)
  if (left > 0) depositCommission(shop, left)
}

// Its name puts it after the invitations.
seed('walletMoney', (shop) => {
  at(dateAgo(20, 8, 30), () => moveMoney(shop, 'wallet', 1000, { event: '微信充值', capitalType: 86 }))
  at(dateAgo(6, 8, 30), () => moveMoney(shop, 'wallet', -200, { event: '提现', capitalType: 6 }))
  if (shop.id === 1) for (const days of [40, 12]) at(dateAgo(days, 8, 30), () => depositAll(shop))
})
