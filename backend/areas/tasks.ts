/*
 * Serves the making tasks of a shop: finding them, adding them by hand or from goods, making those
 * of an order, cancelling and printing. The handlers check the input and word the refusals, then
 * leave the change to the functions of the tasks module. Both ways of adding run inside once with
 * the requestId, so that a repeated request does not make the same task again.
 */
import { workApi } from '../../src/api/work'
import { isFulfillable, OrderStatus } from '../../src/records/order'
import { TaskStatus } from '../../src/records/task'
import { found, paged, period } from '../lists'
import { listOf, on, refuse, reply } from '../on'
import { once } from '../once'
import { findOrder } from '../orders/orders'
import { printSlip } from '../orders/receipt'
import { addTask, allTasks, cancelTask, makeTasks, taskDetail } from '../orders/tasks'
import { devices } from '../phone/devices'
import { storedPicture } from '../phone/uploads'
import type { ShopBooks } from '../shop'
import { findGoods, mustHave } from '../stock/stock'

const findTask = (shop: ShopBooks, id: unknown) => found(shop.tasks, id, '任务不存在')

const quantity = (value: unknown): number => {
  const text = String(value ?? '').trim()
  // Accepts 1 to 99999 in plain digits: "3" gives 3, while "1.5", "-1" and an empty value fail the
  // pattern, and "0" passes it but is falsy.
  return /^\d{1,5}$/.test(text) && Number(text) ? Number(text) : refuse('数量必须是大于0的整数')
}

on(workApi.getWorkList, ({ status = '-1', sn, thirdSn, ...query }, { shop }) => {
  const { has } = period(query)
  const rows = allTasks(shop)
    .map(({ task }) => task)
    .filter(
      (task) =>
        (Number(status) < 0 || task.status === Number(status)) &&
        has(task.addTime) &&
        (!sn || task.sn === sn.trim()) &&
        (!thirdSn || task.thirdSn?.includes(thirdSn.trim())),
    )
  return paged(rows, query)
})

on(workApi.fullInfo, ({ id }, { shop }) => taskDetail(shop, findTask(shop, id)))

on(workApi.addWork, ({ requestId, name = '', catId, cover, num, flowerNum = '', remark = '' }, caller) =>
  once(caller, requestId, () => {
    const { shop } = caller
    if (!name.trim()) refuse('请填写名称')
    const category = found(shop.categories, catId, '请选择分类')
    if (!cover) return refuse('请上传图片')
    // An empty flowerNum stays empty instead of being refused; anything else must be a valid
    // quantity, so "007" is kept as "7".
    const stems = flowerNum.trim() && String(quantity(flowerNum))
    addTask(shop, {
      name: name.trim(),
      catId: category.id,
      goodsId: 0,
      cover: storedPicture(cover).url,
      num: quantity(num),
      flowerNum: stems,
      remark,
    })
  }),
)

on(workApi.goodsCreateFn, ({ requestId, goods, remark = '' }, caller) => {
  function make() {
    const { shop } = caller
    const wanted = listOf<{ productId: unknown; num: unknown }>(goods)
    if (!wanted.length) refuse('请选择商品')
    // Checks the whole list against the goods before the first task is added.
    mustHave(shop.goods, wanted)
    for (const { productId, num } of wanted) {
      const { id: goodsId, name, classId: catId, cover, flowerNum } = findGoods(shop, productId)
      // A flowerNum of 0 is stored as empty text, the same as a number left out by hand.
      addTask(shop, { name, catId, goodsId, cover, num: quantity(num), flowerNum: String(flowerNum || ''), remark })
    }
  }
  return once(caller, requestId, make, (said) => `制作 ${said}`)
})

on(workApi.needWork, ({ id }, { shop }) => {
  const order = findOrder(shop, id)
  // An order that cannot be fulfilled although it is paid is waiting for its group, so payStatus
  // decides which refusal is given.
  if (!isFulfillable(order)) return refuse(order.payStatus === 1 ? '拼团未成功不能制作' : '订单还没有付款')
  if (order.status === OrderStatus.cancelled) return refuse('订单已取消')
  // Only 1 blocks: once all tasks of an order are cancelled, hasWork is 2 and they can be made
  // anew.
  if (order.hasWork === 1) return refuse('已经通知过制作')
  makeTasks(shop, order)
  return reply({ msg: '已通知制作' })
})

on(workApi.cancelWork, ({ id }, { shop }) => cancelTask(shop, findTask(shop, id)))

const stateText = { [TaskStatus.open]: '待完成', [TaskStatus.finished]: '已完成', [TaskStatus.cancelled]: '已取消' }

on(workApi.print, ({ id }, { shop }) => {
  const { info, item } = taskDetail(shop, findTask(shop, id))
  // Order number and remark take a line only when they are there, so the slip has no blank lines
  // for them.
  const lines = [
    `任务${info.sn} ${info.name} ×${info.num}`,
    ...(info.orderSn ? [`订单号 ${info.orderSn}`] : []),
    ...item.map(({ name, num, unitName }) => `${name} ${num}${unitName}`),
    ...(info.remark ? [`备注 ${info.remark}`] : []),
    [stateText[info.status as 0], info.finishStaffName].filter(Boolean).join(' '),
  ]
  // The missing printer shows only in the result of printSlip, so the refusal comes after the
  // attempt.
  if (printSlip(shop, lines, devices(shop).makePrintSn).hasNoPrint) return refuse('请先绑定操作台小票机')
  return reply({ msg: '已发送打印' })
})
