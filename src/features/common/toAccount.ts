import { pageStack } from '@/app/pageStack'
import { pageTo } from '@/app/pageTo'
import { useLoginStore } from '@/stores/login'

/** Back to the page of the florist's account. That of a shop which only buys is no tab. */
export function toAccount() {
  if (Number(useLoginStore().loginInfo.onlyCg) !== 1) return pageTo({ url: '/admin/home/me', type: 4 })
  const url = '/admin/cg/me'
  return pageTo(pageStack.value.at(-2)?.row.path === url ? 1 : { url, type: 2 })
}
