/*
 * Serves the settings of a shop that concern its customers: the menu, the member levels and the
 * coupon for newcomers. The handlers check or reshape what is sent and leave the keeping to the
 * modules for people. Levels and coupon are changed through `onSuper`, while reading them takes
 * `on`.
 */
import { merchantApi, merchantApi2 } from '../../src/api/merchant'
import { shopCouponApi } from '../../src/api/shop-coupon'
import { wxMenuApi } from '../../src/api/wx-menu'
import { listOf, moneyOf, on, oneOf, onSuper, refuse } from '../on'
import { levelsOf, submitLevels } from '../people/levels'
import { welcomeCoupon } from '../people/welcome'
import { commonUrls, saveMenu, wxMenu } from '../people/wxMenu'

on(merchantApi.commonUrl, () => commonUrls)
on(wxMenuApi.getMenu, (_, { shop }) => wxMenu(shop))

on(wxMenuApi.updateMenu, (sent, { shop }) => {
  // Entries arrive under the keys '0' to '9', and other parameters are passed over. Sorting as
  // text is right as long as a key has one digit.
  const places = Object.keys(sent).filter((key) => /^\d$/.test(key))
  // An array within a template is joined by commas, so the entries '{"a":1}' and '{"b":2}' become
  // the one list '[{"a":1},{"b":2}]'.
  saveMenu(shop, listOf(`[${places.sort().map((place) => sent[Number(place)])}]`))
})

on(merchantApi2.getList, (_, { shop }) => ({
  gradeSwitch: shop.memberLevels.length ? 0 : 1,
  list: levelsOf(shop).map((level) => ({ ...level, growth: level.amount })),
}))

onSuper(merchantApi2.updateLevel, ({ list }, { shop }) => submitLevels(shop, listOf(list)))

on(shopCouponApi.couponAssetDet, (_, { shop }) => welcomeCoupon(shop))

// All fields are checked before the coupon is touched, so a refusal keeps the former one whole.
onSuper(shopCouponApi.couponAssetUpdate, (sent, { shop }) => {
  const isOn = oneOf(sent.switch, [0, 1])
  const amount = moneyOf(sent.amount, '优惠金额请填写数字')
  const miniCost = moneyOf(sent.miniCost, '最低消费请填写数字')
  // Accepts one to four digits, thus 0 to 9999. Signs, fractions and an empty field are refused.
  const duration = /^\d{1,4}$/.test(sent.duration ?? '') ? Number(sent.duration) : refuse('有效天数请填写整数')
  // Zero is fine while the coupon is off. A coupon that is on has to be worth something and last
  // for at least a day.
  if (isOn && !amount) refuse('请填写优惠金额')
  if (isOn && !duration) refuse('请填写有效天数')
  Object.assign(welcomeCoupon(shop), { switch: isOn, amount, miniCost, duration })
})
