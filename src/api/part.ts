import type { StockWork } from '../records/material'
import { get, post } from './endpoint'

export const partApi = {
  partItem: post<StockWork, void>('/part/part-item'),
  partList: get('/part/list'),
  getPartFullInfo: get('/part/get-full-info'),
  printPartOrder: get('/part/print-order'),
}
