import { orderApi } from '../../src/api/order'
import { productApi } from '../../src/api/product'
import type { TrainingClass } from '../../src/records/training'
import { found } from '../lists'
import { on, refuse } from '../on'
import { createOrder } from '../orders/sale'
import { newId, stored } from '../shop'

const trainingClass = (id: number, name: string, tuition: string, target: string, summary: string): TrainingClass => ({
  id,
  name,
  tuition,
  target,
  cover: '/static/goods/bouquet-mixed.webp',
  summary,
  introduction: '',
  status: '01',
})

const classes = stored('trainingClasses', () => [
  trainingClass(1, '花艺零基础班', '1280.00', '想学插花的新手', '三天学会花束、瓶插和花材养护。'),
  trainingClass(2, '花店开店实战班', '3980.00', '准备开店或刚开店的花店老板', '选址、进货、定价、损耗，一周跟店实操。'),
])

interface Application {
  id: number
  classId: number
  customId: number
  name: string
  mobile: string
  orderId: number
}

const applications = stored('trainingApplications', (): Application[] => [])

on(productApi.getPxClassDataApi, (_, { shop }) => ({ list: classes(shop) }))
on(productApi.pxClassDetail, ({ id }, { shop }) => found(classes(shop), id, '培训班不存在'))

on(orderApi.createPxClassOrder, ({ classId, customId, name = '', mobile = '', payWay }, { shop, staff }) => {
  const { id, name: className, tuition } = found(classes(shop), classId, '培训班不存在')
  if (!name.trim()) refuse('请输入姓名')
  // Also the second try after a lost reply.
  if (applications(shop).some((row) => row.classId === id && row.mobile === mobile && row.name === name)) {
    refuse(`${name}已经报名了${className}`)
  }
  const bill = { zjGathering: 1, modifyPrice: tuition, hasPay: 1, payWay, sendType: 1, getGoods: 1, customId }
  const buyer = { bookName: name, bookMobile: mobile, remark: `培训班：${className}` }
  const order = createOrder(shop, staff, { ...bill, ...buyer })
  applications(shop).push({ id: newId(), classId: id, customId: order.customId, name, mobile, orderId: order.id })
})
