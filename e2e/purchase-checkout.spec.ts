/*
 * Buys flowers from wholesalers in the browser, from the shelf to the stored purchase. `fill`
 * brings a cart to its confirmation page, `change` alters the wholesaler's shelf behind the
 * buyer's back, and `order` submits and compares the stored costs with the total that was shown.
 * The tests mostly differ in what happens between confirmation and order: stock runs out, a price
 * rises, an answer is lost or a red packet is used elsewhere. In each case the buyer must see the
 * new amount before paying it.
 */
import type { Page } from '@playwright/test'
import { expect, pause, signIn, test, top } from './fixtures'

/**
 * Takes the last match, as more than one button on the page can bear the same name.
 */
const press = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true }).last().click()
const choose = (page: Page, name: string) => top(page).getByRole('radio', { name, exact: true }).click()
const confirm = (page: Page) => page.getByRole('button', { name: '确认', exact: true }).click()
/**
 * Reads the number after ¥ in the last paragraph of the footer, once and without retrying. It
 * throws if there is no amount.
 */
const total = async (page: Page) =>
  Number(/¥([\d.]+)/.exec(await top(page).locator('footer > p').last().innerText())![1])

interface Backend {
  shop: (place: string) => Promise<any>
  put: (place: string, value: unknown) => Promise<void>
}

/** Fills a cart on the wholesaler's shelf and goes on to its confirmation. */
async function fill(page: Page, backend: Backend, shopId: number, flowers: string[], front = 'ghsProduct') {
  const suppliers: { id: number; shopId: number }[] = await backend.shop('shops/0/suppliers')
  // The pages are opened with the supplier's own `id`, which is looked up by the `shopId` of the
  // wholesaler.
  const { id } = suppliers.find((one) => one.shopId === shopId)!
  await signIn(page, `/pagesPurchase/${front}?id=${id}&ghsId=${id}`)
  // Only the cards near the screen exist.
  await top(page).getByRole('button', { name: '玫瑰', exact: true }).click()
  for (const name of flowers) {
    await top(page).locator('article', { hasText: name }).first().getByRole('button', { name: '增加' }).click()
  }
  await press(page, '选好了')
  await expect(top(page).getByText('总金额')).toBeVisible()
  return id
}

/** Changes a field of a flower on the wholesaler's shelf. */
async function change(backend: Backend, shopId: number, flower: string, field: string, value: number) {
  // The backend's paths go by position, so both the shop and the flower have to be turned from id
  // and name into an index.
  const wholesaler = (await backend.shop('shops')).findIndex(({ id }: { id: number }) => id === shopId)
  const materials: { name: string }[] = await backend.shop(`shops/${wholesaler}/materials`)
  const at = materials.findIndex(({ name }) => name === flower)
  await backend.put(`shops/${wholesaler}/materials/${at}/${field}`, value)
}

/** Orders, and finds the order at the price that was confirmed. */
async function order(page: Page, backend: Backend) {
  // Read before submitting, because the page is left once the order is made.
  const price = await total(page)
  const before = (await backend.shop('shops/0/more/purchases')).length
  await press(page, '提交')
  await confirm(page)
  await expect(page).toHaveURL(/wechatPay|purDetails/)
  const purchases = await backend.shop('shops/0/more/purchases')
  expect(purchases).toHaveLength(before + 1)
  const { product, sendCost, packCost } = purchases.at(-1)
  const goods = product.reduce((sum: number, row: { totalPrice: number }) => sum + row.totalPrice, 0)
  // Both sides are rounded to whole cents, since sums of floating-point numbers are slightly off:
  // 0.1 + 0.2 is not exactly 0.3, but both give 30 cents.
  expect(Math.round(100 * (goods + sendCost + packCost))).toBe(Math.round(100 * price))
  return purchases.at(-1)
}

test('a cart becomes one order, also when the answer got lost, and the shelf opens with an empty cart', async ({
  page,
  backend,
}) => {
  const id = await fill(page, backend, 501, ['红玫瑰 卡罗拉', '粉玫瑰 戴安娜'])
  await choose(page, '快递')
  await expect(top(page).getByText('加纸箱包装费')).toBeVisible()
  // The backend gets the order and the page gets a failure, so the purchase may exist although the
  // buyer is told to try again.
  await page.route('**/purchase/create-order', async (route) => {
    await route.fetch()
    await route.abort()
  })
  const before = (await backend.shop('shops/0/more/purchases')).length
  await press(page, '提交')
  await confirm(page)
  await expect(page.getByText('提交失败，请重试')).toBeVisible()
  await page.unroute('**/purchase/create-order')
  // After the reload the page has to find its cart and the chosen way again in what it has kept,
  // and to submit it as the same order.
  await page.reload()
  await expect(top(page).getByRole('radio', { name: '快递', exact: true })).toBeChecked()
  await press(page, '提交')
  await confirm(page)
  await expect(page).toHaveURL(/wechatPay|purDetails/)
  // Two submissions must leave one purchase more than before.
  expect(await backend.shop('shops/0/more/purchases')).toHaveLength(before + 1)

  await page.goto(`/#/pagesPurchase/ghsProduct?id=${id}&ghsId=${id}`)
  await expect(top(page).locator('.cart .sum b')).toHaveText('￥0')
})

