/*
 * Checks the pages on which orders are shipped, handed over and set up for delivery. Expected
 * counts are worked out from figures read at the start, and order numbers are noted before a tap
 * because the locators look again at each use and may then find another card. Several tests change
 * the backend behind the open page or hold and drop answers, to see that an outdated or unread
 * state does no harm.
 */
import type { Page } from '@playwright/test'
import { expect, logIn, signIn, test, top } from './fixtures'

/**
 * The button's text goes on after the name with a count, so the pattern is tied to the start only.
 * The name goes into it unescaped and must hold no pattern signs.
 */
const tab = (page: Page, name: string) => top(page).getByRole('button', { name: new RegExp(`^${name}`) })
/**
 * Drops all but the digits, so a tab with 12 in it gives 12 and one without a figure gives 0. It
 * reads once without retrying, so the figure must have loaded before.
 */
const count = async (page: Page, name: string) => Number((await tab(page, name).innerText()).replace(/\D/g, ''))
const confirm = (page: Page) => page.getByRole('button', { name: '确认', exact: true }).click()

test('orders leave the shop: one from its card, two from the list, and the counts follow', async ({
  page,
  backend,
}) => {
  await signIn(page, '/admin/home/order')
  // Waits for a figure other than zero, as count would otherwise take an unfinished page for 0.
  await expect(tab(page, '待发货')).toHaveText(/[1-9]/)
  const waiting = await count(page, '待发货')
  const sending = await count(page, '配送中')

  await tab(page, '待发货').click()
  const cards = top(page).getByRole('article')
  await expect(cards).toHaveCount(waiting)
  const ready = cards.filter({ has: page.locator('button:enabled', { hasText: '自配送' }) }).first()
  // The number is read before shipping. Afterwards ready no longer finds this card but the next
  // one that fits.
  const orderSn = /单号：(\d+)/.exec(await ready.innerText())![1]!
  await ready.getByRole('button', { name: '自配送' }).click()
  await confirm(page)
  await expect(cards).toHaveCount(waiting - 1)
  await expect(cards.filter({ hasText: orderSn })).toHaveCount(0)
  expect(await count(page, '配送中')).toBe(sending + 1)

  await page.goto('/#/admin/home/waitSend')
  const rows = top(page).getByRole('checkbox').filter({ hasText: '货号' })
  await expect(rows).toHaveCount(waiting - 1)
  await rows.filter({ hasText: '拼团中' }).first().click()
  await expect(page.getByText('拼团未成功不能发货')).toBeVisible()
  // The row of the unfinished group purchase must not have been ticked by the refused tap, so
  // shipping now finds nothing chosen.
  await top(page).getByRole('button', { name: '发货', exact: true }).click()
  await expect(page.getByText('请先选择要发货的订单')).toBeVisible()
  const free = rows.filter({ hasNotText: '拼团中' })
  // Takes the first run of at least 15 digits in each row as the order number, again before the
  // rows leave the list.
  const chosen = [await free.nth(0).innerText(), await free.nth(1).innerText()].map((text) => /\d{15,}/.exec(text)![0])
  await free.nth(0).click()
  await free.nth(1).click()
  await top(page).getByRole('button', { name: '发货', exact: true }).click()
  await confirm(page)
  // One order went from its card and two from here, hence three fewer than at the start.
  await expect(rows).toHaveCount(waiting - 3)

  await page.goBack()
  await expect(cards).toHaveCount(waiting - 3)
  expect(await count(page, '待发货')).toBe(waiting - 3)
  const orders = await backend.shop('shops/0/orders')
  const shipped = orders.filter((order: { orderSn: string }) => [orderSn, ...chosen].includes(order.orderSn))
  // Three times true also proves that all three numbers were found; a missing one would make the
  // list shorter.
  expect(shipped.map(({ status }: { status: number }) => status >= 3)).toEqual([true, true, true])
})

test('an order that a colleague has handed over meanwhile shows so when the tap is refused', async ({
  page,
  backend,
}) => {
  await signIn(page, '/admin/home/order')
  const ready = page.locator('button:enabled', { hasText: '已取货' })
  const card = top(page).getByRole('article').filter({ has: ready }).first()
  const orderSn = /单号：(\d+)/.exec((await card.textContent())!)![1]!
  const orders: { orderSn: string; sendNum: number }[] = await backend.shop('shops/0/orders')
  // The index in the stored list is part of the path, so it is looked up by order number. The page
  // is already open and still offers the button.
  await backend.put(`shops/0/orders/${orders.findIndex((order) => order.orderSn === orderSn)}/status`, 4)
  const { sendNum } = orders.find((order) => order.orderSn === orderSn)!
  await card.getByRole('button', { name: '已取货' }).click()
  await expect(page.locator('.van-dialog:visible')).toContainText(`货号 ${sendNum} · `)
  await confirm(page)
  await expect(page.getByText('订单不在待取货状态')).toBeVisible()
  // Looks the card up by its number, because card asks for an enabled 已取货 button, which a finished
  // order need not have.
  await expect(top(page).getByRole('article').filter({ hasText: orderSn })).toContainText('已完成')
})

