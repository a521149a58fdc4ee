// @vitest-environment node
import { beforeEach, expect, it, vi } from 'vitest'
import { adminApi } from '../../src/api/admin'
import { cashierApi } from '../../src/api/cashier'
import { merchantApi } from '../../src/api/merchant'
import { orderApi } from '../../src/api/order'
import { shopApi } from '../../src/api/shop'
import { shopExtApi } from '../../src/api/shop-ext'
import { quotes } from '../orders/platforms'
import { call, openShops, signIn, type SignedIn } from '../testing'
import { state, type ShopBooks } from '../shop'
import './branches'
import './devices'
import './shopExtension'

let owner: SignedIn
let shop: ShopBooks

// Every case gets newly opened shops and a new login, so none depends on what another one changed.
// The log is silenced before the shops open.
beforeEach(async () => {
  vi.spyOn(console, 'log').mockReturnValue()
  await openShops()
  owner = await signIn()
  shop = state.shops[0]!
})

const place = { province: '浙江省', city: '宁波市', address: '天一广场' }

it('an assistant opens a branch: it is the owner’s, and can bill at once', async () => {
  const assistant = await signIn('13800000002')
  // The form asks for the new branch to be the default, which must take that mark from the first
  // shop.
  const form = { ...place, shopName: '宁波店', mobile: '13800000009', default: 1 }
  expect(await assistant(shopApi.addShop, { ...form, mobile: '0574' })).toMatchObject({ msg: '请输入正确手机号' })
  // The first answer got lost.
  const sent = { ...form, requestId: 'again' }
  await assistant(shopApi.addShop, sent)
  // The repeat under the same requestId is answered as a success, yet the list below may hold only
  // one such branch.
  expect(await assistant(shopApi.addShop, sent)).toMatchObject({ code: 1 })

  const { data } = await owner(shopApi.getMyShop)
  expect(data.list.filter(({ shopName }) => shopName === '宁波店')).toHaveLength(1)
  const { id } = data.list.at(-1)!
  expect(data.list.at(-1)).toMatchObject({ shopName: '宁波店', merchantName: '花漾时光' })
  expect(shop.info.default).toBe(0)

  // Bills go to the shop that the login is in, so the owner has to switch to the branch first.
  await owner(merchantApi.toggleShop, { shopId: id })
  const { data: custom } = await owner(shopApi.kjCustom)
  const bill = { zjGathering: 1, modifyPrice: '30', customId: custom.custom!.id, hasPay: 1, payWay: 0 }
  expect(await owner(orderApi.createOrder, bill)).toMatchObject({ code: 1, data: { status: 2 } })
  // Exactly one order: the branch starts with none of the first shop's.
  expect((await owner(orderApi.getList, { page: 1 })).data).toMatchObject({ totalNum: 1 })
  // Its address was typed: no runner can be sent from there yet.
  expect(() => quotes(state.shops.at(-1)!, shop.info, 1)).toThrow('门店还没有地图位置')
})

it('changes what is sent of a shop, and only of one’s own', async () => {
  // Sends only the fields under test, to show that those left out stay as they are.
  const save = (fields: object) => owner(shopApi.updateShop, { id: 2, ...fields })
  const street = '浙江省杭州市滨江区江南大道228号星光大道'
  await save({ shopName: '滨江二店' })
  expect(state.shops[1]!.info.fullAddress).toBe(`${street}1层106`)
  await save({ floor: '2层' })
  // The new floor replaces the old '1层106' and is not added behind it.
  expect(state.shops[1]!.info.fullAddress).toBe(`${street}2层`)
  // The call succeeds although a mobile is sent along, but the number must stay: it changes only
  // through changeShopMobile.
  expect(await save({ ...place, dist: '', floor: '3楼', mobile: '13911112222' })).toMatchObject({ code: 1 })
  const { info } = (await owner(shopApi.getDetail, { shopId: 2 })).data
  expect(info).toMatchObject({ fullAddress: '浙江省宁波市天一广场3楼', mobile: '13800000001', meetNum: 10 })

  // Each of these must be refused with its own message, since the form shows that text to the
  // user.
  for (const [fields, msg] of [
    [{ meetNum: 2.5 }, '整单满扎数必须为整数'],
    [{ cutAmount: -1 }, '满减优惠数值不能为负数'],
    [{ cutStyle: 1, cutAmount: 1.2 }, '折扣请填写 0 到 1 之间的数字，如 95 折填 0.95'],
    [{ shopName: ' ' }, '请输入名称'],
  ] as const)
    expect(await save(fields)).toMatchObject({ code: 0, msg })
  // Shop 3 is not the owner's, and the answer does not tell it from a shop that is missing.
  expect(await owner(shopApi.updateShop, { id: 3, shopName: '我的' })).toMatchObject({ code: 0, msg: '门店不存在' })
  expect(await owner(shopApi.getDetail, { shopId: 3 })).toMatchObject({ code: 0 })
})

