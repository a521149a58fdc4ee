/*
 * Hands mark-ups and other changes of flowers to the stock's pricing functions, and has a price
 * table written for download.
 */
import { productApi } from '../../src/api/product'
import { day } from '../../src/utils/date'
import { listOf, on, onSuper, oneOf, reply } from '../on'
import { changeMore, markUp, writePriceTable } from '../stock/pricing'
import { now } from '../time'

onSuper(productApi.batchChangeAddPrice, ({ addData }, { shop, staff }) => {
  markUp(shop, listOf(addData), staff.name)
  return reply({ msg: '保存成功' })
})

onSuper(productApi.batchChangeMore, ({ addData }, { shop }) => {
  changeMore(shop, listOf(addData))
  return reply({ msg: '保存成功' })
})

on(productApi.generatePriceTable, ({ level }, { shop, origin }) => {
  // Level 1 gives the wholesale table and 0 the retail one. The same choice names the download,
  // while `file` is the address it is fetched from.
  const wholesale = oneOf(level, [0, 1]) === 1
  return {
    file: origin + writePriceTable(shop, wholesale),
    shortFile: `${wholesale ? '批发价' : '零售价'}-${day(now())}.csv`,
  }
})
