/** What the shop and one customer have written, as the socket and the history carry it. */
export interface ChatEnvelope {
  /** A text, or a goods card as JSON text. */
  message: string
  messageType: string
  username: string
  avatar: string
  /** 0 for what the customer has written. */
  shopId: number
  /** In seconds. */
  timestamp: number
  /** Tells this message from all others, also when it is sent again. */
  uid?: string
}

export interface ChatCustomer {
  id: number
  userId: number
  name: string
  smallAvatar: string
  chatTime: string
  unReadNum: number
}

/** A goods that a customer asks about. */
export interface GoodsInfo {
  goodsId?: number | string
  categoryId?: number | string
  hdId?: number | string
  account?: number | string
  shopId?: number | string
  name?: string
  avatar?: string
  goodsImg?: string
  goodsName?: string
  goodsPrice?: number | string
  /** 0 without a price, 1 with one, 2 with one that the shop has named in the chat. */
  goodsPriceType?: number | string
  /** Shop, user and goods, by which the shop's price is kept: "1-3001-12". */
  key?: string
  timestamp?: number | string
  /** What it had cost before. */
  resourcePrice?: string
  lastPrice?: string
}
