/*
 * Follows purchases entered by hand, from choosing flowers to the stock, the debt at a stall and
 * the selling prices. Stock and balance are read before and after, so that a purchase submitted
 * again after a lost answer shows up as a doubled amount. The tests with two phones open both
 * forms before either saves and expect both changes in the stored record. Drafts are checked after
 * a reload, which clears what the page held in memory.
 */
import type { Locator, Page } from '@playwright/test'
import { type Backend, cut, expect, pause, signIn, test, top } from './fixtures'

/**
 * Takes the last match, because several buttons may bear the same name at once.
 */
const press = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true }).last().click()
const confirm = (page: Page, name = '确认') => page.getByRole('button', { name, exact: true }).last().click()
const flower = (page: Page, name: string) => top(page).locator('.face', { hasText: name })

/**
 * Asks the backend anew at each call, so it can be used before and after a purchase. It fails if
 * no flower has exactly this name.
 */
const stemsOf = async (backend: Backend, name: string): Promise<number> =>
  (await backend.shop('shops/0/materials')).find((row: { name: string }) => row.name === name).stems

test('a morning at the market reaches the stock once, over a restart and a look at an old purchase', async ({
  page,
  backend,
}) => {
  const before = await stemsOf(backend, '粉玫瑰 戴安娜')
  await signIn(page, '/admin/home/apply')
  await press(page, '手工采购')
  await flower(page, '粉玫瑰 戴安娜').getByLabel('增加').click()
  await flower(page, '粉玫瑰 戴安娜').getByRole('heading').click()
  await page.getByPlaceholder('采购总价').fill('70')
  await page.getByPlaceholder('数量').first().fill('3')
  await confirm(page, '确定')
  await expect(top(page).locator('footer.cart')).toContainText('70')
  await pause(page)
  await press(page, '选好了')
  await top(page).getByLabel('包装费').fill('5')

  // Flowers can be chosen anew without losing the fee.
  await pause(page)
  await top(page).getByText('重选花材').click()
  await flower(page, '白玫瑰 雪山').getByLabel('增加').click()
  await pause(page)
  await press(page, '选好了')
  await expect(top(page).getByText('共2种')).toBeVisible()
  await expect(top(page).getByLabel('包装费')).toHaveValue('5')

  // An earlier purchase that is still to come has its own list.
  const held = await backend.shop('shops/0/more/purchases')
  // Takes the latest purchase made by hand that has an entry time; the question mark skips those
  // without a byHand part.
  const { orderSn } = held.findLast(({ byHand }: any) => byHand?.entryTime)
  await page.goto(`/#/pagesPurchase/details?orderSn=${orderSn}`)
  await expect(top(page).getByText('满天星 白')).toBeVisible()
  await pause(page)
  await top(page).getByText('重选花材').click()
  await flower(page, '白玫瑰 雪山').getByLabel('增加').click()
  await pause(page)
  await press(page, '选好了')
  // The draft holds two kinds, this purchase three, so the two lists have not been mixed.
  await expect(top(page).getByText('共3种')).toBeVisible()
  await pause(page)
  await press(page, '确认')
  await expect(top(page).getByText('修改成功')).toBeVisible()

  // The phone restarts the app.
  await page.goto('/#/pagesPurchase/details')
  // The goto without an order number leads back to the draft but changes only the part after the
  // hash. The reload is what really starts the app again.
  await page.reload()
  await expect(top(page).getByText('共2种')).toBeVisible()
  await expect(top(page).getByLabel('包装费')).toHaveValue('5')
  await cut(page, 'purchase-order/create-order', () => press(page, '确认'))
  await press(page, '确认')
  await expect(top(page).getByText('新增成功')).toBeVisible()
  // Three bundles of 20 stems make 60. If both the cut try and the second press had counted, it
  // would be 120.
  expect(await stemsOf(backend, '粉玫瑰 戴安娜')).toBe(before + 60)
})

