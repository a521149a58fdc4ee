/*
 * Manages the staff of a shop and the accounts behind them. Reading handlers strip remarks and
 * passwords and show sales according to the reader's rights; changes mostly go on to the functions
 * for staff, which also check who may make them. A person has one account but a staff entry in
 * each shop they work for, linked by `adminId`, so some handlers here have to keep both in step.
 * Leaving and changing a password also act on sessions.
 */
import { adminApi, adminApi2 } from '../../src/api/admin'
import { shopAdminApi, shopAdminApi2 } from '../../src/api/shop-admin'
import { statApi } from '../../src/api/stat'
import type { Staff } from '../../src/records/shop'
import { checkMobile } from '../../src/utils/check'
import { paged, period } from '../lists'
import { paidOrders } from '../money/figures'
import { on, refuse, reply, type Caller } from '../on'
import { once } from '../once'
import { mustKnow } from '../people/guesses'
import { checkPassword, hashPassword } from '../people/passwords'
import { salesOf } from '../people/sales'
import { closeOtherSessions, closeSession, moveSession, shopsOf } from '../people/sessions'
import { ownShop } from '../people/shops'
import { sendSmsCode } from '../people/smsCodes'
import {
  addStaff,
  allRights,
  changeStaff,
  joining,
  leave,
  managed,
  mustManage,
  removeStaff,
  roles,
} from '../people/staff'
import { state } from '../shop'

/** What the owner has noted about somebody isn't for their colleagues. */
const known = (person: Staff): Staff => ({ ...person, remark: '' })

// Colleagues see just those who are active, while the list below pages through everybody on
// record.
on(shopAdminApi.getAllStaff, (_, { shop }) => ({ list: shop.staff.filter(({ status }) => status === 1).map(known) }))
on(shopAdminApi.getStaffInfo, (_, { staff }) => ({ staff }))

on(shopAdminApi2.getStaffList, (query, { shop, staff }) => {
  const sales = salesOf(paidOrders(shop.orders, period({ searchTime: 'thisMonth' })), shop.staff)
  const page = paged(shop.staff, query)
  // Staff without `finance` learn their own sum alone: for others the field is undefined, not 0,
  // so that it can't be taken for a month without sales.
  const kdAmount = (id: number) => (staff.finance || id === staff.id ? (sales.get(id)?.amount ?? 0) : undefined)
  return { ...page, list: page.list.map((person) => ({ ...known(person), kdAmount: kdAmount(person.id) })) }
})

on(shopAdminApi2.getRoleList, (query, { shop }) => {
  const numOf = (id: number) => shop.staff.filter(({ roleId }) => roleId === id).length
  return paged(
    roles(shop).map((role) => ({ ...role, num: numOf(role.id) })),
    query,
  )
})

// `managed` finds the person on behalf of the caller, and the blank put last covers a password
// that the entry may hold.
on(shopAdminApi2.getStaffDet, ({ id }, caller) => ({ ...managed(caller, id), password: '' }))

on(shopAdminApi2.getStaffAuthCode, ({ mobile = '' }, { shop, staff }) => {
  // Checked before anything else, so that nobody without this right can have messages sent.
  mustManage(staff)
  if (!checkMobile(mobile)) refuse('请输入正确手机号')
  sendSmsCode(mobile, joining(shop))
})

// `requestId` is kept out of the form and given to `once`, which runs the adding for this request.
on(shopAdminApi2.createStaff, ({ requestId, ...sent }, caller) => once(caller, requestId, () => addStaff(caller, sent)))
on(shopAdminApi2.updateStaff, ({ id, ...sent }, caller) => changeStaff(caller, id, sent))
on(shopAdminApi2.delStaff, ({ id }, caller) => removeStaff(caller, id))

on(shopAdminApi2.setManager, ({ id }, caller) => {
  const person = managed(caller, id)
  if (person.founder) refuse('店主已有全部权限')
  // `manager` comes last, so it ends up as 1 whatever `allRights` holds.
  Object.assign(person, allRights, { manager: 1 })
  return reply({ msg: `${person.name}已设为管理员` })
})

