import { texts } from '../codes'

export const OrderStatus = { waitPay: 1, waitSend: 2, sending: 3, complete: 4, cancelled: 5 } as const

export const orderStatusText = texts({ 1: '待付款', 2: '待发货', 3: '配送中', 4: '已完成', 5: '已取消' }, '待付款')

export const PayWay = { wechat: 0, alipay: 1, balance: 2, debt: 3, cash: 4, bankCard: 5 } as const

export const payWayText = texts({ 0: '微信支付', 1: '支付宝', 2: '余额', 3: '挂账', 4: '现金', 5: '银行卡' }, '其它')

/** How money comes in when the customer pays the shop itself. */
export const shopPayWays = [
  { id: PayWay.wechat, name: '微信' },
  { id: PayWay.alipay, name: '支付宝' },
  { id: PayWay.cash, name: '现金' },
  { id: PayWay.bankCard, name: '银行卡' },
]

export const groupBuyStatusText = texts({ 1: '拼团中', 2: '拼团成功', 3: '拼团失败', 4: '已取消' })

export const orderSourceText = texts({ 1: '门店', 2: '商城', 3: '微信', 4: '美团', 5: '饿了么' }, '其它')

/** Sent as `payTime` of an order that has not been paid. */
export const notPaidTime = '0000-00-00 00:00:00'
