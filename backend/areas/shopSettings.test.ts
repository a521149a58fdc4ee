// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { customApi2 } from '../../src/api/custom'
import { hbApi } from '../../src/api/hb'
import { merchantApi, merchantApi2 } from '../../src/api/merchant'
import { rechargeSqApi } from '../../src/api/recharge-sq'
import { shopCouponApi } from '../../src/api/shop-coupon'
import { wxMenuApi } from '../../src/api/wx-menu'
import { state } from '../shop'
import { openShops, signIn, type SignedIn } from '../testing'
import './shopSettings'

let owner: SignedIn

beforeEach(async () => {
  await openShops()
  owner = await signIn()
})

// Covers three ways to save: an address that isn't a web page, a menu with too few entries, and a
// proper change. The refused ones must leave no trace in what is read at the end.
it('keeps the menu as it was sent, and refuses entries that open nothing', async () => {
  const menu = (await owner(wxMenuApi.getMenu)).data
  const [first, second, third] = menu
  // Spreading an array into an object gives the keys '0', '1' and '2', which is the form that the
  // endpoint collects its entries from.
  const save = (...tree: object[]) => owner(wxMenuApi.updateMenu, { ...tree })
  expect((await save(first!, second!, { ...third, replyUrl: 'javascript:alert(1)' })).msg).toContain('http')
  expect(await save(first!)).toMatchObject({ code: 0 })
  expect(await save({ ...first, children: [] }, { ...second, name: '会员' }, third!)).toMatchObject({ code: 1 })
  expect((await owner(wxMenuApi.getMenu)).data).toEqual([
    { ...first, children: [] },
    { ...second, name: '会员' },
    third,
  ])
})

// Goes through the mistakes of the form one by one. They are all refused, so the levels are still
// open when the right ones follow.
it('lets a shop submit its levels once, by which its customers then pay', async () => {
  expect((await owner(merchantApi2.getList)).data.gradeSwitch).toBe(0)
  await owner(merchantApi.toggleShop, { id: 2 })
  // The second shop has stored no levels yet. The switch is 1, and the page still gets five to
  // start from.
  expect((await owner(merchantApi2.getList)).data).toMatchObject({ gradeSwitch: 1, list: { length: 5 } })
  // Each level is sent as number, growth and discount, in this order.
  const submit = async (...list: unknown[][]) => (await owner(merchantApi2.updateLevel, { list })).msg
  expect(await submit()).toBe('请至少添加一个等级')
  expect(await submit([1, 0, 10], [2, '一千', 9])).toBe('VIP2请输入有效的消费金额')
  expect(await submit([1, 0, 9], [2, 1000, ''])).toBe('VIP2请输入有效的折扣')
  // Discounts count in tenths of the price, so 9.5 takes less off than 9. The higher level would
  // pay more than the lower one.
  expect(await submit([1, 0, 9], [2, 1000, 9.5])).toBe('VIP2的折扣不能高于VIP1')
  expect(await submit([1, 0, 9], [2, 1000, '0.88'])).toBe('VIP2的折扣不能小于1折，如95折填9.5')
  // Growth has to rise with the level, and 1000 falls below the 3000 of the level before.
  expect(await submit([1, 0, 10], [2, 3000, 9], [3, 1000, 8])).toBe('VIP3的成长值不能低于VIP2')
  await submit([1, 0, '9.5'], [2, 1000, 9])
  const { gradeSwitch, list } = (await owner(merchantApi2.getList)).data
  expect([gradeSwitch, ...list.map(({ name, growth, discount }) => [name, growth, discount])]).toEqual([
    0,
    ['普通会员', 0, 9.5],
    ['银卡会员', 1000, 9],
  ])
  // The first accepted list closes the matter, even for a list that would have been fine.
  expect(await submit([1, 0, 9])).toBe('客户等级已提交，不能再次修改')
  expect((await owner(rechargeSqApi.getLevelInitData)).data.memberLevelSet).toBe(1)
  const customId = state.shops[1]!.customers.at(-1)!.id
  await owner(customApi2.changeMemberLevel, { customId, level: 2 })
  // The customer keeps the share of the price to pay, so level 2 with a discount of 9 becomes 0.9.
  expect(state.shops[1]!.customers.at(-1)!.discount).toBe(0.9)
})

// Three customers join: before the coupon has been set, while it is on, and after it has been
// turned off. Just the second gets one.
it('gives whoever becomes a customer a red packet for the next bill, while the shop does so', async () => {
  expect((await owner(shopCouponApi.couponAssetDet)).data).toEqual({})
  const join = async (mobile: string) => {
    await owner(customApi2.batchAddCumtom, { name1: '新客', mobile1: mobile, confirmMobile1: mobile })
    const customId = state.shops[0]!.customers.at(-1)!.id
    // The new customer is the last in the shop's list. Packets with a `ruleId` come from elsewhere
    // and are left out.
    return (await owner(hbApi.getAvailableHb, { customId })).data.filter(({ ruleId }) => !ruleId)
  }
  const coupon = { switch: 1, amount: 10, miniCost: 68, duration: 30 }
  // An empty amount is refused, and the next line shows that nothing was switched on by it.
  expect(await owner(shopCouponApi.couponAssetUpdate, { ...coupon, amount: '' })).toMatchObject({ code: 0 })
  expect(await join('13700000001')).toEqual([])
  expect(await owner(shopCouponApi.couponAssetUpdate, coupon)).toMatchObject({ code: 1 })
  expect(await join('13700000002')).toMatchObject([{ name: '新客优惠', amount: 10, minConsume: 68, duration: 30 }])
  await owner(shopCouponApi.couponAssetUpdate, { ...coupon, switch: 0 })
  expect(await join('13700000003')).toEqual([])
})
