/*
 * Reads a summary, a paged board with its counts and the gift figures, and changes single gifts or
 * birthdays. The board, its counts and the figures show 'customers', so they load again after
 * sales and customer changes too; the summary follows only calls to its own area.
 */
import type { BirthdayCounts, BirthdayGift, BirthdayPeriod, BirthdayQuery, GiftCount } from '../records/birthday'
import type { Code } from '../records/codes'
import type { BirthdaySummary } from '../records/workbench'
import { changeByGet, get, type Paged } from './endpoint'

/**
 * `notifyTomorrow` and `notifyBirthdayGift` share one path and the same types, so a change to one
 * belongs in the other as well. The board's page size travels as `pageSize`, which `sizedBy` tells
 * to whoever loads the list.
 */
export const birthdayGiftApi = {
  getWorkbenchSummary: get<void, BirthdaySummary>('/birthday-gift/workbench-summary'),
  getBoardList: get<BirthdayQuery, Paged<BirthdayGift> & { finished: boolean }>('/birthday-gift/board-list', {
    sizedBy: 'pageSize',
    shows: ['customers'],
  }),
  getBoardCounts: get<BirthdayPeriod, BirthdayCounts>('/birthday-gift/board-counts', { shows: ['customers'] }),
  getGiftStats: get<BirthdayPeriod, { pending: GiftCount[]; collected: GiftCount[] }>('/birthday-gift/gift-stats', {
    shows: ['customers'],
  }),
  notifyTomorrow: changeByGet<{ id?: Code }, void>('/birthday-gift/notify-tomorrow'),
  notifyBirthdayGift: changeByGet<{ id?: Code }, void>('/birthday-gift/notify-tomorrow'),
  modifyBirthday: changeByGet<{ customId: Code; lunar: Code; birthdayMonth: Code; birthdayDate: Code }, void>(
    '/birthday-gift/modify-birthday',
  ),
  collectBirthdayGift: changeByGet<{ id: Code }, void>('/birthday-gift/collect'),
  printBirthdayGift: get('/birthday-gift/print'),
}
