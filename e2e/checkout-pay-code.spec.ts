/*
 * Collects bills by pay code and checks that the page and the stored order agree on whether they
 * are paid. `openBill` creates the order through the API and opens its payment page, and `scan`
 * enters a code there. The tests then break the usual course by leaving, reloading, withholding an
 * answer or letting another request settle the bill.
 */
import type { Page } from '@playwright/test'
import { type Backend, enterCode, expect, logIn, signIn, test, top } from './fixtures'

/** Opens the page that collects a bill of ¥88.5 by pay code; gives the order's number. */
async function openBill(page: Page, backend: Backend): Promise<number> {
  await signIn(page)
  // The API wants the token in a header, and the page keeps it in its local storage. So `signIn`
  // has to come first.
  const token = await page.evaluate(() => localStorage.getItem('token'))
  const form = { zjGathering: 1, lsGoodsPrice: 88.5, modifyPrice: 88.5, hasPay: 0, sendType: 1, getGoods: 1 }
  const reply = await page.request.post(`${backend.url}/api/order/create-order`, { form, headers: { token: token! } })
  const { id, actPrice } = (await reply.json()).data
  await page.goto(`/#/admin/billing/toPay?orderId=${id}&actPrice=${actPrice}`)
  // The caller gets the page when it is ready for a code, so `scan` can follow directly.
  await expect(top(page)).toContainText('请扫描顾客的付款码')
  return id
}

/**
 * In these tests the backend pays at once for 1001, refuses 1002 for lack of balance, and lets
 * 1003 wait for the customer.
 */
async function scan(page: Page, code: string) {
  await top(page).getByRole('button', { name: '扫码收款' }).click()
  await enterCode(page, code)
}

const orderOf = async (backend: Backend, id: number) =>
  (await backend.shop('shops/0/orders')).find((order: { id: number }) => order.id === id)

test('a refused pay code, then one that pays', async ({ page, backend }) => {
  const id = await openBill(page, backend)
  await scan(page, '1002')
  await expect(page.getByText('顾客余额不足，请换一种方式支付')).toBeVisible()
  // The refusal must leave the bill open, so that another code can be tried on the same order.
  await scan(page, '1001')
  await expect(page.getByText('付款成功')).toBeVisible()
  await expect(top(page)).toContainText('开单成功')
  expect(await orderOf(backend, id)).toMatchObject({ status: 4, payStatus: 1, actPrice: 88.5 })
})

test('a payment that the customer confirms later is found', async ({ page, backend }) => {
  const id = await openBill(page, backend)
  await scan(page, '1003')
  await expect(page.getByText('等待顾客确认支付')).toBeVisible()
  // Nothing is tapped after the scan. The page has to find out by itself that the customer has
  // confirmed.
  await expect(top(page)).toContainText('开单成功')
  expect(await orderOf(backend, id)).toMatchObject({ payStatus: 1 })
})

test('leaving with a payment under way, or losing its answer, charges nobody twice', async ({ page, backend }) => {
  const id = await openBill(page, backend)
  // The address carries the order's number and amount, which is enough to return to this very
  // bill.
  const waiting = page.url()
  await scan(page, '1003')
  await expect(page.getByText('等待顾客确认支付')).toBeVisible()
  await top(page).getByRole('button', { name: '返回', exact: true }).last().click()
  await expect(page).toHaveURL(/workbench/)
  await page.goto(waiting)
  await expect(top(page)).toContainText('开单成功')
  expect(await orderOf(backend, id)).toMatchObject({ payStatus: 1 })

  await openBill(page, backend)
  let charges = 0
  await page.route('**/order/code-pay?*', async (route) => {
    // The charge reaches the backend, but the route gives the page no answer, so the request hangs
    // until the reload.
    await route.fetch()
    charges += 1
  })
  await scan(page, '1001')
  await expect.poll(() => charges).toBe(1)
  await page.reload()
  await expect(top(page)).toContainText('开单成功')
  // The route still counts after the reload, so a second charge would have made this 2.
  expect(charges).toBe(1)
})

test('a bill that a colleague cancels, or collects, waits for no pay code any more', async ({ page, backend }) => {
  const headers = await logIn(page)
  const call = (path: string, id: number) =>
    page.request.get(`/api/order/${path}`, { params: { id, authCode: '1001' }, headers })

  // Listens before the bill is opened. The cancellation may be sent only after this answer, or the
  // page could miss the news.
  const listens = page.waitForResponse('**/ws/bind*')
  const cancelled = await openBill(page, backend)
  await listens
  // Goes past the page, as a colleague's phone would, so the page learns of it from the backend
  // alone.
  await call('cancel', cancelled)
  await expect(top(page)).toContainText('订单已取消')
  await expect(top(page).getByRole('button', { name: '扫码收款' })).toBeDisabled()

  const paid = await openBill(page, backend)
  await call('code-pay', paid)
  await expect(top(page)).toContainText('开单成功')
})
