/*
 * Dresses the shelves of wholesaler 501 with arrival dates, notices, member levels, a buying guide
 * and a newly added flower, and has shop 1 buy one bundle of a limited flower from it. The
 * purchase pages open from the florist's side with a supplier id, while notices and guides are
 * reached through the wholesaler itself. The imports register the seeds for materials and
 * purchases before these.
 */
import { PayWay } from '../../../src/records/order'
import { forBuyers } from '../../people/forBuyers'
import { payPurchase, placePurchase } from '../../purchases/ordering'
import { arrivalDates, buyerPrices } from '../../purchases/shelf'
import { newId, shopById, type ShopBooks } from '../../shop'
import { addMaterial, byHand } from '../../stock/materials'
import { at, timeText } from '../../time'
import { pictureOf } from '../pictures'
import { dateAgo } from '../random'
import { openWith, seed } from '../seeds'
import './materialStates'
import './purchases'

const text = (content: string) => ({ type: 3, content })
/**
 * The path goes in without its first character, as with the short covers.
 */
const picture = (name: string) => ({ type: 1, content: pictureOf(name).slice(1) })

const wholesaler = () => shopById(501)!
/**
 * The full name must match exactly; a missing flower shows up as an error where it is used.
 */
const flowerOf = ({ materials }: ShopBooks, name: string) => materials.find((row) => row.name === name)!

seed(
  'shelves',
  (shop) => {
    // Negative days lie ahead, and the slice keeps month and day: "2030-03-04 10:00" gives
    // "03-04".
    const dayOf = (days: number) => timeText(dateAgo(-days)).slice(5, 10)
    arrivalDates(shop)[flowerOf(shop, '粉芍药 莎拉').id] = [dayOf(2), dayOf(5)]
    flowerOf(shop, '粉芍药 莎拉').presell = 1

    const notices = [
      ['周三、周六早上到昆明新货', '每周三、周六早上六点到昆明新货，五点半起可以下单。'],
      ['满300元同城免运费，雨天请提前下单', '同城满300元免运费。雨天路滑，骑手少，请提前一小时下单。'],
    ] as const
    for (const [title, words] of notices) {
      // Content is stored as JSON text, words first and a picture below; the guide has the same
      // form.
      const content = JSON.stringify([text(words), picture('红玫瑰')])
      forBuyers(shop).notices.push({ id: newId(), title, summary: title, positions: [1], content })
    }
    // Listed from the lowest upwards, starting at zero so that everybody has a level.
    forBuyers(shop).levels = [
      { name: '普通会员', num: 0, amount: 0 },
      { name: '银牌会员', num: 50, amount: 1500 },
      { name: '金牌会员', num: 200, amount: 6000 },
    ]
    forBuyers(shop).guide = JSON.stringify([
      text('1、早上六点前下单，当天送到；六点后下单，第二天送到。'),
      text('2、收到花后请当面开箱，有问题两小时内拍照联系我们。'),
      picture('粉百合'),
    ])

    const { materials, materialClasses } = shop
    // The new flower borrows this one's name and picture.
    const { name, shortCover } = flowerOf(shop, '果汁阳台')
    const form = {
      name: `${name} 新季`,
      py: '',
      classId: materialClasses[0]!.id,
      ratio: 10,
      price: 44,
      hjPrice: 42,
      stock: 12,
    }
    const fresh = at(dateAgo(1, 5), () =>
      addMaterial(shop, { ...form, skPrice: 60, bigUnitId: 1, smallUnitId: 2, status: 1 }, byHand('新增花材', '店主')),
    )
    // Both forms of the cover have to be kept in step: the long one starts with a slash, the short
    // one doesn't.
    Object.assign(fresh, { cover: `/${shortCover}`, shortCover, images: [shortCover], itemId: 691_990 })
    // Stands at its place in the list, and not at the end with what others look for there.
    materials.splice(materials.indexOf(fresh), 1)
    // It was taken out first, so index 10 is counted without it and it ends up eleventh. Inserting
    // alone would list it twice.
    materials.splice(10, 0, fresh)
  },
  ({ id }) => id === 501,
)

/** One of two that the shop may have at the lower price. */
seed(
  'limitedPurchase',
  (shop) => {
    // The supplier is the florist's record of the shop, while the rose comes from the shop's own
    // materials; the price needs both.
    const supplier = shop.suppliers.find(({ shopId }) => shopId === 501)!
    const rose = flowerOf(wholesaler(), '弗洛伊德')
    at(dateAgo(7, 6), () => {
      // Asked for inside at, and thus at the price for this buyer on that date.
      const unitPrice = buyerPrices(supplier, rose).price
      const line = { productId: rose.id, unitType: 0, num: 1, unitPrice }
      const purchase = placePurchase(shop, supplier, shop.staff[0]!.name, [line])
      payPurchase(shop, purchase, { payWay: PayWay.wechat, onlinePay: 2 })
      // Sent at nine, three hours after it was ordered.
      Object.assign(purchase, { status: 4, sendTime: timeText(dateAgo(7, 9)) })
    })
  },
  ({ id }) => id === 1,
)

const supplierAt = ({ suppliers }: ShopBooks, shopId: number) => suppliers.find((row) => row.shopId === shopId)!.id
/**
 * Takes the shop's number first and the florist later, since the supplier's id differs between
 * florists.
 */
const opened = (shopId: number) => (shop: ShopBooks) => ({ id: supplierAt(shop, shopId) })

openWith({
  '/pagesPurchase/ghsProduct': opened(501),
  '/pagesPurchase/ghsProduct2': opened(501),
  '/pagesPurchase/bookProduct': opened(502),
  '/pagesPurchase/bookProduct2': opened(502),
  '/pagesPurchase/level': opened(501),
  '/pagesPurchase/ghsNoticeDetail': () => ({ id: forBuyers(wholesaler()).notices[0]!.id }),
  '/pagesPurchase/readMe': () => ({ shopId: 501 }),
  '/pagesPurchase/bookReadMe': () => ({ shopId: 502 }),
  '/pagesPurchase/xj': (shop) => {
    // Stems are turned into whole bundles: 47 stems at 20 to a bundle give 2.
    const { itemId: ptItemId, stems, ratio, prePrice: price } = flowerOf(wholesaler(), '多头玫瑰 混色')
    return { ghsId: supplierAt(shop, 501), ptItemId, stock: Math.floor(stems / ratio), price }
  },
  '/admin/ghsProduct/detail': (shop) => ({ id: wholesaler().materials[0]!.id, ghsId: supplierAt(shop, 501) }),
})
