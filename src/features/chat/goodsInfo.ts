import { reactive } from 'vue'
import { chatApi } from '@/api/chat'
import type { GoodsInfo } from '@/records/chat'
import { moneyText } from '@/utils/money'

/** For so many seconds a price can be named, and is looked up. */
const expireTime = 86_400

export const isOpenFor = (timestamp: unknown): boolean =>
  typeof timestamp === 'number' && Date.now() / 1000 - timestamp < expireTime

const unreadable: GoodsInfo = { goodsImg: '', goodsName: '商品信息解析失败', goodsPrice: '0.00' }

function read(message: string): GoodsInfo {
  let goods: unknown
  try {
    goods = JSON.parse(message)
  } catch {
    return { ...unreadable }
  }
  const info = goods && typeof goods === 'object' ? (goods as GoodsInfo) : {}
  return [0, 1, 2].includes(Number(info.goodsPriceType ?? -1)) ? info : {}
}

/** The goods of a card. The price that the shop has named for it follows as soon as it is known. */
export function parseGoodsMessage(message: string): GoodsInfo {
  const goods = reactive(read(message))
  const since = Number(goods.timestamp) || Date.now() / 1000
  if (Number(goods.goodsPriceType ?? 2) < 2 && goods.key && isOpenFor(since)) void lookUp(goods)
  return goods
}

async function lookUp(goods: GoodsInfo) {
  const reply = await chatApi.getQuotedPrice({ key: goods.key! }, { hideError: true })
  if (reply?.code !== 1 || Number(reply.data.price) === -1) return
  goods.resourcePrice = moneyText(goods.goodsPrice)
  Object.assign(goods, { goodsPriceType: 2, goodsPrice: moneyText(reply.data.price) })
}

/** Why this price can't be named. */
export function priceFault(price: string, key = ''): string | undefined {
  if (!price) return '请输入价格'
  if (!Number.isFinite(Number(price))) return '价格不对，请输入数字'
  if (Number(price) < 0.01) return '价格不能小于0.01'
  const parts = key.split('-')
  if (parts.length !== 3) return 'key格式不正确'
  return parts.every((part) => /^\d+$/.test(part)) ? undefined : 'key数据出错'
}
