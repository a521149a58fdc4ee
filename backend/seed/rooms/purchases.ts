/*
 * Builds a florist's purchase history out of the real ordering steps: place, pay, send, arrive,
 * and claim money back. Nearly everything runs inside at, with the date it is meant to have
 * happened, and Dice vary the usual weeks. The balance is filled first, since later purchases are
 * paid from it. What is still open today comes last, and the pages at the end find their purchase
 * by what sets it apart, such as a second claim or a waybill number.
 */
import { OrderStatus, PayWay } from '../../../src/records/order'
import { ClaimStatus } from '../../../src/records/purchase'
import { StockRecord } from '../../../src/records/stock'
import type { Supplier } from '../../../src/records/supplier'
import { shopOfSupplier } from '../../people/suppliers'
import { makeClaim } from '../../purchases/claims'
import { cancelPurchase, payPurchase, placePurchase } from '../../purchases/ordering'
import { amountsOf, type HeldPurchase, purchases } from '../../purchases/purchases'
import { askRecharge, takeRecharge } from '../../purchases/recharges'
import { newId, type ShopBooks } from '../../shop'
import { moveStems } from '../../stock/stock'
import { at, nowText } from '../../time'
import { dateAgo, type Dice, minutesAgo } from '../random'
import { buyers, openWith, seed } from '../seeds'
import './materials'
import './suppliers'

/** Names of flowers and how many bundles of them. */
type Flowers = Record<string, number>

/**
 * The assertion hides a missing supplier, so a shop that uses this must have the wholesaler among
 * its suppliers.
 */
export const supplierOf = ({ suppliers }: ShopBooks, shopId: number): Supplier =>
  suppliers.find((supplier) => supplier.shopId === shopId)!

/** The wholesaler has just got what is ordered here, so that its shelves end up as its own list says. */
export function order(
  shop: ShopBooks,
  supplier: Supplier,
  flowers: Flowers,
  own: Partial<HeldPurchase> = {},
): HeldPurchase {
  // Without a shop behind the supplier, names are looked up among the buyer's own materials
  // instead.
  const wholesaler = shopOfSupplier(supplier)
  const lines = Object.entries(flowers).map(([name, num]) => {
    const material = (wholesaler ?? shop).materials.find((row) => row.name === name)!
    // Stock is counted in stems: 10 bundles at a ratio of 20 bring in 200 stems before the
    // purchase is placed. A booking brings in none.
    if (wholesaler && !own.book) {
      moveStems(wholesaler, material, num * material.ratio, {
        event: '基地到货',
        recordType: StockRecord.other,
        orderSn: '',
        relateName: '',
        staffName: '',
      })
    }
    // The price is the one the material has now, so an order back in time is still priced by
    // today's list.
    return { productId: material.id, unitType: 0, num, unitPrice: material.prePrice }
  })
  return placePurchase(shop, supplier, shop.staff[0]!.name, lines, own)
}

const online = { payWay: PayWay.wechat, onlinePay: 2 }

/**
 * The time comes from nowText, so call this inside at for anything sent in the past. Fields in own
 * are applied last and win.
 */
export const send = (purchase: HeldPurchase, own: Partial<HeldPurchase> = {}) =>
  Object.assign(purchase, { status: OrderStatus.sending, sendTime: nowText(), ...own })

/** What has long arrived; the shelves that the florist sees have it already. */
export const arrived = (purchase: HeldPurchase) => void (purchase.status = OrderStatus.complete)

const basket = [
  '红玫瑰 卡罗拉',
  '粉玫瑰 戴安娜',
  '白玫瑰 雪山',
  '粉百合 索邦',
  '满天星 白',
  '尤加利叶 大叶',
  '向日葵',
  '小雏菊',
]

/** What the florist pays from later on. */
function paidInAhead(shop: ShopBooks) {
  // Object.entries turns the keys into strings, hence the Number below.
  const amounts = { 501: 2000, 502: 1000 }
  for (const [shopId, amount] of Object.entries(amounts)) {
    const { id: ghsId } = supplierOf(shop, Number(shopId))
    const recharge = { ghsId, amount, payWay: PayWay.wechat, staffName: shop.staff[0]!.name }
    at(dateAgo(30, 10, 12), () => takeRecharge(shop, askRecharge(shop, recharge)))
  }
}

/**
 * One purchase every second day, from 29 days ago down to 3, which makes 14. Days divisible by 3,
 * such as 27 and 21, go to shop 503 and the others to 501, so both must stock what is in the
 * basket.
 */
