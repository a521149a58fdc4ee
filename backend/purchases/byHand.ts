/*
 * Turns forms into purchases and purchases back into forms. What the shop paid by itself passes
 * through readForm and placePurchase, then waits with the status `sending` until its entry day,
 * when the saving call or the timer hands it to stockIn. What a supplier brought is priced, booked
 * as debt and stocked within one call. The field byHand marks both kinds and holds the entry day,
 * and showOrder joins the lines of each flower again for display.
 */
import { packingText } from '../../src/records/material'
import { OrderStatus, PayWay, SendType } from '../../src/records/order'
import {
  type PurchaseCharge,
  purchaseCharges,
  type PurchaseOrder,
  type PurchaseOrderForm,
  type PurchaseOrderLine,
  type VirtualPurchaseForm,
} from '../../src/records/purchaseOrder'
import { StockRecord } from '../../src/records/stock'
import { day } from '../../src/utils/date'
import { yuan } from '../../src/utils/money'
import { total } from '../money/figures'
import { countOf, listOf, moneyOf, refuse } from '../on'
import { findSupplier, supplierOf } from '../people/suppliers'
import { every, type ShopBooks, state } from '../shop'
import { findMaterial } from '../stock/stock'
import { now, nowText } from '../time'
import { linesOf, payPurchase, placePurchase, type WantedLine } from './ordering'
import { amountsOf, canChange, type HeldLine, type HeldPurchase, purchases, stemsOf } from './purchases'
import { stockIn } from './stockIn'

/** Purchases that were made outside of the app, and are written down by hand. */

type Sent<Form> = { [Field in keyof Form]?: string }

/**
 * This list drives the reading, the adding up and the zeros in showOrder, so a new fee in
 * purchaseCharges needs no change in those places.
 */
const charges = Object.keys(purchaseCharges) as PurchaseCharge[]

/** A flower's bundles and stems are two lines, which share what was paid by their stems. */
function splitPrice({ productId, bigNum, smallNum, itemPrice }: Record<string, unknown>, shop: ShopBooks) {
  const { id, ratio } = findMaterial(shop, productId)
  // An empty count is 0 and yields no line; a flower with neither bundles nor stems vanishes here.
  const [bundles, stems] = [countOf(bigNum || 0), countOf(smallNum || 0)]
  const price = moneyOf(itemPrice)
  // For 2 bundles of 10 and 5 loose stems at 100 together, the bundles get 100 × 20 / 25 = 80, or
  // 40 each, and the stems 20, or 4 each. Without stems the whole price goes to the bundles, which
  // also avoids dividing by 0.
  const forBundles = stems ? yuan((price * bundles * ratio) / (bundles * ratio + stems)) : price
  const line = (unitType: number, num: number, totalPrice: number): WantedLine[] =>
    num ? [{ productId: id, unitType, num, unitPrice: yuan(totalPrice / num), totalPrice }] : []
  // The stems get what is left rather than a share worked out anew, so that rounding can't make
  // the two lines differ from the price paid.
  return [...line(0, bundles, forBundles), ...line(1, stems, yuan(price - forBundles))]
}

/** What a form says of a purchase without a supplier; the fees stand in the two costs that every purchase has. */
function readForm(shop: ShopBooks, form: Sent<PurchaseOrderForm>) {
  const fees = Object.fromEntries(charges.map((name) => [name, moneyOf(form[name] || 0)])) as Record<
    PurchaseCharge,
    number
  >
  // The day must have this exact form, because isDue compares it as text. It may also be left out.
  const entryTime = form.entryTime ?? ''
  if (entryTime && !/^\d{4}-\d\d-\d\d$/.test(entryTime)) refuse('日期错误')
  const lines = listOf(form.itemInfo).flatMap((line) => splitPrice(line, shop))
  // Rows whose counts are all 0 have left no lines, so such a form is refused like an empty one.
  if (!lines.length) refuse('请选择花材')
  return {
    lines,
    own: {
      byHand: { ...fees, entryTime },
      packCost: fees.packingCharge,
      sendCost: yuan(total(charges, (name) => fees[name]) - fees.packingCharge),
      remark: (form.introduction ?? '').trim(),
    },
  }
}

