// @vitest-environment node
import { expect, it, vi } from 'vitest'
import { orderApi } from '../../src/api/order'
import { goodsApi } from '../../src/api/goods'
import { statApi } from '../../src/api/stat'
import { workApi } from '../../src/api/work'
import { refundByShop } from '../orders/afterSale'
import { refundOrder } from '../orders/refund'
import { callRunner, runnerReports } from '../orders/runners'
import { devices } from '../phone/devices'
import { counterBill, openCounter, orderOf, owner, sell, shop } from '../orders/testCounter'
import { allTasks } from '../orders/tasks'
import { at } from '../time'
import './tasks'
import './taskStats'
import './useCases'

// Runs once, before the tests, which all share this shop. They therefore look up tasks by their
// own order or compare with an earlier count.
openCounter()

const bouquets = () => shop.goods.filter(({ stockSet, priceType, status }) => !stockSet && priceType && status)
/**
 * Orders the first bouquet once and the second twice, so that num tells their tasks apart.
 * Whatever a test passes in own comes last and overrides the defaults.
 */
const bill = (own = {}) => ({
  orderType: 1,
  hasPay: 1,
  payWay: 4,
  sendType: 1,
  needWork: 1,
  remark: '粉色包装',
  goodsInfo: JSON.stringify(
    bouquets()
      .slice(0, 2)
      .map(({ id }, index) => ({ goodsId: id, goodsNum: index + 1 })),
  ),
  ...own,
})
/**
 * The default of -1 asks for tasks in every state.
 */
const tasksOf = async (status = -1) => (await owner(workApi.getWorkList, { status })).data.list
const tasksFor = async (id: number) => (await tasksOf()).filter(({ orderSn }) => orderSn === orderOf(id).orderSn)

it('makes a task of each bouquet, which ends when the order leaves the shop', async () => {
  const { id } = await sell(bill())
  // The list is newest first, so the task of the second bouquet comes ahead of the first.
  const [second, first] = await tasksFor(id)
  expect(first).toMatchObject({ name: bouquets()[0]!.name, num: 1, status: 0, remark: '粉色包装', fromType: 1 })
  expect(second).toMatchObject({ name: bouquets()[1]!.name, num: 2 })
  // The remark is changed after the tasks were made, and the list has to show the new text, so a
  // task must not keep the old one.
  orderOf(id).remark = '换成白色包装'
  expect(await tasksFor(id)).toMatchObject([1, 2].map(() => ({ remark: '换成白色包装' })))

  // Fetching the order finishes both tasks in the name of the staff member, after which they can
  // no longer be cancelled.
  await owner(orderApi.fetchOrder, { id })
  const finishStaffName = shop.staff[0]!.name
  expect(await tasksFor(id)).toMatchObject([1, 2].map(() => ({ status: 1, finishStaffName })))
  expect(await owner(workApi.cancelWork, { id: first!.id })).toMatchObject({ code: 0, msg: '任务已完成，不能取消' })
})

it('can be told anew once all tasks of an order are cancelled', async () => {
  const { id } = await sell(bill())
  const [second, first] = await tasksFor(id)
  await owner(workApi.cancelWork, { id: first!.id })
  // One open task is enough to keep hasWork at 1. Only cancelling the last one sets it to 2, which
  // lets needWork through again.
  expect(orderOf(id).hasWork).toBe(1)
  await owner(workApi.cancelWork, { id: second!.id })
  expect(orderOf(id).hasWork).toBe(2)
  expect(await owner(workApi.needWork, { id })).toMatchObject({ code: 1 })
  // The cancelled pair stays in the list behind the two new tasks.
  expect((await tasksFor(id)).map(({ status }) => status)).toEqual([0, 0, 2, 2])
})

it('keeps the bouquet of a customer who waits for it open until the end of the day', async () => {
  const { id } = await sell(bill({ getGoods: 1 }))
  expect(orderOf(id).status).toBe(4)
  expect((await tasksFor(id)).map(({ status }) => status)).toEqual([0, 0])
  const tomorrow = new Date(Date.now() + 24 * 3600_000)
  // No timer is involved: reading allTasks with the clock set a day ahead is enough to find both
  // tasks finished.
  const later = at(tomorrow, () => allTasks(shop).filter(({ order }) => order?.id === id))
  expect(later.map(({ task }) => task.status)).toEqual([1, 1])
})

it('ends with the runner who picks the order up, and with a refund of all of it', async () => {
  const [carried, refunded] = [await sell(bill({ sendType: 2 })), await sell(bill({ getGoods: 1 }))]
  const order = orderOf(carried.id)
  order.sendType = 3
  callRunner(shop, order, { en_name: 'dada', name: '', price: 900, distance: 2000 }, { staffName: '小美' })
  // The report of 30000 leaves the task open, and the one of 50000 finishes it under the name of
  // whoever called the runner.
  runnerReports(shop, order, 30000)
  expect((await tasksFor(carried.id))[0]!.status).toBe(0)
  runnerReports(shop, order, 50000)
  expect((await tasksFor(carried.id))[0]).toMatchObject({ status: 1, finishStaffName: '小美' })

  const { id, orderPrice } = orderOf(refunded.id)
  // The amount is the whole price of the order, which is why both tasks end as cancelled, not
  // finished.
  refundOrder(shop, orderOf(id), { amount: orderPrice, sameDay: true, refundId: 1, staffName: '' })
  expect((await tasksFor(id)).map(({ status }) => status)).toEqual([2, 2])
})

