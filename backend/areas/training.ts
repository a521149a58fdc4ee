import { orderApi } from '../../src/api/order'
import { productApi } from '../../src/api/product'
import type { Enrolment } from '../../src/records/training'
import { found } from '../lists'
import { type Caller, on, refuse } from '../on'
import { once } from '../once'
import { createOrder } from '../orders/sale'
import { applications, trainingClasses } from '../people/training'
import { newId } from '../shop'

on(productApi.getPxClassDataApi, () => ({ list: trainingClasses() }))
on(productApi.pxClassDetail, ({ id }) => found(trainingClasses(), id, '培训班不存在'))

on(orderApi.createPxClassOrder, ({ requestId, ...form }, caller) => once(caller, requestId, () => enrol(form, caller)))

function enrol({ classId, customId, name = '', mobile = '', payWay }: Partial<Enrolment>, { shop, staff }: Caller) {
  const { id, name: className, tuition } = found(trainingClasses(), classId, '培训班不存在')
  if (!name.trim()) refuse('请输入姓名')
  if (applications(shop).some((row) => row.classId === id && row.mobile === mobile && row.name === name)) {
    refuse(`${name}已经报名了${className}`)
  }
  const bill = { zjGathering: 1, modifyPrice: tuition, hasPay: 1, payWay, sendType: 1, getGoods: 1, customId }
  const buyer = { bookName: name, bookMobile: mobile, remark: `培训班：${className}` }
  const order = createOrder(shop, staff, { ...bill, ...buyer })
  applications(shop).push({ id: newId(), classId: id, customId: order.customId, name, mobile, orderId: order.id })
}
