import { purchaseApi } from '../../src/api/purchase'
import { OrderStatus, PayWay } from '../../src/records/order'
import type { Supplier } from '../../src/records/supplier'
import { yuan } from '../../src/utils/money'
import { shopCoupons } from '../money/shopCoupons'
import { refuse } from '../on'
import { buyerAt } from '../people/buyers'
import { findSupplier, shopOfSupplier, supplierOf } from '../people/suppliers'
import { notify } from '../phone/sockets'
import { every, newId, newSalt, state, type HeldMaterial, type ShopBooks } from '../shop'
import { newMaterial } from '../stock/materials'
import { findMaterial, moveStems } from '../stock/stock'
import { now, nowText, timeText, snOf } from '../time'
import { bookAccount } from './account'
import { amountsOf, causeOf, type HeldLine, type HeldPurchase, purchases, stemsOf, withDebt } from './purchases'

/** The florist's own flower for one of a wholesaler's: found by its number, else added, without stock. */
export function ownFlower(shop: ShopBooks, theirs: HeldMaterial): HeldMaterial {
  const isSame = (row: HeldMaterial) => (theirs.itemId ? row.itemId === theirs.itemId : row.name === theirs.name)
  // A shop may hold several flowers with one number.
  const isNamesake = ({ name }: HeldMaterial) => Number(name === theirs.name)
  const known = shop.materials
    .filter(isSame)
    .sort((a, b) => a.delStatus - b.delStatus || isNamesake(b) - isNamesake(a))[0]
  if (known) return known
  const { itemId, name, py, bigUnitId, bigUnit, smallUnitId, smallUnit, ratio, ratioType, weight, cover } = theirs
  const own = newMaterial(newId())
  const cost = theirs.prePrice
  const added: HeldMaterial = {
    ...own,
    itemId,
    name,
    py,
    bigUnitId,
    bigUnit,
    smallUnitId,
    smallUnit,
    ratio,
    ratioType,
    weight,
    cover,
    cost,
    shortCover: theirs.shortCover,
    images: theirs.images,
    classId: shop.materialClasses[0]?.id ?? 0,
    prePrice: yuan(cost + own.addPrice),
    hjPrice: yuan(cost + own.hjAddPrice),
    skPrice: yuan(cost + own.skMore),
  }
  shop.materials.push(added)
  return added
}

export interface WantedLine {
  /** The wholesaler's number of the flower; the shop's own at a supplier without a shop in the app. */
  productId: number
  /** 0 bundles, 1 stems. */
  unitType: number
  num: number
  /** Of one such unit, offers taken off. */
  unitPrice: number
  /** Where it is not the product of both, as beyond a limit. */
  totalPrice?: number
  /** The colours that were picked of it, for whoever packs it. */
  colours?: string
}

/** Takes a purchase's flowers off the wholesaler's shelf, or puts them back with `sign` 1. Bookings ask for none. */
function moveShelf(shop: ShopBooks, purchase: HeldPurchase, sign: 1 | -1, event: string) {
  const wholesaler = shopOfSupplier(supplierOf(shop, purchase))
  if (!wholesaler || purchase.book || purchase.byHand) return
  const cause = causeOf(purchase, event, shop.info.merchantName, '')
  for (const line of purchase.product) {
    const material = wholesaler.materials.find(({ id }) => id === line.ghsProductId)
    if (material) moveStems(wholesaler, material, sign * stemsOf(line, line.xhNum), cause)
  }
}

function newLine(shop: ShopBooks, wholesaler: ShopBooks | undefined, wanted: WantedLine): HeldLine {
  const { productId, unitType, num, unitPrice, totalPrice = num * unitPrice, colours = '' } = wanted
  const theirs = findMaterial(wholesaler ?? shop, productId)
  return {
    productId: wholesaler ? ownFlower(shop, theirs).id : productId,
    ghsProductId: wholesaler ? productId : 0,
    ratio: theirs.ratio,
    name: theirs.name + colours,
    cover: theirs.cover,
    xhUnitType: unitType,
    xhUnitName: unitType ? theirs.smallUnit : theirs.bigUnit,
    xhNum: num,
    xhUnitPrice: unitPrice,
    totalPrice: yuan(totalPrice),
    preItemNum: num,
    xhPreUnitPrice: unitPrice,
    acceptNum: 0,
    dishNum: 0,
  }
}

/** Rows of one of the wholesaler's flowers in one unit become one line. */
function joined(lines: HeldLine[]): HeldLine[] {
  const found: HeldLine[] = []
  for (const line of lines) {
    const same = found.find(
      (row) =>
        row.ghsProductId === line.ghsProductId &&
        row.productId === line.productId &&
        row.xhUnitType === line.xhUnitType,
    )
    if (!same) {
      found.push(line)
      continue
    }
    same.preItemNum = same.xhNum += line.xhNum
    same.totalPrice = yuan(same.totalPrice + line.totalPrice)
    same.xhPreUnitPrice = same.xhUnitPrice = yuan(same.totalPrice / same.xhNum)
  }
  return found
}

