import { randomUUID } from 'node:crypto'
import { writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { isMoney } from '../../src/utils/check'
import { moneyText, yuan } from '../../src/utils/money'
import { byPlace } from '../lists'
import { moneyOf, refuse } from '../on'
import { uploadFolder } from '../phone/uploads'
import type { ShopBooks } from '../shop'
import { hasOnePrice, setPrices } from './materials'
import { findMaterial } from './stock'

type Sent = Partial<Record<'id' | 'price' | 'skPrice' | 'hjPrice' | 'skAddPrice' | 'inTurn' | 'shelfLife', unknown>>

/** Sets new prices, all or none. `price` is the wholesale price, or with `levels` off the retail price. */
export function changePrices(shop: ShopBooks, rows: Sent[], levels: boolean, staffName: string) {
  if (!rows.length) refuse('没有修改')
  for (const { id, price, skPrice, hjPrice } of rows) {
    const material = findMaterial(shop, id)
    const msg = `【${material.name}】的价格填写错误`
    const amount = (value: unknown) => moneyOf(value, msg) || refuse(msg)
    const sent: [field: 'prePrice' | 'skPrice' | 'hjPrice', value: unknown][] = levels
      ? [
          ['prePrice', price],
          ['skPrice', skPrice],
          ['hjPrice', hjPrice],
        ]
      : [['skPrice', price]]
    const prices = Object.fromEntries(
      sent.filter(([, value]) => value !== undefined).map(([field, value]) => [field, amount(value)]),
    )
    if (!levels && hasOnePrice(shop)) Object.assign(prices, { prePrice: prices.skPrice, hjPrice: prices.skPrice })
    setPrices(shop, material, prices, { event: '批量改价', staffName })
  }
}

/** Raises retail prices by a mark-up, in place of the one that they had. */
export function markUp(shop: ShopBooks, rows: Sent[], staffName: string) {
  for (const { id, skAddPrice } of rows) {
    const material = findMaterial(shop, id)
    const mark = moneyOf(skAddPrice, `【${material.name}】的加价填写错误`)
    const difference = yuan(mark - (material.skAddPrice ?? 0))
    if (!difference) continue
    const moved = (price: number) => Math.max(0, yuan(price + difference))
    const { prePrice, hjPrice } = material
    setPrices(
      shop,
      material,
      {
        skPrice: moved(material.skPrice),
        skAddPrice: mark,
        ...(hasOnePrice(shop) && { prePrice: moved(prePrice), hjPrice: moved(hjPrice) }),
      },
      { event: '加价设置', staffName },
    )
  }
}

/** Sets the place of flowers and the days that they keep: what a row has of the two. */
export function changeMore(shop: ShopBooks, rows: Sent[]) {
  for (const { id, ...sent } of rows) {
    const material = findMaterial(shop, id)
    for (const [field, name] of [
      ['inTurn', '排序值'],
      ['shelfLife', '保持期'],
    ] as const) {
      const value = sent[field]
      if (value === undefined) continue
      material[field] = isMoney(String(value)) ? Number(value) : refuse(`【${material.name}】的${name}填写错误`)
    }
  }
}

/** A text in a table: in quotes, and never a formula. */
const cell = (text: string) => `"${(/^[=+\-@\t\r]/.test(text) ? `'${text}` : text).replaceAll('"', '""')}"`

/** Writes the shop's prices as a table and returns its path, which nobody can guess. */
export function writePriceTable(shop: ShopBooks, wholesale: boolean): string {
  const rows = byPlace(shop.materialClasses).flatMap(({ id, name: className }) =>
    byPlace(shop.materials.filter(({ classId, delStatus }) => classId === id && !delStatus)).map((row) =>
      [cell(className), cell(row.name), cell(row.bigUnit), moneyText(wholesale ? row.prePrice : row.skPrice)].join(','),
    ),
  )
  const head = ['分类', '名称', '单位', wholesale ? '批发价' : '零售价'].join(',')
  const file = `${randomUUID()}.csv`
  // The mark in front tells spreadsheets that the text is Unicode.
  writeFileSync(join(uploadFolder, file), `\uFEFF${[head, ...rows].join('\r\n')}\r\n`)
  return `/uploads/${file}`
}
