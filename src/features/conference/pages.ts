/*
 * Routes of the conference, from its description through the ticket form and the payment to the
 * result, each page imported when its loader runs.
 */
import type { PageRow } from '@/app/pages'
import { conference } from '@/utils/settings'

export const pages: PageRow[] = [
  { path: '/admin/ljh/info', title: conference.name, load: () => import('./pages/Conference.vue') },
  { path: '/admin/ljh/confirm', title: '请填写信息', load: () => import('./pages/TicketForm.vue') },
  { path: '/admin/ljh/confirmPay', title: '待支付', load: () => import('./pages/TicketPayment.vue') },
  { path: '/admin/ljh/payResult', title: '支付成功', load: () => import('./pages/TicketPaid.vue') },
]
