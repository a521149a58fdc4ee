import { copyText } from '@/platform/clipboard'
import { confirmed } from '@/platform/dialogs'
import { serviceWeChat } from '@/utils/settings'

/** The customer service is found on the messaging platform, by its name there. */
export async function showServiceContact() {
  const question = { title: '请加客服微信', content: serviceWeChat, okText: '复制' }
  if (await confirmed(question)) await copyText(serviceWeChat, '已复制')
}
