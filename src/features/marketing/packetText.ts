import { texts } from '@/records/codes'
import { neverEnds } from '@/records/redPacket'
import { $formatDate } from '@/utils/date'

/** Codes of the list's tabs and their texts. */
export const states = [
  { name: '全部', status: '' },
  { name: '待使用', status: '0' },
  { name: '已使用', status: '1' },
  { name: '已失效', status: '-1' },
]
export const stateText = texts({ 0: '待使用', 1: '已使用', '-1': '已失效' }, '未知')
/** For kinds for which the backend has no name of its own. */
export const kindText = texts(
  {
    0: '新客红包',
    1: '赠送（门店赠送或手动发）红包',
    2: '充值送红包',
    3: '受邀新客红包',
    4: '沉睡召回红包',
    5: '会员日红包',
  },
  '未知方式',
)
const tones = { 1: 'green', '-1': 'grey' } as Record<string, 'green' | 'grey'>
export const stateTone = (status: number | string) => tones[status] ?? 'orange'

/** A time in seconds (ten digits), in milliseconds, or as a text. */
export function packetTime(time: number | string | undefined): string {
  const text = String(time ?? '')
  if (!text) return ''
  const number = Number(text)
  return $formatDate(new Date(/^\d{10}$/.test(text) ? number * 1000 : number || text))
}

export const endText = (endTime: number | string) => (Number(endTime) === neverEnds ? '永久有效' : packetTime(endTime))
