import type { GoodsLine, ItemLine } from '../../src/records/order'
import { type Task, type TaskDetail, type TaskFlower, TaskStatus } from '../../src/records/task'
import { day } from '../../src/utils/date'
import { refuse } from '../on'
import { newId, stored, type HeldOrder, type HeldTask, type ShopBooks } from '../shop'
import { now, nowText } from '../time'
import { stemsOn } from './billStock'

/** What goes into one bouquet, in stems, by the number of its goods. */
export const recipes = stored('recipes', (): Record<number, { itemId: number; num: number }[]> => ({}))

type NewTask = Pick<HeldTask, 'name' | 'catId' | 'goodsId' | 'cover' | 'num' | 'flowerNum' | 'remark'>

export function addTask(shop: ShopBooks, task: NewTask, orderId = 0) {
  const sn = String(shop.tasks.length + 1)
  shop.tasks.push({ id: newId(), sn, ...task, status: TaskStatus.open, orderId, addTime: nowText() })
}

/** The flowers of an order that have not been given back. */
const flowersLeft = ({ itemInfoList }: HeldOrder): ItemLine[] =>
  itemInfoList.flatMap((line) => {
    const num = line.num - (line.refundNum ?? 0)
    return num > 0 ? [{ ...line, num }] : []
  })

/** Tells the workroom to make what was ordered: each bouquet is a task, and the flowers beside them are one. */
export function makeTasks(shop: ShopBooks, order: HeldOrder, flowerNum = '') {
  for (const { goodsId, goodsStyleId, name, smallCover: cover, num, refundNum = 0, remark } of order.goodsInfoList) {
    if (num <= refundNum) continue
    const goods = shop.goods.find(({ id }) => id === goodsId)
    const spec = goods?.specList.find(({ id }) => id === goodsStyleId)
    addTask(
      shop,
      {
        name,
        catId: goods?.classId ?? 0,
        goodsId,
        cover,
        num: num - refundNum,
        flowerNum: flowerNum || String((spec ?? goods)?.flowerNum || ''),
        remark,
      },
      order.id,
    )
  }
  const [first] = flowersLeft(order)
  if (first || !order.goodsInfoList.length) {
    const own = { name: '花束', catId: 0, goodsId: 0, cover: first?.smallCover ?? '', num: 1, flowerNum }
    addTask(shop, { ...own, remark: '' }, order.id)
  }
  order.hasWork = 1
}

/**
 * What has become of a task: it is finished when its order leaves the shop. An order that was complete before anybody
 * sent it, as when the customer waits for the bouquet, leaves its task open for the rest of the day.
 */
function progress(
  { status, addTime }: HeldTask,
  order?: HeldOrder,
): Pick<Task, 'status' | 'finishTime' | 'finishStaffName'> {
  if (status !== TaskStatus.open || !order) return { status }
  const sent = order.shipment?.sent
  if (sent && sent.time >= addTime) {
    return { status: TaskStatus.finished, finishTime: sent.time, finishStaffName: sent.staffName }
  }
  const { outTime } = order
  const since = outTime > addTime ? outTime : addTime
  if (!outTime || since.slice(0, 10) >= day(now())) return { status }
  return { status: TaskStatus.finished, finishTime: since, finishStaffName: sent?.staffName ?? order.getStaffName }
}

/** A task as it travels, with what its order tells now: customers change their mind about the ribbon. */
function showTask(held: HeldTask, order?: HeldOrder): Task {
  const shown = { ...held, bigCover: held.cover, ...progress(held, order) }
  if (!order) return shown
  const { orderSn, thirdSn, fromType, orderPrice } = order
  const remark = [...new Set([held.remark, order.remark])].filter(Boolean).join('；')
  return { ...shown, orderSn, thirdSn, fromType, orderPrice, remark }
}

/** All tasks as they travel, newest first; `held` is what the backend keeps of each. */
export function allTasks(shop: ShopBooks): { held: HeldTask; task: Task; order?: HeldOrder }[] {
  const orders = new Map(shop.orders.map((order) => [order.id, order]))
  const newest = shop.tasks.toSorted((a, b) => b.addTime.localeCompare(a.addTime) || b.id - a.id)
  return newest.map((held) => {
    const order = orders.get(held.orderId)
    return { held, order, task: showTask(held, order) }
  })
}

