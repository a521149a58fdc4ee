/*
 * Serves the pages on which staff invite other shops: a code to pass on, the list of those invited
 * with its sums, and the shops visited lately. The first three endpoints are open to guests, so
 * they check for a staff entry or a shop themselves. The last one is registered with `on` and goes
 * straight to the caller's shop.
 */
import { applyApi, applyApi2 } from '../../src/api/apply'
import { inviteApi } from '../../src/api/invite'
import { paged } from '../lists'
import { total } from '../money/figures'
import { type Guest, on, onOpen, refuse } from '../on'
import { visitedBy } from '../people/buyers'
import { invitedBy } from '../people/shopInvitations'
import { drawCode } from '../phone/payCode'

/** The code leads to what the app does, and from there to the registration, which names who has invited. */
async function poster({ staff, origin }: Guest) {
  // Guests get this far without signing in. The id in the link is that of the staff entry, so the
  // invitation points to a person and not just to the shop.
  const { id } = staff ?? refuse('请先登录')
  return { imgUrl: origin + (await drawCode(`${origin}/#/pagesClient/official/index?hdShopAdminId=${id}`)) }
}
onOpen(applyApi.applyInviteHdPoster, (_, guest) => poster(guest))
onOpen(applyApi.applyInviteGhsPoster, (_, guest) => poster(guest))

/** How the states of an invitation read here. */
const statusOf = { pending: '2', opened: '4', refund: '5' } as const

// Status '0', also the default, stands for all invitations. It is taken out of the query, and the
// rest goes on to the paging.
onOpen(inviteApi.appyleListApi, ({ status = '0', ...query }, { shop }) => {
  const all = invitedBy(shop ?? refuse('请先登录')).toReversed()
  const rows = all.map(({ id, shopName, shopImg, mobile, state, inviteTime, openTime, commission }) => ({
    id,
    shopName,
    shopImg,
    mobile,
    status: statusOf[state],
    inviteTime,
    openTime,
    commission,
  }))
  // The list follows the chosen status, but the sums cover all invitations. With five invited and
  // two opened, status '4' lists two rows and still tells `invitedNum` 5 and `payNum` 2.
  return {
    ...paged(status === '0' ? rows : rows.filter((row) => row.status === status), query),
    invitedNum: all.length,
    payNum: all.filter(({ state }) => state === 'opened').length,
    income: total(all, ({ commission }) => commission),
  }
})

on(applyApi2.recentShop, (_, { shop }) =>
  visitedBy(shop).map(({ id, info }) => ({ shopId: id, shopName: info.merchantName })),
)
