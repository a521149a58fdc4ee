import type { Code } from '../records/codes'
import type { Staff } from '../records/shop'
import { changeByGet, get, type Paged, post } from './endpoint'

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

export const shopAdminApi2 = {
  setManager: changeByGet('/shop-admin/set-manager'),
  getStaffList: get<{ page?: Code }, Paged<Staff>>('/shop-admin/list'),
  getStaffDet: get('/shop-admin/detail'),
  addStaff: post('/shop-admin/prepare-bind'),
  updateStaff: post('/shop-admin/update'),
  delStaff: changeByGet('/shop-admin/delete'),
  getRoleList: get('/admin-role/list'),
  addRole: post('/admin-role/add'),
  updateRole: post('/admin-role/update'),
  delRole: changeByGet('/admin-role/delete'),
  getLogList: get('/admin-log/list'),
  getStaffAuthCode: get('/shop-admin/get-staff-auth-code'),
  createStaff: post('/shop-admin/add-staff'),
}
