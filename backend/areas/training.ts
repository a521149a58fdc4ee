/*
 * Answers the app's calls about training classes and those who enrol in them. A class is a row of
 * the shop's books. An enrolment is a row of its own that points to an order, and the order holds
 * the time, the price and the payment. Whether somebody still comes is therefore read from the
 * order: the list of applicants and the check against enrolling twice both ask `isComing`. Adding
 * a class and enrolling go through `once` with the requestId, so that a repeated request has no
 * second effect.
 */
import { orderApi } from '../../src/api/order'
import { productApi } from '../../src/api/product'
import { pxApplyApi } from '../../src/api/px-apply'
import { isFullyRefunded, OrderStatus } from '../../src/records/order'
import type { Enrolment, TrainingClass } from '../../src/records/training'
import { moneyText } from '../../src/utils/money'
import { found } from '../lists'
import { type Caller, moneyOf, on, refuse } from '../on'
import { once, short } from '../once'
import { initials, nameMatches } from '../pinyin'
import { timeText } from '../time'
import { createOrder } from '../orders/sale'
import { applications, trainingClasses } from '../people/training'
import { pictureKey, storedPicture } from '../phone/uploads'
import { type HeldOrder, newId, type ShopBooks } from '../shop'

const findClass = (shop: ShopBooks, id: unknown) => found(trainingClasses(shop), id, '培训班不存在')

// Each row is copied before its cover becomes an address, so the stored row keeps the key.
on(productApi.getPxClassDataApi, (_, { shop }) => ({
  list: trainingClasses(shop).map((row) => ({ ...row, cover: storedPicture(row.cover).url })),
}))
on(productApi.pxClassDetail, ({ id }, { shop }) => findClass(shop, id))

type Sent = Partial<Record<keyof TrainingClass, string>>

/**
 * The first field that is missing or blank ends the call with its message, and so does a tuition
 * of zero. A tuition of '880' is kept as '880.00'. Status and introduction are not among the
 * results, so no form can change them.
 */
const readClass = ({ name, tuition, target, cover, summary }: Sent) => ({
  name: name?.trim() || refuse('请输入名称'),
  tuition: moneyText(moneyOf(tuition, '请输入正确的价格') || refuse('请输入正确的价格')),
  target: target?.trim() || refuse('请输入招生对象'),
  summary: summary?.trim() || refuse('请输入简介'),
  cover: cover ? pictureKey(cover) : refuse('请上传头像'),
})

on(productApi.pxClassAdd, ({ requestId, ...sent }, caller) =>
  once(caller, requestId, () => {
    trainingClasses(caller.shop).push({ id: newId(), introduction: '', status: '01', ...readClass(sent) })
  }),
)
// The form is read in full before anything is assigned: a refused one leaves the class as it was.
on(productApi.pxClassUpdate, ({ id, ...sent }, { shop }) => void Object.assign(findClass(shop, id), readClass(sent)))
// Who has paid for a place keeps the order.
on(productApi.pxClassDel, ({ id }, { shop }) => {
  const rows = trainingClasses(shop)
  // An unknown id has to be refused before the splice: `indexOf` would give -1, and that would
  // remove the last class.
  rows.splice(rows.indexOf(findClass(shop, id)), 1)
})

const day = 24 * 3600_000

/** Whose order was called off, or all of its money given back, doesn't come. */
const isComing = (order: HeldOrder | undefined): order is HeldOrder =>
  !!order && order.status !== OrderStatus.cancelled && !isFullyRefunded(order)

on(pxApplyApi.pxApplyList, ({ name = '' }, { shop }) => {
  const classes = new Map(trainingClasses(shop).map((row) => [row.id, row]))
  const orders = new Map(shop.orders.map((order) => [order.id, order]))
  const customers = new Map(shop.customers.map((customer) => [customer.id, customer]))
  // Times are compared as text below, which works as long as the text of a later time sorts after
  // that of an earlier one.
  const since = timeText(new Date(Date.now() - 7 * day))
  // An applicant is found by the name or its initials: 周小满 also by 'zxm'.
  const found = applications(shop).filter((row) => nameMatches({ name: row.name, py: initials(row.name) }, name))
  // New applications are pushed at the end, so the reversed list begins with the latest.
  return {
    list: found.toReversed().flatMap(({ name: applicant, classId, className = '', customId, orderId }) => {
      const order = orders.get(orderId)
      if (!isComing(order)) return []
      const { orderSn, addTime: applyTime, actPrice, payStatus } = order
      // A deleted class is no longer in the map. Its applicants are then shown without a cover,
      // under the class name kept when they enrolled.
      const given = classes.get(classId)
      return {
        customAvatar: customers.get(customId)?.smallAvatar ?? '',
        name: applicant,
        isNew: applyTime >= since ? 1 : 0,
        status: payStatus === 1 ? '2' : '1',
        classFullCover: given ? storedPicture(given.cover).url : '',
        className: given?.name ?? className,
        orderSn,
        applyTime,
        actPrice,
      }
    }),
  }
})

on(orderApi.createPxClassOrder, ({ requestId, ...form }, caller) =>
  once(
    caller,
    requestId,
    () => enrol(form, caller),
    (said) => `报名 ${said} ${short(findClass(caller.shop, form.classId).name)}`,
  ),
)

function enrol({ classId, customId, name = '', mobile = '', payWay }: Partial<Enrolment>, { shop, staff }: Caller) {
  const { id, name: className, tuition } = findClass(shop, classId)
  if (!name.trim()) refuse('请输入姓名')
  // Class, mobile and name must all agree, so two people can enrol with one phone number.
  const before = applications(shop).filter((row) => row.classId === id && row.mobile === mobile && row.name === name)
  if (before.some((row) => isComing(shop.orders.find((order) => order.id === row.orderId)))) {
    refuse(`${name}已经报名了${className}`)
  }
  // The price comes from the class, not from the form.
  const bill = { zjGathering: 1, modifyPrice: tuition, hasPay: 1, payWay, sendType: 1, getGoods: 1, customId }
  const buyer = { bookName: name, bookMobile: mobile, remark: `培训班：${className}` }
  // The order comes first, because the application needs its id and customer. If the order is
  // refused, no application is left without one.
  const order = createOrder(shop, staff, { ...bill, ...buyer })
  applications(shop).push({
    id: newId(),
    classId: id,
    className,
    customId: order.customId,
    name,
    mobile,
    orderId: order.id,
  })
}
