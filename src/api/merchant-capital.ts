import type { Income } from '../records/account'
import { get, type Paged } from './endpoint'

export const merchantCapitalApi = {
  /** `io` 1 for what has come in. */
  getListB: get<{ io: number; page?: number }, Paged<Income>>('/merchant-capital/list', { shows: ['money'] }),
}
