/*
 * Sells over the counter: picking flowers, bouquets and colours, scanning barcodes, and keeping
 * the bill through reloads and changes made by a colleague. The small helpers find a product's
 * card, its plus button and the cart bar on the page on top. Expected sums are mostly worked out
 * from the backend's own prices, and each step is checked in the bar before the next one builds on
 * it.
 */
import type { Page } from '@playwright/test'
import { enterCode, expect, pause, signIn, test, top } from './fixtures'

/**
 * `hasText` also matches a part of the text. A name contained in another product's card would find
 * two cards, and a click on them would fail.
 */
const card = (page: Page, name: string) => top(page).locator('article', { hasText: name })
const add = (page: Page, name: string) => card(page, name).getByLabel('增加').click()
const bar = (page: Page) => top(page).locator('footer.cart')
const tap = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true }).first().click()

test('flowers and a bouquet for a customer: no reload and no way back loses them', async ({ page, backend }) => {
  const { customers, materials, goods } = await backend.shop('shops/0')
  const customer = customers[3]
  const [rose] = materials
  // Rose and bouquet share one id on purpose: a cart that told its lines apart by id alone would
  // mix them up.
  const bouquet = goods.find(({ id }: { id: number }) => id === rose.id)

  await signIn(page, '/admin/custom/selectCustom')
  await top(page).getByPlaceholder('输入拼音首字母搜索').fill(customer.py.toLowerCase())
  await top(page).getByRole('button', { name: customer.name }).click()
  await expect(page.getByRole('heading', { name: customer.name })).toBeVisible()
  await add(page, rose.name)
  await add(page, rose.name)
  await expect(bar(page)).toContainText(`已选 2扎￥${2 * rose.skPrice}`)

  // The bouquet has the rose's number.
  await pause(page)
  await tap(page, '选花束')
  await add(page, bouquet.name)
  // With a rose at 10 and a bouquet at 50 this would be 2 * 10 + 50 = 70. The same sum has to
  // stand there after the reload.
  const total = 2 * rose.skPrice + bouquet.price
  await expect(bar(page)).toContainText(`￥${total}`)
  await page.reload()
  await expect(bar(page)).toContainText(`￥${total}`)
  await expect(card(page, bouquet.name).locator('.count')).toHaveText('1')

  await pause(page)
  await tap(page, '选花材')
  await expect(card(page, rose.name).locator('.count')).toHaveText('2扎')
  await bar(page).locator('.left').click()
  // A list of patterns also fixes the number and the order of the lines: two bunches first, then
  // one bouquet, and nothing else.
  await expect(top(page).locator('.panel li')).toHaveText([/2扎/, /1份/])
  await pause(page)
  // Two quick taps must not disturb the way to the confirmation.
  await bar(page).getByRole('button', { name: '选好了' }).dblclick()
  await expect(page).toHaveURL(new RegExp(`billing/affirm\\?customId=${customer.id}&.*fromType=item`))
})

test('an open counter follows what a colleague changes, and sells at the new price', async ({
  page,
  browser,
  backend,
}) => {
  const [rose] = await backend.shop('shops/0/materials')
  const { defaultCustomId } = await backend.shop('shops/0/info')
  const listens = page.waitForResponse('**/ws/bind*')
  await signIn(page, `/admin/billing/index2?customId=${defaultCustomId}`, '13800000002')
  await add(page, rose.name)
  // The colleague may change things only once this page is bound, as news sent earlier could pass
  // it by.
  await listens
  // The dialog is opened before the change and left open, to show that its stock and price follow
  // as well.
  await card(page, rose.name).getByText(rose.name).click()
  const amount = page.locator('.van-dialog:visible')
  await amount.getByPlaceholder('数量').fill('1')

  // A context of its own has its own storage, so the colleague's login does not replace the one of
  // the counter.
  const colleague = await (await browser.newContext()).newPage()
  await signIn(colleague, `/admin/item/detail?id=${rose.id}`)
  await top(colleague).getByLabel('价格', { exact: true }).fill('61.5')
  await top(colleague).getByLabel('库存', { exact: true }).fill('7')
  await tap(colleague, '确认')
  await expect(card(page, rose.name)).toContainText('￥61.5')
  await expect(card(page, rose.name)).toContainText('剩7扎')
  // The bunch was put on the bill at the old price; the line already there has to take the new
  // one.
  await expect(bar(page)).toContainText('已选 1扎￥61.5')
  await expect(amount).toContainText('库存 7')
  await expect(amount.getByPlaceholder('单价')).toHaveValue('61.5')
  await amount.getByRole('button', { name: '确定' }).click()

  await pause(colleague)
  await colleague.goto('/#/admin/goods/categoryV2?tab=1')
  await top(colleague).getByRole('button', { name: '玫瑰', exact: true }).click()
  const dialog = colleague.locator('.van-dialog:visible')
  await dialog.getByLabel('分类名称').fill('玫瑰花')
  await dialog.getByRole('button', { name: '保存' }).click()
  await expect(top(page).getByRole('button', { name: '玫瑰花' })).toBeVisible()

  await tap(page, '选好了')
  await top(page).getByRole('radio', { name: '线下', exact: true }).click()
  await tap(page, '提交')
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await expect(top(page).getByText('开单成功')).toBeVisible()
  // One bunch came from the plus button, and the dialog sets the amount to 1 instead of adding to
  // it. So the order comes to 61.5 and not to 123.
  expect((await backend.shop('shops/0/orders')).at(-1).orderPrice).toBe(61.5)
})

