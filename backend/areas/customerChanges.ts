/*
 * Changes a shop's customers one aspect at a time, from name and level to delivery terms and
 * address, and adds new ones. Each change finds the customer within the caller's shop, checks the
 * form through small readers that refuse bad values, and then writes to the record or hands over
 * to the level and ledger helpers. Both ways of adding customers share the name and mobile checks
 * and run inside once.
 */
import { customApi2 } from '../../src/api/custom'
import { rechargeSqApi } from '../../src/api/recharge-sq'
import type { MemberLevel } from '../../src/records/customer'
import { checkMobile } from '../../src/utils/check'
import { yuan } from '../../src/utils/money'
import { total } from '../money/figures'
import { book, findCustomer } from '../money/ledger'
import { countOf, listOf, moneyOf, on, oneOf, onSuper, refuse, reply } from '../on'
import { once } from '../once'
import { refundable } from '../orders/refund'
import { changeBirthday, newCustomer, wholeAddress } from '../people/customers'
import { changeLevel, saveLevels, setPrice } from '../people/levels'
import { addCustomer } from '../people/welcome'
import { initials } from '../pinyin'
import { newId, type ShopBooks } from '../shop'

/**
 * Missing text counts as empty. Trimming comes before the cut at 50, so leading blanks use up none
 * of the length, and a name of blanks alone is refused with the caller's message.
 */
const nameOf = (text: unknown, msg: string) =>
  String(text ?? '')
    .trim()
    .slice(0, 50) || refuse(msg)

on(customApi2.changeName, ({ id, ...form }, { shop }) => {
  const name = nameOf(form.name, '请填写名称')
  // py holds the initials of the name, so the two are written together.
  Object.assign(findCustomer(shop, id), { name, py: initials(name) })
  return reply({ msg: '修改成功' })
})

on(customApi2.changeMemberLevel, ({ customId, level }, { shop, staff }) => {
  changeLevel(shop, findCustomer(shop, customId), level, staff.name)
  return reply({ msg: '修改成功' })
})

onSuper(rechargeSqApi.modifyLevel, ({ data, reduceDay }, { shop }) => {
  // An empty or missing reduceDay is taken as 0.
  saveLevels(shop, listOf<MemberLevel>(data), countOf(reduceDay || 0))
  return reply({ msg: '修改成功' })
})

on(customApi2.changeVip, ({ customId, vip }, { shop }) => {
  const customer = findCustomer(shop, customId)
  customer.vip = oneOf(vip, [0, 1])
  // Runs after vip is stored, so the price is set by the new membership.
  setPrice(shop, customer)
  return reply({ msg: customer.vip ? '已开启会员资格' : '已关闭会员资格' })
})

on(customApi2.modifyBirthday, ({ customId, ...form }, { shop }) => {
  changeBirthday(findCustomer(shop, customId), form)
  return reply({ msg: '生日修改成功' })
})

on(customApi2.updateBuyAmount, ({ customId }, { shop, staff }) => {
  const customer = findCustomer(shop, customId)
  // Only paid orders count, and each by what refundable leaves of it.
  const paid = shop.orders.filter((order) => order.customId === customer.id && order.payStatus === 1)
  const entry = { event: '重新统计', staffName: staff.name }
  // The ledger is given the difference, not the new sum: orders worth 300 against a recorded 280
  // book a change of 20.
  book(shop, customer, 'buyAmount', yuan(total(paid, refundable) - customer.buyAmount), entry)
  return { buyAmount: customer.buyAmount }
})

on(customApi2.toChangeHome, ({ customId, home }, { shop }) => {
  findCustomer(shop, customId).home = oneOf(home, [0, 1])
  return reply({ msg: '修改成功' })
})

on(customApi2.modifyHomeParams, ({ id, ...form }, { shop }) => {
  // Decides what homeUnFee means when an order stays below the minimum: 1 takes no fee and stores
  // 0, 2 reads it as a packing fee and 0 as a delivery fee, which shows in the message for a bad
  // amount.
  const homeUnMeet = oneOf(form.homeUnMeet, [0, 1, 2])
  // All values are read before assign writes, so one bad field leaves the customer's old terms
  // whole.
  Object.assign(findCustomer(shop, id), {
    homeRule: oneOf(form.homeRule, [0, 1]),
    homeAmount: moneyOf(form.homeAmount, '最低消费金额错误'),
    homeNum: countOf(form.homeNum, '最低消费扎数错误'),
    homeUnMeet,
    homeUnFee: homeUnMeet === 1 ? 0 : moneyOf(form.homeUnFee, homeUnMeet ? '包装费错误' : '运费错误'),
  })
  return reply({ msg: '修改成功' })
})

