// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { cashierApi } from '../../src/api/cashier'
import { customApi2 } from '../../src/api/custom'
import { hbApi } from '../../src/api/hb'
import { orderApi } from '../../src/api/order'
import { rechargeApi } from '../../src/api/recharge'
import { shopApi } from '../../src/api/shop'
import { newScope, newSetting } from '../../src/records/redPacketRules'
import { autoRules, sendDuePackets } from '../money/autoPackets'
import { rechargeRules, rechargeSetting } from '../money/rechargeGifts'
import { stateOf } from '../money/redPackets'
import { recharges } from '../money/recharges'
import { change, state, type ShopBooks } from '../shop'
import { call, openShops, signIn, type SignedIn } from '../testing'
import { at } from '../time'
import './autoPackets'
import './customerRecharge'
import './rechargeGifts'
import './redPackets'

let owner: SignedIn
let shop: ShopBooks

// Each test starts from newly opened shops, so what one test gives or changes does not count in
// the next.
beforeEach(async () => {
  await openShops()
  owner = await signIn()
  shop = state.shops[0]!
})

/**
 * Valid as it stands: 10 yuan, no minimum and 7 days. Tests override just the field they are
 * about.
 */
const packet = { ...newSetting(), hbAmount: '10', miniCost: '0', duration: '7' }
const customs = (...ids: number[]) => ids.map((customId) => ({ id: customId, customId, userId: 0, name: '' }))
/**
 * Takes every packet of the customer, including used and withdrawn ones. The rows are the objects
 * in the books, so later changes show in them.
 */
const heldBy = (customId: number) => shop.redPackets.filter((row) => row.customId === customId)
/**
 * Goes by position in the list, not by id. The parameter hides the imported `at` here.
 */
const person = (at: number) => shop.customers[at]!

it('sends red packets once, lists and counts them, and takes them back before they are used', async () => {
  // 3055 is named twice but counts once: two customers with two packets each make the 4 expected
  // below.
  const sent = { customs: customs(3055, 3056, 3055), rules: [{ ...packet, hbNum: 2 }], ...newScope(), remark: '' }
  const before = shop.redPackets.length
  const first = await owner(hbApi.createHb, { ...sent, requestId: 'a' })
  // The same `requestId` brings back the first reply and gives nothing more.
  expect(await owner(hbApi.createHb, { ...sent, requestId: 'a' })).toEqual(first)
  expect(shop.redPackets).toHaveLength(before + 4)

  const list = async (query: object = {}) => (await owner(hbApi.hbList, { customId: 3055, getType: 1, ...query })).data
  const { list: rows } = await list()
  expect(await owner(hbApi.unAvailableHb, { id: rows[0]!.id, status: -1 })).toMatchObject({ code: 1 })
  // Withdrawing a second time is refused, as the packet is no longer unused. In these replies
  // `code` 1 means done and 0 refused.
  expect(await owner(hbApi.unAvailableHb, { id: rows[0]!.id, status: -1 })).toMatchObject({ code: 0 })
  // `totalNum` follows the status filter, while the other counts cover both packets of the
  // customer.
  expect(await list({ status: 0 })).toMatchObject({ totalNum: 1, all: 2, unUse: 1, used: 0, expired: 1 })

  // One walk-in customer refuses the whole request: 3055 gets nothing either, which is why `all`
  // is still 2 below.
  const walkIn = await owner(hbApi.createHb, { ...sent, customs: customs(3055, shop.info.defaultCustomId) })
  expect(walkIn.msg).toContain('散客')

  // Nobody writes down that one has run out.
  heldBy(3055).find(({ id }) => id === rows[1]!.id)!.endTime = 1
  // One of the two was withdrawn and the other has run out; both count as expired.
  expect(await list()).toMatchObject({ all: 2, unUse: 0, expired: 2 })
  // Four packets of 10 were given. The two of 3055 are gone, which makes 20 expired, and the two
  // of 3056 are unused.
  expect((await owner(hbApi.hbStat, { dateType: 'today', getType: 1 })).data).toMatchObject({
    issueSummary: { issueCount: 4, unusedCount: 2, expiredCount: 2 },
    amountSummary: { issueAmount: 40, expiredAmount: 20 },
  })
})

