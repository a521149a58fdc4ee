/*
 * Serves three separate shop tools: a delivery quote, the opening hours and the shop's picture
 * store. The quote and the hours work on shop.info, while pictures are kept in a stored list of
 * their own with the newest first.
 */
import { orderApi } from '../../src/api/order'
import { picApi } from '../../src/api/pic'
import { shopApi } from '../../src/api/shop'
import { calcDistanceFn } from '../../src/utils/common'
import { yuan } from '../../src/utils/money'
import { on, refuse } from '../on'
import { shopsOf } from '../sessions'
import { newId, stored } from '../shop'
import { keepPicture } from '../uploads'

/** What the delivery platforms ask for the first three kilometres, and for each one more. */
const tariffs: Record<string, [start: number, more: number]> = { 2: [9, 2], 3: [12, 2.5], 4: [16, 3], 5: [8, 2] }

on(orderApi.freight, (query, { shop }) => {
  const [lat, long] = [Number(query.receiveLat || query.lat), Number(query.receiveLong || query.long)]
  // Coordinates that are missing, not numeric or exactly 0 count as no address.
  if (!lat || !long) return refuse('请选择收货地址')
  // A sendSide outside the table is quoted at 10 plus 2 for each further kilometre.
  const [start, more] = tariffs[query.sendSide ?? ''] ?? [10, 2]
  const distance = calcDistanceFn(Number(shop.info.lat), Number(shop.info.long), lat, long)
  if (distance > 100) return refuse('超出配送范围')
  // Every begun kilometre past the third is charged whole. Side 3 at 4.2 km: ceil(1.2) is 2, so 12
  // + 2 × 2.5 = 17. Within three kilometres max keeps the extra at 0.
  const fee = yuan(start + more * Math.max(0, Math.ceil(distance - 3)))
  return { sndCost: fee, sedCost: fee }
})

const time = /^([01]\d|2[0-3]):[0-5]\d$/

on(shopApi.updateShopOpenTime, ({ shopId, open, openType, openStartTime = '', openEndTime = '' }, { account }) => {
  // Looking only through the account's own shops keeps the hours of other shops out of reach.
  const shop = shopsOf(account).find(({ id }) => id === Number(shopId)) ?? refuse('门店不存在')
  const custom = openType === '1'
  if (custom && !(time.test(openStartTime) && time.test(openEndTime))) return refuse('请选择营业时间')
  // Any openType but '1' blanks both times, so no earlier hours linger.
  Object.assign(shop.info, {
    open: Number(open === '1'),
    openStartTime: custom ? openStartTime : '',
    openEndTime: custom ? openEndTime : '',
  })
})

/** A picture in the shop's own store, to make goods of. */
export interface ShopPicture {
  id: number
  imgUrl: string
  name: string
  price: number
  categoryIdList: number[]
}

export const shopPictures = stored('pictures', (): ShopPicture[] => [])

on(picApi.picAdd, ({ content }, { shop }) => {
  const picture = keepPicture(content || refuse('请选择图片'))
  const id = newId()
  shopPictures(shop).unshift({ id, imgUrl: picture.url, name: '', price: 0, categoryIdList: [] })
  return { ...picture, id }
})
