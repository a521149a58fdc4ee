/*
 * Records shops that this one has invited to the app, in the states pending, opened and refund,
 * and sets when the shop last visited its first two wholesalers. The invitations sit in one list
 * outside the shop's books, so inviterId tells whose they are.
 */
import { inviteCode, membershipTerms, type ShopInvitation, shopInvitations } from '../../people/shopInvitations'
import { buyerAt } from '../../people/buyers'
import { newId, shopById } from '../../shop'
import { daysAgo } from '../random'
import { once, seed } from '../seeds'
import './money'
import './suppliers'

/**
 * The space that ends the first string keeps its last name apart from the first name of the second
 * when they are split.
 */
const names = (
  '小满花店 山茶与你 花田半亩 春日来信 木槿花坊 野有蔓草 一束阳光 拾光花艺 南枝花舍 蓝花楹 朝颜花铺 半夏花房 ' +
  '青禾花艺 知更鸟花店 白露花坊 松果与花 云朵花房 花间一壶 晚风花艺 西溪花舍 橘子洲头花店 四季花坊 莫奈花园'
).split(' ')
const long = '城西银泰旁边二十四小时不打烊的鲜花绿植与永生花定制花店'

seed(
  'shopInvitations',
  (shop, { between }) => {
    const { price, discount, commission } = membershipTerms
    const all = [...names, long]
    shop.suppliers.slice(0, 2).forEach(({ shopId }, at) => {
      const wholesaler = shopById(shopId)
      if (wholesaler) buyerAt(wholesaler, shop).visitTime = daysAgo(at, 6, 40)
    })
    all.forEach((shopName, at) => {
      // Every fifth is still trying the app out, one has got its money back.
      const state: ShopInvitation['state'] = at % 5 === 4 ? 'pending' : at === 7 ? 'refund' : 'opened'
      // With 24 names the first was invited 96 days ago and the last 4 days ago, so the list is
      // filled oldest first. A refunded shop keeps its fee and order number but brings no
      // commission.
      const days = 4 * (all.length - at)
      const hasPaid = state !== 'pending'
      shopInvitations().push({
        id: newId(),
        inviterId: shop.info.merchantId,
        // These shops have no books here.
        invitedId: newId(),
        shopName,
        shopImg: '',
        mobile: `137${between(10_000_000, 99_999_999)}`,
        code: inviteCode(shop),
        state,
        inviteTime: daysAgo(days, 10, 12),
        openTime: hasPaid ? daysAgo(days - 1, 15, 40) : '',
        orderSn: hasPaid ? `HY${daysAgo(days - 1, 15, 40).replace(/\D/g, '')}${1000 + at}` : '',
        fee: hasPaid ? price - discount : 0,
        commission: state === 'opened' ? commission : 0,
      })
    })
  },
  once,
)