/**
 * Days written year first sort as text the way they do in time. An empty day comes before every
 * other, so it is due at once.
 */
const isDue = ({ byHand, status }: HeldPurchase, today: string): boolean =>
  !!byHand && status === OrderStatus.sending && byHand.entryTime <= today

/** Writes down what the shop has bought and paid by itself. The flowers come into the stock on their day. */
export function writeDown(shop: ShopBooks, form: Sent<PurchaseOrderForm>, staffName: string): HeldPurchase {
  // The form is read in full before anything is placed: a refusal leaves no half-made purchase
  // behind.
  const { lines, own } = readForm(shop, form)
  const purchase = placePurchase(shop, supplierOf(shop, { ghsId: 0 }), staffName, lines, {
    status: OrderStatus.sending,
    payStatus: 1,
    payWay: PayWay.cash,
    payTime: nowText(),
    sendType: SendType.pickUp,
    ...own,
  })
  // A purchase for a later day stays as it is, and stockInDue picks it up.
  if (isDue(purchase, day(now()))) stockIn(shop, purchase, staffName)
  return purchase
}

export function changeWritten(shop: ShopBooks, form: Sent<PurchaseOrderForm>, staffName: string): HeldPurchase {
  const purchase = findByNumber(shop, form.orderSn)
  if (!canChange(purchase)) refuse('这单不能修改了')
  // Reading may refuse, so it comes before the assignment, and the old purchase stays whole. The
  // new lines replace all the old ones.
  const { lines, own } = readForm(shop, form)
  Object.assign(purchase, own, { product: linesOf(shop, undefined, lines) })
  // The new day may be today, past or empty, and then the flowers come in with this call.
  if (isDue(purchase, day(now()))) stockIn(shop, purchase, staffName)
  return purchase
}

/** Writes down what a supplier without a shop in the app has brought: in stock at once, and owed for. */
export function writeDebt(shop: ShopBooks, form: Sent<VirtualPurchaseForm>, staffName: string): HeldPurchase {
  const supplier = findSupplier(shop, form.ghsId)
  const rows = listOf<Record<string, unknown>>(form.product)
  // The position in the pair is the unit: 0 for bundles, 1 for stems. A row with both gives two
  // lines.
  const lines = rows.flatMap(({ productId, bigNum, smallNum, unitPrice }) =>
    [bigNum, smallNum].flatMap((sent, unitType): WantedLine[] => {
      const num = countOf(sent || 0)
      const { id } = findMaterial(shop, productId)
      return num ? [{ productId: id, unitType, num, unitPrice: moneyOf(unitPrice || 0) }] : []
    }),
  )
  // Lines have no remark of their own here, so the rows' remarks are joined into one, each behind
  // its flower's name.
  const remark = rows
    .filter((row) => String(row.remark ?? '').trim())
    .map((row) => `${findMaterial(shop, row.productId).name}：${String(row.remark).trim()}`)
    .join('；')
  const purchase = placePurchase(shop, supplier, staffName, lines, {
    byHand: { entryTime: '' },
    sendCost: moneyOf(form.sendCost || 0),
    sendType: SendType.pickUp,
    remark,
  })
  // The sum can only be taken from the placed purchase, with its lines and sendCost in it.
  const sum = amountsOf(purchase).orderPrice
  // A price that is missing or empty leaves the sum as it is.
  const asked = form.modifyPrice ? moneyOf(form.modifyPrice) : sum
  // The agreed price is reached from either side: with a sum of 120, asking 100 gives a discount
  // of 20, and asking 130 gives a packCost of 10. One of the two is always 0.
  purchase.discountAmount = Math.max(0, yuan(sum - asked))
  purchase.packCost = Math.max(0, yuan(asked - sum))
  // The price has to be settled by now, since this turns it into what the shop owes.
  payPurchase(shop, purchase, { payWay: PayWay.debt })
  stockIn(shop, purchase, staffName)
  return purchase
}

