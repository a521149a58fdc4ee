/*
 * Lets a customer top up their own balance without signing in. The page collects a mobile number
 * and an amount and sends them to rechargeTest, which finds the customer and answers with a
 * payment address. The balance is untouched until the payment reports back to the onPaid handler,
 * which books the recharge.
 */
import { cashierApi } from '../../src/api/cashier'
import { PayWay } from '../../src/records/order'
import { checkMobile } from '../../src/utils/check'
import { app } from '../app'
import { findCustomer } from '../money/ledger'
import { rechargeSetting } from '../money/rechargeGifts'
import { recharge } from '../money/recharges'
import { moneyOf, onOpen, refuse } from '../on'
import { shopById } from '../shop'
import { testPage } from '../testPage'
import { askPayment, onPaid } from './cashier'
import { shopTitle } from './shop'

/** Where the shop's recharge code leads. Customers have a program of their own for it, which this page plays through. */
app.get('/test-recharge/:id', (c) => {
  const shop = shopById(Number(c.req.param('id')))
  if (!shop) return c.notFound()
  // The field names must match what rechargeTest reads, as the form is sent to its path.
  return c.html(
    testPage({
      title: `${shopTitle(shop)}充值`,
      note: '演示环境，不会真的扣款',
      subject: rechargeSetting(shop).rechargeRemark,
      fields: [
        { name: 'mobile', label: '手机号' },
        { name: 'amount', label: '充值金额' },
      ],
      button: '去付款',
      done: '去付款',
      isDone: false,
      path: cashierApi.rechargeTest.path,
    }),
  )
})

onOpen(cashierApi.rechargeTest, ({ id, mobile, amount: typed }, { origin }) => {
  const shop = shopById(Number(id)) ?? refuse('门店不存在')
  if (!checkMobile(mobile)) refuse('请输入正确手机号')
  // Deleted customers are passed over, so their number is answered like an unknown one.
  const customer = shop.customers.find((one) => one.mobile === mobile && !one.delStatus)
  const { id: recordId } = customer ?? refuse('您还不是本店客户，请先到店登记')
  // An amount of 0 is refused too, since it is falsy.
  const amount = moneyOf(typed) || refuse('请输入充值金额')
  // The kind must equal the name given to onPaid below, and recordId carries the customer through
  // the payment.
  const { payUrl } = askPayment(
    { shop, origin },
    { kind: 'customerRecharge', recordId, title: `${shopTitle(shop)}充值`, amount },
  )
  return { payUrl }
})

// No staff member took this money, so staffName is empty.
onPaid('customerRecharge', (shop, { recordId, amount }) =>
  recharge(shop, findCustomer(shop, recordId), { amount, payWay: PayWay.wechat, online: true, staffName: '' }),
)
