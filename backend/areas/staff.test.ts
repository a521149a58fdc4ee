// @vitest-environment node
import { beforeEach, expect, it, vi } from 'vitest'
import { adminApi } from '../../src/api/admin'
import { merchantApi } from '../../src/api/merchant'
import { orderApi } from '../../src/api/order'
import { shopAdminApi, shopAdminApi2 } from '../../src/api/shop-admin'
import { statApi } from '../../src/api/stat'
import { dayFigures, total } from '../money/figures'
import { counterBill, openCounter, owner, shop } from '../orders/testCounter'
import { newStaff, ownerOf } from '../people/staff'
import { change, shopById, state } from '../shop'
import { call, signIn, type SignedIn } from '../testing'
import './staff'

openCounter()

let assistant: SignedIn
beforeEach(async () => {
  vi.spyOn(console, 'log').mockReturnValue()
  assistant = await signIn('13800000002')
})

const mobile = '13700000001'
/**
 * The same number gets one code to join and another to sign in, so the latest has to be taken.
 */
const code = () => state.smsCodes.findLast((sent) => sent.mobile === mobile)!.code
const idOf = (name: string) => shop.staff.find((person) => person.name === name)!.id
const listed = async (id: number) => (await owner(shopAdminApi2.getStaffList)).data.list.find((row) => row.id === id)

/** Takes somebody on, who signs in by SMS, as whoever has no password does. */
async function takeOn(): Promise<SignedIn> {
  // The form stays the same for both attempts, so the code alone decides between refusal and
  // success.
  const form = { name: '小顾', roleId: 3, mobile }
  await owner(shopAdminApi2.getStaffAuthCode, { mobile })
  expect(await owner(shopAdminApi2.createStaff, { ...form, authCode: 'guess' })).toMatchObject({ code: 0 })
  expect(await owner(shopAdminApi2.createStaff, { ...form, authCode: code() })).toMatchObject({ code: 1 })
  await call(merchantApi.sendLoginSms, { mobile })
  const { data } = await call(merchantApi.smsLogin, { mobile, code: code() })
  // Calls with the token of the new person, in the same form as the other signed-in callers.
  return (endpoint, params) => call(endpoint, params, data.token)
}

it('takes somebody on, who sells, and keeps the figures of whoever leaves', async () => {
  const added = await takeOn()
  // Whoever is taken on starts without special rights; reminders alone are on.
  expect((await added(shopAdminApi.getStaffInfo)).data.staff).toMatchObject({ super: 0, finance: 0, remind: 1 })
  const bill = counterBill()
  expect(await added(orderApi.createOrder, bill)).toMatchObject({ code: 1 })
  // The bill counts for the person who wrote it, and the owner can see the sum in the staff list.
  expect(await listed(idOf('小顾'))).toMatchObject({ kdAmount: bill.modifyPrice })

  // The person has no shop of their own, so leaving ends the session and the next request is
  // answered with code 2.
  expect((await added(adminApi.delStaff)).data).toEqual({ hasShop: 0 })
  expect(await added(shopAdminApi.getStaffInfo)).toMatchObject({ code: 2 })
  const { list } = (await owner(statApi.getStatYj)).data
  // The sale stays under the name of the person who has left. Without that row the sums of the
  // staff would no longer add up to the income of the day.
  expect(list).toContainEqual({ name: '小顾', amount: bill.modifyPrice, num: 1 })
  expect(total(list, ({ amount }) => amount)).toBe(dayFigures(shop, 'today').income)
  // The assistant may not see finances and gets just their own row.
  const own = (await assistant(statApi.getStatYj)).data.list
  expect(own.map(({ name }) => name)).toEqual(['陈小美'])
})

it('takes somebody back who may not sign in any more, without their former rights', async () => {
  // Prepares a former member under the same mobile, with a right left over from before, in the
  // staff entry as well as in the account.
  const former = shop.staff.find(({ status }) => !status)!
  change(() => void Object.assign(former, { mobile, finance: 1 }))
  state.accounts.find(({ id }) => id === former.adminId)!.mobile = mobile
  await takeOn()
  // The former entry is used again with its ids, so there is no second one for this mobile. The
  // name is the new one, and `finance` is back at 0.
  expect(shop.staff.filter((person) => person.mobile === mobile)).toMatchObject([
    { id: former.id, adminId: former.adminId, name: '小顾', status: 1, finance: 0 },
  ])
})

