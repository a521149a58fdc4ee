/*
 * Checks the home page for an owner, staff with fewer rights, a guest and a shop that only buys.
 * The sale is made by a request from inside the signed-in page, and the figures read before it are
 * the base for those expected after it. Checks that something is hidden follow a wait for
 * something visible, since they would pass on a page that has not loaded.
 */
import type { Page } from '@playwright/test'
import { expect, pause, signIn, test, top } from './fixtures'

const tab = (page: Page, name: string) => page.locator('nav.tabs').getByRole('button', { name }).click()
const figure = (page: Page, name: RegExp) => top(page).getByRole('button', { name }).locator('b')
const waiting = (page: Page) => top(page).getByRole('button', { name: /单待发货/ })

/** Sells two bundles for delivery, paid in cash, on another phone. */
const sell = (page: Page, productId: number, price: number) =>
  page.evaluate(
    async ([id, unitPrice]) => {
      // Both quantities say 2, and the bill below asks for twice the unit price: at 35 each it
      // comes to 70.
      const product = [{ productId: id, bigNum: 2, smallNum: 0, unitPrice, unitType: 0, num: 2, property: 1 }]
      const bill = { orderType: 2, hasPay: 1, payWay: 4, sendType: 0, modifyPrice: 2 * unitPrice! }
      // Runs in the page and takes the token from its storage, so the page must be signed in
      // first.
      const reply = await fetch('/api/order/create-order', {
        method: 'POST',
        headers: { token: localStorage.getItem('token')!, 'Content-Type': 'application/x-www-form-urlencoded' },
        body: new URLSearchParams({ ...bill, product: JSON.stringify(product) } as Record<string, any>),
      })
      // The reply can bear a refusal in its body, so the code is checked and the test stops here
      // and not at a puzzling figure later.
      if ((await reply.json()).code !== 1) throw new Error('not sold')
    },
    [productId, price],
  )

test('the day follows a sale, and what waits is shipped at one go', async ({ page, backend }) => {
  const [rose] = await backend.shop('shops/0/materials')
  await signIn(page)
  // The figures are read once below, without retrying, so the test first waits until the income is
  // no longer 0.
  await expect(figure(page, /^收入/)).not.toHaveText('0')
  await expect(waiting(page)).toBeVisible()
  const read = async () =>
    Promise.all(
      [figure(page, /^收入/), figure(page, /^订单/), waiting(page).locator('b')].map((one) => one.innerText()),
    )
  const [income, orders, toShip] = (await read()).map(Number) as [number, number, number]

  await sell(page, rose.id, rose.skPrice)
  // Leaves the shop tab and comes back without a reload; the figures must be fresh on return.
  await tab(page, '我的')
  await tab(page, '店铺')
  // Retries until the new sale is counted, which makes it sound to read all three figures once on
  // the next line.
  await expect(waiting(page)).toContainText(`${toShip + 1} 单`)
  // Compares as text: an income of 100 and a price of 35 must show as 170, with one more order and
  // one more to ship.
  expect(await read()).toEqual([income + 2 * rose.skPrice, orders + 1, toShip + 1].map(String))

  await page.getByRole('button', { name: '全部发货' }).click()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(page.getByText(`已发货${toShip + 1}单`)).toBeVisible()
  await expect(waiting(page)).toBeHidden()
  const kept = await backend.shop('shops/0/orders')
  expect(kept.at(-1)).toMatchObject({ status: 3, sendType: 0 })
})

test('staff without the right see no money, and still what is to be done', async ({ page }) => {
  await signIn(page, '/admin/home/workbench', '13800000002')
  // This has to come first, because the hidden checks after it would hold on an empty page too.
  await expect(page.getByText('客户生日')).toBeVisible()
  await expect(page.getByText('收入(元)')).toBeHidden()
  await expect(page.getByText('店铺总览')).toBeHidden()
  await expect(page.getByRole('button', { name: '开单', exact: true })).toBeVisible()
})

test('a guest is led to signing in, from any tile', async ({ page }) => {
  await page.goto('/')
  await top(page).getByRole('button', { name: '登录' }).click()
  await expect(page).toHaveURL(/home\/login/)
  await page.goBack()
  await tab(page, '应用')
  await pause(page)
  // Force skips the checks for a tile that is covered or still moving, so the click is made
  // regardless.
  await page.getByText('盘点').click({ force: true })
  await expect(page).toHaveURL(/home\/login/)
})

test('a shop that only buys: its suppliers, its own bar, and a warning to be taken to heart once', async ({ page }) => {
  await signIn(page, '/admin/home/workbench', '13800000003')
  const notice = page.locator('.van-dialog', { hasText: '您已有多家批发店可采购' })
  await expect(notice.locator('li')).toHaveCount(5)
  await notice.getByRole('button', { name: '知道了' }).click()
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await expect(notice).toBeHidden()

  await expect(page.getByRole('button', { name: '购买记录' }).last()).toBeVisible()
  await expect(page.getByRole('button', { name: '应用' })).toBeHidden()
  const cards = top(page).locator('article')
  await expect(cards).toHaveCount(6)
  await expect(cards.filter({ hasText: '城南绿植批发' })).toContainText('满20扎和500元9折')

  const stall = cards.filter({ hasText: '早市老周' })
  await stall.getByRole('button', { name: '更多功能' }).click()
  await page.getByRole('button', { name: /^删除/ }).click()
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await expect(cards).toHaveCount(5)
  await page.reload()
  // The reload shows that the deletion was stored. Waiting for the five cards also makes the next
  // check count, as the notice would be missing from a page still loading.
  await expect(cards).toHaveCount(5)
  await expect(notice).toBeHidden()
})