it('takes a new phone number against a code for the shop’s own', async () => {
  const [oldMobile, newMobile] = [shop.info.mobile, '13911112222']
  // The defaults describe a proper request except for the code, which is wrong; each call replaces
  // just what it tests.
  const swap = (more: object) =>
    owner(shopApi.changeShopMobile, { shopId: 1, oldMobile, newMobile, confirmMobile: newMobile, code: '1', ...more })
  // A code goes only to the number that the shop has now, so asking for one to the new number
  // fails.
  expect(await owner(shopApi.changeMobileSms, { mobile: newMobile })).toMatchObject({ code: 0 })
  await owner(shopApi.changeMobileSms, { mobile: oldMobile })
  expect(await swap({})).toMatchObject({ code: 0, msg: '验证码错误' })
  // No message really arrives, so the code is read from the state.
  const { code } = state.smsCodes.at(-1)!
  // The right code with a wrong old number is refused, and must not use the code up: the next line
  // still needs it.
  expect(await swap({ code, oldMobile: '13800000002' })).toMatchObject({ code: 0 })
  expect(await swap({ code })).toMatchObject({ code: 1 })
  expect(shop.info.mobile).toBe(newMobile)
})

it('prints once a printer is bound, and no more when its number is emptied', async () => {
  const { id } = shop.orders[0]!
  const print = async () => (await owner(orderApi.onlinePrintOrder, { id })).data.hasNoPrint
  expect(await print()).toBe(1)
  // This fills makePrintSn, which does not count for printing orders, so the next attempt still
  // reports no printer.
  await owner(shopApi.addMakeCloudPrint, { printSn: '1', printKey: '2' })
  expect(await print()).toBe(1)
  await owner(shopApi.addCloudPrint, { printSn: '918', printKey: 'abc' })
  expect(await print()).toBe(0)
  // Of the three attempts so far, only the one with a bound printer is counted.
  expect(shop.orders[0]!.printNum).toBe(1)
  expect((await owner(shopApi.getPrint)).data).toMatchObject({ printSn: '918', makePrintSn: '1', mtPrintSn: '' })
  // Leaving printSn out empties it, unlike the shop's form, where a missing field keeps its value.
  await owner(shopApi.addCloudPrint, { printKey: 'abc' })
  expect(await print()).toBe(1)

  await owner(shopApi.addCloudLb, { makeLbVersion: 0 })
  // A version of 0 has to survive as '0' and not be taken for missing, and the lbSn that was not
  // sent stays.
  expect((await owner(shopApi.getLb)).data).toMatchObject({ lbSn: '8880021537', makeLbVersion: '0' })
})

it('keeps the rules for deliveries where bills read them', async () => {
  // Numbers come as text or as numbers; both must end up as numbers in the shop's info.
  const rule = { num: '5', price: '99.5', distance: 3 }
  await owner(shopExtApi.modifyExt, {
    hcMap: JSON.stringify([rule, { num: '', price: '', distance: '' }]),
    hsAddFee: 1.5,
  })
  // A row left blank is kept, with zeros in place of its empty fields.
  const zeros = { num: 0, price: 0, distance: 0 }
  expect(shop.info).toMatchObject({ hcMap: [{ num: 5, price: 99.5, distance: 3 }, zeros], hsAddFee: 1.5, hsFreeKm: 3 })
  await owner(shopExtApi.modifyExt, { hcMap: '[]' })
  // The reply gives hcMap as text, while the shop holds it as a list. Emptying it leaves hsAddFee
  // alone.
  expect((await owner(shopExtApi.getMyExtInfo)).data).toMatchObject({ hcMap: '[]', hsAddFee: 1.5, orderFlow: 1 })
})

