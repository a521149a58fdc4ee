/*
 * Draws the codes that a shop hands to its customers, and switches its mall on or off. The four
 * poster endpoints share `storefront` and differ just in the field names that their pages expect.
 * The code for payments leads to the pay address instead. Turning the mall on also equips the shop
 * with what selling needs.
 */
import { mainApi } from '../../src/api/main'
import { shopApi } from '../../src/api/shop'
import { type Caller, on, oneOf } from '../on'
import { equip } from '../people/shops'
import { mustManage } from '../people/staff'
import { drawCodePoster } from '../phone/codePoster'
import { payAddress } from '../phone/payCode'
import { shopTitle } from './shop'

/** Customers have one page here, on which they order. */
async function storefront(caller: Caller) {
  // Built on the origin of the request, so the code leads back to the host that the caller is
  // using. The shop's id travels within the hash route.
  const link = `${caller.origin}/#/admin/billing/customerPlace?shopId=${caller.shop.id}`
  return { link, url: caller.origin + (await drawCodePoster(link, shopTitle(caller.shop))) }
}

on(mainApi.mainGetMallPoster, async (_, caller) => {
  const { url, link } = await storefront(caller)
  return { goodsUrl: url, goodsLink: link }
})
on(mainApi.mainGetAlbumPoster, async (_, caller) => {
  const { url, link } = await storefront(caller)
  return { albumUrl: url, albumLink: link }
})
on(mainApi.mainGetItemPoster, async (_, caller) => ({ flowerUrl: (await storefront(caller)).url }))
on(mainApi.mainGetMemberPoster, async (_, caller) => ({ imgUrl: (await storefront(caller)).url }))

// Unlike the posters above, this code opens the payment for the shop, and it carries the caption
// 扫码付款.
on(shopApi.miniGatheringCode, async (_, caller) => {
  const { origin, shop } = caller
  return { imgUrl: origin + (await drawCodePoster(payAddress(origin, shop.id), shopTitle(caller.shop), '扫码付款')) }
})

on(shopApi.changeOnlyCg, ({ onlyCg }, { shop, staff }) => {
  shop.info.onlyCg = oneOf(onlyCg, [0, 1])
  // Nobody in the shop can sell any more.
  if (shop.info.onlyCg) mustManage(staff, '关闭零售商城')
  // Runs whenever 0 is sent, also for a shop that sells already. `equip` must therefore leave
  // alone what is there, or each turn would add the same things again.
  if (!shop.info.onlyCg) equip(shop)
})
