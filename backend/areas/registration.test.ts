// @vitest-environment node
import { beforeEach, expect, it, vi } from 'vitest'
import { accountApi } from '../../src/api/account'
import { adminApi } from '../../src/api/admin'
import { applyApi, applyApi2 } from '../../src/api/apply'
import { cashierApi } from '../../src/api/cashier'
import type { Endpoint } from '../../src/api/endpoint'
import { ghsApi } from '../../src/api/ghs'
import { inviteApi } from '../../src/api/invite'
import { merchantApi } from '../../src/api/merchant'
import { rechargeApi } from '../../src/api/recharge'
import { addYear, membership, wasMember } from '../money/membership'
import { invitedBy, inviteCode, membershipTerms } from '../people/shopInvitations'
import { change, shopById, state } from '../shop'
import { call, openShops, signIn, type SignedIn } from '../testing'
import './registration'
import './renewal'
import './shopInvitations'
import './uploads'

const log = vi.spyOn(console, 'log')
beforeEach(async () => {
  log.mockReset().mockReturnValue()
  await openShops()
})

const mobile = '13700000009'
const { price, discount, commission } = membershipTerms
const code = (to = mobile) => state.smsCodes.findLast((sent) => sent.mobile === to)!.code
const form = {
  name: '阿紫的花房',
  mobile,
  province: '浙江省',
  city: '杭州市',
  address: '星光大道',
  adminName: '阿紫',
  genTemplate: 1,
  requestId: 'first',
}

async function register(given: object = {}): Promise<SignedIn> {
  await call(applyApi.getAuthCode, { mobile })
  const { data } = await call(applyApi2.applyRegister, { ...form, authCode: code(), ...given })
  return (endpoint, params) => call(endpoint, params, data.token)
}

const pay = () => call(cashierApi.payTest, { id: /test-cashier\/([\w-]+)/.exec(log.mock.calls.flat().join('\n'))![1]! })

it('opens a shop once, however often the call comes, with the supplier whose link was followed', async () => {
  await call(applyApi.getAuthCode, { mobile })
  const sent = { ...form, authCode: code(), inviteGhsShopId: 503 }
  expect(await call(applyApi2.applyRegister, { ...sent, authCode: '1' })).toMatchObject({ code: 0, msg: '验证码错误' })
  const { data } = await call(applyApi2.applyRegister, sent)
  expect(await call(applyApi2.applyRegister, sent)).toMatchObject({ code: 1, data: { shopId: data.shopId } })
  expect(await call(applyApi2.applyRegister, { ...sent, requestId: 'second' })).toMatchObject({
    code: 0,
    msg: '该手机号已注册，请直接登录',
  })
  expect(state.shops.filter(({ info }) => info.mobile === mobile)).toHaveLength(1)

  const { list } = (await call(ghsApi.getList, {}, data.token)).data
  expect(list.map(({ shopId }) => shopId)).toEqual([503])
  const shop = shopById(data.shopId!)!
  expect(shop.info).toMatchObject({ onlyCg: 1, merchantName: '阿紫的花房' })
  expect(shop.goods.length && shop.materials.length).toBeGreaterThan(0)
  expect(shop.materials.every(({ stems }) => !stems)).toBe(true)

  await call(merchantApi.sendLoginSms, { mobile })
  expect((await call(merchantApi.smsLogin, { mobile, code: code() })).data.shopId).toBe(data.shopId)
})

it('gives whoever has left their job a shop in the account that is there', async () => {
  const assistant = await signIn('13800000002')
  await assistant(adminApi.delStaff)
  await call(applyApi.getAuthCode, { mobile: '13800000002' })
  const sent = { ...form, mobile: '13800000002', authCode: code('13800000002') }
  expect((await call(applyApi2.applyRegister, sent)).data.admin).toMatchObject({ id: 2, name: '陈小美' })
})