it('lets nobody change staff, or their own rights, who may not', async () => {
  const [ownerId, assistantId] = [idOf('林晓月'), idOf('陈小美')]
  const form = { name: '', roleId: 3, super: 1, finance: 1, switchShop: 1, remind: 1, remark: '', status: 1 }
  const refused = { code: 0, msg: '只有店主和管理员可以管理员工' }
  // The requests already start while the list is built and are awaited in turn. The order is of no
  // matter, as none of them may change anything.
  for (const asked of [
    assistant(shopAdminApi2.updateStaff, { id: assistantId, ...form }),
    assistant(shopAdminApi2.setManager, { id: assistantId }),
    assistant(shopAdminApi2.delStaff, { id: ownerId }),
    assistant(shopAdminApi2.createStaff, { ...form, mobile }),
    assistant(shopAdminApi2.getStaffAuthCode, { mobile }),
  ]) {
    expect(await asked).toMatchObject(refused)
  }

  // From here on the assistant is a manager, so the refusals below come from the narrower rules
  // about the owner and oneself.
  await owner(shopAdminApi2.setManager, { id: assistantId })
  expect(await listed(assistantId)).toMatchObject({ manager: 1, super: 1, finance: 1, switchShop: 1 })
  const msgs = await Promise.all([
    assistant(shopAdminApi2.updateStaff, { id: ownerId, ...form, finance: 0 }),
    assistant(shopAdminApi2.updateStaff, { id: assistantId, ...form, super: 0 }),
    assistant(shopAdminApi2.delStaff, { id: ownerId }),
    assistant(shopAdminApi2.delStaff, { id: assistantId }),
    owner(adminApi.delStaff),
  ])
  // The messages stand in the order of the requests above, as `Promise.all` keeps it.
  expect(msgs.map(({ msg }) => msg)).toEqual([
    '店主的权限不能修改',
    '不能修改自己的权限',
    '店主不能删除',
    '不能删除自己，请申请离职',
    '您是店主，离职后门店将无人管理，不能离职',
  ])

  // The form has an empty name, which leaves the old one in place. After this change `manager` is
  // 0, while `super` stays as sent.
  await owner(shopAdminApi2.updateStaff, { id: assistantId, ...form, finance: 0 })
  expect(await listed(assistantId)).toMatchObject({ name: '陈小美', manager: 0, super: 1, finance: 0 })
})

it('takes whoever leaves back to their own shop', async () => {
  // Makes the assistant's account a founder in shop 3, next to their job in the first shop.
  change(() => void shopById(3)!.staff.push(newStaff(state.accounts[1]!, ownerOf)))
  expect((await assistant(adminApi.delStaff)).data).toEqual({ hasShop: 1 })
  // The same token goes on working after leaving, now in shop 3.
  expect((await assistant(merchantApi.hasTokenAutoLogin)).data).toMatchObject({ shopId: 3 })
})

it('changes a password only with the old one, and hands none out', async () => {
  // A second session of the owner, to see what a new password does to it.
  const other = await signIn()
  const wanted = { new: 'flowers', confirm: 'flowers' }
  // A password exists here and no old one was sent, so the request fails even though both new ones
  // match.
  expect(await owner(adminApi.updatePassword, wanted)).toMatchObject({ code: 0, msg: '旧密码错误' })
  expect(await owner(adminApi.updateConfirmPassword, { ...wanted, confirm: 'x' })).toMatchObject({ code: 0 })
  // Passes without an old one, as no confirming password has been set so far.
  expect(await owner(adminApi.updateConfirmPassword, wanted)).toMatchObject({ code: 1 })
  // The change has closed the owner's other session, while the one that made it goes on.
  expect(await other(merchantApi.getStaffApi)).toMatchObject({ code: 2 })
  // The same again, as after a lost answer, is no change.
  expect(await owner(adminApi.updateConfirmPassword, wanted)).toMatchObject({ code: 1 })
  // By now there is a confirming password, and neither an old one nor 'x' proves that it is known.
  expect(await owner(adminApi.updateConfirmPassword, { new: 'x', confirm: 'x' })).toMatchObject({ code: 0 })
  expect((await owner(merchantApi.getStaffApi)).data).toMatchObject({ password: 'set', confirmPassword: 'set' })
  // The details of a person carry an empty password even for the owner.
  expect((await owner(shopAdminApi2.getStaffDet, { id: shop.staff[0]!.id })).data.password).toBe('')
})
