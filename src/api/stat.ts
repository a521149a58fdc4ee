import type { Code } from '../records/codes'
import type { StaffSales } from '../records/shop'
import type { CategoryOutput, FlowerUse } from '../records/task'
import { get, type Paged } from './endpoint'

interface WorkQuery {
  searchTime?: string
  startTime?: string
  endTime?: string
}

interface SalesQuery {
  itemId?: Code
  /** One of the dictionary's periods; `startTime` and `endTime` count with "custom" alone. */
  selectTime?: string
  startTime?: string
  endTime?: string
  shopId?: Code
}

export const statApi = {
  getWaste: get('/stat/waste'),
  getStatMake: get('/stat-kind/stat-make'),
  getKindLzStatProfit: get('/stat-kind/lz-profile'),
  getKindStatProfit: get('/stat-kind/profile'),
  getStatCgItem: get('/stat-cg/profile'),
  getStatWorkCatItem: get<WorkQuery & { catId: Code }, Paged<FlowerUse>>('/stat-work-cat-item/item-list'),
  getStatWorkCat: get<WorkQuery, Paged<CategoryOutput>>('/stat-work-cat/profile'),
  getStatList: get('/stat/list'),
  getMainProfile: get('/main/profile'),
  getStatYj: get<SalesQuery, { list: StaffSales[] }>('/stat-yj/list'),
  getStatProfit: get('/stat/profit'),
  getStatItemProfit: get('/stat-item/profile'),
  getStatKdProfile: get('/stat-kd/profile'),
  getStatKhCgProfile: get('/stat-kh-cg/profile'),
  getStatCgGhsProfile: get('/stat-cg-ghs/profile'),
  getStatBookProfit: get('/stat-book/profile'),
}