it('customers’ orders go to the workroom, and are complete once paid, as the shop wants it', async () => {
  // These settings are what the case is about: needWork brings the order to the workroom, and
  // thirdSend rules out sendType 3 below.
  await owner(shopExtApi.modifyExt, { needWork: 1, orderFlow: 0, thirdSend: 1 })
  const product = JSON.stringify([{ productId: shop.materials[0]!.id, num: 1 }])
  const sent = { nickname: '小满', mobile: '13911112222', sendType: 2, receiveAddress: '运河天地', product }
  expect(await owner(orderApi.createOrder, { ...sent, sendType: 3 })).toMatchObject({
    msg: '本店不支持跑腿，请选择其他配送方式',
  })
  const { data } = await owner(orderApi.createOrder, sent)
  await owner(orderApi.hasPay, { id: data.id })
  // The status is looked at only after hasPay, as it is the payment that completes the order.
  expect(shop.orders.at(-1)).toMatchObject({ status: 4, hasWork: 1 })
  expect(shop.tasks.at(-1)).toMatchObject({ orderId: data.id })
})

it('whoever scans a shop’s code pays that shop, without any login', async () => {
  const other = state.shops[1]!
  expect((await call(orderApi.orderRelate, { store: other.id })).data.shop.name).toBe('花漾时光·滨江店')
  // Noted before the payment, to compare with afterwards. The goods are sent along on purpose:
  // paying by the shop's code must neither record them nor touch the stock.
  const stock = other.goods.map((goods) => goods.stock)
  const goodsInfo = JSON.stringify([{ goodsId: other.goods[0]!.id, goodsNum: 1 }])
  const { data } = await call(orderApi.fastPay, {
    store: other.id,
    prePrice: '12.5',
    payWay: 0,
    requestId: 'a',
    goodsInfo,
  })
  // The payment is confirmed without a login too, by the id that fastPay returned.
  await call(cashierApi.payTest, { id: data.testPayment!.id })
  expect(other.orders.at(-1)).toMatchObject({ payStatus: 1, orderPrice: 12.5, goodsInfoList: [] })
  expect(other.goods.map((goods) => goods.stock)).toEqual(stock)
  // With payWay 2 a login is needed even here, and without a store the call below is refused.
  expect(await call(orderApi.fastPay, { store: other.id, prePrice: '1', payWay: 2 })).toMatchObject({ msg: '请先登录' })
  expect(await call(orderApi.fastPay, { prePrice: '1', payWay: 0 })).toMatchObject({ code: 0 })
})

it('a new password ends the other logins', async () => {
  // A second login of the same owner, which the new password has to end.
  const other = await signIn()
  expect(await owner(adminApi.modifyPassword, { password: '' })).toMatchObject({ code: 0, msg: '请输入新密码' })
  expect(await owner(adminApi.modifyPassword, { password: '一枝花&' })).toMatchObject({ code: 1 })
  // Code 2 instead of 0 sets an ended login apart from an ordinary refusal.
  expect(await other(shopApi.currentShop)).toMatchObject({ code: 2 })
  // The login that changed the password goes on working.
  expect(await owner(shopApi.currentShop)).toMatchObject({ code: 1 })
  // Chinese characters and the & must reach the check unchanged, or the new password would not
  // open the account.
  expect(await call(merchantApi.appLogin, { mobile: '13800000001', password: '一枝花&' })).toMatchObject({ code: 1 })
})

it('leaves a phone in its shop when the owner’s other phone goes to another one', async () => {
  // Two logins of one account, each with a current shop of its own.
  const [counter, pocket] = [await signIn(), await signIn()]
  await pocket(merchantApi.toggleShop, { shopId: 2 })
  const { data } = await counter(merchantApi.hasTokenAutoLogin)
  // Both places must name shop 1: the login's own shopId, and the currentShopId in the account's
  // data, which the other phone has just moved to 2.
  expect(data).toMatchObject({ shopId: 1, admin: { currentShopId: 1 } })
})
