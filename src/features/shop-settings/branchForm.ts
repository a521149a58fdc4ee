import { emptyShop, readShop, type ShopFields } from './shopForm'
import type { ShopDetail } from '@/records/shop'
import { validation } from '@/utils/check'

/** A branch as its short form holds it: the hours as one text. */
export interface BranchFields extends ShopFields {
  openTime: string
  /** "01" in use, "02" out of use; empty until one is chosen. */
  status: string
}

const allDay = '全天'

export const emptyBranch = (): BranchFields => ({ ...emptyShop(), openTime: '8:00 - 22:00', status: '' })

export function readBranch(info: ShopDetail): BranchFields {
  const { openStartTime, openEndTime, open } = info
  return {
    ...readShop(info),
    openTime: openStartTime ? `${openStartTime} - ${openEndTime}` : allDay,
    status: Number(open) === 1 ? '01' : '02',
  }
}

const clock = '([01]?\\d|2[0-3])[:：]([0-5]\\d)'
const end = clock.replace('2[0-3]', '2[0-3]|24(?=[:：]00)')
const period = new RegExp(`^${clock}\\s*[-~—–至到]+\\s*${end}$`)

/** "8:00 - 22:00" as the shop's record keeps it; nothing for a text that names no hours. */
export function hoursOf(openTime: string): Pick<ShopFields, 'openType' | 'openStartTime' | 'openEndTime'> | undefined {
  const text = openTime.trim()
  if (text === allDay) return { openType: 0, openStartTime: '', openEndTime: '' }
  const [, hour = '', minute, endHour = '', endMinute] = period.exec(text) ?? []
  if (!minute) return undefined
  return {
    openType: 1,
    openStartTime: `${hour.padStart(2, '0')}:${minute}`,
    openEndTime: `${endHour.padStart(2, '0')}:${endMinute}`,
  }
}

const required = {
  shopName: '请输入名称',
  openTime: '请输入营业时间',
  telephone: '请输入联系电话',
  province: '请选择地址',
  address: '请填写详细地址',
  floor: '请输入门牌号',
  status: '请选择状态',
}

/** What keeps the form from being sent, or an empty text. */
export function whyNotSaved(form: BranchFields): string {
  const rules = Object.entries(required).map(([name, msg]) => ({ name, rule: ['required' as const], msg: [msg] }))
  return validation(form, rules) || (hoursOf(form.openTime) ? '' : '请输入营业时间 例如：8:00 - 22:00')
}