test('what a market stall has brought is owed there, as agreed', async ({ page, backend }) => {
  const stall = async () =>
    (await backend.shop('shops/0/suppliers')).find(({ name }: { name: string }) => name === '早市老周')
  const [{ id, balance }, before] = [await stall(), await stemsOf(backend, '粉玫瑰 戴安娜')]
  await signIn(page, `/pagesPurchase/addCg?ghsId=${id}&ghsName=早市老周`)
  await flower(page, '粉玫瑰 戴安娜').getByLabel('增加').click()
  await page.getByPlaceholder('单价').fill('20')
  await page.getByPlaceholder('数量').fill('4')
  await page.getByPlaceholder('备注').fill('花头小')
  await confirm(page, '确定')
  await press(page, '选好了')
  await top(page).getByLabel('运费').fill('6')
  // Four at 20 plus 6 for freight make 86. The agreed 80 typed over it must survive the reload and
  // not be worked out again.
  await expect(top(page).getByLabel('总金额')).toHaveValue('86')
  await top(page).getByLabel('总金额').fill('80')
  await page.reload()
  await expect(top(page).getByLabel('总金额')).toHaveValue('80')
  // Submitting takes a press and a confirmation, and is done twice: once with the answer cut off
  // and once more to finish.
  const submit = async () => {
    await press(page, '提交')
    await confirm(page)
  }
  await cut(page, 'purchase/add-virtual-cg', submit)
  await submit()
  await expect(top(page).getByRole('button', { name: '订单详情' })).toBeVisible()
  await pause(page)
  await press(page, '订单详情')
  await expect(top(page).getByText('粉玫瑰 戴安娜：花头小')).toBeVisible()
  // The debt grows by the agreed 80 and not by 86, and only once despite two tries.
  expect((await stall()).balance).toBe(balance - 80)
  // This 80 is stems, four bundles of 20, and only happens to equal the sum owed.
  expect(await stemsOf(backend, '粉玫瑰 戴安娜')).toBe(before + 80)
})

test('two phones change one purchase that is still to come, and both changes stand', async ({
  page,
  browser,
  backend,
}) => {
  const other = await (await browser.newContext()).newPage()
  // Without a connected socket the first phone can't hear of the other's save and goes on with its
  // old form.
  await page.routeWebSocket(/.*/, () => undefined)
  const find = async (is: (purchase: any) => unknown) => (await backend.shop('shops/0/more/purchases')).findLast(is)
  const { orderSn, product } = await find(({ byHand }) => byHand?.entryTime)
  const phones = [
    { phone: page, fee: '包装费', name: '白玫瑰 雪山' },
    { phone: other, fee: '提货费', name: '粉玫瑰 戴安娜' },
  ]
  for (const { phone, fee, name } of phones) {
    await signIn(phone, `/pagesPurchase/details?orderSn=${orderSn}`)
    await top(phone).getByLabel(fee).fill('9')
    await pause(phone)
    await top(phone).getByText('重选花材').click()
    await flower(phone, name).getByLabel('增加').click()
    await pause(phone)
    await press(phone, '选好了')
  }
  // The phone that opened the form last saves first, so the page with the sockets cut saves over a
  // newer record. Note that reverse changes the array itself.
  for (const { phone } of phones.reverse()) {
    await pause(phone)
    await press(phone, '确认')
    await expect(top(phone).getByText('修改成功')).toBeVisible()
  }
  const now = await find((purchase) => purchase.orderSn === orderSn)
  expect(now.byHand).toMatchObject({ packingCharge: 9, pickCharge: 9 })
  // Each phone adds one flower that the purchase must not hold beforehand, so two more lines are
  // expected than at the start.
  expect(now.product).toHaveLength(product.length + 2)
})

test('two phones set the prices of what has come, each of another flower, and both stand', async ({
  page,
  browser,
  backend,
}) => {
  const path = '/pagesPurchase/addCgResult'
  // The openings are kept by path, and the entry for this one is the query to open it with.
  const { [path]: query } = await backend.shop('openings')
  const other = await (await browser.newContext()).newPage()
  await page.routeWebSocket(/.*/, () => undefined)
  for (const phone of [page, other]) await signIn(phone, path + query)
  // Whoever deletes what they have typed has both prices back.
  const [wholesale, retail] = ['批发价', '零售价'].map((price) => top(page).getByLabel(`向日葵${price}`)) as [
    Locator,
    Locator,
  ]
  const [wholesalePrice, retailPrice] = [await wholesale.inputValue(), await retail.inputValue()]
  await wholesale.fill('30')
  // Typing a wholesale price moves the retail price along, so clearing the field has two values to
  // restore.
  await expect(retail).not.toHaveValue(retailPrice)
  await wholesale.fill('')
  // The old price is expected back once the field is left, so the focus is taken away before
  // checking.
  await wholesale.blur()
  await expect(wholesale).toHaveValue(wholesalePrice)
  await expect(retail).toHaveValue(retailPrice)
  await top(page).getByLabel('向日葵零售价').fill('41')
  await top(other).getByLabel('小雏菊零售价').fill('23')
  // The other phone saves first. The page then saves a form that still has the old price of 小雏菊,
  // and must send only its own change.
  for (const phone of [other, page]) {
    await press(phone, '确认修改')
    await confirm(phone)
    await expect(phone.getByText('修改成功')).toBeVisible()
  }
  // After its own save the page also shows the 23 typed on the other phone, so its form has caught
  // up with the stored prices.
  await expect(top(page).getByLabel('小雏菊零售价')).toHaveValue('23')
  const flowers: { name: string; skPrice: number }[] = await backend.shop('shops/0/materials')
  const priceOf = (name: string) => flowers.find((one) => one.name === name)!.skPrice
  expect(['向日葵', '小雏菊'].map(priceOf)).toEqual([41, 23])
})
