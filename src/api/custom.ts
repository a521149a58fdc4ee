/*
 * Reads customers with their balances and debts, and changes single facts about them. Most of the
 * readings declare 'customers', so they load again after sales, recharges and other calls of that
 * kind. `custom` is itself one of those areas, which is why a change here also refreshes lists on
 * other paths, such as `/balance-change/list`.
 */
import type { Code } from '../records/codes'
import type { Customer, CustomerRow } from '../records/customer'
import type { BalanceChange } from '../records/customerMoney'
import type { Debtor, DebtOrder } from '../records/settlement'
import { changeByGet, get, type Paged, post } from './endpoint'

/**
 * The query of the three balance logs and of the debt record, which all reply with rows of the
 * same type.
 */
interface CustomerLog {
  page?: Code
  customId?: Code
}

/** The rule by which flowers are brought to one customer. */
export interface HomeParams {
  /**
   * The key is `id` here but `customId` in `toChangeHome`; the types hold callers to the right one
   * for each path.
   */
  id: Code
  homeRule: Code
  homeAmount: Code
  homeNum: Code
  homeUnMeet: Code
  homeUnFee: Code
}

/**
 * `modifyAddress` takes the address as a whole: apart from `dist`, no field may be left out, even
 * if only one has changed.
 */
export interface AddressForm {
  id: Code
  province: string
  city: string
  address: string
  floor: string
  /** These come with a place that was picked; without one the position is 0, 0. */
  dist?: string
  showAddress: string
  lat: Code
  long: Code
}

/**
 * The balance logs have areas of their own, such as `balance-pay-change`, to which no changing
 * call here belongs. Without `shows` they would stay as they were after a recharge or a sale. A
 * new reading of customer records needs the same entry if it is to keep up.
 */
export const customApi2 = {
  showTotalBalance: get<void, { lsAmount: number; pfAmount: number }>('/custom/show-total-balance', {
    shows: ['customers'],
  }),
  getCustomInfo: get<{ id: Code }, { custom: Customer }>('/custom/info', { shows: ['customers'] }),
  getBalanceChangeList: get<CustomerLog, Paged<BalanceChange>>('/balance-change/list', { shows: ['customers'] }),
  getBalancePayChangeList: get<CustomerLog, Paged<BalanceChange>>('/balance-pay-change/list', { shows: ['customers'] }),
  getBalanceGiveChangeList: get<CustomerLog, Paged<BalanceChange>>('/balance-give-change/list', {
    shows: ['customers'],
  }),
  changeMemberLevel: changeByGet<{ customId: Code; level: Code }, void>('/custom/change-level'),
  batchAddCumtom: post<Record<string, string> & { requestId?: string }, void>('/custom/batch-add-custom'),
  changeName: changeByGet<{ id: Code; name: string }, void>('/custom/change-name'),
  modifyAddress: post<AddressForm, void>('/custom/modify-address'),
  debtRecordList: get<CustomerLog, Paged<BalanceChange>>('/custom-debt-record/list', { shows: ['customers'] }),
  modifyBirthday: changeByGet<{ customId: Code; lunar: Code; birthdayMonth: Code; birthdayDate: Code }, void>(
    '/custom/modify-birthday',
  ),
  getVisit: get<{ page?: Code }, Paged<CustomerRow>>('/custom/get-visit', { shows: ['customers'] }),
  getGatheringMiniCode: get<{ id: Code }, { imgUrl: string }>('/custom/get-gathering-mini-code'),
  updateBuyAmount: post<{ customId: Code }, { buyAmount: number }>('/custom/update-buy-amount'),
  changeVip: post<{ customId: Code; vip: 0 | 1 }, void>('/custom/change-vip'),
  toChangeHome: changeByGet<{ customId: Code; home: Code }, void>('/custom/change-home'),
  modifyHomeParams: changeByGet<HomeParams, void>('/custom/modify-home-amount'),
}

/** The debts of one customer, newest first. */
export interface DebtQuery {
  id: Code
  page?: Code
  pageSize?: Code
  searchTime?: string
  startTime?: string
  endTime?: string
}

/**
 * Each page of debts brings the customer and the totals beside its rows. `num` is a field of its
 * own, apart from the `totalNum` that comes with `Paged`.
 */
export interface DebtReply extends Paged<DebtOrder> {
  customInfo: { id: number; name: string; mobile: string; smallAvatar: string }
  num: number
  totalAmount: number
}

/**
 * One customer's debts are read from the `order` area and cleared through `order-clear`. Both
 * areas count for 'customers', so after `clearOrderApi` the list of debtors and the customer's own
 * debts load again. Its `requestId` lets the backend recognise a clearing that it has already
 * done.
 */
export const customApi = {
  getDebtListApi: get<{ name?: string; page?: Code }, Paged<Debtor> & { customNum: number; debtAmount?: number }>(
    '/custom/debt-list',
    { shows: ['customers'] },
  ),
  getOrderDebtListApi: get<DebtQuery, DebtReply>('/order/debt-list', { shows: ['customers'] }),
  /** `id` is a JSON text: [{"id":1024}]. */
  clearOrderApi: post<{ id: string; customId: Code; modifyPrice: string; requestId?: string }, void>(
    '/order-clear/clear',
  ),
}
