// @vitest-environment node
import { expect, it } from 'vitest'
import { customApi2 } from '../../src/api/custom'
import { consoleApi } from '../../src/api/console'
import { deliveryApi } from '../../src/api/delivery'
import { distributionApi } from '../../src/api/distribution'
import { merchantApi } from '../../src/api/merchant'
import { rechargeApi } from '../../src/api/recharge'
import { rechargeSqApi } from '../../src/api/recharge-sq'
import { userApi } from '../../src/api/user'
import { yuan } from '../../src/utils/money'
import { dayFigures } from '../money/figures'
import { book } from '../money/ledger'
import { refundOrder } from '../orders/refund'
import { counterBill, customerWith, openCounter, orderOf, owner, sell, shop } from '../orders/testCounter'
import { daysAgo } from '../seed/random'
import { state } from '../shop'
import { signIn } from '../testing'
import './customerChanges'
import './customerLogs'
import './customers'
import './distribution'
import './recharges'

openCounter()

/**
 * Signs each amount by `io`: a row of 200.5 with `io` 1 and one of 50 with `io` 0 add up to 150.5.
 * No rows add up to 0, which is what a customer without a log must have.
 */
const sum = (rows: { io: number; amount: number }[]) =>
  yuan(rows.reduce((all, { io, amount }) => all + (io ? amount : -amount), 0))

/**
 * Asks for 999 rows at once so that sums over the log are not cut off by a page. The tests below
 * rely on the newest row coming first.
 */
const logOf = async (customId: number) =>
  (await owner(customApi2.getBalanceChangeList, { customId, pageSize: 999 })).data.list

it('books a recharge and a deduction once, however often they come', async () => {
  const { id: customId, growth } = customerWith(0)
  // Both rounds of the loop send this same object, so they share the `requestId`; that is what
  // marks the second as a repeat.
  const paid = { customId, amount: '200.5', payWay: 4, remark: '', requestId: 'a' }
  for (let time = 0; time < 2; time++) expect((await owner(rechargeApi.toManRecharge, paid)).code).toBe(1)
  const back = { customId, amount: '50', remark: '找零', requestId: 'b' }
  const replies = [await owner(rechargeApi.deductBalance, back), await owner(rechargeApi.deductBalance, back)]
  // A repeat gets the very reply of the first call, not a refusal.
  expect(replies[1]).toEqual(replies[0])
  const { data } = await owner(rechargeSqApi.getUserDet, { userId: customId })
  // 200.5 in and 50 out leave 150.5, so neither repeat was booked. Growth rises by the whole
  // 200.5: a deduction does not lower it.
  expect(data).toMatchObject({ balance: 150.5, balancePay: 150.5, growth: growth + 200.5 })
  // Each row carries the balance as it stood after that row: 200.5 after the recharge, then 150.5
  // after the deduction.
  expect((await logOf(customId)).slice(0, 2)).toMatchObject([
    { io: 0, amount: 50, balance: 150.5, remark: '找零', staffName: '林晓月' },
    { io: 1, amount: 200.5, balance: 200.5 },
  ])
  // Zero, a negative sum, less than a cent, a word and an empty field are all refused, and none of
  // them may touch the balance checked next.
  for (const amount of ['0', '-5', '0.001', 'x', '']) {
    expect((await owner(rechargeApi.toManRecharge, { customId, amount, payWay: 0 })).code).toBe(0)
  }
  // One cent more than the 150.5 that is left.
  expect((await owner(rechargeApi.deductBalance, { customId, amount: '150.51' })).msg).toBe('客户余额不足')
})

// Checks the seeded books customer by customer, then the totals that separate pages show. Code
// that changes a balance or a debt without writing a log row breaks this.
it('has logs that add up to every balance', async () => {
  for (const { id, balance, debtAmount } of shop.customers) {
    const log = await logOf(id)
    expect(sum(log)).toBe(balance)
    // The newest row must end at the present balance; with an empty log the balance has to be 0.
    expect(log[0]?.balance ?? 0).toBe(balance)
    const times = log.map(({ addTime }) => addTime)
    // Rows with equal times pass in either order, as only the times are compared.
    expect(times).toEqual(times.toSorted().reverse())
    // Debts follow the same signs: `io` 1 adds to what is owed and 0 takes off.
    const debts = (await owner(customApi2.debtRecordList, { customId: id, pageSize: 999 })).data.list
    expect(sum(debts)).toBe(debtAmount)
  }
  const { overview } = (await owner(consoleApi.getStat)).data
  const { lsAmount } = (await owner(customApi2.showTotalBalance)).data
  // The console figure, the customer page and the sum over the customers themselves must name the
  // same debt.
  expect(lsAmount).toBe(overview.find(({ name }) => name === '总挂账(元)')?.value)
  expect(lsAmount).toBe(yuan(shop.customers.reduce((all, { debtAmount }) => all + debtAmount, 0)))
})

