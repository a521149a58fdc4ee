/*
 * Takes orders through their pages from the first tap to the stored record: choosing flowers anew,
 * a photographed bouquet and an order entered by hand. State is read from the backend before and
 * after, and the difference is what counts for stock, price and work tasks. Several steps leave or
 * reload a page on purpose, to see that a draft survives until it is booked and that nothing of
 * one order leaks into the next.
 */
import type { Page } from '@playwright/test'
import { type Backend, expect, pause, signIn, test, top } from './fixtures'

const tap = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true }).click()
/** Answers the dialog that is open. */
const confirm = (page: Page) =>
  page
    .locator('.van-dialog:visible')
    .getByRole('button', { name: /确认|确定/ })
    .click()
const card = (page: Page, text: string) => top(page).locator('article', { hasText: text })

const shopOf = (backend: Backend) => backend.shop('shops/0')
/**
 * Rows are found by id, because their place in the list may change between two reads. A missing id
 * gives undefined.
 */
const byId = (rows: any[], id: number) => rows.find((row) => row.id === id)

test('two orders whose flowers are chosen anew keep their own; the tab and the stock agree', async ({
  page,
  backend,
}) => {
  const { orders, materials } = await shopOf(backend)
  const [first, second] = orders.filter(({ status }: any) => status === 1)
  // Flowers that neither order holds yet, with at least two bundles in stock. That keeps the sums
  // below exact, since a bundle taken can come from this test only.
  const free = materials.filter(({ id, stems, ratio }: any) => {
    const taken = [first, second].some(({ itemInfoList }) => itemInfoList.some(({ itemId }: any) => itemId === id))
    return !taken && stems >= 2 * ratio
  })

  await signIn(page)
  // Both orders go through the same signed-in page one after the other, so flowers left over from
  // the first would show up in the second.
  for (const [order, added] of [
    [first, free[0]],
    [second, free[1]],
  ]) {
    await page.goto(`/#/pagesOrder/detail?id=${order.id}`)
    await tap(page, '改花材')
    const cart = top(page).locator('footer.cart')
    // Waits until the order's own flowers are in the cart. Adding before that could hide whether
    // they were loaded.
    await expect(cart).toContainText(`￥${order.orderPrice}`)
    await top(page).getByRole('searchbox').fill(added.name)
    await card(page, added.name).getByLabel('增加').click()
    const total = order.orderPrice + added.skPrice
    await expect(cart).toContainText(`￥${total}`)
    await cart.getByRole('button', { name: '选好了' }).click()
    await expect(top(page).locator('.total')).toHaveText(`¥${total}`)

    const now = await shopOf(backend)
    const names = [...order.itemInfoList, added].map(({ name }: any) => name)
    // The old flowers keep their order and the new one comes last.
    expect(byId(now.orders, order.id).itemInfoList.map(({ name }: any) => name)).toEqual(names)
    expect(byId(now.materials, added.id).stems).toBe(added.stems - added.ratio)
    const [kept] = order.itemInfoList
    // A flower that was already in the order must not be taken from the stock a second time.
    expect(byId(now.materials, kept.itemId).stems).toBe(byId(materials, kept.itemId).stems)

    await page.goto('/#/admin/home/order')
    // Among all orders it may stand far down.
    await top(page)
      .getByRole('button', { name: /^待付款/ })
      .click()
    await expect(card(page, order.orderSn)).toContainText(`￥${total}`)
    await pause(page)
  }
})

test('the late answer to one order leaves the flowers of the next alone', async ({ page, backend }) => {
  const [first, second] = (await shopOf(backend)).orders.filter(({ status }: any) => status === 1)
  let release = () => undefined as void
  const held = new Promise<void>((resolve) => (release = resolve))
  // Only the first order's answer is held; the second one loads freely.
  await page.route(`**/order/detail?id=${first.id}`, async (route) => {
    await held
    await route.continue()
  })
  await signIn(page)
  const asked = page.waitForRequest(`**/order/detail?id=${first.id}`)
  await page.goto(`/#/pagesOrder/select?id=${first.id}`)
  // The request has to be on its way before the page is left, or there would be no late answer to
  // test.
  await asked
  await page.goBack()
  await page.goto(`/#/pagesOrder/select?id=${second.id}`)
  const cart = top(page).locator('footer.cart')
  await expect(cart).toContainText(`￥${second.orderPrice}`)
  const late = page.waitForResponse(`**/order/detail?id=${first.id}`)
  release()
  await (await late).finished()
  // Gives the page time to act on the late answer. The right price is already in the cart, so an
  // immediate check would pass regardless.
  await pause(page)
  await expect(cart).toContainText(`￥${second.orderPrice}`)
})

