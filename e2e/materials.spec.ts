/*
 * Works the flower stock through its list, detail, add and copy pages: losses, splitting, pricing
 * and saving. Much of it is about two parties changing one flower, where a second browser context
 * or a direct `backend.put` plays the other phone while the first page holds unsaved input. The
 * backend counts in stems and the pages in bundles, so expectations convert with `ratio`. The
 * helpers `late` and `lose` delay or drop answers for the tests that need a bad line.
 */
import type { Locator, Page } from '@playwright/test'
import { cut, expect, pause, signIn, test, top } from './fixtures'

/**
 * Matches any card that contains the text, so a name that is part of another flower's name would
 * find both.
 */
const row = (page: Page, name: string) => top(page).locator('article', { hasText: name })
/**
 * Searches the whole page, including dialogs and sheets. Two visible matches make the click fail
 * instead of picking one.
 */
const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

test('a bundle that has wilted leaves the list at once, and a count of nothing does not', async ({ page, backend }) => {
  const [rose] = await backend.shop('shops/0/materials')
  // With 400 stems and 20 to a bundle, the list would show 20 left.
  const left = rose.stems / rose.ratio
  await signIn(page, '/admin/item/list2')
  await expect(row(page, rose.name)).toContainText(`剩${left}`)
  await row(page, rose.name).getByRole('button', { name: '更多' }).click()
  await tap(page, '报损')
  // Confirmed with the quantity still empty: the page has to ask for a number and leave the sheet
  // open for the next step.
  await tap(page, '确定')
  await expect(page.getByText('请填写数量')).toBeVisible()
  await page.getByLabel('报损数量').last().fill('2')
  await tap(page, '确定')
  await tap(page, '确认')
  await expect(page.getByText('报损成功')).toBeVisible()
  // The new figure must appear in the open list without a reload.
  await expect(row(page, rose.name)).toContainText(`剩${left - 2}`)

  // The whole stock is offered; a tap into the field begins a new number.
  await row(page, rose.name).getByRole('button', { name: '更多' }).click()
  await tap(page, '挪到处理区')
  const moved = page.getByRole('textbox', { name: '挪动数量' })
  await expect(moved).toHaveValue(String(left - 2))
  // The click has to mark the old number for replacement. Otherwise typing 1 would add a digit to
  // it.
  await moved.click()
  await page.keyboard.type('1')
  await expect(moved).toHaveValue('1')
  // The dialog lies over the sheet, so it is closed first.
  await page.locator('.van-dialog').getByRole('button', { name: '取消' }).click()
  await page.locator('.bottom-sheet').getByRole('button', { name: '取消' }).click()

  await row(page, rose.name).getByRole('button', { name: '隐藏' }).click()
  await expect(row(page, rose.name).getByRole('button', { name: '显示' })).toBeVisible()
})

test('a flower from the platform is priced, added, and sold at that price', async ({ page, backend }) => {
  const field = (name: string) => top(page).getByLabel(name, { exact: true })
  const press = (name: string) => top(page).getByRole('button', { name, exact: true }).first().click()
  await signIn(page, '/admin/item/list2')
  await press('添花材')
  await top(page).getByPlaceholder('搜索可用的花材').fill('曼塔')
  await pause(page)
  await top(page)
    .getByRole('button', { name: /曼塔.*采用/ })
    .click()
  await expect(page.getByRole('heading', { name: '确认花材信息' })).toBeVisible()
  await field('价格').fill('36')
  await field('库存').fill('12')
  // Pressed before a category is chosen, to see that the flower is refused and that what was typed
  // survives for the second press.
  await press('添加')
  await expect(page.getByText('请选择分类', { exact: true }).first()).toBeVisible()
  await field('分类').click()
  await page.getByRole('radio', { name: '玫瑰' }).click()
  await press('添加')
  await expect(page.getByRole('heading', { name: '绿植花材' })).toBeVisible()
  // The two letters are the initials of 曼塔, so this also shows that a new flower can be searched
  // by them.
  await top(page).getByPlaceholder('这里搜索').fill('mt')
  await expect(row(page, '曼塔')).toContainText('￥36')

  // A sale made while its page is open stays sold.
  await pause(page)
  await row(page, '曼塔').locator('.text').click()
  // The point without decimals is left as a half-typed number might be; it has to be saved as 40.
  await field('价格').fill('40.')
  const materials = await backend.shop('shops/0/materials')
  const index = materials.findIndex(({ name }: { name: string }) => name === '曼塔')
  // The page was opened with 12 bundles. Writing 200 stems stands for a sale elsewhere, and the
  // list must then show 10, at 20 stems to a bundle. If saving the price also sent the old stock
  // back, it would show 12.
  await backend.put(`shops/0/materials/${index}/stems`, 200)
  await press('确认')
  await expect(row(page, '曼塔')).toContainText('￥40')
  await expect(row(page, '曼塔')).toContainText('剩10')
  await page.goto('/#/admin/billing/index2')
  await top(page).getByPlaceholder('这里搜索').fill('曼塔')
  await expect(row(page, '曼塔')).toContainText('￥40')
})

