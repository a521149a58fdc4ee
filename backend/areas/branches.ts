/*
 * Registers handlers for requests about an account's shops: listing them, showing and changing
 * one, opening another, and moving its phone number. A request that names a shop is resolved
 * through `ownShop` or `branchFor`, and the others work on the shop that the caller is signed in
 * to or on all of the account's. Moving a number takes two requests in order: the first texts a
 * code to the old number, the second hands that code back.
 */
import { shopApi } from '../../src/api/shop'
import type { ShopForm } from '../../src/records/shop'
import { checkMobile } from '../../src/utils/check'
import { paged } from '../lists'
import { type Caller, mayNotPrice, on, refuse, reply } from '../on'
import { changesOf, once } from '../once'
import { findCustomer } from '../money/ledger'
import { branches, branchFor, newShopInfo, openShop, ownShop, setHours, writeShop } from '../people/shops'
import { shopsOf } from '../people/sessions'
import { newStaff } from '../people/staff'
import { sendSmsCode, takeSmsCode } from '../people/smsCodes'
import { payCode } from '../phone/payCode'
import { storedPicture } from '../phone/uploads'
import { type ShopBooks, state } from '../shop'

on(shopApi.getList, (query, { account }) =>
  paged(
    shopsOf(account).map(({ info: { id, shopName, mobile, avatar } }) => ({
      id,
      shopName,
      mobile,
      smallAvatar: avatar,
    })),
    query,
  ),
)

on(shopApi.getMyShop, (_, { account }) => ({
  list: shopsOf(account).map(({ info: { id, merchantName, shopName } }) => ({ id, merchantName, shopName })),
}))

const pictureOf = (path: string) => (path ? storedPicture(path).url : '')

// Without a `shopId`, the shop that the caller is signed in to is shown.
on(shopApi.getDetail, ({ shopId }, { shop, account }) => {
  // A record from before a field was added lacks it.
  const info = { ...newShopInfo(0, {}), ...(shopId ? ownShop(account, shopId) : shop).info }
  const { superWx, serviceWx } = info
  return {
    info: {
      ...info,
      superWx: pictureOf(superWx),
      shortSuperWx: superWx,
      serviceWx: pictureOf(serviceWx),
      shortServiceWx: serviceWx,
      hasMap: 1,
    },
  }
})

/**
 * One text for the four fields, so that before and after compare with `!==`. A missing value
 * counts as 0: with `meetNum` 2, `meetAmount` 100 and nothing else it is "2,100,0,0".
 */
const offerOf = ({ info }: ShopBooks) =>
  [info.meetNum, info.meetAmount, info.cutStyle, info.cutAmount].map((value) => value ?? 0).join()

// The form holds the offer beside the address, so only a new one takes the right to price: in the shop that it is for,
// wherever the person has signed in.
on(shopApi.updateShop, ({ id, ...sent }, caller) => {
  const shop = branchFor(caller, id)
  // Has to be taken before `writeShop`, which changes this same shop.
  const offer = offerOf(shop)
  writeShop(shop, changesOf(sent))
  const mayPrice = shop.staff.some((one) => one.adminId === caller.account.id && one.status === 1 && one.super)
  if (!mayPrice && offerOf(shop) !== offer) refuse(`${mayNotPrice}，不能修改整单优惠`)
})

on(shopApi.addShop, ({ requestId, ...sent }, caller) => once(caller, requestId, () => addBranch(caller, sent)))

/** A branch is the owner's, whoever opens it; who that was works there, too. */
function addBranch({ shop, staff, account }: Caller, sent: { [Field in keyof ShopForm]?: string }) {
  const mobile = checkMobile(sent.mobile) ? sent.mobile! : refuse('请输入正确手机号')
  // The founder may work in any of the merchant's shops, so all are searched; where none is found,
  // the caller becomes the owner.
  const founder = branches(shop)
    .flatMap((one) => one.staff)
    .find((one) => one.founder && one.status === 1)
  const owner = state.accounts.find(({ id }) => id === founder?.adminId) ?? account
  const { merchantId, merchantName, avatar } = shop.info
  const branch = openShop({ merchantId, merchantName, avatar, mobile }, owner)
  // Whoever opens the branch for the owner gets a staff row of their own in it, with the rights
  // that they have in the present shop.
  if (owner !== account) {
    const { manager, roleId, finance, switchShop } = staff
    branch.staff.push(newStaff(account, { manager, roleId, super: staff.super, finance, switchShop }))
  }
  writeShop(branch, sent)
}

on(shopApi.updateShopOpenTime, ({ shopId, ...hours }, caller) => setHours(branchFor(caller, shopId), hours))

on(shopApi.changeMobileSms, ({ mobile = '' }, { account }) => {
  if (!shopsOf(account).some(({ info }) => info.mobile === mobile)) refuse('旧手机号不是门店的手机号')
  sendSmsCode(mobile, 'shopMobile')
})

on(shopApi.changeShopMobile, ({ shopId, oldMobile = '', code = '', newMobile, confirmMobile }, caller) => {
  const { info } = branchFor(caller, shopId)
  // The code could be asked for with the number of any shop of the account; here it must be this
  // shop's.
  if (info.mobile !== oldMobile) refuse('旧手机号不是门店的手机号')
  if (!checkMobile(newMobile)) refuse('请输入正确的新手机号')
  if (newMobile !== confirmMobile) refuse('两次输入的手机号不一致')
  if (newMobile === oldMobile) refuse('新手机号不能与旧手机号相同')
  // Comes last, so that a form with a mistake in it is refused before the code is touched.
  takeSmsCode(oldMobile, 'shopMobile', code)
  info.mobile = newMobile!
})

on(shopApi.getGatheringCodeUrl, async ({ id }, { account, origin }) => ({
  url: await payCode(origin, ownShop(account, id).id),
}))

on(shopApi.kjCustom, (_, { shop }) => {
  // Where the default customer isn't found, `custom` is undefined.
  const customer = shop.customers.find(({ id }) => id === shop.info.defaultCustomId)
  return { custom: customer && { id: customer.id, name: customer.name } }
})

on(shopApi.kjCustomSet, ({ id }, { shop }) => {
  shop.info.defaultCustomId = findCustomer(shop, id).id
  return reply({ msg: '设置成功' })
})
