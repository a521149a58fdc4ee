import type { Customer } from '../../src/records/customer'
import {
  type BillProduct,
  type HasPay,
  pickWholeOrderDiscount,
  SendType,
  sendTypeFromForm,
} from '../../src/records/order'
import { checkMapRule, type ReductionRule } from '../../src/records/freeDelivery'
import { fitsBill, type RedPacket, type SoldLine } from '../../src/records/redPacket'
import { checkMobile } from '../../src/utils/check'
import { day } from '../../src/utils/date'
import { yuan } from '../../src/utils/money'
import type { BillLines, SentBill } from './billLines'
import { addCustomer } from '../people/welcome'
import { newCustomer, wholeAddress } from '../people/customers'
import { findCustomer } from '../money/ledger'
import { isForBalance } from '../money/rechargeGifts'
import { isUsable } from '../money/redPackets'
import { listOf, moneyOf, oneOf, refuse } from '../on'
import { newId, type ShopBooks, type Terms } from '../shop'
import { findMaterial } from '../stock/stock'
import { now, timeText } from '../time'
import { extension } from './extension'
import { platformFee } from './runners'

const noAmount = '收款金额必须大于0'

export const amountOf = (value: unknown): number => moneyOf(value, noAmount) || refuse(noAmount)

/** A fee whose field may be left empty. */
export const feeOf = (value: unknown): number => moneyOf(value || 0)

/**
 * Pages send a bill in different shapes. What tells them apart: counter bills carry an `orderType`, the calculator
 * `zjGathering`; both number `sendType` as records do. All others come from delivery forms, with numbers of their own.
 */
const isCounterBill = (bill: SentBill) => bill.orderType !== undefined || Number(bill.zjGathering) === 1

/** A customer's own order names the person; they become a customer of the shop with it. */
export const isCustomersOwn = (bill: SentBill) => bill.nickname !== undefined

/**
 * Strangers write into the shop's lists: a text as long as a book would keep everybody waiting. Nothing is cut, or half a
 * greeting would go out with the flowers.
 */
export const shortTexts = (sent: Record<string, unknown>, fields: readonly string[], most = 1000) =>
  Object.fromEntries(
    fields.map((field) => {
      const text = sent[field] === undefined ? undefined : String(sent[field])
      return text && text.length > most ? refuse(`文字太长，最多${most}字`) : [field, text]
    }),
  )

const wishes: (keyof SentBill)[] = [
  'mobile',
  'sendType',
  'sendTime',
  'remark',
  'cardInfo',
  'receiveProvince',
  'receiveCity',
  'receiveAddress',
  'receiveFloor',
  'receiveLong',
  'receiveLat',
]

/** What customers want, and where, is up to them; the prices are the shop's, and the money is yet to come. */
export function customersOrder(shop: ShopBooks, sent: SentBill): SentBill {
  const sendType = sendTypeFromForm(String(sent.sendType))
  const byRunner = sendType === SendType.runner
  if (byRunner && extension(shop).thirdSend) refuse('本店不支持跑腿，请选择其他配送方式')
  const product = listOf<BillProduct>(sent.product)
  // Each flower stands in a cart once.
  if (product.length > shop.materials.length) refuse('请重新选择花材')
  // By the shop's clock; whoever wants them at once takes a few minutes over the form.
  const soonest = timeText(new Date(now().getTime() - 10 * 60_000)).slice(0, 16)
  const wanted = String(sent.sendTime ?? '')
  if (/ \d\d:\d\d$/.test(wanted) && wanted < soonest) refuse('时间已过，请重新选择')
  return {
    ...shortTexts(sent, ['nickname'], 50),
    ...shortTexts(sent, wishes),
    product: product.map(({ productId, num, smallNum }) => ({ productId, num, smallNum })),
    // The shop asks for its own delivery what the form has shown, as much as a runner would.
    sendCost: byRunner || (sendType === SendType.own && feeOf(sent.sendCost)) ? platformFee(shop, sent) : 0,
    hasPay: 0,
  }
}

/** Flower materials picked on the purchase side: its `payWay` says how they leave, and nothing is paid yet. */
const isFromSelection = (bill: SentBill) => bill.packingFee !== undefined && bill.hasPay === undefined

export function payingBy(bill: SentBill): HasPay {
  if (bill.hasPay !== undefined) return oneOf(bill.hasPay, [0, 1, 2, 4], '收款方式错误')
  // Goods bills have no other way than money at the counter.
  return Number(bill.orderType) === 1 ? 1 : 0
}

export function sendTypeOf(bill: SentBill): number {
  if (isFromSelection(bill)) return Number(bill.payWay) === 1 ? SendType.pickUp : SendType.own
  const sent = bill.sendType ?? SendType.pickUp
  return isCounterBill(bill)
    ? oneOf(sent, Object.values(SendType), '配送方式错误')
    : (sendTypeFromForm(String(sent)) ?? SendType.pickUp)
}

