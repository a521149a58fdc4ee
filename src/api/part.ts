import { get, post } from './endpoint'

export const partApi = {
  partItem: post('/part/part-item'),
  partList: get('/part/list'),
  getPartFullInfo: get('/part/get-full-info'),
  printPartOrder: get('/part/print-order'),
}
