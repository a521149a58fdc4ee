/*
 * Reads the changes of the shop's wallet page by page, and starts a recharge of it.
 */
import type { WalletChange } from '../records/account'
import type { Code } from '../records/codes'
import type { TestPayment } from './cashier'
import { get, type Paged, post } from './endpoint'

/** A page of a list, from the days that the date select reported. */
export interface ChangeQuery {
  page?: Code
  searchTime?: string
  startTime?: string
  endTime?: string
}

/**
 * Comes beside the list in the same reply, so one request serves both the rows and the totals.
 */
export interface WalletSummary {
  totalRecharge: number
  totalConsume: number
  walletBalance: number
}

/**
 * Both fields of the recharge reply are optional, so test each before use.
 */
export const mainWalletApi = {
  getMainWalletChangeList: get<ChangeQuery & { capitalType?: Code }, Paged<WalletChange> & { summary: WalletSummary }>(
    '/main-wallet/change-list',
    { shows: ['money'] },
  ),
  mainWalletRecharge: post<
    { amount: number; miniOpenId: string },
    { hasNoMiniOpenId?: number; testPayment?: TestPayment }
  >('/main-wallet/recharge'),
}
