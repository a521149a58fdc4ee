import type { Role, Staff, StaffForm } from '../../src/records/shop'
import { checkMobile } from '../../src/utils/check'
import { found } from '../lists'
import { oneOf, refuse, type Caller } from '../on'
import { newId, state, stored, type Account, type ShopBooks } from '../shop'
import { nowText } from '../time'
import { endInvitation } from './invitations'
import { accountByMobile } from './sessions'
import { takeSmsCode } from './smsCodes'

/** What people do in the shop. Every shop begins with these. */
export const roles = stored('roles', (): Pick<Role, 'id' | 'roleName'>[] =>
  ['店长', '花艺师', '店员', '采购', '配送员'].map((roleName, at) => ({ id: at + 1, roleName })),
)

const rights = ['super', 'finance', 'switchShop'] as const
export const allRights = { super: 1, finance: 1, switchShop: 1 }

export const ownerOf = { founder: 2, roleId: 1, ...allRights }

export const newStaff = ({ id: adminId, name, mobile, avatar }: Account, given: Partial<Staff> = {}): Staff => ({
  id: given.id ?? newId(),
  adminId,
  name,
  mobile,
  avatar,
  founder: 0,
  manager: 0,
  roleId: 3,
  super: 0,
  finance: 0,
  switchShop: 0,
  remind: 1,
  remark: '',
  status: 1,
  addTime: nowText(),
  ...given,
})

/** Somebody of the shop, for the owner and the managers alone. */
export function managed({ staff, shop }: Pick<Caller, 'staff' | 'shop'>, id: unknown): Staff {
  mustManage(staff)
  return found(shop.staff, id, '员工不存在')
}

export function mustManage({ founder, manager }: Staff, what = '管理员工') {
  if (!founder && !manager) refuse(`只有店主和管理员可以${what}`)
}

const roleOf = (shop: ShopBooks, id: unknown) => found(roles(shop), id, '请选择角色').id

const remarkOf = (text: unknown) => String(text ?? '').slice(0, 200)

type Sent<Form> = { [Field in keyof Form]?: string }

/** The purpose of the code that a new member passes on: it opens this shop alone. */
export const joining = ({ id }: ShopBooks) => `staff ${id}`

/** Whoever comes back keeps their number, and none of their former rights. */
export function joinStaff(shop: ShopBooks, account: Account, given: Partial<Staff>) {
  const known = shop.staff.find(({ adminId }) => adminId === account.id)
  if (known) Object.assign(known, newStaff(account, { ...given, id: known.id }))
  else shop.staff.push(newStaff(account, given))
  endInvitation(shop, account.mobile)
}

/** Takes somebody on who has proved their number. Whoever has no account yet gets one, without a password. */
export function addStaff(caller: Caller, sent: Sent<StaffForm & { mobile: string; authCode: string }>) {
  const { shop } = caller
  mustManage(caller.staff)
  const name = sent.name?.trim().slice(0, 20) || refuse('请填写昵称')
  const mobile = checkMobile(sent.mobile) ? sent.mobile! : refuse('请输入正确手机号')
  const given = {
    name,
    roleId: roleOf(shop, sent.roleId),
    super: oneOf(sent.super ?? 0, [0, 1]),
    remind: oneOf(sent.remind ?? 1, [0, 1]),
    remark: remarkOf(sent.remark),
    status: 1,
  }
  const known = shop.staff.find((one) => one.mobile === mobile)
  if (known?.status) refuse(`${mobile}已经是员工${known.name}`)
  takeSmsCode(mobile, joining(shop), sent.authCode || refuse('请填写验证码'))

  let account = accountByMobile(mobile)
  if (!account) {
    account = { id: newId(), name, mobile, avatar: '', currentShopId: shop.id, password: '', payPassword: '' }
    state.accounts.push(account)
  }
  joinStaff(shop, account, given)
}

export function changeStaff(caller: Caller, id: unknown, sent: Sent<StaffForm>) {
  const person = managed(caller, id)
  const status = oneOf(sent.status ?? person.status, [0, 1])
  const wanted = Object.fromEntries(rights.map((right) => [right, oneOf(sent[right] ?? person[right], [0, 1])]))
  const isOther = status !== person.status || rights.some((right) => wanted[right] !== person[right])
  if (isOther && person.founder) refuse('店主的权限不能修改')
  if (isOther && person.id === caller.staff.id) refuse('不能修改自己的权限')
  Object.assign(person, wanted, {
    status,
    name: sent.name?.trim().slice(0, 20) || person.name,
    roleId: roleOf(caller.shop, sent.roleId),
    remind: oneOf(sent.remind ?? person.remind, [0, 1]),
    remark: remarkOf(sent.remark ?? person.remark),
  })
  // A manager has every right: whoever loses one is none any more.
  if (rights.some((right) => !person[right])) person.manager = 0
}

export function removeStaff(caller: Caller, id: unknown) {
  const person = managed(caller, id)
  if (person.founder) refuse('店主不能删除')
  if (person.id === caller.staff.id) refuse('不能删除自己，请申请离职')
  leave(caller.shop, person)
}

/** What somebody has billed, counted or bought keeps their name. */
export function leave(shop: ShopBooks, person: Staff) {
  shop.staff = shop.staff.filter((one) => one !== person)
  endInvitation(shop, person.mobile)
}