it('shows a sale from both parts of the balance as one row, and a refund with its order', async () => {
  const customer = customerWith(30)
  // The customer now has 30 paid in and 20 as a gift. The bill of 45 is more than either part
  // holds, so it has to draw on both and leaves 5.
  book(shop, customer, 'balanceGive', 20, { event: '赠送', staffName: '' })
  const growth = customer.growth
  const { id } = await sell(counterBill({ customId: customer.id, hasPay: 4, modifyPrice: 45 }))
  const { orderSn } = orderOf(id)
  expect((await logOf(customer.id))[0]).toMatchObject({ io: 0, amount: 45, balance: 5, capitalType: 0, relateId: id })
  // Paying from the balance earns no growth; the value was read after the gift, so just the sale
  // could have changed it.
  expect(customer.growth).toBe(growth)
  // The refund's own id, 7, comes back below as `relateId`, while the order is found through
  // `refundOrderId` and `refundOrderSn`.
  refundOrder(shop, orderOf(id), { amount: 45, sameDay: true, refundId: 7, staffName: '' })
  const [row] = await logOf(customer.id)
  expect(row).toMatchObject({
    io: 1,
    amount: 45,
    capitalType: 59,
    relateId: 7,
    refundOrderId: id,
    refundOrderSn: orderSn,
  })
  const [spent] = (await owner(userApi.getBuyAmountList, { userId: customer.userId })).data.list
  // Each part gets back what it gave, so the gift of 20 does not turn into paid money.
  expect(customer).toMatchObject({ balancePay: 30, balanceGive: 20 })
  // The newest entry of the purchase log is the refund, so it is negative and carries the amount
  // bought after it.
  expect(spent).toMatchObject({ num: -45, buyAmount: customer.buyAmount, relateType: 1, relateId: id })
})

it('hands a recharge back once, with its gift and growth, as long as the money is there', async () => {
  const customer = customerWith(0)
  const growth = customer.growth
  // `own` adds filters to the customer's list, such as a channel or a direction.
  const list = async (own = {}) => (await owner(rechargeApi.rechargeList, { customId: customer.id, ...own })).data.list
  await owner(rechargeApi.toManRecharge, { customId: customer.id, amount: '300', payWay: 5 })
  // Nothing else has been recharged for this new customer, so the first row is the 300.
  const { id } = (await list())[0]!

  // Another member of staff, who lacks the right to handle money, is refused before the state of
  // the recharge matters.
  const assistant = await signIn('13800000002')
  expect((await assistant(rechargeApi.refundRecharge, { id })).msg).toContain('财务权限')
  // With 299 left of 300 the recharge can no longer be handed back in full.
  await owner(rechargeApi.deductBalance, { customId: customer.id, amount: '1' })
  expect((await owner(rechargeApi.refundRecharge, { id })).msg).toContain('用掉')
  // Brings the balance to 300 again. This recharge also earns 1 growth, which is why 1 remains at
  // the end.
  await owner(rechargeApi.toManRecharge, { customId: customer.id, amount: '1', payWay: 0 })

  // A sale on account leaves a debt of 20, and a customer who owes cannot take a recharge back.
  // Refunding that order clears the way.
  const { id: owed } = await sell(counterBill({ customId: customer.id, hasPay: 2, modifyPrice: 20 }))
  expect((await owner(rechargeApi.refundRecharge, { id })).msg).toContain('欠款')
  refundOrder(shop, orderOf(owed), { amount: 20, sameDay: true, refundId: 1, staffName: '' })

  // The second call carries no `requestId`, so it is the recharge already handed back that makes
  // it fail.
  expect((await owner(rechargeApi.refundRecharge, { id })).code).toBe(1)
  expect((await owner(rechargeApi.refundRecharge, { id })).code).toBe(0)
  // The balance goes 300 - 1 + 1 - 300 = 0, and growth goes 300 + 1 - 300 = 1.
  expect(customer).toMatchObject({ balance: 0, growth: growth + 1 })
  // The channel filter leaves out the recharge of 1, which was paid with `payWay` 0. The refund is
  // a row of its own above the recharge.
  expect(await list({ channelKey: 'pay_5' })).toMatchObject([
    { isRefund: 1, amount: 300 },
    { isRefund: 0, payStatus: 2, amount: 300 },
  ])
  // Money left the balance twice, by the deduction of 1 and the refund of 300, but this list has
  // just one such row.
  expect(await list({ io: 0 })).toHaveLength(1)
})

