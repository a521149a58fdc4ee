/*
 * Turns a shop's record into form fields and back, and says what is wrong with them in between.
 * readShop lays the record over emptyShop, whyNotSaved returns the first fault, and shopToSend
 * restores the types and shapes that the backend takes.
 */
import type { ShopDetail, ShopForm } from '@/records/shop'
import { checkMobile, type FieldRules, validation } from '@/utils/check'

/** The shop's record as its form holds it: QR codes as lists of one path, amounts as they are typed. */
export interface ShopFields extends Omit<
  ShopForm,
  'superWx' | 'serviceWx' | 'meetNum' | 'meetAmount' | 'cutAmount' | 'openLocation'
> {
  superWx: string[]
  serviceWx: string[]
  meetNum: number | string
  meetAmount: number | string
  cutAmount: number | string
  /**
   * This and hasMap live in the form alone; shopToSend strips both.
   */
  merchantName: string
  hasMap: number
}

const opening = { openStartTime: '09:00', openEndTime: '18:00' }

export const emptyShop = (): ShopFields => ({
  merchantName: '',
  hasMap: 0,
  shopName: '',
  join: 0,
  stockModel: 0,
  province: '',
  city: '',
  dist: '',
  address: '',
  showAddress: '',
  floor: '',
  lat: '0',
  long: '0',
  open: 1,
  openType: 0,
  ...opening,
  business: 0,
  mobile: '',
  telephone: '',
  telephone2: '',
  serviceMobile: '',
  introduction: '',
  img: [],
  default: 0,
  superWx: [],
  serviceWx: [],
  meetNum: 0,
  meetAmount: 0,
  cutStyle: 0,
  cutAmount: 0,
})

export function readShop(info: ShopDetail): ShopFields {
  const form = emptyShop()
  // Just the names that emptyShop lists are copied, so a new field has to be added there before
  // the form can hold it.
  const known = Object.fromEntries(Object.keys(form).map((name) => [name, info[name as keyof ShopDetail]]))
  return {
    ...form,
    ...known,
    openType: info.openStartTime ? 1 : 0,
    openStartTime: info.openStartTime || opening.openStartTime,
    openEndTime: info.openEndTime || opening.openEndTime,
    telephone: info.telephone || info.serviceMobile || '',
    telephone2: info.telephone2 || '',
    superWx: info.shortSuperWx ? [info.shortSuperWx] : [],
    serviceWx: info.shortServiceWx ? [info.shortServiceWx] : [],
  }
}

const rules: FieldRules[] = [
  { name: 'shopName', rule: ['required'], msg: ['请输入名称'] },
  { name: 'province', rule: ['required'], msg: ['请选择地址'] },
  { name: 'address', rule: ['required'], msg: ['请填写详细地址'] },
]

/**
 * An empty field counts as 0, so clearing an amount is no fault.
 */
const number = (value: number | string) => Number(value) || 0

/** What keeps the form from being sent, or an empty text. Only a new shop's phone number is typed here. */
export function whyNotSaved(form: ShopFields, isNew: boolean): string {
  const missing = validation(form, rules)
  if (missing) return missing
  if (isNew && !form.mobile) return '请输入手机号'
  if (isNew && !checkMobile(form.mobile)) return '请输入正确手机号'
  const [meetNum, meetAmount, cutAmount] = [form.meetNum, form.meetAmount, form.cutAmount].map(number)
  // Bundles are counted whole: 2.5 is refused, while "10" passes after its conversion.
  if (!Number.isInteger(meetNum)) return '整单满扎数必须为整数'
  if (Math.min(meetNum!, meetAmount!, cutAmount!) < 0) return '满减优惠数值不能为负数'
  // With cutStyle 1 the amount is a factor, so 0.95 passes and 1 is refused; with cutStyle 0 an
  // amount of 20 is fine.
  return form.cutStyle === 1 && cutAmount! >= 1 ? '折扣请填写 0 到 1 之间的数字，如 95 折填 0.95' : ''
}

/** The record as the backend takes it. */
export function shopToSend(form: ShopFields, openLocation: boolean): ShopForm {
  const { merchantName: _, hasMap: __, ...fields } = form
  // One number goes out under two names, telephone and serviceMobile, which keeps the fallback in
  // readShop consistent with what was saved.
  const telephone = form.telephone.trim()
  return {
    ...fields,
    telephone,
    telephone2: form.telephone2.trim(),
    serviceMobile: telephone,
    openStartTime: form.openType ? form.openStartTime : '',
    openEndTime: form.openType ? form.openEndTime : '',
    superWx: form.superWx[0] ?? '',
    serviceWx: form.serviceWx[0] ?? '',
    meetNum: number(form.meetNum),
    meetAmount: number(form.meetAmount),
    cutAmount: number(form.cutAmount),
    openLocation: openLocation ? 1 : 0,
  }
}