test('a runner is paid by the quote that was chosen', async ({ page, backend }) => {
  await fill(page, backend, 503, ['红玫瑰 卡罗拉'])
  await choose(page, '跑腿')
  await top(page).getByRole('radio', { name: /顺丰/ }).click()
  const { sendCost, sendType } = await order(page, backend)
  expect(sendType).toBe(2)
  // The freight has to come from the chosen quote, and `order` has already checked that it is part
  // of the confirmed total.
  expect(sendCost).toBeGreaterThan(10)
})

test('flowers are booked with the freight of their carrier', async ({ page, backend }) => {
  await fill(page, backend, 502, ['红玫瑰 卡罗拉'], 'bookProduct')
  await choose(page, '冷链物流')
  expect(await order(page, backend)).toMatchObject({ book: 1, sendCost: 60, transType: 2 })
})

test('what has run short is offered at what the rest costs', async ({ page, backend }) => {
  await fill(page, backend, 501, ['红玫瑰 卡罗拉', '粉玫瑰 戴安娜'])
  // The flower sells out after the cart has reached its confirmation, so the shortage comes to
  // light on submitting.
  await change(backend, 501, '红玫瑰 卡罗拉', 'stems', 0)
  await press(page, '提交')
  await confirm(page)
  await expect(top(page).getByText('剩0个')).toBeVisible()
  // Kept to compare with the next page, which must ask for the same amount as the offer.
  const rest = await top(page).getByText('剩余的合计').locator('b').innerText()
  await press(page, '要')
  await confirm(page)
  await expect(page).toHaveURL(/wechatPay|purDetails/)
  await expect(top(page).getByText(rest).first()).toBeVisible()
})

test('what the rest costs can change while the buyer decides, and is shown anew', async ({ page, backend }) => {
  await fill(page, backend, 501, ['红玫瑰 卡罗拉', '粉玫瑰 戴安娜'])
  await change(backend, 501, '红玫瑰 卡罗拉', 'stems', 0)
  await press(page, '提交')
  await confirm(page)
  await expect(top(page).getByText('剩0个')).toBeVisible()
  // The price changes after the offer was shown and before it is accepted. The red roses are at 0,
  // so the 99 of the pink ones is the whole sum.
  await change(backend, 501, '粉玫瑰 戴安娜', 'prePrice', 99)
  await press(page, '要')
  await confirm(page)
  await expect(page.getByText('金额有变动，现在是¥99')).toBeVisible()
  // The outdated offer must disappear, so the buyer submits again and gets a new one at ¥99.
  await expect(top(page).getByText('剩0个')).toBeHidden()
  await press(page, '提交')
  await confirm(page)
  await expect(top(page).getByText('剩余的合计 ¥99')).toBeVisible()
  await press(page, '要')
  await confirm(page)
  await expect(page).toHaveURL(/wechatPay|purDetails/)
})

test('whoever leaves before the answer comes stays where they are', async ({ page, backend }) => {
  await fill(page, backend, 501, ['红玫瑰 卡罗拉'])
  // Does nothing until the route's handler has put its resolver here, which is why the request is
  // awaited before leaving the page.
  let answer = () => undefined as void
  await page.route('**/purchase/create-order', async (route) => {
    await new Promise<void>((done) => (answer = done))
    await route.continue()
  })
  const sent = page.waitForRequest('**/purchase/create-order')
  await press(page, '提交')
  await confirm(page)
  await sent
  // Only the hash changes, so the app keeps running and the pending order can still be answered.
  await page.goto('/#/pagesPurchase/shopping')
  await expect(top(page).getByText('待付款').first()).toBeVisible()
  answer()
  await expect(page.getByText('下单成功')).toBeVisible()
  // The late answer may show its message but must not take the buyer to the payment page.
  await expect(page).toHaveURL(/shopping/)
})

test('a price that has risen meanwhile is shown before it is paid', async ({ page, backend }) => {
  await fill(page, backend, 501, ['红玫瑰 卡罗拉'])
  await change(backend, 501, '红玫瑰 卡罗拉', 'prePrice', 99)
  await press(page, '提交')
  await confirm(page)
  await expect(page.getByText('金额有变动，现在是¥99')).toBeVisible()
  // `total` reads just once, so it is polled until the new price has been drawn.
  await expect.poll(() => total(page)).toBe(99)
  // Ordering now goes through, at the raised price that the page shows.
  await order(page, backend)
})

test('a red packet that a colleague uses first leaves the open order', async ({ page, browser, backend }) => {
  const colleague = await (await browser.newContext()).newPage()
  // Both phones choose a red packet before either of them orders, so both show the discount at the
  // same time.
  for (const phone of [page, colleague]) {
    await fill(phone, backend, 501, ['红玫瑰 卡罗拉'])
    await pause(phone)
    await top(phone).getByText('有红包可用').click()
    await top(phone).getByRole('checkbox').first().click()
    await pause(phone)
    await press(phone, '确定')
    await expect(top(phone).locator('.van-cell', { hasText: '红包' })).toContainText('-¥')
  }
  await press(colleague, '提交')
  await confirm(colleague)
  await expect(colleague).toHaveURL(/wechatPay|purDetails/)
  // Nothing is tapped on this phone after the colleague's order. It has to learn by itself that
  // the packet is gone and take the discount off.
  await expect(page.getByText('红包已失效，请核对金额')).toBeVisible()
  await expect(top(page)).not.toContainText('-¥')
})