it('lets level and membership decide the price', async () => {
  // Starts from a customer without a level, so that the log at the end holds just the changes made
  // here.
  const customer = shop.customers.find(({ member, delStatus }) => !member && !delStatus)!
  const change = (level: number) => owner(customApi2.changeMemberLevel, { customId: customer.id, level })
  await change(4)
  // Giving a first level also switches membership on, and the level's discount applies at once.
  expect(customer).toMatchObject({ vip: 1, discount: 0.9, memberName: '钻石会员' })
  await owner(customApi2.changeVip, { customId: customer.id, vip: 0 })
  await change(5)
  // With membership off, a new level is kept but brings no discount and does not switch membership
  // on again.
  expect(customer).toMatchObject({ vip: 0, discount: 1 })
  await owner(customApi2.changeVip, { customId: customer.id, vip: 1 })
  // Switching membership on brings the discount of level 5, the one chosen in the meantime.
  expect(customer.discount).toBe(0.88)
  const log = (await owner(rechargeSqApi.getMemberChange, { customId: customer.id })).data.list
  // `toMatchObject` compares the length of arrays, so exactly two rows are expected: the level
  // changes are logged, the two membership switches are not.
  expect(log).toMatchObject([{ beforeName: '钻石会员', afterName: '至尊会员' }, { afterName: '钻石会员' }])
})

it('keeps birthdays that exist, and says when a lunar one comes', async () => {
  const { id: customId } = shop.customers[1]!
  const set = (lunar: number, birthdayMonth: number, birthdayDate: number) =>
    owner(customApi2.modifyBirthday, { customId, lunar, birthdayMonth, birthdayDate })
  expect((await set(0, 2, 30)).code).toBe(0)
  expect((await set(0, 4, 31)).code).toBe(0)
  // 29 February is accepted because a birthday is stored without a year.
  expect((await set(0, 2, 29)).msg).toBe('生日修改成功')
  expect((await set(1, 1, 1)).code).toBe(1)
  const { birthday } = (await owner(rechargeSqApi.getUserDet, { userId: customId })).data
  // The first day of the lunar year falls in January or February, so the date shown must be
  // converted and not simply 01-01.
  expect(birthday).toMatch(/^\d{4}-0[12]-\d\d$/)
})

it('adds customers on top of the list, each number once', async () => {
  // The second pair of fields stays empty, and an empty pair must not stop the first from being
  // added.
  const add = (mobile: string, again = mobile) =>
    owner(customApi2.batchAddCumtom, { name1: '新客', mobile1: mobile, confirmMobile1: again, name2: '', mobile2: '' })
  // The two numbers differ, so nothing may be stored; otherwise the next call with the same number
  // would fail.
  expect((await add('13912340001', '13912340002')).code).toBe(0)
  expect((await add('13912340001')).code).toBe(1)
  expect((await add('13912340001')).msg).toContain('已经是客户')
  const [first] = (await owner(rechargeSqApi.getList, { page: 1 })).data.list
  expect(first).toMatchObject({ name: '新客', passStatus: 1, balance: 0 })

  await owner(customApi2.changeName, { id: first!.id, name: '向日葵' })
  // `xrk` are the pinyin initials of the new name, so the search works on the changed name.
  expect((await owner(rechargeSqApi.getList, { type: 0, name: 'xrk' })).data.list).toMatchObject([{ id: first!.id }])
})

