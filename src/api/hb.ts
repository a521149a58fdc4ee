import type { Code } from '../records/codes'
import type { RedPacket } from '../records/redPacket'
import { changeByGet, get, post } from './endpoint'

export const hbApi = {
  getNewGift: changeByGet<{ ghsId: Code }, void>('/hb/get-new-gift'),
  hbList: get('/hb/hb-list'),
  hbStat: get('/hb/stat'),
  getAvailableHb: get<{ customId: Code; shopId?: Code }, RedPacket[]>('/hb/available-hb'),
  createHb: post('/hb/create-hb'),
  unAvailableHb: post('/hb/update-hb'),
  backHb: post<{ id: Code; status: 0; orderId: Code }, void>('/hb/update-hb'),
  getHbDetail: get('/hb/get-detail'),
  hbRulesList: get('/hb/hb-rules'),
  hbRuleDetail: get('/hb/hb-rule-detail'),
  sendHbRule: post('/hb/send-hb-rules'),
  deleteHbRule: post('/hb/delete-hb-rule'),
  getAutoRuleList: get('/hb/auto-rule-list'),
  getAutoRuleDetail: get('/hb/auto-rule-detail'),
  saveAutoRule: post('/hb/save-auto-rule'),
}
