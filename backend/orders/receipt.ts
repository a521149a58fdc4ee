import { moneyText } from '../../src/utils/money'
import { devices } from '../phone/devices'
import { type HeldOrder, onceSaved, type ShopBooks } from '../shop'

const slip = ({ info }: ShopBooks, order: HeldOrder): string =>
  [
    `${info.merchantName} ${info.shopName}`,
    `${order.sendNum}号单 ${order.orderSn}`,
    ...[...order.goodsInfoList, ...order.itemInfoList].map(
      ({ name, num, unitName, price }) => `${name} ${num}${unitName} ¥${moneyText(price)}`,
    ),
    `合计 ¥${moneyText(order.orderPrice)}`,
    ...[order.remark, order.fullAddress].filter(Boolean),
  ].join('\n  ')

/** Prints an order at the front desk: the console is its paper. Without a printer the app leads to the settings. */
export function printReceipt(shop: ShopBooks, order: HeldOrder): { hasNoPrint: number } {
  const { printSn } = devices(shop)
  if (!printSn) return { hasNoPrint: 1 }
  order.printNum = (order.printNum ?? 0) + 1
  onceSaved(() => console.log(`Printer ${printSn}:\n  ${slip(shop, order)}`))
  return { hasNoPrint: 0 }
}
