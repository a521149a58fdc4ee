/*
 * Trades a login code for the payer's id at the backend, stores it and lets the payer confirm
 * going on.
 */
import { adminApi2 } from '@/api/admin'
import type { Page } from '@/app/usePage'
import { copyText } from '@/platform/clipboard'
import { toast } from '@/platform/dialogs'
import { getLoginCode } from '@/platform/messenger'
import { storage } from '@/platform/storage'
import { serviceWeChat } from '@/utils/settings'

/** Makes the payer known to the messaging platform; true when the payment can be asked for again. */
export async function bindMiniOpenId(page: Page): Promise<boolean> {
  const code = await getLoginCode()
  if (!code) {
    toast('微信登录失败')
    return false
  }
  storage.set('code', code)
  const { data } = await adminApi2.postWxCode({ code })
  if (data?.currentMiniOpenId) {
    storage.set('currentMiniOpenId', data.currentMiniOpenId)
    // The payer's answer is the result, so having the id stored isn't enough for true.
    return page.ask({ content: '网络开小差了，请继续', okText: '确认', singer: true })
  }
  // Copying the contact is only an offer; the binding has failed either way.
  if (await page.ask({ content: '出错了，请添加客服微信反馈', okText: '复制微信' })) await copyText(serviceWeChat)
  return false
}
