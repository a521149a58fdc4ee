/*
 * Writes down two purchases that the florist made without a supplier's shop, through the same
 * `writeDown` for both. Flowers are given by name and turned into the JSON text that it takes. The
 * page parameters then tell the two apart by whether an entry time is set.
 */
import { OrderStatus } from '../../../src/records/order'
import { writeDown } from '../../purchases/byHand'
import { purchases } from '../../purchases/purchases'
import type { ShopBooks } from '../../shop'
import { day } from '../../../src/utils/date'
import { at } from '../../time'
import { dateAgo } from '../random'
import { openWith, seed } from '../seeds'
import './purchases'

/** Flowers by name: how many bundles and stems, and what was paid for them. */
type Bought = Record<string, [bigNum: number, smallNum: number, itemPrice: number]>

const itemInfo = (shop: ShopBooks, bought: Bought) =>
  JSON.stringify(
    Object.entries(bought).map(([name, [bigNum, smallNum, itemPrice]]) => {
      // The name must match a material of the shop exactly; otherwise destructuring throws.
      const { id: productId } = shop.materials.find((row) => row.name === name)!
      return { productId, bigNum, smallNum, itemPrice }
    }),
  )

/** What the florist has bought by itself: one purchase in stock, and one that comes tomorrow. */
seed('manualPurchase', (shop) => {
  const { name } = shop.staff[0]!
  at(dateAgo(1, 5, 40), () =>
    writeDown(
      shop,
      {
        itemInfo: itemInfo(shop, { 向日葵: [3, 0, 54], 小雏菊: [2, 5, 40] }),
        packingCharge: '5',
        localCharge: '20',
        introduction: '早市自提',
      },
      name,
    ),
  )
  // Tomorrow's date is what marks the second purchase as still on its way; the first has no
  // `entryTime`.
  const entryTime = day(new Date(Date.now() + 24 * 3600_000))
  // Five past midnight, or now if the day is younger than that, since `dateAgo` does not go past
  // the present.
  at(dateAgo(0, 0, 5), () =>
    writeDown(
      shop,
      {
        itemInfo: itemInfo(shop, { '红玫瑰 卡罗拉': [10, 0, 260], '满天星 白': [4, 0, 100] }),
        longCharge: '35',
        entryTime,
        introduction: '昆明直发，明早到',
      },
      name,
    ),
  )
})

/**
 * Looks for a purchase by hand without a supplier; `waits` asks for one with an entry time or one
 * without.
 */
const written = (waits: boolean) => (shop: ShopBooks) => ({
  orderSn: purchases(shop).find(({ byHand, ghsId }) => byHand && !ghsId && waits === !!byHand.entryTime)!.orderSn,
})

/**
 * A supplier without a `shopId`, meaning one with no shop linked to it.
 */
const stall = ({ suppliers }: ShopBooks) => {
  const { id: ghsId, name: ghsName } = suppliers.find(({ shopId }) => !shopId)!
  return { ghsId, ghsName }
}

openWith({
  '/pagesPurchase/addCg': stall,
  '/pagesPurchase/addCgConfirm': stall,
  '/pagesPurchase/addCgResult': (shop) => ({
    id: purchases(shop).findLast(({ byHand, status }) => byHand && status === OrderStatus.complete)!.id,
    status: 4,
  }),
  '/pagesPurchase/details': written(true),
  '/pagesPurchase/info': written(false),
})
