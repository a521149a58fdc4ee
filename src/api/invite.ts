/*
 * Calls for invitations: the shops that were invited, with the totals beside the page, and the
 * invitations and their assets.
 */
import type { Code } from '../records/codes'
import type { InvitedShop } from '../records/registration'
import { changeByGet, get, type Paged, post } from './endpoint'

/**
 * `getList` and `getListB` ask the same path, so a new path has to be set in both.
 */
export const inviteApi = {
  appyleListApi: get<
    { status: string; page?: Code },
    Paged<InvitedShop> & { invitedNum: number; payNum: number; income: number }
  >('/apply/list'),
  getWeixinId: get('/wx-open/get-mini-info'),
  getProfile: get('/invite/profile'),
  getList: get('/invite/list'),
  getListB: get('/invite/list'),
  getDet: get('/invite/detail'),
  give: changeByGet('/invite/give'),
  inviteAssetDet: get('/invite-asset/detail'),
  inviteAssetUpdate: post('/invite-asset/update'),
}
