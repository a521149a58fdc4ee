/*
 * Checks the shop form's messages, then follows a record through readShop and shopToSend to see
 * that it comes back in the backend's shape.
 */
import { expect, it } from 'vitest'
import type { ShopDetail } from '@/records/shop'
import { emptyShop, readShop, shopToSend, whyNotSaved } from './shopForm'

const whole = { shopName: '滨江店', province: '浙江省', address: '星光大道', mobile: '13800000001' }

it.each([
  [{ shopName: '' }, '请输入名称'],
  [{ province: '' }, '请选择地址'],
  [{ address: '' }, '请填写详细地址'],
  [{ mobile: '' }, '请输入手机号'],
  [{ mobile: '0571' }, '请输入正确手机号'],
  [{ meetNum: '2.5' }, '整单满扎数必须为整数'],
  [{ meetAmount: -1 }, '满减优惠数值不能为负数'],
  [{ cutStyle: 1, cutAmount: '1' }, '折扣请填写 0 到 1 之间的数字，如 95 折填 0.95'],
  [{ cutStyle: 1, cutAmount: '0.95' }, ''],
  [{ cutStyle: 0, cutAmount: '20', meetNum: '' }, ''],
])('with %o a new shop is told: %s', (own, told) => {
  // The flag marks a new shop, without which the two phone number rows would get an empty text.
  expect(whyNotSaved({ ...emptyShop(), ...whole, ...own }, true)).toBe(told)
})

it('sends back what it has read', () => {
  const info = { ...emptyShop(), ...whole, id: 1, telephone: '', serviceMobile: '0571-1', meetNum: 10 }
  const read = (own: object) => readShop({ ...info, ...own } as unknown as ShopDetail)
  // The missing closing time is filled with 18:00, the empty telephone with serviceMobile, and the
  // QR code's short path is taken instead of its full address.
  const form = read({ openStartTime: '08:30', openEndTime: '', superWx: 'http://x/a.png', shortSuperWx: 'a.png' })
  expect(form).toMatchObject({ openType: 1, openEndTime: '18:00', telephone: '0571-1' })
  expect(shopToSend({ ...form, telephone2: ' 2 ' }, true)).toMatchObject({
    openStartTime: '08:30',
    serviceMobile: '0571-1',
    telephone2: '2',
    superWx: 'a.png',
    serviceWx: '',
    meetNum: 10,
    openLocation: 1,
  })
  const always = read({ openStartTime: '', openEndTime: '' })
  expect(always).toMatchObject({ openType: 0, openStartTime: '09:00' })
  // The form shows 09:00 for a shop without hours, but with openType 0 both times are sent empty.
  expect(shopToSend(always, false)).toMatchObject({ openStartTime: '', openEndTime: '', openLocation: 0 })
})
