import { purchaseApi } from '@/api/purchase'
import { topPage } from '@/app/pageStack'
import { pageTo } from '@/app/pageTo'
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
export async function settleTogether(orders: { id: number }[], ghsId: number | string, pending: Pending) {
  if (!(await confirmed('确认提交？'))) return
  const asking = topPage.value
  const purchaseIds = orders.map(({ id }) => id).join()
  const { data } = await purchaseApi.purchaseClearCreateOrder({ purchaseIds, ghsId }, { loading: '加载中' })
  if (topPage.value !== asking) return
  if (Number(data.hasUnComplete) !== 1) {
    return void pageTo({ url: '/pagesPurchase/gatherPay', query: { id: data.id }, type: 2 })
  }
  if (!(await confirmed({ content: pending.content, okText: '查看' }))) return
  const id = data.id || pending.id
  if (id) openBill(id, pending)
  else toast('没有找到待结账单')
}
