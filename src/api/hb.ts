/*
 * Calls for red packets: listing and counting them, sending them, taking them back, and keeping
 * the rules for recharges and for automatic ones.
 */
import type { Code } from '../records/codes'
import type { UsablePacket } from '../records/redPacket'
import type {
  AutoHbRule,
  HbCounts,
  HbListQuery,
  HbRow,
  HbSend,
  HbStatQuery,
  RechargeHbRow,
  RechargeHbRule,
} from '../records/redPacketRules'
import { changeByGet, get, type Paged, post } from './endpoint'

/** Withdraws a red packet (-1), or gives it back with a refunded order (0). */
interface HbChange {
  id: Code
  /**
   * Decides alone which way the packet goes, since `unAvailableHb` and `backHb` post the same type
   * to the same path.
   */
  status: 0 | -1
  /**
   * The type does not tie this to `status`, so a caller giving a packet back with 0 must remember
   * to name the order.
   */
  orderId?: Code
}

/**
 * `getAutoRuleDetail` has undefined in its reply, so test it before reading a field.
 */
export const hbApi = {
  getNewGift: changeByGet<{ ghsId: Code }, void>('/hb/get-new-gift'),
  hbList: get<HbListQuery, Paged<HbRow> & HbCounts>('/hb/hb-list', { shows: ['customers'], sizedBy: 'limit' }),
  hbStat: get<HbStatQuery, Record<string, any>>('/hb/stat', { shows: ['customers'] }),
  getAvailableHb: get<{ customId: Code; shopId?: Code }, UsablePacket[]>('/hb/available-hb'),
  createHb: post<HbSend, { id: number }>('/hb/create-hb'),
  unAvailableHb: post<HbChange, void>('/hb/update-hb'),
  backHb: post<HbChange, void>('/hb/update-hb'),
  getHbDetail: get('/hb/get-detail'),
  hbRulesList: get<{ pageSize?: Code }, Paged<RechargeHbRow>>('/hb/hb-rules'),
  hbRuleDetail: get<{ id: Code }, RechargeHbRule>('/hb/hb-rule-detail'),
  sendHbRule: post<Omit<RechargeHbRule, 'id'> & { id: Code; requestId?: string }, void>('/hb/send-hb-rules'),
  deleteHbRule: post<{ id: Code }, void>('/hb/delete-hb-rule'),
  getAutoRuleList: get<void, AutoHbRule[]>('/hb/auto-rule-list'),
  getAutoRuleDetail: get<{ type: Code }, AutoHbRule | undefined>('/hb/auto-rule-detail'),
  saveAutoRule: post<AutoHbRule, void>('/hb/save-auto-rule'),
}
