import type { AccountRecord } from '@/records/account'
import type { LoginInfo } from '@/stores/login'
import { storage } from '@/platform/storage'

/** The shop that the signed-in person works in; 0 without one. */
export function currentShopId(loginInfo: LoginInfo): number {
  return Number(storage.get('shopId') || loginInfo.admin?.currentShopId || loginInfo.currentShopId) || 0
}

/** The business and, unless it is the first one, the branch. */
export function shopTitle({ sjName = '', shopName = '' }: Partial<AccountRecord>): string {
  return shopName && shopName !== '首店' ? `${sjName}·${shopName}` : sjName
}

/** Name and number of the signed-in person, each once. */
export function adminLineText({ adminName, adminMobile }: Partial<AccountRecord>): string {
  return [...new Set([adminName, adminMobile])].filter(Boolean).join(' ')
}

/** Whether the shop has ever paid for the app. */
export function hasMemberDeadline({ shopInfo, deadline = '' }: Partial<AccountRecord>): boolean {
  const date = shopInfo?.deadline || deadline
  return date !== '' && !date.startsWith('0000-00-00')
}
