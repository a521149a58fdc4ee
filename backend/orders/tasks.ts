import { newId, type HeldOrder, type ShopBooks, type Task } from '../shop'
import { nowText } from '../time'

/** Tells the workroom to make something. */
export function addTask(shop: ShopBooks, task: Pick<Task, 'name' | 'catId' | 'cover' | 'num'> & Partial<Task>) {
  const given: Task = {
    id: newId(),
    sn: String(shop.tasks.length + 1),
    flowerNum: '',
    remark: '',
    status: 0,
    orderId: 0,
    addTime: nowText(),
    finishStaffName: '',
    ...task,
  }
  shop.tasks.push(given)
}

/** Tells the workroom to make what was ordered. */
export function makeTask(shop: ShopBooks, order: HeldOrder, flowerNum = '') {
  const line = order.goodsInfoList[0] ?? order.itemInfoList[0]
  addTask(shop, {
    name: line?.name ?? '花束',
    catId: shop.goods.find(({ id }) => id === order.goodsInfoList[0]?.goodsId)?.classId ?? 0,
    cover: line?.smallCover ?? '',
    num: line?.num ?? 1,
    flowerNum,
    remark: order.remark,
    orderId: order.id,
    addTime: order.addTime,
  })
  order.hasWork = 1
}
