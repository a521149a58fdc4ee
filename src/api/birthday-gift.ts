import type { BirthdaySummary } from '../records/workbench'
import { get } from './endpoint'

export const birthdayGiftApi = {
  getWorkbenchSummary: get<void, BirthdaySummary>('/birthday-gift/workbench-summary'),
  getBoardList: get('/birthday-gift/board-list'),
  getBoardCounts: get('/birthday-gift/board-counts'),
  getGiftStats: get('/birthday-gift/gift-stats'),
  notifyTomorrow: get('/birthday-gift/notify-tomorrow'),
  notifyBirthdayGift: get('/birthday-gift/notify-tomorrow'),
  modifyBirthday: get('/birthday-gift/modify-birthday'),
  collectBirthdayGift: get('/birthday-gift/collect'),
  printBirthdayGift: get('/birthday-gift/print'),
}