it('lowers a dividend with a refund, and counts none that is invalid', async () => {
  const distId = 3006
  const stat = async () => (await owner(distributionApi.getDistributionUserStat, { customId: distId })).data
  const rows = async (own = {}) =>
    (await owner(distributionApi.getDistributionContribOrderList, { distId, searchTime: 'all', pageSize: 99, ...own }))
      .data
  // The seed has to offer every status, or the checks on sums below would not cover pending and
  // invalid orders.
  expect(new Set((await rows()).list.map(({ statusClass }) => statusClass))).toEqual(
    new Set(['success', 'pending', 'invalid']),
  )
  const before = await stat()
  // With `searchTime` set to `all`, the sum above the list covers the same orders as the total,
  // which leaves invalid ones out.
  expect((await rows()).monthCommission).toBe(before.totalCommission)

  const rule = { status: 1, settleDays: 5, bonusType: 1, bonusRate: 5 }
  await owner(distributionApi.saveDistributionRule, rule)
  const { id } = await sell(counterBill({ customId: 3015, modifyPrice: 100 }))
  // The rate goes up after the sale. The order keeps the 5% it was sold under, so 100 brings 5 and
  // not 50.
  await owner(distributionApi.saveDistributionRule, { ...rule, bonusRate: 50 })
  expect(await stat()).toMatchObject({
    totalCommission: yuan(before.totalCommission + 5),
    orderCount: before.orderCount + 1,
  })
  const refund = { sameDay: true, refundId: 1, staffName: '' }
  refundOrder(shop, orderOf(id), { ...refund, amount: 40 })
  // 40 of 100 is refunded, so 60 counts, and 5% of that is 3.00.
  expect((await rows({ buyerId: 3015 })).list[0]).toMatchObject({ commissionBase: 60, amountText: '¥3.00' })
  refundOrder(shop, orderOf(id), { ...refund, amount: 60 })
  // Once everything is refunded the order stays in the list as invalid, while both the commission
  // and the order count return to where they began.
  expect((await rows()).list[0]).toMatchObject({ orderId: id, statusClass: 'invalid' })
  expect(await stat()).toEqual(before)
})

it('takes off the next bill what the level page promises', async () => {
  const { member, reduceDay } = (await owner(rechargeSqApi.getLevelInitData)).data
  const golden = shop.customers.find((row) => row.member === 3 && row.vip)!
  // Replaces the discounts by position and sends the rest of each level as it was read. The page
  // counts in tenths: 9.5 means paying 0.95 of the price.
  const save = (discounts: number[]) =>
    owner(rechargeSqApi.modifyLevel, {
      data: member.map((level, at) => ({ ...level, discount: discounts[at] })),
      reduceDay,
    })
  // A higher number is a smaller discount, so 9.5 for the third level would be worse than 9 for
  // the second.
  expect((await save([10, 9, 9.5, 8, 8])).msg).toBe('金卡会员的折扣不能高于银卡会员')
  expect((await owner(rechargeSqApi.modifyLevel, { data: [], reduceDay })).code).toBe(0)
  // Neither refused attempt has changed the discount.
  expect(golden.discount).toBe(0.95)
  expect((await save([10, 9.8, 8.55, 8, 8])).code).toBe(1)
  const { custom } = (await owner(customApi2.getCustomInfo, { id: golden.id })).data
  // 8.55 becomes 0.855: the third decimal has to survive, or the bill would differ from the text
  // on the level page.
  expect(custom.discount).toBe(0.855)
  expect(shop.memberLevels[2]!.benefitDesc).toBe('全场8.55折')
  // On this page each level's growth value stands for itself.
  const data = member.map((level) => ({ ...level, amount: level.member === 2 ? 5000 : level.amount }))
  expect((await owner(rechargeSqApi.modifyLevel, { data, reduceDay })).code).toBe(1)
})

it('begins with the usual levels, which count once they are saved', async () => {
  // From here on the owner acts for the second shop, which is `state.shops[1]`, and whose levels
  // have not been saved.
  await owner(merchantApi.toggleShop, { shopId: 2 })
  const levels = async () => (await owner(rechargeSqApi.getLevelInitData)).data
  const { memberLevelSet, member, reduceDay } = await levels()
  // Five levels are offered although none is saved; `memberLevelSet` 0 tells the page so.
  expect([memberLevelSet, member.length, reduceDay]).toEqual([0, 5, 30])
  const change = () => owner(customApi2.changeMemberLevel, { customId: state.shops[1]!.customers[1]!.id, level: 2 })
  expect((await change()).msg).toBe('请先设置会员等级')
  // Saving the offered levels unchanged is enough to make them count.
  await owner(rechargeSqApi.modifyLevel, { data: member, reduceDay })
  expect((await levels()).memberLevelSet).toBe(1)
  expect((await change()).code).toBe(1)
})

