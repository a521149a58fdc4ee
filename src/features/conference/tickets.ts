import type { FieldRules } from '@/utils/check'

const required = (name: string, msg: string): FieldRules => ({ name, rule: ['required'], msg: [msg] })

export const ticketRules = [
  required('name', '请填写花店名称'),
  required('city', '请选择城市'),
  required('address', '请填写地址'),
  required('adminName', '请填写姓名'),
  required('mobile', '请填写手机号'),
]

/** A place belongs to its city: another city has none yet. */
export const noPlace = { address: '', dist: '', showAddress: '', longitude: '', latitude: '' }