const orderOf = (shop: ShopBooks, { orderId }: HeldTask) => shop.orders.find(({ id }) => id === orderId)

/** The flowers that a task uses: those of its recipe, or of an order that is nothing but flowers. */
export function flowersOf(shop: ShopBooks, held: HeldTask, order?: HeldOrder): TaskFlower[] {
  const { goodsId, num } = held
  const flowers: TaskFlower[] = []
  const add = (itemId: number, stems: (ratio: number) => number, ownName = '') => {
    const material = shop.materials.find(({ id }) => id === itemId)
    if (!material) return
    const { cover, ratio, smallUnit, bigUnit } = material
    const name = ownName || material.name
    const known = flowers.find((flower) => flower.itemId === itemId && flower.name === name)
    if (known) known.num += stems(ratio)
    else {
      const units = { unitName: smallUnit, ratio, smallName: smallUnit, bigName: bigUnit }
      flowers.push({ itemId, cover, name, num: stems(ratio), ...units })
    }
  }
  if (goodsId) for (const part of recipes(shop)[goodsId] ?? []) add(part.itemId, () => part.num * num)
  else if (order) {
    // What comes back after it was made has been used all the same.
    const isOpen = progress(held, order).status === TaskStatus.open
    for (const line of isOpen ? flowersLeft(order) : order.itemInfoList) {
      const material = shop.materials.find(({ id }) => id === line.itemId)
      if (material) add(line.itemId, () => stemsOn(material, line), line.name)
    }
  }
  return flowers
}

export function taskDetail(shop: ShopBooks, held: HeldTask): TaskDetail {
  const order = orderOf(shop, held)
  const goods = shop.goods.find(({ id }) => id === held.goodsId)
  return {
    info: showTask(held, order),
    goods: goods && { id: goods.id, cover: goods.cover, name: held.name },
    item: flowersOf(shop, held, order),
  }
}

/** Once nothing is left to be made for an order, the workroom can be told anew. */
function drop(shop: ShopBooks, tasks: HeldTask[], order?: HeldOrder) {
  for (const task of tasks) task.status = TaskStatus.cancelled
  if (tasks.length && order && !openTasks(shop, order).length) order.hasWork = 2
}

export function cancelTask(shop: ShopBooks, task: HeldTask) {
  const order = orderOf(shop, task)
  const { status } = progress(task, order)
  if (status === TaskStatus.cancelled) refuse('任务已取消')
  if (status === TaskStatus.finished) refuse('任务已完成，不能取消')
  drop(shop, [task], order)
}

const openTasks = (shop: ShopBooks, order: HeldOrder): HeldTask[] =>
  shop.tasks.filter((task) => task.orderId === order.id && progress(task, order).status === TaskStatus.open)

/** So many bouquets of an order's line have been given back: they need not be made any more. */
export function makeFewer(shop: ShopBooks, order: HeldOrder, { goodsId, name, num }: GoodsLine) {
  let left = num
  // The name tells one spec from another.
  const tasks = openTasks(shop, order).filter((task) => task.goodsId === goodsId && task.name === name)
  for (const task of tasks) {
    const fewer = Math.min(left, task.num)
    left -= fewer
    if (fewer < task.num) task.num -= fewer
    else drop(shop, [task], order)
  }
}

/** Flowers have been given back: with the last of them ends their task. */
export function takeFewer(shop: ShopBooks, order: HeldOrder) {
  if (flowersLeft(order).length) return
  const tasks = openTasks(shop, order).filter(({ goodsId }) => !goodsId)
  drop(shop, tasks, order)
}

/** Nobody wants the order any more, so what has not been made of it yet need not be. */
export function cancelTasks(shop: ShopBooks, order: HeldOrder) {
  for (const task of openTasks(shop, order)) task.status = TaskStatus.cancelled
}
