/*
 * Checks that a payment made outside the page reaches an open app. The sale is posted straight to
 * the backend while nobody touches the page, and the tests then look for the request for the sound
 * or for the order in the list. Two tests wait for the answer to /ws/bind before they sell; the
 * last one holds that request back, so that the sale falls into the gap.
 */
import type { Page } from '@playwright/test'
import { type Backend, expect, logIn, signIn, test, top, typeLogin } from './fixtures'

/** A colleague sells a flower to somebody who pays in cash. */
async function sell(page: Page, backend: Backend, fields: object = {}) {
  // `fields` is spread last in the form, so a test can add to the bill or replace a part of it.
  const [rose] = await backend.shop('shops/0/materials')
  const line = { productId: rose.id, bigNum: 1, smallNum: 0, unitPrice: rose.skPrice, unitType: 0, num: 1, property: 1 }
  const bill = { orderType: 2, version: 3, fromType: 1, hasPay: 1, payWay: 4, sendType: 1, getGoods: 1 }
  const reply = await page.request.post('/api/order/create-order', {
    headers: await logIn(page),
    form: { ...bill, modifyPrice: rose.skPrice, product: JSON.stringify([line]), ...fields },
  })
  expect(await reply.json()).toMatchObject({ code: 1 })
}

test('a bill paid elsewhere is announced in the open app', async ({ page, backend }) => {
  // This wait starts before the sign-in, because one begun afterwards could miss an answer that
  // had already come.
  const bound = page.waitForResponse(/\/ws\/bind/)
  await signIn(page, '/admin/common/result')
  await bound
  const announced = page.waitForRequest(/\/audio\/money\.wav/)
  await sell(page, backend)
  await announced
})

test('whoever starts the app with an ended login and signs in hears of payments, too', async ({ page, backend }) => {
  // The script runs at every load of the page, so it leaves an existing token alone and does not
  // put 'ended' over that of the new login.
  await page.addInitScript(() => localStorage.getItem('token') || localStorage.setItem('token', 'ended'))
  await page.goto('/#/admin/home/order')
  const bound = page.waitForResponse(/\/ws\/bind/)
  await typeLogin(page)
  await bound
  const announced = page.waitForRequest(/\/audio\/money\.wav/)
  await sell(page, backend)
  await announced
  await expect(top(page).getByRole('article').first()).toBeVisible()
})

test('what is sold while the app still starts is shown without a touch', async ({ page, backend }) => {
  // The promise runs its function at once, so `bind` is the real resolver before the route can
  // need it.
  let bind = () => {}
  const sold = new Promise<void>((resolve) => (bind = resolve))
  await page.route(/\/ws\/bind/, (route) => sold.then(() => route.continue()))
  await signIn(page, '/admin/home/order')
  await expect(top(page).getByRole('article').first()).toBeVisible()
  await sell(page, backend, { remark: '刚刚卖出的' })
  await expect(top(page)).not.toContainText('刚刚卖出的')
  bind()
  await expect(top(page)).toContainText('刚刚卖出的')
})