it('makes no bouquet that has been given back', async () => {
  const { id } = await sell(bill())
  // The second bouquet was ordered twice, so it can be given back in two steps.
  const [{ id: productId }] = bouquets().slice(1)
  const product = JSON.stringify([{ productId, property: 0, num: 1, unitPrice: 1 }])
  const states = []
  for (let time = 0; time < 2; time++) {
    refundByShop(shop, { id, product, price: 1, refundType: 1 }, '')
    const [second, first] = await tasksFor(id)
    states.push([second!.num, second!.status, first!.status])
  }
  // The first return lowers the task from 2 to 1 and leaves it open. The second cancels it, with
  // num staying at 1. The task of the other bouquet is untouched both times.
  expect(states).toEqual([
    [1, 0, 0],
    [1, 2, 0],
  ])
})

it('binds only the flowers that have not been given back', async () => {
  const { id } = await sell({ ...counterBill({ getGoods: 0 }), needWork: 1 })
  const [task] = await tasksFor(id)
  // Reads the state of the task and the quantity of its first flower afresh on each call.
  const left = async () => {
    const { info, item } = (await owner(workApi.fullInfo, { id: task!.id })).data
    return [info.status, item[0]?.num]
  }
  const { itemId: productId, unitPrice } = orderOf(id).itemInfoList[0]!
  const product = JSON.stringify([{ productId, property: 1, unitType: 0, num: 1, unitPrice }])
  const giveBack = () => refundByShop(shop, { id, product, price: 1, refundType: 1 }, '')
  expect(await left()).toEqual([0, 40])
  giveBack()
  // Giving back one unit takes 20 off the 40 flowers to bind.
  expect(await left()).toEqual([0, 20])
  giveBack()
  // Once all is given back only the state matters, so the quantity is not compared.
  expect((await left())[0]).toBe(2)
})

it('prints at the operation desk, once it has a printer', async () => {
  // Takes a finished task from the shared shop instead of making one, so there must already be
  // one.
  const [task] = await tasksOf(1)
  const printed = () => owner(workApi.print, { id: task!.id })
  expect(await printed()).toMatchObject({ code: 0, msg: '请先绑定操作台小票机' })
  devices(shop).makePrintSn = '77'
  // The slip ends up in console.log here, so the spy both silences it and catches the text.
  const log = vi.spyOn(console, 'log').mockReturnValue()
  expect(await printed()).toMatchObject({ code: 1, msg: '已发送打印' })
  expect(log.mock.lastCall![0]).toContain(task!.name)
})

it('makes what was picked without an order once, and nothing of a wrong quantity', async () => {
  const { id: productId, name } = bouquets()[0]!
  const goods = JSON.stringify([{ productId, num: '3' }])
  const before = shop.tasks.length
  // Both calls carry the same requestId, so the second must not add a task.
  for (let time = 0; time < 2; time++) await owner(workApi.goodsCreateFn, { goods, remark: '', requestId: 'a' })
  expect(shop.tasks).toHaveLength(before + 1)
  const [task] = await tasksOf(0)
  expect(task).toMatchObject({ name, num: 3 })
  expect(task!.orderSn).toBeUndefined()
  // Zero, nothing, a fraction and a negative number are each refused.
  for (const num of ['0', '', '1.5', '-1']) {
    const wrong = JSON.stringify([{ productId, num }])
    expect(await owner(workApi.goodsCreateFn, { goods: wrong })).toMatchObject({ code: 0 })
  }
})

it('counts by category what the list shows, without cancelled tasks', async () => {
  const { id } = await sell(bill())
  const [second, first] = await tasksFor(id)
  const category = async () =>
    (await owner(statApi.getStatWorkCat, { searchTime: 'today' })).data.list.find(
      ({ catId }) => catId === second!.catId,
    )!
  // Other tests have left tasks in this category, so only the difference is checked: one task
  // fewer, and two bouquets fewer because the second task has num 2.
  const before = await category()
  await owner(workApi.cancelWork, { id: second!.id })
  const after = await category()
  expect([before.workNum - after.workNum, before.num - after.num]).toEqual([1, 2])

  const { item } = (await owner(workApi.fullInfo, { id: first!.id })).data
  expect(item.length).toBeGreaterThan(1)
  const { list } = (await owner(statApi.getStatWorkCatItem, { searchTime: 'today', catId: first!.catId })).data
  const used = list.find(({ itemName }) => itemName === item[0]!.name)!
  // Other tasks of the category may use the same flower, so its total can be higher than what this
  // task needs.
  expect(used.num).toBeGreaterThanOrEqual(item[0]!.num)
})

it.each([
  [{ searchTime: 'custom', startTime: '2026-03-08', endTime: '2026-03-08' }, '202603-08'],
  [{ searchTime: 'byMonth', startTime: '2026-03' }, '202603-01~03-31'],
])('names the period %o', async (query, time) => {
  // Moves a single task into March 2026. The workNum of 1 shows that the others fall outside both
  // periods.
  shop.tasks[0]!.addTime = '2026-03-08 12:00:00'
  expect((await owner(statApi.getStatWorkCat, query)).data.list).toMatchObject([{ time, workNum: 1 }])
})

it('takes a deleted scene off the goods that had it', async () => {
  // A useCaseId of 0 creates a scene. Its inTurn is sent as text and has to come back as a number.
  await owner(goodsApi.useCaseAdd, { useCaseId: 0, useCaseName: '乔迁', inTurn: '999', status: 1 })
  const [scene] = (await owner(goodsApi.useCaseList)).data
  expect(scene).toMatchObject({ useCaseName: '乔迁', inTurn: 999 })
  const goods = shop.goods[0]!
  goods.useCaseIdList = [1, scene!.id]
  await owner(goodsApi.useCaseDelete, { useCaseId: scene!.id })
  // Only the id of the deleted scene goes; the other one stays on the goods.
  expect(goods.useCaseIdList).toEqual([1])
})
