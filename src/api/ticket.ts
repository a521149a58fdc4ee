import { get, post } from './endpoint'

export const ticketApi = {
  applyLjh: post('/ticket/apply'),
  getDetail: get('/ticket/detail'),
  applyWxPay: post('/ticket/wx-pay'),
}