/** Takes in what was to come into the stock today. */
export function stockInDue(today = day(now())) {
  // Days that have passed count too, so whatever came due while the server was down is taken in at
  // the next round.
  for (const shop of state.shops) {
    for (const purchase of purchases(shop)) {
      // Nobody is at hand when the timer runs, so the entry goes under the name kept with the
      // purchase.
      if (isDue(purchase, today)) stockIn(shop, purchase, purchase.shopAdminName)
    }
  }
}

every(10_000, stockInDue)

/**
 * Only this shop's purchases are searched, so a number from another shop is refused as unknown.
 */
export const findByNumber = (shop: ShopBooks, orderSn: unknown): HeldPurchase =>
  purchases(shop).find((row) => row.orderSn === orderSn) ?? refuse('采购单不存在')

/** Each flower's lines together: its stems, and what they have cost. */
export function flowersOf({ product }: Pick<HeldPurchase, 'product'>) {
  // The set keeps the order in which the flowers first appear.
  const flowers = [...new Set(product.map(({ productId }) => productId))]
  return flowers.map((productId) => {
    const lines = product.filter((line) => line.productId === productId)
    const num = (unitType: number) =>
      total(
        lines.filter(({ xhUnitType }) => xhUnitType === unitType),
        ({ xhNum }) => xhNum,
      )
    // Bundles and stems can only be added up once stemsOf has turned each line into stems.
    const stems = total(lines, (line: HeldLine) => stemsOf(line, line.xhNum))
    const itemPrice = total(lines, ({ totalPrice }) => totalPrice)
    return { productId, bigNum: num(0), smallNum: num(1), stems, itemPrice, first: lines[0]! }
  })
}

export function showOrder(shop: ShopBooks, purchase: HeldPurchase): PurchaseOrder {
  const { byHand, status, packCost, sendCost, orderSn, addTime, remark, shopAdminName } = purchase
  const supplier = supplierOf(shop, purchase)
  const amounts = amountsOf(purchase)
  // There is no such entry until the flowers are in the stock; until then the planned day and the
  // purchase's own staff name are shown.
  const entry = shop.stockLog.find((row) => row.recordType === StockRecord.purchase && row.orderSn === orderSn)
  const itemInfo = flowersOf(purchase).map(({ productId, bigNum, smallNum, itemPrice, first }): PurchaseOrderLine => {
    const material = findMaterial(shop, productId)
    const { id, classId, bigUnit, smallUnit, ratio, cost } = material
    // These are the material's present costs, not what was paid, which stands in itemPrice. A
    // bundle of 10 that costs 20 gives a smallPrice of 2.
    const prices = { price: cost, bigPrice: cost, smallPrice: yuan(cost / ratio) }
    const units = { id, classId, property: packingText(material), bigUnit, smallUnit, ratio }
    return { ...units, ...prices, itemName: first.name, itemCover: first.cover, itemPrice, bigNum, smallNum }
  })
  // The order of the spreads below counts. Zeros come first, then the two costs, which are all
  // that a debt has. The fees in byHand come last and replace them, as sendCost holds the sum of
  // several fees for a purchase from writeDown.
  const none = Object.fromEntries(charges.map((name) => [name, 0])) as Record<PurchaseCharge, number>
  return {
    ...none,
    packingCharge: packCost,
    localCharge: sendCost,
    ...byHand,
    orderSn,
    status: canChange(purchase) ? 1 : status < OrderStatus.complete ? status : status + 1,
    supplierName: supplier.name,
    supplierMobile: supplier.telephone,
    supplierAddress: supplier.fullAddress,
    addTime,
    adminName: entry?.staffName || shopAdminName,
    entryTime: entry?.addTime ?? byHand?.entryTime ?? '',
    debt: amounts.debt,
    kind: itemInfo.length,
    bigNum: total(itemInfo, (line) => line.bigNum),
    smallNum: total(itemInfo, (line) => line.smallNum),
    price: amounts.itemPrice,
    actPrice: amounts.actPrice,
    remark,
    itemInfo,
  }
}
