import { applyApi, applyApi2 } from '../../src/api/apply'
import { mapApi } from '../../src/api/map'
import { checkMobile } from '../../src/utils/check'
import { feeWith, memberOrders, orderWith, takeFee } from '../money/memberOrders'
import { membership, wasMember } from '../money/membership'
import { type Caller, countOf, type Guest, on, onOpen, refuse } from '../on'
import { recommender, register, type SentForm } from '../people/registering'
import { invitationOf } from '../people/shopInvitations'
import { applying, sendSmsCode } from '../people/smsCodes'
import { newId, storedForAll } from '../shop'
import { nowText } from '../time'
import { askPayment, onPaid } from './cashier'
import { placesNear } from './regions'
import { signIn } from './session'
import { shopTitle } from './shop'

/** These paths are open to guests; what is about one's own shop asks for the caller. */
function signedIn(guest: Guest): Caller {
  if (!guest.shop) refuse('请先登录')
  return guest as Caller
}

onOpen(applyApi.getAuthCode, ({ mobile = '' }, { address }) => {
  if (!checkMobile(mobile)) refuse('请输入正确手机号')
  sendSmsCode(mobile, applying, address)
})

interface Application {
  id: number
  name: string
  main: number
  licenseNo: string
  license: string
  style: number
  addTime: string
}

/** Customers who ask for a web shop of their own. They get no login before somebody has looked at it. */
const applications = storedForAll('webShopApplications', (): Application[] => [])

function apply({ name = '', main, licenseNo = '', license = '', style }: SentForm) {
  if (!name.trim()) refuse('请填写昵称')
  const hour = nowText().slice(0, 13)
  const ofThisHour = applications().filter(({ addTime }) => addTime.startsWith(hour))
  if (ofThisHour.length >= 100) refuse('申请的人太多，请稍后再试')
  applications().push({
    id: newId(),
    name: name.trim().slice(0, 30),
    main: Number(main) === 2 ? 2 : 1,
    licenseNo: licenseNo.trim().slice(0, 50),
    license: license.slice(0, 200),
    style: countOf(style || 0),
    addTime: nowText(),
  })
}

onOpen(applyApi2.applyRegister, (sent, { origin }) => {
  if (sent.from === '2') return apply(sent)
  const { account, shop } = register(sent)
  account.currentShopId = shop.id
  return { ...signIn(account, '', origin), applyId: memberOrders(shop)[0]?.id ?? 0 }
})

onOpen(applyApi2.getIntroduce, ({ hdShopAdminId }) => {
  const friend = recommender(hdShopAdminId)
  return friend ? { introduce: { name: shopTitle(friend), logoUrl: friend.info.avatar } } : {}
})

onOpen(mapApi.mapNearby, () => ({
  list: placesNear('杭州市', '文三路').map((place) => ({
    ...place,
    province: '浙江省',
    city: '杭州市',
    district: place.district?.replace('杭州市', ''),
  })),
}))

onOpen(applyApi2.getRegisterInviteContext, (_, { shop }) => {
  if (!shop) return { hasShop: 0 }
  const isRenewal = wasMember(shop)
  return {
    hasShop: 1,
    applyId: memberOrders(shop).find(({ paid }) => !paid)?.id ?? 0,
    shopName: shopTitle(shop),
    shopMobile: shop.info.mobile,
    inviteCode: invitationOf(shop)?.code ?? '',
    hasPaidRegisterRenew: Number(isRenewal),
    inviteBenefitAvailable: Number(!isRenewal),
  }
})

onOpen(applyApi2.getRegisterFeePreview, ({ inviteCode = '' }, { shop }) => feeWith(inviteCode, shop))

onOpen(applyApi2.saveRegisterInvite, ({ inviteCode = '' }, guest) => {
  const { shop } = signedIn(guest)
  // Whoever has paid meanwhile, and asks once more, is told so by that order.
  const order = wasMember(shop) ? memberOrders(shop).at(-1) : orderWith(shop, inviteCode)
  return { ...feeWith(inviteCode, shop), applyId: order?.id ?? 0 }
})

on(applyApi2.renewCreate, ({ applyId }, caller) => {
  const { shop } = caller
  const asked = memberOrders(shop).find(({ id }) => id === Number(applyId))
  // A first year's order that was never paid has the price of its code, which a renewal no longer gets.
  const isKept = asked && (asked.paid || !wasMember(shop))
  const order = isKept ? asked : orderWith(shop)
  const { id, payAmount } = order
  if (!order.paid && !payAmount) takeFee(shop, id, 0)
  if (order.paid) return { applyId: id, needPay: 0, paid: 1, payAmount }
  const { payUrl } = askPayment(caller, { kind: 'membership', recordId: id, title: '年度会员', amount: payAmount })
  console.log(`Membership of ${shopTitle(shop)}, ¥${payAmount}, to be paid at ${payUrl}`)
  return { applyId: id, needPay: 1, paid: 0, payAmount }
})

onPaid('membership', (shop, { recordId, amount }) => takeFee(shop, recordId, amount))

on(applyApi2.accountDet, (_, { shop }) => ({
  deadline: wasMember(shop) ? Math.round(new Date(membership(shop).deadline.replace(' ', 'T')).getTime() / 1000) : 0,
}))