test('a bundle is taken apart for another flower, and what is typed meanwhile stays', async ({ page, backend }) => {
  const [rose, pink] = await backend.shop('shops/0/materials')
  const press = (name: string) => top(page).getByRole('button', { name, exact: true }).first().click()
  const price = top(page).getByLabel('价格', { exact: true })
  await signIn(page, `/admin/item/detail?id=${rose.id}`)
  const warning = top(page).getByLabel('库存预警', { exact: true })
  await warning.click()
  // One Backspace after entering the field is enough to empty it, as the check for an empty value
  // further down shows.
  await page.keyboard.press('Backspace')
  // Neither this price nor the emptied warning is saved yet. Both have to outlive the splitting,
  // which changes the stock on the same page.
  await price.fill('41.5')
  await top(page).getByLabel('拆散分到').click()
  await expect(page.getByRole('heading', { name: '选择花材' })).toBeVisible()
  await pause(page)
  await top(page).getByRole('button', { name: pink.name }).click()
  await expect(top(page).getByLabel('拆散分到')).toHaveValue(pink.name)

  await press('更多操作')
  await tap(page, '拆散')
  await page.getByLabel('拆散数量').last().fill('1')
  await tap(page, '确定')
  await page.locator('.van-dialog').getByRole('button', { name: '确认' }).click()
  // The new stock has to arrive before the typed fields are checked; until then they could not
  // have been overwritten.
  await expect(top(page).getByLabel('库存', { exact: true })).toHaveValue(String(rose.stems / rose.ratio - 1))
  await expect(price).toHaveValue('41.5')
  await expect(warning).toHaveValue('')
  await warning.fill('6')
  await pause(page)
  await press('确认')
  // Nothing on screen is awaited after the save, so the record is polled until it has both the
  // price and the stock less one bundle of 20 stems.
  await expect.poll(() => backend.shop('shops/0/materials/0')).toMatchObject({ skPrice: 41.5, stems: rose.stems - 20 })
  // What the rose lost, the other flower gained, stem for stem.
  expect(await backend.shop('shops/0/materials/1/stems')).toBe(pink.stems + 20)
})

test('a stock that was typed keeps what another phone sells, whatever else is done with the flower first', async ({
  page,
  backend,
}) => {
  const [{ id, stems, ratio }] = await backend.shop('shops/0/materials')
  const stock = top(page).getByLabel('库存', { exact: true })
  const sell = async () => {
    // Reads the stock at the moment of the sale, so that a loss booked in between is not undone by
    // the write.
    const now = await backend.shop('shops/0/materials/0/stems')
    await backend.put('shops/0/materials/0/stems', now - 2 * ratio)
  }
  await signIn(page, `/admin/item/detail?id=${id}`)
  // Five bundles more than the page was showing, typed but not saved until the end.
  await stock.fill(String(stems / ratio + 5))
  await sell()
  // Choosing a buyer comes between the typing and the save, to see that it neither writes the
  // typed stock nor drops it.
  await top(page).getByLabel('采购人').click()
  await page.getByRole('radio', { name: '陈小美' }).click()
  await expect(top(page).getByLabel('采购人')).toHaveValue('陈小美')
  await tap(page, '更多操作')
  await tap(page, '报损')
  await page.getByLabel('报损数量').last().fill('1')
  await tap(page, '确定')
  await page.locator('.van-dialog').getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('报损成功')).toBeVisible()
  // The field keeps the typed number although two bundles were sold and one was written off since.
  await expect(stock).toHaveValue(String(stems / ratio + 5))
  await sell()
  await top(page).getByRole('button', { name: '确认', exact: true }).first().click()
  await expect(page.getByText('操作成功')).toBeVisible()
  // The typed figure counts as a change of +5, not as a final number. The sale of 2, the loss of 1
  // and the second sale of 2 use it up, so the stock ends where it began; a plain overwrite would
  // leave 5 bundles more.
  expect(await backend.shop('shops/0/materials/0/stems')).toBe(stems + (5 - 2 - 1 - 2) * ratio)
})