test('a mixed flower is chosen by colour', async ({ page, backend }) => {
  const materials = await backend.shop('shops/0/materials')
  const mixed = materials.find(({ variety }: { variety: number }) => variety === 1)
  await signIn(page, '/admin/billing/index2?customId=3001')
  // Each tap adds one of that colour, so after red and white the mixed flower stands at 2.
  const more = (colour: string) => top(page).locator('li', { hasText: colour }).locator('.van-stepper__plus').click()

  const find = () => top(page).getByPlaceholder('这里搜索').fill(mixed.name)

  await find()
  await add(page, mixed.name)
  await more('红色')
  await more('白色')
  await pause(page)
  // More than there are is refused, not cut to what is there.
  const red = top(page).locator('li', { hasText: '红色' }).getByRole('spinbutton')
  await red.fill('99')
  // The button counts all colours: 99 red and 1 white make 100. The tap has to be refused and the
  // picks kept, so that red can be set right.
  await tap(page, '确认（100）')
  await expect(page.getByText('红色 库存不足 99')).toBeVisible()
  await red.fill('1')
  await tap(page, '确认（2）')
  await expect(card(page, mixed.name).locator('.count')).toHaveText('2扎')
  await expect(bar(page)).toContainText(`￥${2 * mixed.skPrice}`)

  // The picks come back, at another price; a reload leads back to the bill.
  await pause(page)
  await add(page, mixed.name)
  await more('白色')
  await top(page).getByLabel('单价').fill('30')
  await pause(page)
  // The 2 picked before and one more white make 3, and at the new price of 30 the bar shows 90.
  await tap(page, '确认（3）')
  await expect(bar(page)).toContainText('￥90')
  // The list of what is on the bill leads there too, and so does the barcode: colours and count stay one.
  await pause(page)
  await bar(page).locator('.left').click()
  await top(page).locator('.panel').getByLabel('增加').click()
  await expect(top(page).getByText('剩余').first()).toBeVisible()
  await page.reload()
  await expect(bar(page)).toContainText('￥90')

  await find()
  await add(page, mixed.name)
  await tap(page, '清除全部')
  await page.getByRole('button', { name: '确认', exact: true }).last().click()
  await expect(bar(page)).toContainText('￥0')
  // The bill is kept in the browser under a key that ends in the customer's number, here 3001.
  // Clearing has to empty that copy too, or a reload would bring the flowers back.
  expect(await page.evaluate(() => localStorage.getItem('xj3001'))).toBe('[]')
})

test('a barcode puts its flower on the bill; a deleted flower is found no more', async ({ page, backend }) => {
  const materials = await backend.shop('shops/0/materials')
  const [rose, pink] = materials
  await signIn(page, '/admin/billing/index2')
  const scan = async (code: string) => {
    await top(page).getByRole('button', { name: '扫一扫' }).last().click()
    await enterCode(page, code)
  }
  // The code carries the `itemId`, not the `id` by which the bouquet test compares products.
  await scan(String(pink.itemId))
  await expect(top(page).locator('.panel li')).toHaveText([new RegExp(`${pink.name}.*1扎`)])
  // The scan has opened the list of what is on the bill, which is closed before the card below is
  // used.
  await top(page).getByLabel('关闭').click()

  await card(page, rose.name).getByLabel('删除').click()
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await expect(card(page, rose.name)).toHaveCount(0)
  await scan(String(rose.itemId))
  await expect(page.getByText('未找到对应商品')).toBeVisible()
  // The address named no customer, so the bill cannot go on to the confirmation and asks for one.
  await bar(page).getByRole('button', { name: '选好了' }).click()
  await expect(page.getByText('请选择客户')).toBeVisible()
})
