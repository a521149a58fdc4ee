/*
 * Counts pieces, not money, for the days of a query: bouquets made against bouquets sold, plants
 * bought against plants sold, and what each member of staff has finished. Work is dated by when a
 * task was finished, splits and plant purchases by when they were added, while sales follow
 * `soldOrders`, so the two counts of one kind can rest on different dates. Both comparisons reduce
 * their rows to `kindId` and `num` and pass through `byKind`, whose results are read by position.
 */
import type { Made, MadeByStaff, PlantsSold, ReportQuery } from '../../src/records/report'
import { TaskStatus } from '../../src/records/task'
import { yuan } from '../../src/utils/money'
import { allTasks, flowersOf } from '../orders/tasks'
import type { ShopBooks } from '../shop'
import { kinds } from '../stock/categories'
import { splits } from '../stock/losses'
import { plantPurchases } from '../stock/plantPurchases'
import { total } from './figures'
import { daysOf, soldOrders } from './reports'

/** Counts by kind, in the order in which the shop keeps its kinds; what has none stands at the end. */
function byKind(shop: ShopBooks, flower: number, ...counts: { kindId: number; num: number }[][]) {
  const own = kinds(shop)
    .filter((kind) => kind.flower === flower)
    .toSorted((a, b) => b.inTurn - a.inTurn)
  // Id 0 catches the rows that callers gave `?? 0` because their goods or kind could not be found.
  return [...own, { id: 0, name: '未分品类' }]
    .map(({ id, name: kindName }) => {
      // One sum for each list passed in, in the same order; callers take `nums` apart by position.
      const nums = counts.map((rows) =>
        total(
          rows.filter(({ kindId }) => kindId === id),
          ({ num }) => num,
        ),
      )
      return { kindName, nums }
    })
    .filter(({ nums }) => nums.some(Boolean))
}

const goodsById = (shop: ShopBooks) => new Map(shop.goods.map((goods) => [goods.id, goods]))

/** Goods that were sold, less those that came back: flowers and bouquets, or plants. */
function soldGoods(shop: ShopBooks, query: ReportQuery, flower: number) {
  const goods = goodsById(shop)
  const lines = new Map(shop.categories.map((category) => [category.id, category.flower]))
  return soldOrders(shop, query)
    .flatMap(({ goodsInfoList }) => goodsInfoList)
    .flatMap(({ goodsId, num, refundNum = 0 }) => {
      const held = goods.get(goodsId)
      const line = held ? (lines.get(held.classId) ?? 1) : 1
      return line === flower ? [{ kindId: held?.kindId ?? 0, num: num - refundNum }] : []
    })
}

const finishedTasks = (shop: ShopBooks, query: ReportQuery) => {
  const { has } = daysOf(query)
  return allTasks(shop).filter(
    ({ task }) => task.status === TaskStatus.finished && task.finishTime && has(task.finishTime),
  )
}

export function madeOf(shop: ShopBooks, query: ReportQuery): Made {
  const { has } = daysOf(query)
  const goods = goodsById(shop)
  const tasks = finishedTasks(shop, query)
  const made = tasks.map(({ held, task }) => ({ kindId: goods.get(held.goodsId)?.kindId ?? 0, num: task.num }))
  const parts = splits(shop).filter(({ addTime }) => has(addTime))
  const flowers = new Map<string, number>()
  for (const { name, itemNum } of parts.flatMap(({ lines }) => lines)) {
    // Rounded at each addition, so that fractions of a bundle don't gather floating-point residue.
    flowers.set(name, yuan((flowers.get(name) ?? 0) + itemNum))
  }
  const ratios = new Map(shop.materials.map(({ id, ratio }) => [id, ratio]))
  // Bundles become stems by the material's ratio: 2.5 bundles at 20 make 50. A material no longer
  // known counts one to one. Rounding waits for the sum, since three lines of 0.4 make 1 together
  // but 0 apart.
  const stems = parts.flatMap(({ lines }) => lines).map((line) => line.itemNum * (ratios.get(line.productId) ?? 1))
  return {
    kindStat: byKind(shop, 1, made, soldGoods(shop, query, 1)).map(
      ({ kindName, nums: [makeNum = 0, saleNum = 0] }) => ({
        kindName,
        makeNum,
        saleNum,
      }),
    ),
    workTotalUseSmallNum: total(tasks, ({ held, task, order }) => {
      // A task with a size counts that many stems a piece: size 11, made 3 times, is 33. Without
      // one, the flowers listed for it are added up as they come, not multiplied by `task.num`.
      if (Number(task.flowerNum)) return Number(task.flowerNum) * task.num
      return total(flowersOf(shop, held, order), ({ num }) => num)
    }),
    partStat: [...flowers].map(([name, num]) => ({ name, num })),
    partTotalNum: total(parts, ({ num }) => num),
    partTotalSmallNum: Math.round(total(stems, (num) => num)),
  }
}

export function plantsOf(shop: ShopBooks, query: ReportQuery): PlantsSold {
  const { has } = daysOf(query)
  const bought = plantPurchases(shop)
    .filter(({ addTime }) => has(addTime))
    .flatMap(({ lines }) => lines)
  const sold = soldGoods(shop, query, 0)
  const num = (row: { num: number }) => row.num
  return {
    kindStat: byKind(shop, 0, bought, sold).map(({ kindName, nums: [cgNum = 0, saleNum = 0] }) => ({
      kindName,
      cgNum,
      saleNum,
    })),
    cgTotalNum: total(bought, num),
    saleTotalNum: total(sold, num),
  }
}

/** By size, in stems: who has made how many. */
export function madeByStaff(shop: ShopBooks, query: ReportQuery): MadeByStaff {
  const makeStat: MadeByStaff['makeStat'] = {}
  for (const { task } of finishedTasks(shop, query)) {
    const size = Number(task.flowerNum)
    const name = task.finishStaffName || '未命名'
    // An empty, zero or non-numeric size has no row to go to, so such tasks are missing here
    // though `madeOf` counts them.
    if (!size) continue
    const makers = (makeStat[size] ??= [])
    const maker = makers.find((row) => row.name === name)
    if (maker) maker.num += task.num
    else makers.push({ name, num: task.num })
  }
  return { makeStat }
}
