import { packingText } from '../../src/records/material'
import {
  type Order,
  type OrderDetail,
  OrderStatus,
  PayWay,
  sendStatusText,
  SendType,
  type SheetLine,
  type ShownOrder,
} from '../../src/records/order'
import { day } from '../../src/utils/date'
import { yuan } from '../../src/utils/money'
import { total } from '../money/figures'
import { onHold } from '../money/shopMoney'
import type { HeldOrder, ShopBooks } from '../shop'
import { findMaterial, unitPrices } from '../stock/stock'
import { linesTotal } from './billLines'

const noPicture = '/static/goods/rose.webp'

export const coverOf = ({ goodsInfoList, itemInfoList }: Order): string =>
  goodsInfoList[0]?.smallCover || itemInfoList[0]?.smallCover || noPicture

/** The shop has its money. */
const isSettled = (shop: ShopBooks, { id, payWay, remainDebtPrice, onlinePay }: Order): boolean =>
  payWay === PayWay.debt ? remainDebtPrice === 0 : onlinePay === 2 && !onHold(shop, id)

/** An order as the order pages read it, with what follows from the customer's record of today. */
export function showOrder(shop: ShopBooks, held: HeldOrder): ShownOrder {
  const { getGoods: _, terms: __, shipment: ___, unitCosts: ____, ...order } = held
  const customer = shop.customers.find(({ id }) => id === order.customId)
  const now = new Date()
  return {
    ...order,
    customName: customer?.name ?? order.customName,
    customMobile: customer?.mobile ?? order.customMobile,
    customAddress: customer?.fullAddress ?? order.customAddress,
    debt: order.remainDebtPrice > 0 ? 1 : 0,
    refund: order.refundLog,
    settled: isSettled(shop, order) ? 1 : 0,
    repeat: order.onlinePay === 2 ? 1 : 0,
    shopAdminId: order.getStaffId,
    shopAdminName: order.getStaffName,
    cover: coverOf(order),
    totalPrice: order.orderPrice,
    goodsPrice: order.goodsPrice || linesTotal(order),
    today: day(now),
    tomorrow: day(new Date(now.getFullYear(), now.getMonth(), now.getDate() + 1)),
  }
}

/** The order's flower materials as the sheet shows them, bundles and stems of one material on one line. */
function sheetLines(shop: ShopBooks, order: HeldOrder): SheetLine[] {
  const lines = new Map<number, SheetLine>()
  for (const { itemId, name, classId, smallCover, unitPrice, unitType, num } of order.itemInfoList) {
    const material = findMaterial(shop, itemId)
    const { ratio, bigUnit, smallUnit } = material
    const line = lines.get(itemId) ?? {
      id: itemId,
      classId,
      name,
      cover: smallCover,
      price: unitPrice,
      ...unitPrices(material),
      property: packingText(material),
      ratio,
      bigUnit,
      smallUnit,
      bigNum: 0,
      smallNum: 0,
    }
    line[unitType ? 'smallPrice' : 'bigPrice'] = unitPrice
    line[unitType ? 'smallNum' : 'bigNum'] += num
    lines.set(itemId, line)
  }
  return [...lines.values()]
}

/** What has to be carried, in kilograms. A goods that has been deleted since weighs nothing. */
function weightOf(shop: ShopBooks, { goodsInfoList, itemInfoList }: Order): number {
  const goods = goodsInfoList.map(({ goodsId, goodsStyleId, num }) => {
    const held = shop.goods.find(({ id }) => id === goodsId)
    return num * Number((held?.specList.find(({ id }) => id === goodsStyleId) ?? held)?.weight ?? 0)
  })
  const items = itemInfoList.map(({ itemId, unitType, num }) => {
    const { weight, ratio } = findMaterial(shop, itemId)
    return (num * weight) / (unitType ? ratio : 1)
  })
  return total([...goods, ...items], (weight) => weight)
}

/** How its debt stands, for whoever refunds the order. */
function debtOf({ remainDebtPrice, debtPaid = 0, orderSettleList }: HeldOrder) {
  return {
    debtPrice: yuan(remainDebtPrice + debtPaid),
    clearId: remainDebtPrice ? 0 : (orderSettleList.at(-1)?.settleId ?? 0),
    shAddPay: remainDebtPrice && debtPaid ? 1 : 0,
    shAddPayReason: 0,
  }
}

/** The order as a sheet, with the buttons that fit its state. */
export function showDetail(shop: ShopBooks, order: HeldOrder): OrderDetail {
  const product = sheetLines(shop, order)
  const sum = (field: 'bigNum' | 'smallNum') => product.reduce((total, line) => total + line[field], 0)
  const { status, payStatus } = order
  const totalPrice = linesTotal({ goodsInfoList: [], itemInfoList: order.itemInfoList })
  const button = (type: string, show: boolean) => ({ type, show: show ? 1 : 0, disable: 0 })
  return {
    ...showOrder(shop, order),
    hasDeliver: order.sendType === SendType.own ? 1 : 0,
    ...debtOf(order),
    goodsInfoList: order.goodsInfoList.map((line) => ({ ...line, unitType: 0 })),
    weight: weightOf(shop, order),
    prePrice: order.goodsPrice,
    expressName: order.sendType === SendType.express ? (order.shipment?.carrier?.name ?? '') : '',
    product,
    // The stems' total is spelt so in this reply.
    productStat: { kind: product.length, bigNum: sum('bigNum'), smallNun: sum('smallNum'), totalPrice },
    expressProgress: order.sendStatus > -4 ? { progressName: sendStatusText(order.sendStatus) } : '',
    buttonList: [
      button('item', status === OrderStatus.waitPay && product.length > 0),
      button('selfGet', status === OrderStatus.waitSend),
      button('print', payStatus === 1),
      button('debtPay', status === OrderStatus.waitPay),
      button('hasPay', status === OrderStatus.waitPay),
      button('send', status === OrderStatus.waitSend),
    ],
  }
}

/**
 * The same for somebody outside the shop: beside the order itself, nothing of what the shop knows about its customer, and
 * none of its buttons.
 */
export const showBuyer = (shop: ShopBooks, order: HeldOrder): OrderDetail => {
  const { customName, customMobile, customAddress } = order
  return { ...showDetail(shop, order), customName, customMobile, customAddress, buttonList: [], forBuyer: 1 }
}