test('a wholesaler types one price and gets the other two', async ({ page }) => {
  await signIn(page, '/admin/item/add', '13800000004')
  const field = (name: string) => top(page).getByPlaceholder(name, { exact: true })
  await field('批发价').fill('10')
  // A typed 10 yields 13 for retail and 9 for large customers.
  await expect(field('零售价')).toHaveValue('13')
  await expect(field('大客价')).toHaveValue('9')
  // Entered anew, the price is gone with the first key that deletes, and what follows from it, too.
  await field('零售价').click()
  await field('批发价').click()
  // Entering the field alone must change nothing; the derived price goes only with the key that
  // deletes.
  await expect(field('大客价')).toHaveValue('9')
  await page.keyboard.press('Backspace')
  await expect(field('大客价')).toHaveValue('')
})

/** The backend does at once what is asked, but its answer comes late. */
const late = (page: Page, path: string) =>
  page.route(`**/api/${path}*`, async (route) => {
    // The request is carried out first and only the answer waits 1.5 seconds. The route stays for
    // later requests to the path as well.
    const response = await route.fetch()
    await new Promise((next) => setTimeout(next, 1500))
    await route.fulfill({ response })
  })

test('a price is typed whole though the flower loads again under it', async ({ page, browser, backend }) => {
  const [{ id }] = await backend.shop('shops/0/materials')
  // A new context has its own storage, so this is a second phone and not a second tab.
  const other = await (await browser.newContext()).newPage()
  const field = (phone: Page, name: string) => top(phone).getByLabel(name, { exact: true })
  // The wait starts before signing in, since an answer that came earlier would be missed.
  const bound = page.waitForResponse('**/ws/bind*')
  for (const phone of [page, other]) await signIn(phone, `/admin/item/detail?id=${id}`)
  await bound
  // The cursor stays in the price while the other phone saves. A reload that touched this field
  // would disturb what is typed next.
  await field(page, '价格').click()
  await field(other, '成本').fill('7')
  await top(other).getByRole('button', { name: '确认', exact: true }).first().click()
  // The 7 shows that the other phone's save has reached this page. Only now does typing on test
  // anything.
  await expect(field(page, '成本')).toHaveValue('7')
  await page.keyboard.type('.45')
  // The typed ".45" replaces the old price and is shown with a leading zero.
  await expect(field(page, '价格')).toHaveValue('0.45')

  // The first key that deletes takes the whole stock, and the flower off the shelf.
  await field(page, '库存').click()
  await expect(field(page, '花材状态')).toHaveValue('上架')
  await page.keyboard.press('Backspace')
  await expect(field(page, '花材状态')).toHaveValue('下架')
})

