import { psMethodApi } from '../../src/api/ps-method'
import { shopApi } from '../../src/api/shop'
import type { DeliveryMethod } from '../../src/records/deliveryMethod'
import { autoShipRows } from '../orders/timers'
import { listOf, on, refuse } from '../on'
import { newId, stored } from '../shop'

const first = (id: number, name: string, own: Partial<DeliveryMethod> = {}): DeliveryMethod => ({
  id: id + 1,
  style: id,
  name,
  status: 1,
  sort: id + 1,
  minAmount: 0,
  minNum: 0,
  unMeet: 0,
  unMeetFee: 0,
  unMeetLockType: 0,
  unMeetLockSeconds: 1800,
  unMeetLockHours: 0.5,
  calcType: 0,
  hsFreeKm: 0,
  hsPerKmPrice: 0,
  startKm: 0,
  startPrice: 0,
  perKmPrice: 0,
  changeRate: 0,
  explains: [],
  reduceRules: [],
  ...own,
})

/** The demo shop has not set up logistics yet. */
const methods = stored('deliveryMethods', () => [
  first(0, '送货', {
    minAmount: 99,
    unMeetFee: 15,
    explains: [{ explain: '每天 9:00 至 18:00 送达，请留意电话', color: 1, fontWeight: 1, sort: 0 }],
  }),
  first(1, '自取'),
  first(2, '跑腿', {
    hsFreeKm: 5,
    hsPerKmPrice: 2,
    startKm: 3,
    startPrice: 8,
    perKmPrice: 2,
    reduceRules: [{ meetNum: 10, meetAmount: 300, freeKm: 5, sort: 0 }],
  }),
  first(4, '快递', { status: 0 }),
])

on(psMethodApi.getPsMethodConfig, ({ style }, { shop }) =>
  methods(shop).find((method) => method.style === Number(style)),
)
on(psMethodApi.getPsMethodSorts, (_, { shop }) => methods(shop))

const texts = ['name', 'explain']

/** A form field arrives as text; all but the words are numbers, and an empty one is none. */
const numbers = (fields: Record<string, unknown>) =>
  Object.fromEntries(
    Object.entries(fields).map(([key, value]) => {
      if (texts.includes(key) || typeof value === 'object') return [key, value]
      const number = Number(value)
      return Number.isFinite(number) ? [key, number] : refuse('数据格式错误')
    }),
  )

on(psMethodApi.savePsMethodConfig, ({ explains, reduceRules, ...fields }, { shop }) => {
  const method = {
    ...numbers(fields),
    explains: listOf(explains).map(numbers),
    reduceRules: listOf(reduceRules).map(numbers),
  } as unknown as DeliveryMethod
  if (!(method.style >= 0 && method.style <= 4)) return refuse('没有这种配送方式')
  if (!method.name || method.name.length > 4) return refuse('名称为1至4个字')
  const stored = methods(shop).find(({ style }) => style === method.style)
  if (stored) Object.assign(stored, method, { id: stored.id })
  else methods(shop).push({ ...method, id: newId() })
})

// Read and write have one path: with `hours` it writes.
on(shopApi.setAutoFhHours, ({ hours: text }, { shop }) => {
  const rows = autoShipRows(shop)
  if (!text) return { rows }
  let wanted: Record<string, string>
  try {
    wanted = JSON.parse(text)
  } catch {
    return refuse('数据格式错误')
  }
  const hours = rows.map((row) => Number(wanted?.[row.sendType] ?? row.hours))
  const fault = rows.find((_, index) => !(hours[index]! >= 0 && hours[index]! <= 168))
  if (fault) return refuse(`${fault.name}最长 168 小时`)
  rows.forEach((row, index) => (row.hours = hours[index]!))
  return { rows }
})