it('costs what the code promises, and its payment gives a year and the commission, once', async () => {
  const inviter = shopById(1)!
  const before = invitedBy(inviter).length
  const florist = await register()
  const inviteCodeOfOne = inviteCode(inviter)
  expect((await florist(applyApi2.getRegisterFeePreview, { inviteCode: '999' })).data).toMatchObject({
    inviteNotFound: 1,
    payAmount: price,
  })
  const { payAmount, applyId } = (await florist(applyApi2.saveRegisterInvite, { inviteCode: inviteCodeOfOne })).data
  expect(payAmount).toBe(price - discount)
  for (const asked of [applyId, 0])
    expect((await florist(applyApi2.renewCreate, { applyId: asked })).data).toMatchObject({ needPay: 1, payAmount })
  expect(invitedBy(inviter).at(-1)).toMatchObject({ state: 'pending', commission: 0 })

  for (let tries = 0; tries < 2; tries++) expect(await pay()).toMatchObject({ code: 1 })
  expect((await florist(applyApi2.renewCreate, { applyId })).data).toMatchObject({ needPay: 0, paid: 1 })
  expect(invitedBy(inviter)).toHaveLength(before + 1)
  expect(invitedBy(inviter).at(-1)).toMatchObject({ state: 'opened', fee: payAmount, commission })

  const { deadline } = (await florist(accountApi.mainMy)).data.shopInfo
  expect((await florist(merchantApi.getShopInfoApi)).data.deadline).toBe(deadline)
  const seconds = (await florist(applyApi2.accountDet)).data.deadline
  expect(new Date(1000 * seconds)).toEqual(new Date(deadline.replace(' ', 'T')))

  // The next year is an order of its own, at the full price.
  const { data } = await florist(applyApi2.getRegisterInviteContext)
  expect(data).toMatchObject({ applyId: 0, hasPaidRegisterRenew: 1 })
  expect((await florist(applyApi2.renewCreate, { applyId: 0 })).data).toMatchObject({ needPay: 1, payAmount: price })
})

it('renews at the full price, also where the first year came without a payment', async () => {
  const florist = await register({ inviteCode: inviteCode(shopById(1)!) })
  const { applyId } = (await florist(applyApi2.getRegisterInviteContext)).data
  await florist(applyApi2.renewCreate, { applyId })
  change(() => addYear(state.shops.at(-1)!))
  expect(await pay()).toMatchObject({ code: 0, msg: '费用有变化，请重新提交' })
  expect((await florist(applyApi2.getRegisterFeePreview, { inviteCode: '' })).data.payAmount).toBe(price)
  expect((await florist(applyApi2.renewCreate, { applyId: applyId! })).data).toMatchObject({ payAmount: price })
})

it('refuses the code of a business to its own owner, and of one whose membership has ended', async () => {
  const owner = await signIn()
  const florist = await register()
  const [one, buyer] = [shopById(1)!, shopById(3)!]
  expect(wasMember(buyer)).toBe(false)
  const preview = async (who: SignedIn, inviteCode: string) =>
    (await who(applyApi2.getRegisterFeePreview, { inviteCode })).data
  expect(await preview(florist, '861003')).toMatchObject({ inviteInvalid: 1, payAmount: price })
  const own = inviteCode(one)
  change(() => void (one.more.membership = undefined))
  expect(await preview(owner, own)).toMatchObject({ inviteSelf: 1, payAmount: price })
})

it('gives a member who pays in ahead at a supplier another year, and keeps the money there', async () => {
  const owner = await signIn()
  const shop = shopById(1)!
  const supplier = shop.suppliers.find(({ balance }) => balance >= 0)!
  const [year, balance] = [Number(membership(shop).deadline.slice(0, 4)), supplier.balance]
  const { data } = await owner(rechargeApi.rechargeRenewPay, { ghsId: supplier.id })
  const { id, amount } = (data as any).testPayment
  expect((await owner(rechargeApi.rechargeRenew)).data.recharge).toContain(`¥${amount}`)
  expect(await call(cashierApi.payTest, { id })).toMatchObject({ code: 1 })
  expect(Number(membership(shopById(2)!).deadline.slice(0, 4))).toBe(year + 1)
  expect(shopById(1)!.suppliers.find((one) => one.id === supplier.id)!.balance).toBe(balance + amount)
})

it('takes an application with its picture from guests, and shows them nothing of a shop', async () => {
  const png = Buffer.from('89504e470d0a1a0a', 'hex').toString('base64')
  const { data } = await call(merchantApi.uploadPic, { content: png })
  const sent = { name: '小满', license: (data as any).shortUrl, from: 2 }
  expect((await call(applyApi2.applyRegister, sent)).data).toEqual({})
  expect(state.accounts.some(({ name }) => name === '小满')).toBe(false)
  const own: Endpoint[] = [inviteApi.appyleListApi, applyApi.applyInviteHdPoster, applyApi2.saveRegisterInvite]
  for (const endpoint of own) expect(await call(endpoint)).toMatchObject({ code: 0, msg: '请先登录' })
})
