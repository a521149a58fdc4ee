import { lists, type Profile } from '@/selection'

interface Job {
  list: Profile
  flower: 0 | 1
  status?: 1
  /** Where the picked goods are looked over and sent. */
  confirm: string
}

/** What goods are picked for, by the page on which they are. */
export const jobs: Record<string, Job> = {
  '/admin/goods/flower': { list: lists.flower, flower: 1, status: 1, confirm: '/admin/goods/flowerConfirm' },
  '/admin/goods/plant': { list: lists.cgPlant, flower: 0, confirm: '/admin/goods/plantConfirm' },
  '/admin/goods/pdGoods': { list: lists.pd, flower: 0, confirm: '/admin/goods/pdGoodsConfirm' },
}
