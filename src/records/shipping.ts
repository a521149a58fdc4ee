import { texts, type Code } from './codes'

/** To whom a delivery sheet sends the flowers. */
export interface SheetReceiver {
  receiveUserName: string
  receiveMobile: string
  receiveAddress: string
}

/** Whoever outside the shop brings an order. Amounts in yuan. */
export interface SendInfo {
  /** The same name under the keys of both pages that show it. */
  sideName: string
  expressName: string
  /** In kilometres; 0 while nobody knows it. */
  distance: number
  cost: number
  tip: number
  /** 1 waits for somebody to take it, 2 taken, 3 done, else called off. */
  status: number
}

/** A step on an order's way to its receiver. Times are in seconds since the epoch. */
export interface SendStep {
  actionSign: 'placeOrder' | 'printOrder' | 'deliver' | 'reach'
  actionName: string
  addTime: number
  /** 0 while the step is open. */
  finishTime: number
  /** 1 when the step is done. */
  status: number
  /** Who brings it: 0 not settled, 1 the shop, 2 somebody else. */
  option: number
  receive: SheetReceiver | ''
  sendInfo: SendInfo | ''
  classify: { usage: string; category: string } | ''
}

export const sideStateText = texts({ 1: '待接单', 2: '已接单', 3: '已完成' }, '已取消')

/** A shop's store at a delivery platform. */
export interface PlatformStore {
  id: number
  name: string
  address: string
  status: number
  /** 0 while it isn't this shop's. */
  bindStatus: Code | boolean
}

/** A ride as the intra-city service tells of it. Fees in fen, times in seconds, the distance in metres. */
export interface IntraCityOrder {
  transporter_info: { transporter_name: string; transporter_phone: string }
  distance: number
  store_info: { store_name: string; phone_num: string; address: string }
  receiver_info: { receiver_name: string; phone_num: string; address: string }
  cargo_info: {
    cargo_name: string
    cargo_type: number
    cargo_num: number
    cargo_weight: Code
    cargo_price: Code
    item_list: { item_pic_url: string; item_name: string; count: number }[]
  }
  wx_order_id: string
  store_order_id: string
  service_trans_id: string
  delivery_no: string
  order_status: number
  actualfee: number
  deductfee: number
  create_time: number
  accept_time: number
  fetch_time: number
  finish_time: number
  cancel_time: number
}

export const intraCityStateText = texts(
  {
    10000: '订单创建成功',
    20000: '商家取消订单',
    20001: '配送方取消订单',
    30000: '配送员接单',
    40000: '配送员到店',
    50000: '配送中',
    60000: '配送员撤单',
    70000: '配送完成',
    90000: '配送异常',
  },
  '未知状态',
)

export const cargoTypeText = texts(
  {
    1: '快餐',
    2: '药品',
    3: '百货',
    6: '生鲜',
    8: '酒品',
    12: '文件',
    13: '蛋糕',
    14: '鲜花',
    15: '数码',
    16: '服装',
    17: '汽配',
    18: '珠宝',
    32: '饮料',
    36: '证照',
    55: '宠物用品',
    56: '母婴用品',
    57: '美妆用品',
    58: '家居建材',
    99: '其他',
  },
  '未知',
)
