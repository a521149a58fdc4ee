/*
 * Holds the choices for the direction and the kind of a money movement, where an id of -1 stands
 * for all of them, and words the origin of a movement as trade and channel.
 */
import { channelText, type MoneyOrigin, tradeText } from '@/records/shopMoney'

export const ioOptions = [
  { name: '全部', id: -1 },
  { name: '增加余额', id: 1 },
  { name: '减少余额', id: 0 },
]

export const capitalTypeOptions = [
  { name: '全部', id: -1 },
  { name: '下单', id: 0 },
  { name: '采购退款', id: 1 },
  { name: '充值', id: 4 },
  { name: '提现', id: 6 },
  { name: '采购', id: 11 },
  { name: '结算', id: 20 },
  { name: '退款', id: 38 },
  { name: '充值', id: 66 },
  { name: '扫码付款', id: 79 },
  { name: '扫码退款', id: 80 },
]

/** "零售-门店" */
export const originText = ({ ptStyle, fromType }: MoneyOrigin): string =>
  `${tradeText(ptStyle)}-${channelText(fromType)}`