// Each row spoils one field of a valid packet. `12abc` is there because a lenient parser would
// read it as 12, and `10.005` has one decimal too many.
it.each([
  [{ hbAmount: '-5' }, '第1个红包请输入正确金额'],
  [{ hbAmount: '12abc' }, '第1个红包请输入正确金额'],
  [{ hbAmount: '10.005' }, '第1个红包金额最多保留两位小数'],
  [{ miniCost: '' }, '第1个红包请输入最低消费'],
  [{ hbNum: '1.5' }, '第1个红包发放数量必须为正整数'],
  [{ duration: '' }, '第1个红包有效时长必须为非负整数'],
])('refuses a red packet with %o', async (wrong, msg) => {
  const sent = { customs: customs(3055), rules: [{ ...packet, ...wrong }], ...newScope(), remark: '' }
  expect(await owner(hbApi.createHb, sent)).toMatchObject({ code: 0, msg })
})

it('pays only for what a red packet is for', async () => {
  // A price above 20 leaves room for a packet of 10.
  const bouquet = shop.goods.find(({ catIds, price }) => catIds.length && price > 20)!
  const scope = { scopeType: 3, scopeValue: String(bouquet.id), specialApplicable: 0 }
  await owner(hbApi.createHb, { customs: customs(3055), rules: [packet], ...scope, remark: '' })
  // The packet just given is the last in the customer's list.
  const { id: hbId } = heldBy(3055).at(-1)!
  const bill = (product: object) =>
    owner(orderApi.createOrder, { orderType: 2, customId: 3055, hasPay: 1, hbId, product: [product] })
  const stems = { productId: shop.materials[0]!.id, bigNum: 3, smallNum: 0, property: 1 }
  // The refused bill must not use up the packet, since the next one pays with the same `hbId`.
  expect(await bill(stems)).toMatchObject({ code: 0, msg: `这个红包不能用于这一单：限${bouquet.name}` })
  expect(await bill({ productId: bouquet.id, num: 1, property: 0 })).toMatchObject({ code: 1 })
  expect(heldBy(3055).at(-1)).toMatchObject({ status: 1, orderId: shop.orders.at(-1)!.id })
})

it('gives for a recharge what the highest rule promises, and takes it back with the money', async () => {
  const customer = person(54)
  const payIn = (amount: number) => owner(rechargeApi.toManRecharge, { customId: customer.id, amount, payWay: 0 })
  // A customer in debt gets no gift, as the end of this test shows, so the debt is cleared first.
  customer.debtAmount = 0
  Object.assign(rechargeSetting(shop), { rechargeRule: 2 })
  const before = heldBy(customer.id).length
  // 199 is below the lowest rule, so nothing is given.
  await payIn(199)
  expect(heldBy(customer.id)).toHaveLength(before)
  await payIn(600)
  const given = heldBy(customer.id).slice(before)
  // Only the highest rule reached counts, here the second: three packets of 20 and two of 10,
  // without those of the first rule added.
  expect(given.map(({ amount }) => amount)).toEqual([20, 20, 20, 10, 10])
  expect(given[0]).toMatchObject({ getType: 2, ruleId: rechargeRules(shop)[1]!.id })
  await owner(rechargeApi.refundRecharge, { id: recharges(shop).at(-1)!.id })
  expect(given.map(stateOf)).toEqual([-1, -1, -1, -1, -1])

  // Switches from red packets to tiers and leaves out `hbPayable`, which must then keep its former
  // value.
  const setting = { isVipMember: 1, vipAmount: '300', rechargeRule: 1, rechargeRemark: '' }
  expect(await owner(shopApi.saveRechargeSetting, setting)).toMatchObject({ code: 1 })
  // What was given before can be used as before.
  expect(rechargeSetting(shop).hbPayable).toBe(1)
  // Cleared so that the recharge itself can be seen to make the customer a VIP: 1200 is over the
  // 300 just set.
  Object.assign(customer, { vip: 0, member: 0 })
  const gift = customer.balanceGive
  await payIn(1200)
  expect([customer.balanceGive - gift, customer.vip, customer.member]).toEqual([100, 1, 1])
  customer.debtAmount = 5
  await payIn(1200)
  // Still 100, because the second recharge came while the customer owed 5.
  expect(customer.balanceGive - gift).toBe(100)
})

