import { get } from './endpoint'

export const unitApi = {
  getAllUnit: get('/unit/get-all-unit'),
}
