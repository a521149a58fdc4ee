import { moneyText } from '../../src/utils/money'
import { devices } from '../phone/devices'
import { type HeldOrder, onceSaved, type ShopBooks } from '../shop'

/**
 * Prints at the front desk, or where else the shop has a printer: the console is its paper. Without a printer the app
 * leads to the settings.
 */
export function printSlip(shop: ShopBooks, lines: string[], sn = devices(shop).printSn): { hasNoPrint: number } {
  if (!sn) return { hasNoPrint: 1 }
  onceSaved(() => console.log(`Printer ${sn}:\n  ${lines.join('\n  ')}`))
  return { hasNoPrint: 0 }
}

export function printReceipt(shop: ShopBooks, order: HeldOrder): { hasNoPrint: number } {
  const printed = printSlip(shop, [
    `${shop.info.merchantName} ${shop.info.shopName}`,
    `${order.sendNum}号单 ${order.orderSn}`,
    ...[...order.goodsInfoList, ...order.itemInfoList].map(
      ({ name, num, unitName, price }) => `${name} ${num}${unitName} ¥${moneyText(price)}`,
    ),
    `合计 ¥${moneyText(order.orderPrice)}`,
    ...[order.remark, order.fullAddress].filter(Boolean),
  ])
  if (!printed.hasNoPrint) order.printNum = (order.printNum ?? 0) + 1
  return printed
}
