/*
 * Turns a list of goods and numbers into tasks for the workshop, one for each line, and adds them
 * once even if the request is repeated.
 */
import { workApi } from '../../src/api/work'
import { listOf, on, refuse } from '../on'
import { once } from '../once'
import { addTask } from '../orders/tasks'
import { findGoods } from '../stock/stock'

on(workApi.goodsCreateFn, ({ requestId, goods, remark = '' }, caller) =>
  once(caller, requestId, () => {
    const { shop } = caller
    // Every line is checked before the first task is added, so a bad one leaves no half of the
    // list behind.
    const lines = listOf(goods).map(({ productId, num }) => {
      // Takes whole numbers from 1 to 9999. '0', '05' and '1.5' are refused.
      if (!/^[1-9]\d{0,3}$/.test(String(num))) refuse('请填写数值')
      return { made: findGoods(shop, productId), num: Number(num) }
    })
    if (!lines.length) refuse('请选择商品')
    for (const { made, num } of lines) {
      const { name, classId: catId, cover, flowerNum } = made
      addTask(shop, { name, catId, cover, num, flowerNum: String(flowerNum || ''), remark })
    }
  }),
)