// The page says `selectTime` where `period` expects `searchTime`, hence the renaming. Without a
// choice the figures are those of today.
on(statApi.getStatYj, ({ selectTime: searchTime = 'today', startTime, endTime, shopId }, { account, shop }) => {
  const chosen = shopId ? ownShop(account, shopId) : shop
  // The rights must be those held in the chosen shop. The caller's `staff` belongs to the shop
  // they are signed in to, so the entry is looked up anew by account.
  const own = chosen.staff.find(({ adminId }) => adminId === account.id)!
  const sales = salesOf(paidOrders(chosen.orders, period({ searchTime, startTime, endTime })), chosen.staff)
  // Staff without sales get a row of zeros. It also guarantees that the caller has a row, on which
  // the next line relies.
  for (const { id, name } of chosen.staff) if (!sales.has(id)) sales.set(id, { name, amount: 0, num: 0 })
  // With `finance` all rows are shown, without it the caller's own. The best sales come first.
  const rows = own.finance ? [...sales.values()] : [sales.get(own.id)!]
  return { list: rows.sort((a, b) => b.amount - a.amount) }
})

on(adminApi.getInfo, (_, { account }) => ({ info: { name: account.name, openId: account.openId ?? '' } }))

on(adminApi.updateAdmin, ({ name: sent, openId = '' }, { account }) => {
  // Trimmed and cut to 20 characters. A blank name is refused before anything is written.
  const name = sent?.trim().slice(0, 20) || refuse('请填写名称')
  Object.assign(account, { name, openId: openId.trim().slice(0, 64) })
  // Every shop keeps its own copy of the name in its staff entries. Without this loop, lists and
  // figures would go on showing the old one.
  for (const { staff } of state.shops) for (const one of staff) if (one.adminId === account.id) one.name = name
})

on(adminApi.delStaff, (_, { token, account, shop, staff }) => {
  if (staff.founder) refuse('您是店主，离职后门店将无人管理，不能离职')
  // Working in another shop isn't enough: the session moves on to one that the person has founded.
  const isOwn = (one: typeof shop) => one.staff.some(({ adminId, founder }) => adminId === account.id && founder)
  const next = shopsOf(account).find(isOwn)
  // The token is kept and points to the person's own shop from now on. Whoever has none is signed
  // out, which `hasShop` 0 tells the page.
  if (next) moveSession(token, account, next.id)
  else closeSession(token)
  leave(shop, staff)
  return { hasShop: next ? 1 : 0 }
})

// The messaging platform's stand-in vouches for whoever is signed in.
on(adminApi2.bindAutoLogin, ({ iv, encryptedData, miniOpenId }, { account }) => {
  if (!iv || !encryptedData || !miniOpenId) refuse('授权失败')
  // An id may belong to one account at a time. The loop clears it everywhere, also on this
  // account, so the assignment has to come after it.
  for (const one of state.accounts) if (one.miniOpenId === miniOpenId) one.miniOpenId = ''
  account.miniOpenId = miniOpenId
})

/** Whoever has set a password already proves it, whatever the page sends. */
function changePassword(
  field: 'password' | 'confirmPassword',
  sent: { old?: string; new?: string; confirm?: string },
  { account, token }: Caller,
) {
  // Empty while no password of this kind has been set; then the first one needs no proof.
  const kept = account[field]
  // Whoever tries again after a lost answer knows it as the new one.
  const isKnown = () => [sent.old, sent.new].some((typed = '') => checkPassword(typed, kept!))
  // The check is handed over as a function together with field and account, so `mustKnow` can
  // decide whether to try it at all.
  if (kept) mustKnow(field, account.id, isKnown, '旧密码错误')
  if (!sent.new?.trim()) refuse('请输入新密码')
  if (sent.new !== sent.confirm) refuse('两次输入的密码不一致')
  // Just the hash is stored, and not before both entries have been found equal and not blank.
  account[field] = hashPassword(sent.new!)
  // Sessions opened with the former password end here. The caller's token is passed along so that
  // they stay signed in.
  closeOtherSessions(account, token)
}

on(adminApi.updatePassword, (sent, caller) => changePassword('password', sent, caller))
on(adminApi.updateConfirmPassword, (sent, caller) => changePassword('confirmPassword', sent, caller))