// Both ways must end alike: whether or not the page could fetch fresh figures, the colleague's
// save wins.
for (const line of ['comes back', 'stays away']) {
  test(`what a colleague has saved after a try without an answer stands when the line ${line}`, async ({
    page,
    browser,
    backend,
  }) => {
    const [{ id, ratio }] = await backend.shop('shops/0/materials')
    const other = await (await browser.newContext()).newPage()
    const field = (phone: Page, name: string) => top(phone).getByLabel(name, { exact: true })
    const save = async (phone: Page, price: string, stock: string) => {
      await field(phone, '价格').fill(price)
      await field(phone, '库存').fill(stock)
      await top(phone).getByRole('button', { name: '确认', exact: true }).first().click()
    }
    // The empty handler answers in place of the server, so the first page hears nothing of the
    // colleague's save. It must be set before signing in, because sockets that are already open
    // are not caught.
    await page.routeWebSocket(/.*/, () => undefined)
    for (const phone of [page, other]) await signIn(phone, `/admin/item/detail?id=${id}`)
    // The flower has to be loaded before its requests are blocked in the next line.
    await expect(field(page, '价格')).toBeVisible()
    await page.route('**/api/product/detail*', (route) => route.abort())
    await cut(page, 'product/update', () => save(page, '188', '18'))
    await save(other, '199', '25')
    await expect(other.getByText('操作成功')).toBeVisible()
    if (line === 'comes back') {
      await page.unroute('**/api/product/detail*')
      // Nothing is tapped here, so the request has to come from the page itself once the line is
      // free.
      await page.waitForResponse('**/api/product/detail*')
    }
    // Only the name is new in this save. The 188 and 18 of the lost try are older than the
    // colleague's figures and must not be sent over them: at 20 stems to a bundle the record has
    // to hold 500 stems and not 360.
    await field(page, '名称').fill('卡罗拉')
    await top(page).getByRole('button', { name: '确认', exact: true }).first().click()
    await expect(page.getByText('操作成功')).toBeVisible()
    expect(await backend.shop('shops/0/materials/0')).toMatchObject({ name: '卡罗拉', skPrice: 199, stems: 25 * ratio })
  })
}

/**
 * Loses the first request only; the next one to the path goes through.
 */
const lose = (page: Page, path: string) => page.route(`**/api/${path}*`, (route) => route.abort(), { times: 1 })

// The keys end up in the test titles, so renaming `late` renames a test.
for (const [how, hinder] of Object.entries({ late, 'only at the second try': lose })) {
  test(`a copy that is saved right after its name has the initials of that name, which come ${how}`, async ({
    page,
    backend,
  }) => {
    const [{ id }] = await backend.shop('shops/0/materials')
    await signIn(page, `/admin/item/copy?id=${id}`)
    // Set before the name is typed, since that is what makes the page ask for the initials.
    await hinder(page, 'product/py')
    await top(page).getByLabel('名称', { exact: true }).fill('白玫瑰')
    await top(page).getByRole('button', { name: '确认', exact: true }).click()
    await expect(page.getByText('操作成功')).toBeVisible()
    // The copy is the last row. Its initials must be those of the new name, not empty and not the
    // ones of the flower it was copied from.
    expect((await backend.shop('shops/0/materials')).at(-1)).toMatchObject({ name: '白玫瑰', py: 'BMG' })
  })
}

test('a double tap in a sheet that closes chooses nothing else, and meets no button behind it', async ({
  page,
  backend,
}) => {
  const [{ id }] = await backend.shop('shops/0/materials')
  const name = top(page).getByLabel('名称', { exact: true })
  await signIn(page, `/admin/item/detail?id=${id}`)
  const tapTwice = async (spot: Locator, gap: number) => {
    // A trial tap waits until the spot stands still and can be tapped, but does not tap. Without
    // it the box could be measured while the sheet is still sliding.
    await spot.tap({ trial: true })
    const { x, y, width, height } = (await spot.boundingBox())!
    // Taps a point on the screen rather than an element, so the second tap meets whatever lies
    // there by then.
    const tapIt = () => page.touchscreen.tap(x + width / 2, y + height / 2)
    await tapIt()
    await page.waitForTimeout(gap)
    await tapIt()
  }
  // The two pauses let the second tap fall at different moments of the closing.
  for (const gap of [150, 320]) {
    await top(page).getByLabel('分类', { exact: true }).click()
    // The sheet slides its first row under the thumb.
    await tapTwice(page.getByRole('radio', { name: '绿植' }), gap)
    await expect(page.getByRole('radio', { name: '绿植' })).toBeHidden()
    await expect(top(page).getByLabel('分类', { exact: true })).toHaveValue('绿植')
    await tap(page, '更多操作')
    await tapTwice(page.locator('.van-action-sheet__cancel:visible'), gap)
    // Gives a stray tap time to open something; the name field would still be visible right after
    // it.
    await page.waitForTimeout(300)
    await expect(name).toBeVisible()
  }
})
