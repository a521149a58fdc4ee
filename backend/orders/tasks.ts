import { newId, type HeldOrder, type ShopBooks } from '../shop'

/** Tells the workroom to make what was ordered. */
export function makeTask(shop: ShopBooks, order: HeldOrder, flowerNum = '') {
  const line = order.goodsInfoList[0] ?? order.itemInfoList[0]
  shop.tasks.push({
    id: newId(),
    sn: String(shop.tasks.length + 1),
    name: line?.name ?? '花束',
    catId: shop.goods.find(({ id }) => id === order.goodsInfoList[0]?.goodsId)?.classId ?? 0,
    cover: line?.smallCover ?? '',
    num: line?.num ?? 1,
    flowerNum,
    remark: order.remark,
    status: 0,
    orderId: order.id,
    addTime: order.addTime,
    finishStaffName: '',
  })
  order.hasWork = 1
}