/** An address as it was typed or picked. One that was typed lies nowhere on the map: it comes with the position 0, 0. */
function placeOf(form: Partial<Record<'province' | 'city' | 'dist' | 'address' | 'floor' | 'lat' | 'long', string>>) {
  const { province = '', city = '', dist = '', address = '', floor = '' } = form
  // Both coordinates must be numbers other than 0. The typed position '0', '0' is stored as two
  // empty texts, so it is not taken for a point on the map.
  const isPicked = Number(form.lat) && Number(form.long)
  const [lat, long] = isPicked ? [String(form.lat), String(form.long)] : ['', '']
  const place = { province, city, dist, address, floor }
  // fullAddress is derived from the same five parts, so it must be made anew whenever they change.
  return { ...place, lat, long, fullAddress: wholeAddress(place) }
}

on(customApi2.modifyAddress, ({ id, showAddress = '', ...form }, { shop }) => {
  if (!form.province) refuse('请选择城市')
  if (!form.address) refuse('请填选地址')
  // A typed address also overwrites lat and long with empty text, so the position of the former
  // address does not stay.
  Object.assign(findCustomer(shop, id), placeOf(form), { showAddress })
  return reply({ msg: '修改成功' })
})

on(rechargeSqApi.debt, ({ customId, debt }, { shop }) => {
  findCustomer(shop, customId).debt = oneOf(debt, [0, 1])
})

on(rechargeSqApi.remarkDel, ({ id }, { shop }) => {
  // The request names only the remark, so its customer is found by searching the remarks of all
  // customers in this shop.
  const customer = shop.customers.find(({ remarkList }) => remarkList.some((remark) => remark.id === Number(id)))
  if (!customer) return refuse('备注已删除')
  customer.remarkList = customer.remarkList.filter((remark) => remark.id !== Number(id))
})

/** The number by which the shop will know a new customer. */
export function newMobile(shop: ShopBooks, mobile: unknown, again: unknown): string {
  const text = checkMobile(mobile) ? String(mobile) : refuse('请填写客户的手机号')
  // The repeated number is compared as text, so it may arrive as a number or a string.
  if (text !== String(again)) refuse('客户的确认手机号有误')
  // Deleted customers count as well: their number cannot be used again, and the message says which
  // of the two cases it is.
  const known = shop.customers.find((row) => row.mobile === text)
  if (known) refuse(known.delStatus ? `${text}是已删除的客户${known.name}` : `${text}已经是客户${known.name}`)
  return text
}

on(customApi2.batchAddCumtom, ({ requestId, ...form }, caller) =>
  once(caller, requestId, () => {
    const { shop } = caller
    // Row 1 is always taken, so an empty form is refused rather than passed as done. Rows 2 to 5
    // are skipped only when name and mobile are both blank; with mobile3 but no name3, row 3 is
    // taken and refused for its name.
    const sent = [1, 2, 3, 4, 5].filter((at) => at === 1 || form[`name${at}`] || form[`mobile${at}`])
    for (const at of sent) {
      const name = nameOf(form[`name${at}`], '请填写客户的名称')
      const mobile = newMobile(shop, form[`mobile${at}`], form[`confirmMobile${at}`])
      addCustomer(shop, newCustomer(newId(), { name, mobile }))
    }
    return reply({ msg: '添加成功' })
  }),
)

on(rechargeSqApi.add, ({ requestId, name, adminName, mobile, confirmMobile, ...form }, caller) =>
  once(caller, requestId, () => {
    // The names and the mobile are checked before the customer is made. The address is optional
    // here: left out, its parts become empty text.
    const given = {
      name: nameOf(name, '请输入花店名称'),
      superInfo: { name: nameOf(adminName, '请输入店长名称') },
      mobile: newMobile(caller.shop, mobile, confirmMobile),
    }
    addCustomer(caller.shop, newCustomer(newId(), { ...given, ...placeOf(form) }))
  }),
)