test('a bouquet photographed at the counter is an order in three taps', async ({ page, backend }) => {
  await signIn(page)
  await page.goto('/#/admin/order/workOrder')
  const photograph = async (file: string | { name: string; mimeType: string; buffer: Buffer }) => {
    // Begins to wait before the click, as the chooser may open at once.
    const chooser = page.waitForEvent('filechooser')
    await top(page).getByRole('button', { name: '拍照' }).click()
    await (await chooser).setFiles(file)
  }
  // Named and typed as a picture, but its bytes are plain text, so the refusal cannot rest on the
  // name.
  await photograph({ name: 'a.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('no picture') })
  await expect(page.getByText('只能上传图片或视频')).toBeVisible()

  await photograph('public/default-img.png')
  await expect(top(page).getByAltText('花束照片')).toBeVisible()
  await expect(top(page).getByLabel('单价')).toBeFocused()
  // The cursor is expected in the price after the photo, and Enter moves it on: the 33 typed next
  // is stored as the number of flowers.
  await page.keyboard.type('199.9')
  await page.keyboard.press('Enter')
  await page.keyboard.type('33')
  await tap(page, '提交')
  await expect(page.getByText('请填写订花人姓名')).toBeVisible()
  await tap(page, '填游客')
  // The photo and the fields must come back after a reload, since the order is sent without
  // entering anything again.
  await page.reload()
  await expect(top(page).getByAltText('花束照片')).toBeVisible()
  await tap(page, '提交')
  await confirm(page)
  await expect(top(page).getByText('操作成功')).toBeVisible()

  const { orders, tasks, info } = await shopOf(backend)
  const order = orders.at(-1)
  // Choosing the guest leaves the order with the shop's default customer.
  expect(order).toMatchObject({ status: 2, orderPrice: 199.9, customId: info.defaultCustomId, hasWork: 1 })
  expect(order.goodsInfoList[0].smallCover).toMatch(/^\/uploads\//)
  expect(tasks.at(-1)).toMatchObject({ orderId: order.id, flowerNum: '33' })
  await page.goto('/#/admin/order/workOrder')
  // A booked order takes its draft with it, so the form starts empty.
  await expect(top(page).getByLabel('单价')).toHaveValue('')
})

test('an order by hand: own prices, freight and packing come to what was received', async ({ page, backend }) => {
  // Needs goods whose stock is counted and has more than 3 left, because two are sold and the
  // count is compared afterwards.
  const goods = (await shopOf(backend)).goods.find((one: any) => one.stockSet && one.stock > 3 && one.status === 1)
  const category = (await shopOf(backend)).categories.find(({ id }: any) => goods.catIds.includes(id))
  await signIn(page)
  await page.goto('/#/admin/order/addOrder')
  await top(page).getByRole('button', { name: category.categoryName }).click()
  await card(page, goods.name).click()
  const dialog = page.locator('.van-dialog:visible')
  await dialog.getByPlaceholder('单价').fill('100')
  await dialog.getByPlaceholder('数量').fill('2')
  await confirm(page)
  await expect(card(page, goods.name).locator('b')).toHaveText('2')
  await tap(page, '选好了')

  await top(page).getByLabel('运费').fill('10')
  // Two at 100 and 10 for freight make 210.
  await expect(top(page).getByLabel('实收金额')).toHaveValue('210')
  // What is received beyond 210 is booked as packing: 230 leaves 20.
  await top(page).getByLabel('实收金额').fill('230')
  await expect(top(page).getByText('人工包装费 ¥20')).toBeVisible()
  await top(page).getByRole('radio', { name: '现金' }).click()
  await top(page).getByLabel('收花人姓名').fill('外婆')
  // Neither a restart nor another look at the goods loses what was typed.
  await page.reload()
  await top(page).getByText('重选商品').click()
  await pause(page)
  await tap(page, '选好了')
  await expect(top(page).getByLabel('收花人姓名')).toHaveValue('外婆')
  await expect(top(page).getByText('人工包装费 ¥20')).toBeVisible()
  await tap(page, '提交')
  await confirm(page)
  await expect(top(page).getByText('操作成功')).toBeVisible()

  const now = await shopOf(backend)
  expect(now.orders.at(-1)).toMatchObject({ orderPrice: 230, goodsPrice: 200, sendCost: 10, packingFee: 20, payWay: 4 })
  expect(now.orders.at(-1).receiveUserName).toBe('外婆')
  // The stock falls by the two pieces sold, whatever price was typed for them.
  expect(byId(now.goods, goods.id).stock).toBe(goods.stock - 2)
  await pause(page)
  await page.goto('/#/admin/order/addOrder')
  // The cart of the booked order must not greet the next one.
  await expect(top(page).locator('footer.cart')).toContainText('￥0')
})