function usualWeeks(shop: ShopBooks, { between, pick }: Dice) {
  for (let days = 29; days > 2; days -= 2) {
    const supplier = supplierOf(shop, days % 3 ? 501 : 503)
    const purchase = at(dateAgo(days, 6, between(0, 59)), () => {
      // If both picks give the same flower, the second number replaces the first and the purchase
      // has a single line.
      const made = order(shop, supplier, { [pick(basket)]: between(2, 6), [pick(basket)]: between(1, 4) })
      payPurchase(shop, made, pick([online, { payWay: PayWay.cash }, { payWay: PayWay.bankCard }]))
      return made
    })
    at(dateAgo(days, 9, between(0, 59)), () => send(purchase))
    arrived(purchase)
  }
}

/**
 * With bundles the claim is of type 1 and names the first line of the purchase; without, it is of
 * type 2, for money alone, with an empty list. Product, price and pictures are passed as strings,
 * as in a form.
 */
const claim = (shop: ShopBooks, purchase: HeldPurchase, price: number, remark: string, bundles = 0) => {
  const { productId, xhUnitType } = purchase.product[0]!
  const product = JSON.stringify(bundles ? [{ productId, unitType: xhUnitType, num: bundles }] : [])
  const form = { refundType: bundles ? '1' : '2', product, price: String(price), remark, imgList: '[]' }
  return makeClaim(shop, purchase, form, shop.staff[0]!.name)
}

/** Money back on the day and later, refused, and one that waits. */
function claims(shop: ShopBooks) {
  const supplier = supplierOf(shop, 501)
  // The purchase is returned from at, because the claims on it are made under later dates.
  const old = at(dateAgo(6, 6, 10), () => {
    const made = order(shop, supplier, { '红玫瑰 卡罗拉': 10, '粉百合 索邦': 4 }, { sendCost: 15, packCost: 6 })
    payPurchase(shop, made, { ...online, thirdPayNo: `42000${made.orderSn.slice(2)}` })
    return send(made)
  })
  // The outcome is written straight onto the claim once it has been made.
  const passed = { status: ClaimStatus.passed, hasReturn: 1 }
  at(dateAgo(6, 11, 20), () => Object.assign(claim(shop, old, 56, '两扎花头发黑', 2), passed))
  at(dateAgo(5, 10, 5), () => Object.assign(claim(shop, old, 20, '百合有断枝'), passed))
  const refused = { status: ClaimStatus.refused, rejectReason: '照片看不清，请重新拍照后申请' }
  at(dateAgo(4, 9, 40), () => Object.assign(claim(shop, old, 30, '开得太快'), refused))
  // Set after the three claims, so they are made while the purchase is still on its way.
  arrived(old)

  // Paid from the balance. Neither this purchase nor its claim gets a final status, so both stay
  // open.
  const recent = at(dateAgo(1, 5, 50), () => {
    const made = order(shop, supplier, { '白玫瑰 雪山': 6, '尤加利叶 小叶': 5, 香槟洋桔梗: 3 })
    payPurchase(shop, made, { payWay: PayWay.balance })
    return send(made, { sendType: 2, sendStatus: 5 })
  })
  at(dateAgo(0, 7, 30), () => claim(shop, recent, 32, '一扎雪山冻伤', 1))
}

/** By air from the other end of the country: sent a day later, and a booking at the prices of the day. */
function fromAfar(shop: ShopBooks) {
  const supplier = supplierOf(shop, 502)
  const flown = at(dateAgo(2, 16, 30), () => {
    const made = order(
      shop,
      supplier,
      { '厄瓜多尔玫瑰 红自由精品长枝七十厘米以上礼盒专用': 2, 嘉兰: 1 },
      { transType: 1 },
    )
    payPurchase(shop, made, { ...online, thirdPayNo: `42000${made.orderSn.slice(2)}` })
    made.remark = '保温箱多放两个冰袋，到杭州后先打电话'
    return made
  })
  const track = ['昆明长水机场已揽收', '已装机，发往杭州萧山机场', '杭州萧山机场已到达，正在安排派送']
  at(dateAgo(1, 8, 15), () =>
    send(flown, { fhType: 1, fhWl: '顺丰空运', fhWlNo: 'SF1402556677881', fhWlSn: 'SF', track }),
  )

  // The book flag keeps order from stocking the wholesaler.
  const booked = at(dateAgo(8, 14, 0), () => {
    const made = order(
      shop,
      supplier,
      { '粉芍药 莎拉': 5, '郁金香 混色': 4 },
      { book: 1, transType: 2, transPayType: 1 },
    )
    // The booked total must be kept before the lines change below, or it would show the new
    // prices.
    made.bookPrice = amountsOf(made).orderPrice
    payPurchase(shop, made, { payWay: PayWay.balance })
    return made
  })
  at(dateAgo(5, 7, 0), () => send(booked))
  // Relies on the lines keeping the order of the names given above.
  const [peony, tulip] = booked.product
  // Peonies now cost 72 a bundle, 360 for five. Of four bundles of tulips three are counted, and
  // the line's total follows that number.
  Object.assign(peony!, { xhUnitPrice: 72, totalPrice: 5 * 72 })
  Object.assign(tulip!, { xhNum: 3, totalPrice: 3 * tulip!.xhUnitPrice, acceptNum: 1 })
  arrived(booked)
}

