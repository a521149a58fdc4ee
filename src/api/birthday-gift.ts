import type { BirthdaySummary } from '../records/workbench'
import { changeByGet, get } from './endpoint'

export const birthdayGiftApi = {
  getWorkbenchSummary: get<void, BirthdaySummary>('/birthday-gift/workbench-summary'),
  getBoardList: get('/birthday-gift/board-list'),
  getBoardCounts: get('/birthday-gift/board-counts'),
  getGiftStats: get('/birthday-gift/gift-stats'),
  notifyTomorrow: changeByGet('/birthday-gift/notify-tomorrow'),
  notifyBirthdayGift: changeByGet('/birthday-gift/notify-tomorrow'),
  modifyBirthday: changeByGet('/birthday-gift/modify-birthday'),
  collectBirthdayGift: changeByGet('/birthday-gift/collect'),
  printBirthdayGift: get('/birthday-gift/print'),
}
