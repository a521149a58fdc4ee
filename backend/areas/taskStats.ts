/*
 * Counts the tasks of a period for the statistics: one handler sums them by category, the other
 * adds up the flowers used within one category. Both start from madeIn, which leaves out cancelled
 * tasks, and both file tasks of an unknown category under id 0, so an id from the first can be
 * asked of the second.
 */
import { shopExtApi } from '../../src/api/shop-ext'
import { statApi } from '../../src/api/stat'
import { type CategoryOutput, TaskStatus } from '../../src/records/task'
import { day } from '../../src/utils/date'
import { paged, type Period, period } from '../lists'
import { on, oneOf, reply } from '../on'
import { extension } from '../orders/extension'
import { allTasks, flowersOf } from '../orders/tasks'
import { initials } from '../pinyin'
import type { ShopBooks } from '../shop'

const madeIn = (shop: ShopBooks, { has }: Period) =>
  allTasks(shop).filter(({ task }) => task.status !== TaskStatus.cancelled && has(task.addTime))

/** "202603-01~03-31", or "202603-08" for a single day: the page leaves out the year. */
function spanText(first: string, last: string): string {
  const [year = '', month = ''] = last.split('-')
  // A month stands for all of its days.
  const end = last.length > 7 ? last : day(new Date(Number(year), Number(month), 0))
  const start = first.length > 7 ? first : `${first}-01`
  return start.slice(0, 4) + start.slice(5) + (start === end ? '' : `~${end.slice(5)}`)
}

on(statApi.getStatWorkCat, (query, { shop }) => {
  const asked = period(query)
  const tasks = madeIn(shop, asked)
  const time = tasks.length
    ? spanText(asked.start || tasks.at(-1)!.task.addTime.slice(0, 10), asked.end || tasks[0]!.task.addTime.slice(0, 10))
    : ''
  const categories = new Map(shop.categories.map(({ id, categoryName }) => [id, categoryName]))
  const rows = new Map<number, CategoryOutput>()
  for (const { task } of tasks) {
    const catName = categories.get(task.catId) ?? '未分类'
    // Tasks whose category no longer exists share the one row with id 0.
    const catId = categories.has(task.catId) ? task.catId : 0
    const row = rows.get(catId) ?? { time, catId, catName, py: initials(catName), workNum: 0, num: 0 }
    row.workNum += 1
    row.num += task.num
    rows.set(catId, row)
  }
  return paged([...rows.values()].toSorted((a, b) => b.num - a.num))
})

on(statApi.getStatWorkCatItem, ({ catId, ...query }, { shop }) => {
  const known = new Set(shop.categories.map(({ id }) => id))
  const wanted = Number(catId)
  const used = new Map<number, { itemCover: string; itemName: string; num: number }>()
  for (const { task, held, order } of madeIn(shop, period(query))) {
    // Must map unknown categories to 0 just as getStatWorkCat does, or its row 0 would open an
    // empty list.
    if ((known.has(task.catId) ? task.catId : 0) !== wanted) continue
    for (const { itemId, cover, num } of flowersOf(shop, held, order)) {
      const itemName = shop.materials.find(({ id }) => id === itemId)!.name
      const row = used.get(itemId) ?? { itemCover: cover, itemName, num: 0 }
      row.num += num
      used.set(itemId, row)
    }
  }
  return paged([...used.values()].toSorted((a, b) => b.num - a.num))
})

on(shopExtApi.updateMtAlone, ({ alone }, { shop }) => {
  extension(shop).alone = oneOf(alone, [0, 1])
  return reply({ msg: '操作成功' })
})