it('gives the same to a customer who scans the recharge code', async () => {
  const customer = person(54)
  // Copied as plain numbers, since the customer object itself changes with the payment.
  const before = [customer.balancePay, heldBy(customer.id).length] as const
  const asked = { id: shop.id, amount: '500' }
  expect(await call(cashierApi.rechargeTest, { ...asked, mobile: '' })).toMatchObject({ msg: '请输入正确手机号' })
  const { data } = await call(cashierApi.rechargeTest, { ...asked, mobile: customer.mobile })
  const id = data.payUrl.split('/').at(-1)
  // Paid twice on purpose: the balance may rise by 500 and the packets by five only once.
  for (let tries = 0; tries < 2; tries++) await call(cashierApi.payTest, { id })
  expect([customer.balancePay, heldBy(customer.id).length]).toEqual([before[0] + 500, before[1] + 5])
})

it('welcomes a new customer by itself', async () => {
  const mobile = '13911112222'
  await owner(customApi2.batchAddCumtom, { name1: '新来的', mobile1: mobile, confirmMobile1: mobile })
  const { id } = shop.customers.at(-1)!
  // Matching against a list of one also proves that no second packet was given.
  expect(heldBy(id)).toMatchObject([{ getType: 0, amount: 10, status: 0 }])
})

it('calls back whoever stays away, and keeps the member day, each once', async () => {
  // An empty `duration` is accepted in these rules, although `createHb` refuses it.
  const rule = { status: 1, rules: [{ ...packet, duration: '' }], ...newScope() }
  const save = (own: object) => owner(hbApi.saveAutoRule, { ...rule, ...own })
  expect(await save({ type: 3, extra: { recallDays: '2.5' } })).toMatchObject({ msg: '未下单时长必须为正整数' })
  expect(await save({ type: 3, extra: { recallDays: 60 } })).toMatchObject({ code: 1 })
  expect(await save({ type: 4, extra: { sendDay: 5, sendTime: '09:00', targetType: 2 } })).toMatchObject({ code: 1 })
  const { id: recallId } = autoRules(shop).find(({ type }) => type === 3)!
  // On 5 March all others bought four days ago, while this one has stayed away for 63 days, more
  // than the 60 of the rule.
  for (const customer of shop.customers) customer.lastBuyTime = '2030-03-01 10:00:00'
  person(9).lastBuyTime = '2030-01-01 10:00:00'
  // Times are compared as text, so `2030` keeps out whatever was given before the pretended dates.
  const given = (getType: number) => shop.redPackets.filter((row) => row.getType === getType && row.createdAt > '2030')
  const look = (time: string) => at(new Date(time), () => change(() => sendDuePackets(shop)))

  // One minute before `sendTime`: the call back does not wait for that time, the member day does.
  look('2030-03-05T08:59:00')
  expect(given(4)).toMatchObject([{ customId: person(9).id, ruleId: recallId }])
  expect(given(5)).toEqual([])
  look('2030-03-05T09:00:00')
  // A second look a minute later must give nothing more.
  look('2030-03-05T09:01:00')
  const members = shop.customers.filter(({ vip, delStatus }) => vip && !delStatus).length
  expect([given(4).length, given(5).length]).toEqual([1, members])
  // The member day comes round each month, so every member now holds two.
  look('2030-04-05T09:30:00')
  expect(given(5)).toHaveLength(2 * members)
})
