/*
 * Typed calls for the express paths; `getUserDistance` alone names no types and so leaves its
 * query and reply to the defaults of `get`.
 */
import type { Code } from '../records/codes'
import { get } from './endpoint'

export const expressApi = {
  getCgExpressTrack: get<{ id: Code }, { path_item_list: { action_msg: string }[] }>('/express/get-cg-express-track'),
  getUserDistance: get('/express/get-user-distance'),
  getHasMap: get<void, { hasMap: number; shop: { province: string; city: string } }>('/express/get-has-map'),
  expressDetail: get<{ orderId: Code }, { wxOrderId: string }>('/express/detail'),
}