/** What the shop owes its suppliers is what these cost. */
function onAccount(shop: ShopBooks) {
  const debt = { payWay: PayWay.debt }
  const green = supplierOf(shop, 503)
  // The stall is a supplier without a shopId.
  const stall = shop.suppliers.find(({ shopId }) => !shopId)!
  at(dateAgo(9, 8, 20), () => {
    const made = order(shop, green, { '蝴蝶兰 双株': 2, 绿萝: 10 })
    payPurchase(shop, made, debt)
    arrived(send(made))
  })
  // Neither sent nor arrived, unlike the other two on account.
  at(dateAgo(1, 9, 10), () => payPurchase(shop, order(shop, green, { 虎皮兰: 5 }), debt))
  at(dateAgo(3, 5, 30), () => {
    const made = order(
      shop,
      stall,
      { 向日葵: 2, 小雏菊: 1, 高山羊齿: 1, 栀子叶: 1 },
      { byHand: { entryTime: '' }, remark: '向日葵：花头朝下放' },
    )
    payPurchase(shop, made, debt)
    arrived(send(made))
  })
}

function today(shop: ShopBooks) {
  const supplier = supplierOf(shop, 501)
  // One id for both baskets, made outside the loop, so that the two purchases belong together.
  const mergeId = newId()
  at(dateAgo(0, 6, 5), () => {
    const baskets: Flowers[] = [{ '红玫瑰 卡罗拉': 8, '满天星 白': 3 }, { 粉绣球: 12 }]
    for (const flowers of baskets) {
      payPurchase(shop, order(shop, supplier, flowers, { mergeId, sendCost: 10 }), online)
    }
  })
  at(minutesAgo(50), () => cancelPurchase(shop, order(shop, supplier, { 红掌: 2 })))
  // This purchase and the next are not paid. Counting from minutesAgo keeps them fresh whenever
  // the data is made.
  at(minutesAgo(6), () => order(shop, supplier, { 粉雪山: 5, 情人草: 2 }, { sendType: 1, packCost: 3 }))
  at(minutesAgo(4), () =>
    order(shop, supplierOf(shop, 503), { 多肉拼盘: 6 }, { ghsShopAdminId: 1, discountAmount: 10, discountType: 4 }),
  )
}

seed(
  'purchases',
  (shop, luck) => {
    // Must come first: the claims pay shop 501 from the balance, and the booking from afar does
    // the same with 502.
    paidInAhead(shop)
    usualWeeks(shop, luck)
    claims(shop)
    fromAfar(shop)
    onAccount(shop)
    today(shop)
  },
  buyers,
)

/**
 * The older of the two purchases in claims has three claims, the recent one just one, so "more
 * than one" tells them apart.
 */
const withClaims = (shop: ShopBooks) => purchases(shop).find((purchase) => purchase.claims.length > 1)!
/**
 * Finds the flown purchase, the one that is given a waybill number above.
 */
const onItsWay = (shop: ShopBooks) => ({ id: purchases(shop).find(({ fhWlNo }) => fhWlNo)!.id })

openWith({
  '/pagesPurchase/purDetails': onItsWay,
  '/pagesPurchase/confirmTake': onItsWay,
  '/pagesPurchase/particulars': onItsWay,
  '/pagesPurchase/refund': onItsWay,
  '/pagesPurchase/refundList': (shop) => ({ id: withClaims(shop).id }),
  '/pagesPurchase/refundDetail': (shop) => ({ id: withClaims(shop).claims[0]!.id }),
  '/pagesPurchase/refundResult': (shop) => ({ id: withClaims(shop).claims[0]!.id }),
})
