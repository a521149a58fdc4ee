/*
 * Turns an ad record into the values of its form and checks those values. The check takes its type
 * from what formOfAd returns, so both follow the same fields, and an empty text from it means that
 * nothing is lacking.
 */
import type { Code } from '@/records/codes'
import { type Ad, endless } from '@/records/shopfront'
import { validation } from '@/utils/check'
import { $formatDate } from '@/utils/date'

/** An ad as its form has it: days as texts, 0 for one that isn't set. */
export function formOfAd(ad: Partial<Ad>) {
  const isPerpetual = Number(ad.endTime) === endless
  // A perpetual ad gets 0 for its start as well, so both days must be chosen once isPerpetual is
  // taken back.
  const dayOf = (time: Code = 0): Code => (isPerpetual || !Number(time) ? 0 : $formatDate(time, 'YYYY-MM-DD'))
  return {
    adName: ad.adName ?? '',
    pictures: ad.adImgUrl ? [ad.adImgUrl] : [],
    status: Number(ad.status) || 0,
    inTurn: String(ad.inTurn ?? 1),
    type: ad.type ?? 0,
    style: Number(ad.style) || 0,
    url: ad.url ?? '',
    goodsId: (ad.goodsId || '') as Code,
    startTime: dayOf(ad.startTime),
    endTime: dayOf(ad.endTime),
    isPerpetual,
  }
}

/** What an ad still lacks, in words. */
export function adFault({ adName, pictures, startTime, endTime, isPerpetual }: ReturnType<typeof formOfAd>): string {
  const required = (name: string, msg: string) => ({ name, rule: ['required' as const], msg: [msg] })
  const fault = validation(
    // A day that isn't set is 0.
    { startTime: startTime || '', endTime: endTime || '', adName: adName.trim(), pictures: pictures.join(',') },
    [
      ...(isPerpetual ? [] : [required('startTime', '请选择开始时间'), required('endTime', '请选择结束时间')]),
      required('adName', '请输入名称'),
      required('pictures', '请上传图片'),
    ],
  )
  // The days of a perpetual ad are both 0, so there is nothing to compare.
  if (fault || isPerpetual) return fault
  // Year-first texts sort like dates: "2027-01-09" comes before "2027-01-10". The same day for
  // both passes.
  return String(endTime) < String(startTime) ? '到期时间不能早于开始时间' : ''
}
