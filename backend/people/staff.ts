import type { Staff } from '../../src/records/shop'
import { newId, type Account } from '../shop'
import { nowText } from '../time'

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
