import type { HomeParams } from '@/api/custom'
import type { Code } from '@/records/codes'
import type { Customer } from '@/records/customer'
import type { DeliveryMethod } from '@/records/deliveryMethod'
import { isEmpty } from '@/utils/check'

/** How flowers are brought to one customer: by the shop's rule (0) or by their own (1). What is typed stays a text. */
export interface HomeForm {
  homeRule: number
  home: number
  homeAmount: Code
  homeNum: Code
  /** Below the minimum: 0 freight is charged, 2 a packing fee, 1 nothing is sold. */
  homeUnMeet: number
  homeUnFee: Code
}

type General = Partial<DeliveryMethod> | undefined

export const generalForm = (general: General): Omit<HomeForm, 'homeRule'> => ({
  home: Number(general?.status ?? 1),
  homeAmount: general?.minAmount ?? 0,
  homeNum: general?.minNum ?? 0,
  homeUnMeet: Number(general?.unMeet ?? 0),
  homeUnFee: general?.unMeetFee ?? 0,
})

/** What the customer's record says, 0 too; the shop's rule fills what is missing. */
export function homeFormOf(customer: Partial<Customer>, general: General): HomeForm {
  const fallback = generalForm(general)
  const own = (key: keyof typeof fallback) => (isEmpty(customer[key]) ? fallback[key] : customer[key]!)
  return {
    homeRule: Number(customer.homeRule) || 0,
    home: Number(own('home')),
    homeAmount: own('homeAmount'),
    homeNum: own('homeNum'),
    homeUnMeet: Number(own('homeUnMeet')),
    homeUnFee: own('homeUnFee'),
  }
}

/** What is sent of the form. A field that was emptied and left so keeps the value that is saved. */
export function homeParams(id: number, form: HomeForm, saved: HomeForm): HomeParams {
  const typed = (key: 'homeAmount' | 'homeNum' | 'homeUnFee') => (isEmpty(form[key]) ? saved[key] : form[key])
  const { homeRule, homeUnMeet } = form
  return {
    id,
    homeRule,
    homeAmount: typed('homeAmount'),
    homeNum: typed('homeNum'),
    homeUnMeet,
    homeUnFee: homeUnMeet === 1 ? 0 : typed('homeUnFee'),
  }
}

export const feeName = ({ homeUnMeet }: HomeForm): string => (homeUnMeet === 2 ? '包装费' : '运费')

export function whyNotSaved(form: HomeForm): string {
  if (isEmpty(form.homeAmount)) return '请填写最低消费金额'
  if (isEmpty(form.homeNum)) return '请填写最低消费扎数'
  return form.homeUnMeet !== 1 && isEmpty(form.homeUnFee) ? `请填写${feeName(form)}` : ''
}
