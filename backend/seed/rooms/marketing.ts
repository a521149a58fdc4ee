/*
 * Seeds what a shop gives away: red packets, the rules that send them, recharge gifts and birthday
 * gifts. `redPackets` plays single packets at past times, `rules` sets up the automatic and
 * recharge offers, and `gifts` records how far some birthday gifts have come. Customers and
 * categories must be there already, since packets go to customers by position and some are limited
 * to the first category.
 */
import { GetType } from '../../../src/records/redPacket'
import { newScope, newSetting } from '../../../src/records/redPacketRules'
import { day } from '../../../src/utils/date'
import { autoRules } from '../../money/autoPackets'
import { rechargeRules, rechargeSetting, rechargeTiers } from '../../money/rechargeGifts'
import { giveRedPacket } from '../../money/redPackets'
import { birthdayGifts } from '../../people/birthdays'
import { birthdays } from '../../people/customers'
import { newId, type ShopBooks } from '../../shop'
import { at, timeText } from '../../time'
import { dateAgo, daysAgo } from '../random'
import { openWith, seed } from '../seeds'
import './customerMoney'

/** Of every kind and in every state, over the last 30 days; the last ones for bouquets only. */
function redPackets(shop: ShopBooks) {
  // A `GetType` value is used as the position in this list, so the order has to follow those
  // values.
  const names = ['新客红包', '节日红包', '充值送红包', '受邀新客红包', '好久不见红包', '会员日红包']
  const bouquets = { scopeType: 2, scopeValue: String(shop.categories[0]!.id) }
  // Twenty-four customers get one packet each, from 29 days ago down to 6. Kinds repeat after six
  // and amounts after three, and the last six are bound to the first category.
  shop.customers.slice(26, 50).forEach((customer, index) => {
    const getType = Object.values(GetType)[index % 6]!
    const scope = index > 17 ? bouquets : {}
    const setting = { name: names[getType]!, hbAmount: [5, 8.8, 20][index % 3]!, miniCost: [0, 99, 200][index % 3]! }
    const [packet] = at(dateAgo(29 - index, 10, index), () =>
      giveRedPacket(shop, customer, { ...setting, duration: index % 4 ? 30 : 7 }, { getType, ...scope }),
    )
    // Spent in the online shop, or withdrawn.
    if (index % 5 === 1) packet!.status = 1
    // Position 8 is not among those marked as spent (1, 6, 11, 16 and 21), so the two states do
    // not collide.
    if (index === 8) packet!.status = -1
  })
}

function rules(shop: ShopBooks) {
  const common = { ...newScope(), extra: {}, savedAt: daysAgo(60, 10, 0), sentMonth: '' }
  // Starts from `newSetting` and overrides four fields, so anything else keeps its default.
  const setting = (hbAmount: number, miniCost: number, duration: number, hbNum = 1) => ({
    ...newSetting(),
    hbAmount,
    miniCost,
    duration,
    hbNum,
  })
  // `common` is spread after the rule's own fields, so the third rule has to give its `extra`
  // after that spread for `recallDays` to last.
  autoRules(shop).push(
    { id: newId(), type: 1, status: 1, rules: [setting(10, 99, 30)], ...common },
    { id: newId(), type: 2, status: 1, rules: [setting(15, 99, 30), setting(5, 0, 7)], ...common },
    { id: newId(), type: 3, status: 0, rules: [setting(20, 128, 15)], ...common, extra: { recallDays: 60 } },
  )
  const entry = (...values: Parameters<typeof setting>) => ({ ...setting(...values), effectiveType: 2, id: newId() })
  rechargeRules(shop).push(
    { id: newId(), amount: 200, rules: [entry(10, 50, 30, 3)] },
    { id: newId(), amount: 500, rules: [entry(20, 100, 60, 3), entry(10, 0, 30, 2)] },
  )
  Object.assign(rechargeSetting(shop), {
    rechargeRule: 2,
    hbPayable: 1,
    rechargeRemark: '充值后不设有效期，可用于本店所有商品。',
  })
  // Matched by position with the tiers the shop already has: 200 gives 200 * 0.05 = 10, and 5000
  // gives 750. A sixth tier would get no amount, so both lists must grow with `rechargeTiers`.
  const tiers = [200, 500, 1000, 2000, 5000]
  rechargeTiers(shop).forEach((tier, index) =>
    Object.assign(tier, { recharge: tiers[index], give: tiers[index]! * [0.05, 0.06, 0.1, 0.12, 0.15][index]! }),
  )
}

/** Who was told of their gift, comes for it, has it, or never came; all others are yet to be told. */
function gifts(shop: ShopBooks) {
  // `times` comes last and replaces the empty pickup or collection time.
  const known = (customId: number, date: Date, status: number, times: object = {}) =>
    birthdayGifts(shop).push({
      customId,
      day: day(date),
      status,
      giftName: '生日当天送小雏菊一束',
      pickupTime: '',
      collectTime: '',
      ...times,
    })
  const today = birthdays(shop, 0, 1)
  const soon = birthdays(shop, 2, 5)
  // The pickup is tomorrow at 15:30. Negative days reach into the future, where `dateAgo` does not
  // cut the time off at now.
  if (today[0]) known(today[0].id, dateAgo(0), 3, { pickupTime: timeText(dateAgo(-1, 15, 30)) })
  if (soon[0]) known(soon[0].id, dateAgo(-2), 2)
  // Takes the first customer without a birthday, other than the walk-in one, so that nobody's
  // known birthday is overwritten.
  const yesterday = shop.customers.find(({ id, birthdayMonth }) => !birthdayMonth && id !== shop.info.defaultCustomId)!
  // `getMonth` counts from 0 while `birthdayMonth` counts from 1 and uses 0 for unknown.
  Object.assign(yesterday, { birthdayMonth: dateAgo(1).getMonth() + 1, birthdayDate: dateAgo(1).getDate() })
  known(yesterday.id, dateAgo(1), 4, { collectTime: daysAgo(1, 17, 5) })
  const [gone] = birthdays(shop, -50, 40)
  // The dice may leave nobody with a birthday in that stretch; then this case is simply missing.
  if (gone) known(gone.id, dateAgo(30), 2)
}

seed('marketing', (shop) => {
  redPackets(shop)
  rules(shop)
  gifts(shop)
})

// Opens the editor on type 3, the one automatic rule that is switched off, and the other page on
// the second recharge offer.
openWith({
  '/admin/hb/autoSend/edit': () => ({ type: 3 }),
  '/admin/hb/sendHb': (shop) => ({ id: rechargeRules(shop)[1]!.id }),
})
