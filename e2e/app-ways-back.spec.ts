/*
 * Follows the way back where the browser's own history is of no help: after a restart of the app,
 * after more pages than it remembers, and after a change of login through a link. Pages are opened
 * by setting the hash, and the number of `.page` elements shows how deep the stack is.
 */
import { expect, pause, signIn, test, top } from './fixtures'

const title = (page: Parameters<typeof top>[0]) => top(page).getByRole('heading').first()

test('after the app has started anew, back leads to the page before', async ({ page }) => {
  await signIn(page, '/admin/home/me')
  await top(page).getByText('切换门店').click()
  await top(page).getByRole('button', { name: '切换' }).last().click()
  await expect(page).toHaveURL(/admin\/home\/workbench/)
  await expect(top(page)).toContainText('滨江店')
  await pause(page)
  await top(page).getByText('开单', { exact: true }).first().click()
  await expect(page).toHaveURL(/selectCustom/)
  await page.goBack()
  await expect(page).toHaveURL(/admin\/home\/workbench/)
  await expect(top(page)).toContainText('滨江店')
})

test('more pages deep than the browser remembers, each way back still leads home', async ({ page }) => {
  await signIn(page, '/admin/home/me')
  await expect(top(page)).toContainText('林晓')
  for (let depth = 0; depth < 60; depth++) {
    // Even depths open register and odd ones privacy, and `n` makes each address a new one. Sixty
    // steps are more than the 50 entries that Chromium keeps.
    await page.evaluate(
      (path) => (location.hash = path),
      `/admin/home/${depth % 2 ? 'privacy' : 'register'}?n=${depth}`,
    )
    // The first page and the one of depth 0 make two, hence depth + 2. Waiting for it in each
    // round keeps a step from overtaking the one before.
    await expect(page.locator('.page')).toHaveCount(depth + 2)
  }
  const back = () => top(page).getByRole('button', { name: '返回' }).click()
  for (let depth = 59; depth > 0; depth--) {
    await back()
    await expect(page.locator('.page')).toHaveCount(depth + 1)
    // The page now on top is that of depth - 1. Leaving 59 uncovers 58, which is even and so the
    // register page, titled 服务协议.
    await expect(title(page)).toHaveText(depth % 2 ? '服务协议' : '隐私政策')
  }
  await back()
  await expect(top(page)).toContainText('林晓')

  for (let depth = 0; depth < 60; depth++) {
    await page.evaluate(
      (path) => (location.hash = path),
      `/admin/home/${depth % 2 ? 'privacy' : 'register'}?n=${depth}`,
    )
    await expect(page.locator('.page')).toHaveCount(depth + 2)
  }
  await page.evaluate(() => (location.hash = '/admin/home/order'))
  await expect(page.getByRole('navigation').getByText('订单')).toBeVisible()
  await page.reload()
  await expect(top(page).getByRole('article').first()).toBeVisible()
})

test('a link with another login shows that shop alone, and the login leaves the address', async ({ page }) => {
  await signIn(page, '/admin/billing/index2')
  const flowers = top(page).getByRole('button', { name: '玫瑰', exact: true })
  await expect(flowers).toBeVisible()
  const form = { mobile: '13800000004', password: 'petalyst' }
  // The second login is fetched by a request of its own, so until the link is opened the page
  // still works with the first one.
  const { data } = await (await page.request.post('/api/auth/app-login', { form })).json()
  await page.evaluate((token) => (location.hash = `/admin/home/me?token=${token}`), data.token)
  await expect(top(page)).toContainText(data.admin.name)
  await expect(page).toHaveURL(/admin\/home\/me$/)

  // The handler neither answers nor aborts, so the menu stays on its way. Flowers seen now could
  // only be left over from the shop before.
  await page.route('**/item-class/get-menu*', () => undefined)
  await page.goto('/#/admin/billing/index2')
  await expect(top(page).getByText('加载中')).toBeVisible()
  await expect(flowers).toHaveCount(0)
})
