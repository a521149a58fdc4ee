/*
 * Reads and saves a shop's ways of delivery, and the hours after which waiting orders ship by
 * themselves. A saved form is turned from text into numbers, checked, and then laid over the
 * stored method of the same style, so that a style is changed and not added twice. The hours live
 * in the rows that autoShipRows returns, and the handler writes to those rows directly. In both
 * cases the checks come before the first write.
 */
import { psMethodApi } from '../../src/api/ps-method'
import { shopApi } from '../../src/api/shop'
import type { DeliveryMethod } from '../../src/records/deliveryMethod'
import { deliveryMethods } from '../orders/deliveryMethods'
import { autoShipRows } from '../orders/timers'
import { listOf, on, refuse, reply } from '../on'
import { newId } from '../shop'

on(psMethodApi.getPsMethodConfig, ({ style }, { shop }) =>
  deliveryMethods(shop).find((method) => method.style === Number(style)),
)
on(psMethodApi.getPsMethodSorts, (_, { shop }) => deliveryMethods(shop))

const texts = ['name', 'explain']

/** A form field arrives as text; all but the words are numbers, and an empty one is none. */
const numbers = (fields: Record<string, unknown>) =>
  Object.fromEntries(
    Object.entries(fields).map(([key, value]) => {
      // A missing word becomes an empty text, not the word "undefined".
      if (texts.includes(key)) return [key, String(value ?? '')]
      const number = Number(value)
      // A price can be lowered by so many percent.
      const least = key === 'changeRate' ? -100 : 0
      // Text that is no number gives NaN, which fails both comparisons and is refused. A
      // changeRate of -100 passes, -101 does not.
      return number >= least && number < 10_000_000 ? [key, number] : refuse('请填写正确的数字，不能小于0')
    }),
  )

on(psMethodApi.savePsMethodConfig, ({ explains, reduceRules, ...sent }, { shop }) => {
  const { id: _, ...fields } = sent
  const method = {
    ...numbers(fields),
    explains: listOf(explains).map(numbers),
    reduceRules: listOf(reduceRules).map(numbers),
  } as unknown as DeliveryMethod
  // The test is negated so that a missing style is refused too: comparing undefined gives false.
  if (!(method.style >= 0 && method.style <= 4)) return refuse('没有这种配送方式')
  if (!method.name || method.name.length > 4) return refuse('名称为1至4个字')
  const stored = deliveryMethods(shop).find(({ style }) => style === method.style)
  // Fields that the form did not send keep their stored value, and the id stays the same.
  if (stored) Object.assign(stored, method, { id: stored.id })
  else deliveryMethods(shop).push({ ...method, id: newId() })
})

// Read and write have one path: with `hours` it writes.
on(shopApi.setAutoFhHours, ({ hours: text }, { shop }) => {
  const rows = autoShipRows(shop)
  if (!text) return reply({ data: { rows }, reads: true })
  let wanted: Record<string, string>
  try {
    wanted = JSON.parse(text)
  } catch {
    return refuse('数据格式错误')
  }
  // A type that the text leaves out keeps its hours: {"1":"0.01"} changes one row. The ?. is for
  // the text "null", which parses without an error.
  const hours = rows.map((row) => Number(wanted?.[row.sendType] ?? row.hours))
  // All rows are checked before the first is written, so one bad value changes nothing. NaN fails
  // here as well.
  const fault = rows.find((_, index) => !(hours[index]! >= 0 && hours[index]! <= 168))
  if (fault) return refuse(`${fault.name}最长 168 小时`)
  rows.forEach((row, index) => (row.hours = hours[index]!))
  return { rows }
})
