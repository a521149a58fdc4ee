/*
 * Endpoints around a florist's customers: their list and balances, the detail of one, member
 * levels and recharge tiers. `getList` and `getBalanceStat` take the same `CustomerQuery`, so one
 * set of filters can fetch both the rows and the total that belongs to them. Levels and tiers are
 * read and written as whole arrays, which arrive as `member` and `recharge` but go back as `data`.
 */
import type { Code } from '../records/codes'
import type { CustomerCounts, CustomerDetail, CustomerQuery, CustomerRow, MemberLevel } from '../records/customer'
import type { LevelChange } from '../records/customerMoney'
import type { RechargeTier } from '../records/redPacketRules'
import { changeByGet, get, type Paged, post } from './endpoint'

/** A customer that is a flower shop itself. */
export interface ShopCustomer {
  name: string
  adminName: string
  mobile: Code
  confirmMobile: Code
  province: string
  city: string
  address: string
  floor: string
  lat: Code
  long: Code
}

/**
 * `getUserDet` can look a customer up by `id` or by `userId`; its answer is a `Partial`, so fields
 * may be missing. `modifyLevel` requires `reduceDay` beside the levels, so whoever changes a level
 * also sends back the `reduceDay` that `getLevelInitData` gave.
 */
export const rechargeSqApi = {
  getMemberChange: get<{ page?: Code; customId?: Code }, Paged<LevelChange>>('/member-change/list', {
    shows: ['customers'],
  }),
  getWeal: get('/recharge-sq/get-weal'),
  modifyRecharge: post<{ data: RechargeTier[] }, void>('/recharge-sq/modify-recharge'),
  modifyMember: post('/recharge-sq/modify'),
  modifyLevel: post<{ data: MemberLevel[]; reduceDay: number }, void>('/member-level/modify'),
  getInitData: get('/recharge-sq/get-init-data'),
  getLevelInitData: get<void, { memberLevelSet: number; member: MemberLevel[]; reduceDay: number }>(
    '/member-level/get-init-data',
  ),
  getRechargeData: get<void, { recharge: RechargeTier[] }>('/recharge-sq/get-recharge-data'),
  getList: get<CustomerQuery, Paged<CustomerRow> & CustomerCounts>('/custom/list', { shows: ['customers'] }),
  getBalanceStat: get<CustomerQuery, { count: number; totalBalance: number }>('/custom/balance-stat'),
  getUserDet: get<{ id?: Code; userId?: Code }, Partial<CustomerDetail>>('/custom/detail', { shows: ['customers'] }),
  getDet: get('/user/detail'),
  add: post<ShopCustomer & { requestId?: string }, void>('/custom/add'),
  debt: changeByGet<{ customId: Code; debt: 0 | 1 }, void>('/custom/debt'),
  upgrade: post('/user/upgrade'),
  resetPassword: post('/user/reset-password'),
  remarkAdd: post('/user/remark-add'),
  remarkDel: post<{ id: Code }, void>('/user/remark-del'),
}