export const linesOf = (shop: ShopBooks, wholesaler: ShopBooks | undefined, lines: WantedLine[]): HeldLine[] =>
  joined(lines.map((line) => newLine(shop, wholesaler, line)))

/** Minutes for paying. */
const patience = 30

/** Orders from a supplier; `own` is what sets this purchase apart. It waits for `payPurchase`. */
export function placePurchase(
  shop: ShopBooks,
  supplier: Supplier,
  shopAdminName: string,
  lines: WantedLine[],
  own: Partial<HeldPurchase> = {},
): HeldPurchase {
  if (!lines.length) refuse('请选择花材')
  // What is written down by hand are the shop's own flowers, whoever has brought them.
  const wholesaler = own.byHand ? undefined : shopOfSupplier(supplier)
  const id = newId()
  const addTime = nowText()
  const purchase: HeldPurchase = {
    id,
    salt: newSalt(),
    orderSn: snOf('CG', id),
    ghsId: supplier.id,
    ghsShopAdminId: 0,
    shopAdminName,
    mergeId: 0,
    status: OrderStatus.waitPay,
    payStatus: 0,
    payWay: -1,
    onlinePay: 1,
    settledPrice: 0,
    thirdPayNo: '',
    balancePosted: 0,
    addTime,
    payTime: '',
    sendTime: '',
    deadline: timeText(new Date(now().getTime() + patience * 60_000)),
    book: 0,
    bookPrice: 0,
    stockChange: 1,
    hasSavePrice: 0,
    localOrder: supplier.pfLevel === 1 ? 1 : 0,
    sendType: 0,
    wlName: '',
    transType: 0,
    transPayType: 0,
    sendStatus: -4,
    fhType: 0,
    fhWl: '',
    fhWlNo: '',
    fhWlSn: '',
    track: [],
    sendCost: 0,
    packCost: 0,
    discountAmount: 0,
    discountType: 0,
    reachDiscountPrice: 0,
    orderReachDiscountPrice: 0,
    remark: '',
    product: linesOf(shop, wholesaler, lines),
    claims: [],
    ...own,
  }
  if (wholesaler) buyerAt(wholesaler, shop)
  moveShelf(shop, purchase, -1, '客户采购')
  purchases(shop).push(purchase)
  return purchase
}

/**
 * Marks a purchase as paid. `PayWay.balance` takes it from what the shop has at the supplier, `PayWay.debt` puts it on
 * account: what was paid in ahead is used up first, the rest is owed from now on.
 */
export function payPurchase(
  shop: ShopBooks,
  purchase: HeldPurchase,
  paid: Pick<HeldPurchase, 'payWay'> & Partial<Pick<HeldPurchase, 'onlinePay' | 'thirdPayNo'>>,
  staffName = purchase.shopAdminName,
) {
  if (purchase.status === OrderStatus.cancelled) refuse('订单已取消')
  if (purchase.payStatus === 1) refuse('订单已付款')
  if (purchase.deadline <= nowText()) refuse('订单已失效')
  const words = { staffName, remark: `单号 ${purchase.orderSn}`, relateId: purchase.id }
  const supplier = findSupplier(shop, purchase.ghsId)
  if (paid.payWay === PayWay.balance) {
    const price = amountsOf(purchase).realPrice
    if (supplier.balance < price) refuse('余额不足，请先充值')
    bookAccount(shop, supplier.id, -price, { ...words, event: '余额付款' })
  }
  supplier.hasCg = 1
  const book = () =>
    Object.assign(purchase, { status: OrderStatus.waitSend, payStatus: 1, payTime: nowText(), ...paid })
  withDebt(shop, purchase, book, { ...words, event: '采购挂账' })
}

/** Gives up a purchase that nobody has paid; its flowers go back to the wholesaler's shelf. */
export function cancelPurchase(shop: ShopBooks, purchase: HeldPurchase) {
  if (purchase.status === OrderStatus.cancelled) refuse('订单已取消')
  if (purchase.status !== OrderStatus.waitPay) refuse('订单已付款，不能取消')
  purchase.status = OrderStatus.cancelled
  for (const coupon of shopCoupons(shop)) if (coupon.purchaseId === purchase.id) delete coupon.purchaseId
  moveShelf(shop, purchase, 1, '客户取消采购')
}

/** Cancels a purchase that has not been paid in time, however long ago the clock has last looked. */
export function cancelIfLate(shop: ShopBooks, purchase: HeldPurchase, time = nowText()) {
  if (purchase.status !== OrderStatus.waitPay || purchase.deadline > time) return
  cancelPurchase(shop, purchase)
  notify(shop.id, { type: 'change', path: purchaseApi.cancelOrder.path })
}

export function cancelUnpaid(time = nowText()) {
  for (const shop of state.shops) for (const purchase of purchases(shop)) cancelIfLate(shop, purchase, time)
}

every(10_000, cancelUnpaid)
