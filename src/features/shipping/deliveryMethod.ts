import type { DeliveryMethod } from '@/records/deliveryMethod'
import { SendType } from '@/records/order'
import { isEmpty } from '@/utils/check'

const number = (value: unknown): number => Number(value) || 0

/** Half an hour, for a rule without an interval of its own. */
const usualSeconds = 1800

const secondsToLockHours = (seconds: unknown): number =>
  number(seconds) > 0 ? Math.round((number(seconds) / 3600) * 10_000) / 10_000 : 0.5

const hoursToLockSeconds = (hours: unknown): number => Math.max(0, Math.round(number(hours) * 3600))

/** The record of one way of delivery as its form edits it, with everything that the reply lacks. */
export const readMethod = (style: number, reply: Partial<DeliveryMethod> = {}): DeliveryMethod => ({
  id: reply.id || 0,
  style,
  name: reply.name || '',
  status: number(reply.status ?? 1),
  sort: number(reply.sort),
  minAmount: number(reply.minAmount),
  minNum: number(reply.minNum),
  unMeet: number(reply.unMeet),
  unMeetFee: number(reply.unMeetFee),
  unMeetLockType: number(reply.unMeetLockType),
  unMeetLockSeconds: number(reply.unMeetLockSeconds ?? usualSeconds),
  unMeetLockHours: secondsToLockHours(reply.unMeetLockSeconds),
  calcType: number(reply.calcType) === 1 ? 1 : 0,
  hsFreeKm: number(reply.hsFreeKm),
  hsPerKmPrice: number(reply.hsPerKmPrice),
  startKm: number(reply.startKm),
  startPrice: number(reply.startPrice),
  perKmPrice: number(reply.perKmPrice),
  changeRate: number(reply.changeRate),
  explains: (reply.explains ?? []).map((note) => ({
    ...note,
    color: number(note.color ?? 1),
    fontWeight: number(note.fontWeight ?? 1),
  })),
  reduceRules: (reply.reduceRules ?? []).map((rule) => ({
    ...rule,
    meetNum: number(rule.meetNum),
    meetAmount: number(rule.meetAmount),
    freeKm: number(rule.freeKm),
    sort: number(rule.sort),
  })),
})

/** Own delivery and express know a minimum, and what happens below it. */
export const hasMinimum = (style: number): boolean => style === SendType.own || style === SendType.express

/** The shop's own tariff can price any distance. */
export const hasWholeTariff = ({ startKm, startPrice, perKmPrice }: DeliveryMethod): boolean =>
  [startKm, startPrice, perKmPrice].every((value) => number(value) > 0)

/** Puts the rule for charging the fee again in order; false when its interval is missing. */
function settleLock(form: DeliveryMethod): boolean {
  if (form.unMeet === 1 || form.unMeetLockType !== 1) {
    form.unMeetLockType = 0
    if (!(form.unMeetLockSeconds > 0)) Object.assign(form, { unMeetLockSeconds: usualSeconds, unMeetLockHours: 0.5 })
    return true
  }
  const seconds = hoursToLockSeconds(form.unMeetLockHours)
  if (!seconds) return false
  form.unMeetLockSeconds = seconds
  form.unMeetLockHours = secondsToLockHours(seconds)
  return true
}

/** What is wrong with the form, or an empty text. */
export function checkMethod(form: DeliveryMethod): string {
  if (isEmpty(form.name)) return '请填写别名'
  if (form.name.length > 4) return '名称最多4个字'
  const blank = form.explains.findIndex(({ explain }) => isEmpty(explain))
  if (blank >= 0) return `请填写第 ${blank + 1} 条说明内容`
  if (hasMinimum(form.style) && !settleLock(form)) return '请填写大于 0 的间隔小时（支持小数，如 0.5）'
  if (form.style === SendType.runner && !hasWholeTariff(form)) {
    return '请完整填写自定义计费规则（起步公里、起步价、超出每公里价）'
  }
  return ''
}

/** The enabled ways of delivery in the order in which customers see them. */
export function sortedMethodsText(methods: Pick<DeliveryMethod, 'style' | 'name' | 'status' | 'sort'>[]): string {
  const enabled = methods
    .filter(({ status }) => number(status) !== 0)
    .toSorted((a, b) => number(a.sort) - number(b.sort) || number(a.style) - number(b.style))
  return enabled.map(({ name }) => name).join(' - ') || '暂无启用的配送方式'
}
