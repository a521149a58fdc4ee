/*
 * Words the rewards of an invitation and builds the message that shares it, both from a summary
 * whose fields may be missing.
 */
import type { ShareMessage } from '@/platform/share'
import type { InviteSummary } from '@/records/shopInvitation'
import { constant } from '@/utils/constants'
import { moneyText } from '@/utils/money'

export const ruleDesc = ({ hdDiscountAmount, commissionAmount }: Partial<InviteSummary>): string =>
  `花店开通账号并使用邀请码支付，花店享受${moneyText(hdDiscountAmount)}元优惠，邀请人获得${moneyText(commissionAmount)}元佣金。`

/** Opens the registration, with the code filled in. */
export function shareMessage({ inviteCode, hdDiscountAmount }: Partial<InviteSummary>): ShareMessage {
  const discount = moneyText(hdDiscountAmount)
  // Encoding keeps a `&` or `#` in the code from ending the parameter early.
  const query = inviteCode ? `?inviteCode=${encodeURIComponent(inviteCode)}` : ''
  // The discount is compared as formatted text, so '0.00' drops it from the title. An empty
  // `constant.imgUrl` adds no key.
  return {
    title: discount === '0.00' ? '邀请您开通花店' : `邀请您开通花店，享${discount}元优惠`,
    pagePath: `/pagesClient/official/applyInvite${query}`,
    ...(constant.imgUrl && { imgUrl: `${constant.imgUrl}/invite/shop_invite_image.png` }),
  }
}
