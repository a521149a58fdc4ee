/*
 * Endpoints for a shop's staff and their roles, in two objects that partly reach the same paths.
 * Both have a `setManager` on one path, and `addStaff` in the second posts to the same place as
 * `prepareBind` in the first. Whoever changes such a path has to change it in both.
 */
import type { Code } from '../records/codes'
import type { Role, Staff, StaffForm, StaffRow } from '../records/shop'
import { changeByGet, get, type Paged, post } from './endpoint'

/**
 * `finance` and `switchShop` can't be given at creation; they go through `updateStaff`, which
 * takes the whole form.
 */
type NewStaff = Omit<StaffForm, 'finance' | 'switchShop'> & { mobile: string; authCode?: string }

export const shopAdminApi = {
  closeRemindChange: post('/shop-admin/close-remind-change'),
  setManager: changeByGet('/shop-admin/set-manager'),
  prepareBind: post<{ mobile: string }, void>('/shop-admin/prepare-bind'),
  getAllStaff: get<void, { list: Staff[] }>('/shop-admin/get-all-staff'),
  getStaffInfo: get<void, { staff: Staff }>('/shop-admin/get-staff-info'),
  generateAdmin: post<{ shopId: Code; recommendAdminId: Code; adminId: Code; mobile: string; name: string }, void>(
    '/shop-admin/generate-admin',
  ),
}

/**
 * `getStaffAuthCode` answers with nothing, so the code doesn't come back in the reply: it has to
 * be entered as `authCode` before `createStaff` sends it with the mobile.
 */
export const shopAdminApi2 = {
  setManager: changeByGet<{ id: Code }, void>('/shop-admin/set-manager'),
  getStaffList: get<{ page?: Code }, Paged<StaffRow>>('/shop-admin/list', { shows: ['orders'] }),
  getStaffDet: get<{ id: Code }, Staff & { password: string }>('/shop-admin/detail'),
  addStaff: post('/shop-admin/prepare-bind'),
  updateStaff: post<StaffForm & { id: Code }, void>('/shop-admin/update'),
  delStaff: changeByGet<{ id: Code }, void>('/shop-admin/delete'),
  getRoleList: get<{ page?: Code }, Paged<Role>>('/admin-role/list'),
  addRole: post('/admin-role/add'),
  updateRole: post('/admin-role/update'),
  delRole: changeByGet('/admin-role/delete'),
  getLogList: get('/admin-log/list'),
  getStaffAuthCode: changeByGet<{ mobile: string }, void>('/shop-admin/get-staff-auth-code'),
  createStaff: post<NewStaff & { requestId?: string }, void>('/shop-admin/add-staff'),
}
