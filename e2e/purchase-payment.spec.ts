import type { Page } from '@playwright/test'
import { expect, pause, signIn, test, top } from './fixtures'

const press = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true }).last().click()
const answer = (page: Page, name = '确认') => page.getByRole('button', { name, exact: true }).last().click()
const payAtCashier = (page: Page) => page.frameLocator('iframe').getByRole('button', { name: '模拟付款' }).click()

interface Held {
  id: number
  ghsId: number
  payStatus: number
  payWay: number
}

/** An order that waits for its payment, at a supplier where the shop has so much. */
async function unpaid(backend: { shop: (place: string) => Promise<any>; put: Function }, balance: number) {
  const suppliers: { id: number; shopId: number }[] = await backend.shop('shops/0/suppliers')
  const at = suppliers.findIndex(({ shopId }) => shopId === 501)
  await backend.put(`shops/0/suppliers/${at}/balance`, balance)
  const held: Held[] = await backend.shop('shops/0/more/purchases')
  const order = held.findLast(({ payStatus, ghsId }) => !payStatus && ghsId === suppliers[at]!.id)!
  return {
    id: order.id,
    now: async (): Promise<Held> =>
      (await backend.shop('shops/0/more/purchases')).find((purchase: Held) => purchase.id === order.id),
    balance: () => backend.shop(`shops/0/suppliers/${at}/balance`),
  }
}

test('a short balance leads through a recharge to the paid order', async ({ page, backend }) => {
  const order = await unpaid(backend, 10)
  await signIn(page, `/pagesPurchase/wechatPay?id=${order.id}`)
  await press(page, '余额支付')
  await answer(page, '去充值')
  await expect(top(page).getByText('向批发店付款')).toBeVisible()
  await pause(page)
  await press(page, '微信支付')
  await expect(top(page).getByRole('status')).toHaveText('充值未完成')
  await payAtCashier(page)
  await expect(top(page).getByRole('status')).toHaveText('充值成功')
  await press(page, '返回订单')
  await expect(top(page).getByText('下单成功')).toBeVisible()
  expect(await order.now()).toMatchObject({ payStatus: 1, payWay: 2 })
  expect(await order.balance()).toBe(0)
})

test('an order is paid online once, and its page never offers it again', async ({ page, backend }) => {
  const order = await unpaid(backend, 0)
  // Of a recharge whose page is gone: it was meant for another order.
  await page.addInitScript(() => localStorage.setItem('wechatPayNeedRefresh', '1'))
  await signIn(page, `/pagesPurchase/wechatPay?id=${order.id}`)
  await press(page, '支付宝支付')
  await payAtCashier(page)
  await expect(top(page).getByText('下单成功')).toBeVisible()
  expect(await order.now()).toMatchObject({ payStatus: 1, payWay: 1 })
  await page.goto(`/#/pagesPurchase/wechatPay?id=${order.id}`)
  await expect(top(page).getByText('下单成功')).toBeVisible()
})