it('counts a visit of yesterday also when the customer comes again today', async () => {
  const customer = customerWith(0)
  const yesterday = () => dayFigures(shop, 'yesterday').visit
  // Clears the last visit so that this customer is not yet part of yesterday's figure.
  customer.visitTime = ''
  const before = yesterday()
  const { id } = await sell(counterBill({ customId: customer.id }))
  // Moves the sale to noon yesterday, in the order as well as in the customer.
  orderOf(id).payTime = customer.visitTime = daysAgo(1, 12, 0)
  expect(yesterday()).toBe(before + 1)
  await sell(counterBill({ customId: customer.id }))
  // The count must hold after today's sale; the first order still has yesterday's `payTime`.
  expect(yesterday()).toBe(before + 1)
})

it('keeps an address as a whole', async () => {
  const customer = shop.customers[1]!
  const typed = {
    id: customer.id,
    province: '浙江省',
    city: '宁波市',
    address: '天一广场',
    floor: '3楼',
    lat: 0,
    long: 0,
  }
  await owner(customApi2.modifyAddress, typed)
  // Fields that were not sent become empty instead of keeping older values, and coordinates of 0
  // are stored as empty, too.
  const empty = { dist: '', showAddress: '', lat: '', long: '' }
  expect(customer).toMatchObject({ ...empty, fullAddress: '浙江省宁波市天一广场3楼' })
  expect((await owner(deliveryApi.quickOrderAllDeliveryQuotes, { customId: customer.id })).msg).toContain('地址不完善')
  await owner(customApi2.modifyAddress, {
    ...typed,
    dist: '海曙区',
    showAddress: '中山东路188号',
    lat: 30.2,
    long: 120.1,
  })
  // The district goes between city and street; `showAddress` does not become part of the full
  // address.
  expect(customer.fullAddress).toBe('浙江省宁波市海曙区天一广场3楼')
  expect((await owner(deliveryApi.quickOrderAllDeliveryQuotes, { customId: customer.id })).code).toBe(1)
})

it('adds a flower shop that can be billed at once, on account as long as that is allowed', async () => {
  const form = { name: '小满花店', adminName: '小满', mobile: '13912349999', confirmMobile: '13912349990' }
  expect((await owner(rechargeSqApi.add, form)).msg).toContain('确认手机号')
  expect((await owner(rechargeSqApi.add, { ...form, confirmMobile: form.mobile })).code).toBe(1)
  // A new customer is appended, so it is the last one in the shop's array.
  const customer = shop.customers.at(-1)!
  expect(customer).toMatchObject({ name: '小满花店', superInfo: { name: '小满' }, passStatus: 1 })
  const bill = counterBill({ customId: customer.id, hasPay: 2, modifyPrice: 50 })
  await sell(bill)
  expect(customer.debtAmount).toBe(50)
  // Switching off payment on account stops further bills but leaves the 50 already owed.
  await owner(rechargeSqApi.debt, { customId: customer.id, debt: 0 })
  await expect(sell(bill)).rejects.toThrow('没有开通延期付款')
  // The refused bill must not have added a second 50.
  expect(customer.debtAmount).toBe(50)
})

it('adds up the same by month, in the flow and by invitee', async () => {
  const customId = 3006
  const { totalCommission, inviteCount, orderCount } = (
    await owner(distributionApi.getDistributionUserStat, { customId })
  ).data
  const invited = (await owner(distributionApi.getDistributionInviteList, { customId, sortField: 'commission' })).data
    .list
  // Works for money and for counts alike, so that both can be compared with the totals of the
  // statistics.
  const sumOf = (field: 'contribCommission' | 'contribOrderCount') =>
    yuan(invited.reduce((all, row) => all + row[field], 0))
  expect([invited.length, sumOf('contribCommission'), sumOf('contribOrderCount')]).toEqual([
    inviteCount,
    totalCommission,
    orderCount,
  ])
  expect(invited.map((row) => row.contribCommission)).toEqual(
    invited.map((row) => row.contribCommission).toSorted((a, b) => b - a),
  )
  const flow = { customId, searchTime: 'all' }
  expect((await owner(distributionApi.getDistributionFlowList, { ...flow, flowType: 1 })).data.monthTotal).toBe(
    totalCommission,
  )
  const [moved] = (await owner(distributionApi.getDistributionFlowList, { ...flow, flowType: 2 })).data.list
  expect(moved).toMatchObject({ amountText: '-50.00' })
  // The 50 taken out of the dividends must turn up in the balance log of the same customer.
  expect((await logOf(customId)).some(({ event, amount }) => event === '分红转余额' && amount === 50)).toBe(true)
})
