import { purchaseApi } from '@/api/purchase'
import type { Page } from '@/app/usePage'
import { confirmed, toast } from '@/platform/dialogs'
import { openBill } from './openBill'

interface Pending {
  /** What to say when some of the orders stand on a bill already. */
  content: string
  /** That bill, where the reply doesn't name it. */
  id?: number
  replaces?: boolean
}

/** Puts orders on account onto one bill, and goes on to pay it. */
export async function settleTogether(orders: { id: number }[], ghsId: number | string, pending: Pending, page: Page) {
  if (!(await confirmed('确认提交？'))) return
  const purchaseIds = orders.map(({ id }) => id).join()
  const { data } = await purchaseApi.purchaseClearCreateOrder({ purchaseIds, ghsId }, { loading: '加载中' })
  if (Number(data.hasUnComplete) !== 1) {
    return page.open({ url: '/pagesPurchase/gatherPay', query: { id: data.id }, type: 2 })
  }
  if (!(await page.ask({ content: pending.content, okText: '查看' }))) return
  const id = data.id || pending.id
  if (id) openBill(id, pending)
  else toast('没有找到待结账单')
}