export function customerOf(shop: ShopBooks, bill: SentBill): Customer | undefined {
  if (!isCustomersOwn(bill)) return Number(bill.customId) > 0 ? findCustomer(shop, bill.customId) : undefined
  const mobile = checkMobile(bill.mobile) ? String(bill.mobile) : refuse('请输入正确手机号')
  const known = shop.customers.find((row) => row.mobile === mobile)
  if (known) return known
  const customer = newCustomer(newId(), { name: String(bill.nickname || mobile), mobile, passStatus: 0 })
  addCustomer(shop, customer)
  return customer
}

export function deliveryOf(bill: SentBill, customer: Customer | undefined) {
  const text = (...values: unknown[]) => String(values.find((value) => value !== undefined && value !== '') ?? '')
  // An address goes with its position: never the street of one and the map point of another.
  const typed = text(bill.address, bill.receiveAddress) !== ''
  const own = typed ? undefined : customer
  const place = {
    province: text(bill.province, bill.receiveProvince, own?.province),
    city: text(bill.city, bill.receiveCity, own?.city),
    dist: text(bill.dist, own?.dist),
    address: text(bill.address, bill.receiveAddress, own?.address),
    floor: text(bill.floor, bill.receiveFloor, own?.floor),
  }
  const [sendDate = '', sendTime = ''] = text(bill.sendTime).split(' ')
  return {
    ...place,
    showAddress: text(bill.showAddress, own?.showAddress),
    fullAddress: wholeAddress(place),
    lat: text(bill.lat, bill.receiveLat, own?.lat),
    long: text(bill.long, bill.receiveLong, own?.long),
    receiveUserName: text(bill.receiveUserName, bill.nickname, customer?.name),
    receiveMobile: text(bill.receiveMobile, bill.mobile, customer?.mobile),
    bookName: text(bill.bookName),
    bookMobile: text(bill.bookMobile),
    reachDate: text(bill.reachDate, sendDate, day(now())),
    reachPeriod: text(bill.reachPeriod, sendTime, '12:00'),
    cardInfo: text(bill.cardInfo),
    anonymity: Number(bill.anonymity) || 0,
  }
}

export const bundlesOn = ({ goodsInfoList, itemInfoList }: BillLines): number =>
  [...goodsInfoList, ...itemInfoList.filter(({ unitType }) => !unitType)].reduce((sum, { num }) => sum + num, 0)

/** The discounts in a bill's amount. Pages that know none leave the price to whoever types it. */
export function termsOf(bill: SentBill, customer: Customer | undefined): Terms | undefined {
  if (Number(bill.skipMemberDiscount) !== 1) return undefined
  const rate = Number(bill.discountRate)
  return { member: customer?.discount ?? 1, rate: rate > 0 && rate <= 1 ? rate : 0, offer: !Number(bill.book) }
}

/** What is paid of a price under these terms. */
export function discounted({ info }: ShopBooks, terms: Terms | undefined, price: number, bundles: number): number {
  if (!terms) return price
  if (terms.rate) return yuan(price * terms.rate)
  const { member: discount, offer } = terms
  return yuan(price - pickWholeOrderDiscount(price, bundles, { discount, offer: offer ? info : {} }).save)
}

/** The freight that counts: the typed one while the shop's rule for free delivery holds, else the runner's price. */
export function freightOf({ info }: ShopBooks, bill: SentBill, lines: BillLines, goodsPrice: number): number {
  const rule = (Number(bill.reductionRule) || 0) as ReductionRule
  const load = { distance: Number(bill.deliveryDistance) || 0, bundles: bundlesOn(lines), price: goodsPrice }
  return feeOf(checkMapRule(rule, load, info) ? bill.customSendCost : bill.sendCost)
}

/** What a red packet looks at. */
export const soldLines = (shop: ShopBooks, { goodsInfoList, itemInfoList }: BillLines): SoldLine[] => [
  ...goodsInfoList.map(({ goodsId, seckillGoodsId }) => ({
    goodsId,
    catIds: shop.goods.find(({ id }) => id === goodsId)?.catIds,
    onOffer: seckillGoodsId > 0,
  })),
  ...itemInfoList.map(({ itemId }) => ({ goodsId: 0, onOffer: findMaterial(shop, itemId).skDiscountPrice > 0 })),
]

/** The red packet that a bill of this price is paid with. */
export function redPacketOf(
  shop: ShopBooks,
  bill: SentBill,
  customer: Customer | undefined,
  price: number,
  lines: BillLines,
  hasPay: HasPay,
): RedPacket | undefined {
  if (!(Number(bill.hbId) > 0)) return undefined
  const packet = shop.redPackets.find(({ id }) => id === Number(bill.hbId))
  if (!packet || !isUsable(packet, customer?.id)) return refuse('红包已失效，请重新选择')
  if (hasPay !== 4 && isForBalance(shop, packet)) refuse('充值送的红包只能在余额支付时使用')
  if (price < packet.minConsume) refuse(`满${packet.minConsume}元才能用这个红包`)
  return fitsBill(packet, price, soldLines(shop, lines))
    ? packet
    : refuse(`这个红包不能用于这一单：${packet.scopeText}`)
}
