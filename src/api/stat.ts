/*
 * Ties the questions behind the shop's reports to backend addresses, so that a page passes a typed
 * query and gets a typed answer. Each entry is a caller made by `get`, and none is declared as a
 * change. Many take `ReportQuery`; where a report needs more, the extra keys are joined to it, so
 * that leaving out `ghsId` or `catId` does not compile.
 */
import type { Code } from '../records/codes'
import type {
  Bought,
  Business,
  FoundSum,
  Income,
  Made,
  MadeByStaff,
  PlantsSold,
  Profit,
  ReportQuery,
  SupplierSum,
  Waste,
} from '../records/report'
import type { StaffSales } from '../records/shop'
import type { CategoryOutput, FlowerUse } from '../records/task'
import { get, type Paged } from './endpoint'

/**
 * Every key is optional and nothing ties them together: the compiler also accepts "custom" without
 * dates, or one date without the other.
 */
interface SalesQuery {
  itemId?: Code
  /** One of the dictionary's periods; `startTime` and `endTime` count with "custom" alone. */
  selectTime?: string
  startTime?: string
  endTime?: string
  shopId?: Code
}

export const statApi = {
  getWaste: get<ReportQuery, Waste>('/stat/waste'),
  getStatMake: get<ReportQuery, MadeByStaff>('/stat-kind/stat-make'),
  getKindLzStatProfit: get<ReportQuery, PlantsSold>('/stat-kind/lz-profile'),
  getKindStatProfit: get<ReportQuery, Made>('/stat-kind/profile'),
  getStatCgItem: get<ReportQuery & { shopId?: Code; ghsId: Code; showGhsParam: Code }, Bought>('/stat-cg/profile'),
  getStatWorkCatItem: get<ReportQuery & { catId: Code }, Paged<FlowerUse>>('/stat-work-cat-item/item-list', {
    shows: ['tasks'],
  }),
  getStatWorkCat: get<ReportQuery, Paged<CategoryOutput>>('/stat-work-cat/profile', { shows: ['tasks'] }),
  getStatList: get('/stat/list'),
  getMainProfile: get<{ shopId?: Code }, Business>('/main/profile'),
  getStatYj: get<SalesQuery, { list: StaffSales[] }>('/stat-yj/list', { shows: ['orders'] }),
  getStatProfit: get<ReportQuery, Profit>('/stat/profit'),
  getStatItemProfit: get<ReportQuery, { list: FoundSum[] }>('/stat-item/profile'),
  getStatKdProfile: get<ReportQuery & { contain: Code }, Income>('/stat-kd/profile'),
  getStatKhCgProfile: get('/stat-kh-cg/profile'),
  getStatCgGhsProfile: get<ReportQuery, { list: SupplierSum[] }>('/stat-cg-ghs/profile'),
  getStatBookProfit: get('/stat-book/profile'),
}