test('a tap on an order that a colleague’s sale has just moved does nothing', async ({ page }) => {
  // The sale must not be made before the binding is answered, so the waiter is set up ahead of the
  // sign-in.
  const listens = page.waitForResponse('**/ws/bind*')
  await signIn(page, '/admin/home/order')
  const more = top(page).getByRole('button', { name: '更多' }).first()
  await expect(more).toBeVisible()
  await listens
  // Not awaited here, as the promise ends only after the sale below has changed the list. The tap
  // comes 100 ms after the first change, and disconnecting keeps it to one.
  const tapped = page.evaluate(
    () =>
      new Promise<void>((done) => {
        const first = document.querySelector('article')!
        const tap = () => (first.querySelector<HTMLElement>('button:last-of-type')!.click(), done())
        new MutationObserver((_, observer) => {
          observer.disconnect()
          setTimeout(tap, 100)
        }).observe(first.parentElement!, { childList: true })
      }),
  )

  const form = { zjGathering: 1, lsGoodsPrice: 88.5, modifyPrice: 88.5, hasPay: 1, sendType: 1, getGoods: 1 }
  await page.request.post('/api/order/create-order', { form, headers: await logIn(page) })
  await tapped
  await expect(top(page).getByRole('article').first()).toContainText('￥88.5')
  // A wrongly opened menu gets time to appear, since a count of 0 would pass at once. The tap
  // after it must open the menu, which shows the button was not simply dead.
  await page.waitForTimeout(400)
  await expect(page.getByText('确认送达')).toHaveCount(0)
  await more.click()
  await expect(page.getByText('确认送达')).toBeVisible()
})

test('hours that have not been read are never written', async ({ page }) => {
  // The pattern has no query, so it stops the reading request and not the writing one, which
  // carries a question mark and is collected below.
  await page.route('**/shop/auto-fh-hours', (route) => route.abort())
  const written: string[] = []
  page.on('request', (request) => request.url().includes('auto-fh-hours?') && written.push(request.url()))
  await signIn(page, '/admin/home/order')
  await top(page).getByRole('button', { name: '自动发货' }).click()
  const ok = page.getByRole('button', { name: '确定', exact: true })
  await expect(ok).toBeVisible()
  const asked = page.waitForRequest('**/shop/auto-fh-hours')
  await ok.click()
  // A null response means the request failed. The tap on 确定 therefore asked for the hours again
  // and wrote nothing.
  expect(await (await asked).response()).toBeNull()
  expect(written).toEqual([])

  await page.unroute('**/shop/auto-fh-hours')
  await ok.click()
  const own = page.getByLabel('送货上门')
  await expect(own).toHaveValue('0')
  await own.fill('2.555')
  // The third decimal is cut off and not rounded, which would give 2.56.
  await expect(own).toHaveValue('2.55')
  await ok.click()
  await expect(page.getByText('发货配置已保存')).toBeVisible()
  expect(written).toEqual([expect.stringContaining('2.55')])
})

test('the record of one way of delivery never ends up under another', async ({ page }) => {
  // The first choice is answered 600 ms late, so its record arrives when another tab has been
  // chosen. The second route makes a further choice fail.
  await page.route('**/get-config?style=1', async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 600))
    await route.continue()
  })
  await page.route('**/get-config?style=2', (route) => route.abort())
  await signIn(page, '/admin/home/psMethod')
  const name = page.getByPlaceholder('请填写名称')
  const chosen = top(page).locator('[aria-current=true]')
  await expect(name).toHaveValue('送货')

  const late = page.waitForResponse('**/get-config?style=1')
  await tab(page, '自取').click()
  await tab(page, '快递').click()
  await late
  await expect(name).toHaveValue('快递')
  await expect(chosen).toHaveText('快递')
  await tab(page, '跑腿').click()
  await expect(page.getByText('加载失败，请重试')).toBeVisible()
  await expect(chosen).toHaveText('跑腿')
  // After the failure the form must be gone, or the record of 快递 would stand under 跑腿 and could be
  // saved there.
  await expect(name).toHaveCount(0)
})
