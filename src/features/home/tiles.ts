import { pageTo } from '@/app/pageTo'
import { knownShop } from '@/app/session'
import type { Page } from '@/app/usePage'
import { showLoading, toast } from '@/platform/dialogs'
import { useLoginStore } from '@/stores/login'
import { isEmpty } from '@/utils/check'

/** A way into one area of the app. */
export interface Tile {
  name: string
  icon: string
  /** The page behind it, or what a tap does instead. */
  url?: string
  action?: (page: Page) => unknown
  /** 0 for what a wholesale shop has no use for. */
  pf?: 0 | 1
}

/** Billing begins with the customer. */
export const goItemKd = () => pageTo('/admin/custom/selectCustom')

/** Billing for the customer that the shop has set for sales at the counter. */
export async function goItemKjKd(page: Page) {
  const done = isEmpty(useLoginStore().myShopInfo) ? showLoading() : undefined
  const customId = Number((await knownShop().finally(done)).defaultCustomId)
  if (customId > 0) await page.open({ url: '/admin/billing/index2', query: { customId } })
  else toast('请设置快捷开单的对应客户')
}

export function goPage({ url, action, pf }: Tile, page: Page) {
  if (action) return void action(page)
  if (pf === 0 && Number(useLoginStore().loginInfo.pfShopId) > 0) return toast('开发中')
  pageTo({ url })
}
