import { texts, type Code } from '../codes'
import type { Order } from './record'
import type { ShownOrder } from './shown'

/** How an order reaches its receiver, as records count it. Delivery forms count 1 pick-up, 2 own delivery, 3 runner. */
export const SendType = { own: 0, pickUp: 1, runner: 2, logistics: 3, express: 4 } as const

export const sendTypeText = texts({ 0: '送货上门', 1: '到店自取', 2: '跑腿送货', 3: '发物流', 4: '发快递' }, '未知')

const formOfRecord: Record<string, number> = { 0: 2, 1: 1, 2: 3 }
const recordOfForm: Record<string, number> = { 2: 0, 1: 1, 3: 2 }

/** The form's number of a record's send type; logistics and express have no button there. */
export const sendTypeToForm = (sendType: Code): number | undefined => formOfRecord[String(sendType)]

export const sendTypeFromForm = (sendType: Code): number | undefined => recordOfForm[Number(sendType)]

/** State of the runner order; -4 means that none has been placed. */
export const sendStatusText = texts(
  {
    [-4]: '',
    [-2]: '异常',
    [-1]: '已取消',
    0: '跑腿订单生成',
    1: '跑腿已接单',
    2: '派单中',
    3: '待取货',
    4: '配送中',
    5: '已送达',
    10: '改派中',
    20: '已分配骑手',
    30: '骑手已到店',
  },
  '未知',
)

/** A runner is on the way or will be, so it can still be cancelled. */
export const hasActiveRunner = (sendStatus: Code): boolean => [0, 1, 2, 3, 4, 10, 20, 30].includes(Number(sendStatus))

const platforms: Record<string, string> = {
  dada: '达达',
  shunfeng: '顺丰同城',
  meituan: '美团',
  fengniao: '蜂鸟',
  huolala: '货拉拉跑腿',
  shansong: '闪送',
  didi: '滴滴',
  uu: 'UU跑腿',
}

/** The name of a same-city delivery platform; a code without one reads as itself. */
export const platformText = (code: string): string => platforms[code] ?? code

/** What a delivery form holds, in the order in which it is sent. */
export interface DeliveryData {
  /** 3 a runner, 2 the shop itself, 1 pick-up. Missing for the ways that have no button: they stay as they are. */
  sendType?: number
  receiveUserName: string
  receiveMobile: string
  province: string
  city: string
  dist: string
  address: string
  showAddress: string
  floor: string
  fullAddress: string
  bookName: string
  bookMobile: string
  reachDate: string
  reachPeriod: string
  cardInfo: string
  remark: string
  anonymity: number
  lat: string
  long: string
}

/** Why a runner is sent away, in a platform's own codes. */
export interface CancelReason {
  order_cancel_code: number
  order_cancel_desc: string
}

/** The day on which the flowers are wanted, as the shop says it. An order without one has an empty text. */
export function reachDayText(
  { reachDate, today, tomorrow }: Pick<ShownOrder, 'reachDate' | 'today' | 'tomorrow'>,
  thisYear = new Date().getFullYear(),
): string {
  if (!reachDate) return ''
  if (reachDate === today) return '今天'
  if (reachDate === tomorrow) return '明天'
  return reachDate.startsWith(String(thisYear)) ? reachDate.slice(5, 16) : reachDate.slice(0, 16)
}

/** Orders from outside carry the number under which the platform knows them. */
export const receiverTitle = ({ fromType, thirdSn }: Pick<Order, 'fromType' | 'thirdSn'>): string =>
  fromType === 4 && thirdSn ? `收花人信息（美团编号：${thirdSn}）` : '收花人信息'

type Address = Partial<
  Pick<Order, 'city' | 'dist' | 'address' | 'floor' | 'showAddress' | 'receiveUserName' | 'receiveMobile'>
>

/** Where the flowers go and to whom, for pasting into a message to whoever brings them. */
export function addressText(order: Address): string {
  const place = [order.city, order.dist, order.address, order.floor].join('')
  const street = order.showAddress && order.showAddress !== place ? `（${order.showAddress}）` : ''
  return [place + street, order.receiveUserName, order.receiveMobile].join(' ')
}
