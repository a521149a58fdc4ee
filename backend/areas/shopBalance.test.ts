// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { accountApi } from '../../src/api/account'
import { applyApi3 } from '../../src/api/apply'
import { cashierApi } from '../../src/api/cashier'
import { rechargeApi } from '../../src/api/recharge'
import { shopApi } from '../../src/api/shop'
import { shopCouponApi } from '../../src/api/shop-coupon'
import { shopYeChangeApi } from '../../src/api/shop-ye-change'
import { yuan } from '../../src/utils/money'
import { moneyRows, payoutAccount } from '../money/shopMoney'
import { supplierRecharges } from '../purchases/recharges'
import { supplierTiers } from '../purchases/supplierTiers'
import { change, shopById, type ShopBooks, state } from '../shop'
import { openShops, signIn, type SignedIn } from '../testing'
import './recharges'
import './shopBalance'

let owner: SignedIn
let shop: ShopBooks

// `shop` is fetched again after every opening, so that a test looks at the current records and not
// at those an earlier test has changed.
beforeEach(async () => {
  await openShops()
  owner = await signIn()
  shop = state.shops[0]!
})

// The withdrawal takes the whole balance. The newest change, the newest spending and the
// withdrawal must therefore all show the former balance as their amount.
it('tells the same balance everywhere, also after a withdrawal', async () => {
  const { balance } = (await owner(accountApi.mainMy)).data
  await owner(accountApi.applyCash)
  const [change] = (await owner(shopYeChangeApi.changeList, { page: 1, tx: 0 })).data.list
  const [spent] = (await owner(applyApi3.capitaList, { page: 1, io: 0 })).data.list
  const [earned] = (await owner(applyApi3.capitaList, { page: 1, io: 1 })).data.list
  const [withdrawal] = (await owner(applyApi3.withdrawCashList, { page: 1 })).data.list
  // Kind 6 is the one by which the list of withdrawals picks its rows. What is left after it is
  // '0.00'.
  expect(change).toMatchObject({ io: 0, capitalType: 6, balance: '0.00' })
  expect([change!.amount, spent!.amount, withdrawal!.amount].map(Number)).toEqual([balance, balance, balance])
  // Both totals run up to the newest row of their direction, so with nothing left in the balance
  // they have to be equal.
  expect(yuan(Number(earned!.totalIncome) - Number(spent!.totalExpend))).toBe(0)
})

// Direction 0 and kind 0 are real values. A filter that took 0 for "not sent" would let other
// kinds through, and the first two expectations would fail.
it('narrows the changes by direction and kind, also by those that are 0', async () => {
  const kinds = async (query: object) => {
    const { list } = (await owner(shopYeChangeApi.changeList, { tx: 0, ...query })).data
    // Turns the rows into distinct pairs such as '0:11', direction before kind, sorted so that the
    // order of the rows doesn't matter.
    return [...new Set(list.map(({ io, capitalType }) => `${io}:${capitalType}`))].toSorted()
  }
  expect(await kinds({ capitalType: 0 })).toEqual(['1:0'])
  expect(await kinds({ io: 0, capitalType: 11 })).toEqual(['0:11'])
  expect((await kinds({})).length).toBeGreaterThan(4)
  // Without a filter no row may be lost, so the list is held against the rows it is made from.
  expect((await owner(shopYeChangeApi.changeList, { tx: 0 })).data.list).toHaveLength(moneyRows(shop, 'balance').length)
})

it('shows and changes where withdrawals go for those alone who may', async () => {
  const wanted = { cashName: '林晓月', cashAccount: '6217001234567890123', cashBank: '中国建设银行杭州支行' }
  // The test needs somebody who is active and no founder: founders alone may change the account,
  // and the others fall under the two refusals below.
  const seller = shop.staff.find(({ founder, status }) => !founder && status === 1)!
  const staff = await signIn(seller.mobile)
  // Without `finance` the request already fails at the right to see money. With it the request
  // gets as far as the check for the founder, hence the other message. The account can be seen in
  // the second case alone.
  for (const [finance, msg] of [
    [0, '您没有查看财务的权限'],
    [1, '请联系管理员修改'],
  ] as const) {
    seller.finance = finance
    expect(await staff(shopApi.cashUpdate, wanted)).toMatchObject({ code: 0, msg })
    expect('cashAccount' in (await staff(shopApi.currentShop)).data).toBe(finance === 1)
  }
  // A bank of one blank is empty once trimmed, so even the owner is refused.
  expect(await owner(shopApi.cashUpdate, { ...wanted, cashBank: ' ' })).toMatchObject({ code: 0 })
  expect((await owner(shopApi.cashUpdate, wanted)).code).toBe(1)
  expect(payoutAccount(shop)).toEqual(wanted)
})

it('gives the red packets of a recharge once it has been paid', async () => {
  // The supplier entry in this shop has an id of its own. `shopId` 501 names the supplier's shop,
  // whose tiers are changed further down.
  const { id: ghsId, balance } = shop.suppliers.find(({ shopId }) => shopId === 501)!
  const tiers = (await owner(rechargeApi.getGhsHb, { ghsId })).data.list
  expect(tiers).toHaveLength(7)
  const packets = async () => (await owner(shopCouponApi.shopCouponList, { ghsId })).data.list.length
  const before = await packets()
  // Starting a recharge merely creates the payment. The count of packets must stay the same until
  // the cashier reports it as paid.
  const { data } = await owner(rechargeApi.rechargeBalance, { id: tiers[1]!.id, ghsId })
  expect(await packets()).toBe(before)
  await owner(cashierApi.payTest, { id: data.testPayment!.id })
  expect(await packets()).toBe(before + 3)
  // The second tier adds 300 to the balance and brings three packets.
  expect(shop.suppliers.find(({ id }) => id === ghsId)!.balance).toBe(yuan(balance + 300))

  // The offer ends while two are at the cashier; one of them has been there for long.
  const [late, soon] = [0, 1].map(() => owner(rechargeApi.rechargeBalance, { id: tiers[1]!.id, ghsId }))
  // Awaited in the order in which they were asked for, so the first payment belongs to `late`.
  const payments = [(await late!).data.testPayment!, (await soon!).data.testPayment!]
  // Removes the tier that both recharges were started with, and backdates the last but one
  // recharge, which is the one of `late`.
  change(() => {
    supplierTiers(shopById(501)!).splice(1, 1)
    supplierRecharges(shop).at(-2)!.addTime = '2026-01-01 08:00:00'
  })
  const paid = await Promise.all(payments.map(({ id }) => owner(cashierApi.payTest, { id })))
  // A recharge that was started shortly before the offer ended is still honoured, while the old
  // one is refused.
  expect(paid).toMatchObject([{ code: 0, msg: '充值优惠已结束，请重新选择' }, { code: 1 }])
  // The first payment and `soon` gave 300 each, so 600 in all. The refused one must have added
  // nothing.
  expect(shop.suppliers.find(({ id }) => id === ghsId)!.balance).toBe(yuan(balance + 600))
})
