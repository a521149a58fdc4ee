import { get } from './endpoint'

export const statApi = {
  getWaste: get('/stat/waste'),
  getStatMake: get('/stat-kind/stat-make'),
  getKindLzStatProfit: get('/stat-kind/lz-profile'),
  getKindStatProfit: get('/stat-kind/profile'),
  getStatCgItem: get('/stat-cg/profile'),
  getStatWorkCatItem: get('/stat-work-cat-item/item-list'),
  getStatWorkCat: get('/stat-work-cat/profile'),
  getStatList: get('/stat/list'),
  getMainProfile: get('/main/profile'),
  getStatYj: get('/stat-yj/list'),
  getStatProfit: get('/stat/profit'),
  getStatItemProfit: get('/stat-item/profile'),
  getStatKdProfile: get('/stat-kd/profile'),
  getStatKhCgProfile: get('/stat-kh-cg/profile'),
  getStatCgGhsProfile: get('/stat-cg-ghs/profile'),
  getStatBookProfit: get('/stat-book/profile'),
}
