/*
 * Drives the income and recharge reports in a real browser and takes the text on the page as the
 * witness. A sum is read, something happens to it from outside (another day, a failed call,
 * midnight, an order by a colleague), and the new text or the next request is compared with what
 * was there. Waits for a request or response are set up before the step that causes them, because
 * Playwright does not report traffic that has already passed.
 */
import { expect, logIn, pause, signIn, test, top } from './fixtures'

test('a figure of the workbench leads to the same sum by channel, and old figures go with their days', async ({
  page,
}) => {
  await signIn(page, '/admin/stat/kdIncome')
  const sum = top(page).getByText(/^合计 ¥/)
  const today = await sum.innerText()
  await top(page).getByText('明细').first().click()
  await expect(page.getByRole('dialog').getByText('笔').first()).toBeVisible()
  await page.getByRole('button', { name: '确定' }).click()

  // A line that is down says so, and shows nothing of other days.
  await page.route('**/stat-kd/profile*', (route) => route.abort())
  await top(page).getByText('今天').click()
  await page.getByRole('button', { name: '昨天' }).click()
  await expect(top(page).getByText('加载失败，点击重试')).toBeVisible()
  await expect(sum).toHaveCount(0)
  await page.unroute('**/stat-kd/profile*')
  // Nobody taps the retry text: once the route is lifted, the sum has to come back by itself.
  await expect(sum).toBeVisible()
  expect(await sum.innerText()).not.toBe(today)
})

test('a figure of the recharges opens the records behind it', async ({ page }) => {
  await signIn(page, '/admin/stat/rechargeStat')
  await pause(page)
  await top(page).getByText('今天').click()
  await page.getByRole('button', { name: '全部' }).click()
  await top(page)
    .getByRole('button', { name: /^减少金额/ })
    .click()
  await expect(top(page).getByText('已退款').first()).toBeVisible()
  await expect(top(page).getByText('全部').first()).toBeVisible()
})

test('a report that lies open over midnight asks for the new day', async ({ page }) => {
  // The clock is replaced before the page loads, so that the timers the report sets on opening
  // follow the jump.
  await page.clock.install()
  await signIn(page, '/admin/stat/kdIncome')
  await expect(top(page).getByText(/^合计 ¥/)).toBeVisible()
  const asked = page.waitForRequest('**/stat-kd/profile*')
  await page.clock.fastForward('24:00:00')
  await asked
})

test('a report that lies open follows what a colleague sells', async ({ page }) => {
  const bound = page.waitForResponse('**/ws/bind*')
  await signIn(page, '/admin/stat/kdIncome')
  const sum = top(page).getByText(/^合计 ¥/)
  const before = Number((await sum.innerText()).split('¥')[1])
  await bound

  const form = { zjGathering: 1, lsGoodsPrice: 8.5, modifyPrice: 8.5, hasPay: 1, payWay: 4, sendType: 1, getGoods: 1 }
  await page.request.post('/api/order/create-order', { form, headers: await logIn(page) })
  // Counting in cents keeps binary fractions out of the expected text: 12.3 before gives 1230 +
  // 850 = 2080, so ¥20.8.
  await expect(sum).toHaveText(`合计 ¥${Math.round(100 * before + 850) / 100}`)
})
