import type { Page } from '@playwright/test'
import { cut, expect, signIn, test, top } from './fixtures'

const tap = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true }).click()
/** Answers the dialog that is open. */
const answer = (page: Page, name = '确认') =>
  page.locator('.van-dialog:visible').getByRole('button', { name, exact: true }).click()

test('an order is refunded once, though the answer got lost, and the customer gets a voucher', async ({
  page,
  backend,
}) => {
  const orders: any[] = await backend.shop('shops/0/orders')
  const customers: any[] = await backend.shop('shops/0/customers')
  const order = orders.findLast(
    ({ status, payWay, customId, itemInfoList, refundLog, orderPrice }) =>
      status === 4 &&
      payWay === 4 &&
      customId !== customers[0].id &&
      itemInfoList.length &&
      !refundLog &&
      orderPrice > 30,
  )
  await signIn(page, `/admin/order/detail?id=${order.id}`)
  await tap(page, '发起售后')
  await top(page).getByPlaceholder('0').first().fill('1')
  await top(page).getByLabel('退款金额').fill('20')
  const refund = async () => {
    await tap(page, '退款')
    await answer(page, '确认退款')
  }
  await cut(page, 'refund/create-order', refund)
  await refund()
  await expect(top(page).getByText('请选择资金退还方式')).toBeVisible()
  expect((await backend.shop('shops/0/orders')).find(({ id }: any) => id === order.id).actPrice).toBeCloseTo(
    order.orderPrice - 20,
  )

  await tap(page, '不转账，返充到客户余额')
  await answer(page)
  await expect(top(page).getByAltText('退款凭证')).toBeVisible()
  await page.reload()
  await expect(top(page).getByAltText('退款凭证')).toBeVisible()
  await expect(top(page).getByRole('button', { name: '已线下转账' })).toHaveCount(0)
})

test('debts are settled together and found again as a bill', async ({ page, backend }) => {
  const customers: any[] = await backend.shop('shops/0/customers')
  const hotel = customers[2]
  await signIn(page, `/admin/order/debtList?id=${hotel.id}`)
  await top(page).getByRole('checkbox').first().click()
  await top(page).getByText('全选').click()
  await tap(page, '结清账单')
  await answer(page)
  await page.getByRole('button', { name: '银行卡' }).click()
  await expect(page.getByText('已结清')).toBeVisible()
  expect((await backend.shop('shops/0/customers'))[2].debtAmount).toBe(0)

  await page.goto(`/#/admin/settle/list?customId=${hotel.id}`)
  await top(page).getByText('已结清').first().click()
  await expect(top(page).getByText('银行卡（线下付款）')).toBeVisible()
})

test('whoever leaves before the refund is answered stays where they are', async ({ page, backend }) => {
  const orders: any[] = await backend.shop('shops/0/orders')
  const { id } = orders.findLast(({ status, payWay, orderPrice }) => status === 4 && payWay === 4 && orderPrice > 30)
  await signIn(page, `/admin/order/detail?id=${id}`)
  await tap(page, '发起售后')
  await top(page).getByText('只退款').click()
  await top(page).getByLabel('退款金额').fill('20')
  let reply = () => {}
  await page.route('**/refund/create-order', async (route) => {
    await new Promise<void>((resolve) => (reply = resolve))
    await route.continue()
  })
  const sent = page.waitForRequest('**/refund/create-order')
  await tap(page, '退款')
  await answer(page, '确认退款')
  await sent
  await page.goBack()
  await expect(top(page).getByRole('button', { name: '发起售后' })).toBeVisible()
  reply()
  await expect(page.getByText('退款成功')).toBeVisible()
  await expect(page).toHaveURL(/order\/detail/)
})
