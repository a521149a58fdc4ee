/*
 * Serves the lists and single records of write-offs and splits, and prints a split as a slip. Each
 * handler takes its records from the shop's books and finds a single one by orderSn.
 */
import { partApi } from '../../src/api/part'
import { wastageApi } from '../../src/api/wastage'
import { paged } from '../lists'
import { on, refuse } from '../on'
import { printSlip } from '../orders/receipt'
import { splits, writeOffs, type StockWorkRecord } from '../stock/losses'

/**
 * toSorted returns a copy, so listing doesn't reorder the shop's own records.
 */
const newestFirst = (rows: StockWorkRecord[]) => rows.toSorted((a, b) => b.addTime.localeCompare(a.addTime))
/**
 * An unknown orderSn ends in the refusal, so callers can destructure the result without a check.
 */
const found = (rows: StockWorkRecord[], orderSn: string | undefined) =>
  rows.find((row) => row.orderSn === orderSn) ?? refuse('记录不存在')

on(wastageApi.wastageList, (query, { shop }) => paged(newestFirst(writeOffs(shop)), query))
on(partApi.partList, (query, { shop }) => paged(newestFirst(splits(shop)), query))

on(wastageApi.wastageDetail, ({ orderSn }, { shop }) => {
  // The lines are split off because the reply carries them under another name, beside the record's
  // fields.
  const { lines: itemInfo, ...record } = found(writeOffs(shop), orderSn)
  return { ...record, itemInfo }
})
on(partApi.getPartFullInfo, ({ orderSn }, { shop }) => {
  const { lines: itemList, ...info } = found(splits(shop), orderSn)
  return { info, itemList }
})

on(partApi.printPartOrder, ({ orderSn }, { shop }) => {
  const { lines, shopAdminName } = found(splits(shop), orderSn)
  const rows = lines.map(({ name, itemNum }) => `${name} ${itemNum}扎`)
  return printSlip(shop, [`拆散单 ${orderSn}`, ...rows, `操作 ${shopAdminName}`])
})
