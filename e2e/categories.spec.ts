/*
 * Changes categories, ad places, material classes and similar lists through the admin pages, then
 * reads the shop's stored data through `backend` to see what was really saved. Several tests open
 * a second browser context as a colleague's phone, with a login of its own, and let both change
 * the same record. The order of steps matters there: both forms are open before the first save, so
 * that the later save comes from a form with old values.
 */
import type { Page } from '@playwright/test'
import { expect, signIn, test, top } from './fixtures'

/**
 * `exact` is needed because names contain one another: '花材分类' would otherwise match '花材分类设置' too,
 * and a click on two matches fails.
 */
const tap = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true }).click()
/**
 * Hidden dialogs may stay in the document, so `:visible` is what makes a count of 0 mean that the
 * dialog is closed.
 */
const dialog = (page: Page) => page.locator('.van-dialog:visible')
/**
 * Reads the rows as they are at that moment, without waiting. Callers therefore first wait until
 * an expected row is visible.
 */
const names = (page: Page) => top(page).locator('.edit-row b, .list-row b').allTextContents()

test('a new category stands at its place in every list', async ({ page }) => {
  await signIn(page, '/admin/goods/categoryV2')
  await top(page).getByRole('button', { name: '新增分类' }).click()
  await top(page).getByLabel('分类名称').fill('母亲节')
  // This first save must be refused for want of an icon. The name isn't typed again afterwards, so
  // the form has to keep it.
  await tap(page, '保存')
  await expect(page.getByText('请选择分类图标')).toBeVisible()
  await top(page).getByRole('radiogroup', { name: '分类图标' }).getByRole('radio').nth(1).click()
  await top(page).getByLabel('排序').fill('6')
  await tap(page, '保存')
  await expect(top(page).getByText('母亲节')).toBeVisible()
  // Place 6 puts the new category third, behind the two that stood first before.
  expect((await names(page)).slice(0, 3)).toEqual(['爱情鲜花', '生日鲜花', '母亲节'])

  await page.goto('/#/admin/goods/categorySort')
  await expect(top(page).getByText('母亲节')).toBeVisible()
  expect((await names(page)).slice(0, 3)).toEqual(['爱情鲜花', '生日鲜花', '母亲节'])
  await page.goto('/#/admin/billing/hs')
  await expect(top(page).getByText('母亲节')).toBeVisible()
})

test('a name that is too long stays whole until it is shortened', async ({ page, backend }) => {
  const [{ id }] = await backend.shop('shops/0/categories')
  const name = '送给女朋友的生日和纪念日鲜花'
  // Written straight into the store, past the form's own check: the name has 14 characters where
  // the form allows 10.
  await backend.put('shops/0/categories/0/categoryName', name)
  await signIn(page, `/admin/goods/category-edit?categoryId=${id}`)
  await top(page).getByLabel('排序').fill('9')
  await tap(page, '保存')
  await expect(page.getByText('分类名称最多10个字', { exact: true })).toBeVisible()
  // All 14 characters must still be in the field. Cutting them to 10 would change the name without
  // the florist noticing.
  await expect(top(page).getByLabel('分类名称')).toHaveValue(name)
})

test('what is sent to the top is first at the counter; a refused order comes back', async ({ page, backend }) => {
  const { id } = (await backend.shop('shops/0/categories')).find((row: any) => row.categoryName === '节日花束')
  const first = () => top(page).locator('.sort-list .item b').first()
  await signIn(page, `/admin/goods/goodsSort?id=${id}`)
  // The last of 24 stands on the second page.
  await top(page).locator('.sort-list .item').last().getByRole('button', { name: '置顶' }).click()
  await expect(first()).toHaveText('节日33枝混搭花束')
  // Waits until the list is free again, so that the first order is settled before the next one is
  // sent.
  await expect(top(page).locator('.locked')).toHaveCount(0)

  // Answered here, so this order doesn't reach the backend. The route is set after the first '置顶',
  // which had to be stored for real.
  await page.route('**/goods/sort', (route) => route.fulfill({ json: { code: 0, msg: '不行' } }))
  await top(page).locator('.sort-list .item').nth(4).getByRole('button', { name: '置顶' }).click()
  await expect(page.getByText('排序更新失败')).toBeVisible()
  await expect(first()).toHaveText('节日33枝混搭花束')

  await page.goto('/#/admin/billing/hs')
  await top(page).getByText('节日花束', { exact: true }).click()
  // The digits in the pattern pick goods such as 节日33枝混搭花束 and leave out the category's own name,
  // 节日花束.
  await expect(
    top(page)
      .getByText(/^节日\d+枝/)
      .first(),
  ).toHaveText('节日33枝混搭花束')
})

test('ads, classes and settings are saved without touching one another', async ({ page, backend }) => {
  const values = async () => {
    // The ads are kept as JSON text inside the category settings, so they have to be parsed before
    // their values can be compared.
    const { advertisement } = (await backend.shop('shops/0/more')).categorySetting
    return JSON.parse(advertisement).map(({ value }: any) => value)
  }
  const [first] = await values()
  await signIn(page, '/admin/goods/categoryV2?tab=2')
  // The filter can match a box and another one around it. The last match in document order is the
  // inner one.
  const card = top(page).locator('.card-box, section').filter({ hasText: '广告位 2' }).last()
  await card.getByLabel('关联内容').click()
  await page.getByRole('checkbox', { name: '开业花篮' }).click()
  // The count in the button's name makes the click wait until the new tick has been counted: two
  // before, three now.
  await page.getByRole('button', { name: /确定（已选 3 个）/ }).click()
  await tap(page, '保存')
  await expect(page.getByText('保存成功')).toBeVisible()

  await tap(page, '花材分类')
  await tap(page, '花材分类设置')
  await dialog(page).getByLabel('商城分类名称').fill('鲜切花')
  await dialog(page).getByRole('button', { name: '保存' }).click()
  await expect(dialog(page)).toHaveCount(0)
  const setting = (await backend.shop('shops/0/more')).categorySetting
  expect(setting.itemCateName).toBe('鲜切花')
  // The class name lies in the same `categorySetting` as the ads. Saving it must leave the first
  // ad as it was and the second at the three categories just chosen.
  expect(await values()).toEqual([first, '1,2,4'])

  await top(page).getByRole('button', { name: '玫瑰' }).click()
  // A mere tap keeps the place.
  await dialog(page).getByLabel('排序').click()
  await dialog(page).getByLabel('分类名称').fill('玫瑰花')
  await dialog(page).getByRole('button', { name: '保存' }).click()
  await expect(top(page).getByText('玫瑰花')).toBeVisible()
  // Besides the new name, the old place 8 must come back, which shows that the tap into '排序'
  // neither emptied nor changed it.
  expect((await backend.shop('shops/0/materialClasses'))[0]).toMatchObject({ name: '玫瑰花', inTurn: 8, print: 1 })
})

test('ads that lie open take over what a colleague has saved, and save nothing back', async ({
  page,
  browser,
  backend,
}) => {
  // Begins to listen before signing in, since the answer could otherwise have passed by the time
  // anyone waits for it.
  const bound = page.waitForResponse('**/ws/bind*')
  await signIn(page, '/admin/goods/categoryV2?tab=2')
  const link = (phone: Page) =>
    top(phone).locator('.card-box, section').filter({ hasText: '广告位 2' }).last().getByLabel('关联内容')
  const before = await link(page).inputValue()
  await bound

  const colleague = await (await browser.newContext({ baseURL: backend.url })).newPage()
  await signIn(colleague, '/admin/goods/categoryV2?tab=2')
  await link(colleague).click()
  await colleague.getByRole('checkbox', { name: '开业花篮' }).click()
  await colleague.getByRole('button', { name: /确定（已选 3 个）/ }).click()
  await tap(colleague, '保存')

  // There is no reload here: the open form has to take over the colleague's choice by itself.
  await expect(link(page)).not.toHaveValue(before)
  // Nothing was changed on this phone. If its form still held the old choice, this save would
  // write it back over '1,2,4'.
  await tap(page, '保存')
  await expect(page.getByText('保存成功')).toBeVisible()
  const value = async () =>
    JSON.parse((await backend.shop('shops/0/more/categorySetting')).advertisement)[1].value as string
  expect(await value()).toBe('1,2,4')

  // What is chosen in a sheet that was open meanwhile isn't lost either.
  await link(page).click()
  // Takes the tick away again, so two of three remain, but the sheet isn't confirmed yet.
  await page.getByRole('checkbox', { name: '开业花篮' }).click()
  await link(colleague).click()
  await colleague.getByRole('checkbox', { name: '爱情鲜花' }).click()
  await colleague.getByRole('button', { name: /确定（已选 2 个）/ }).click()
  await tap(colleague, '保存')
  // The field behind the open sheet already shows what the colleague saved, without 爱情鲜花.
  await expect(link(page)).toHaveValue('生日鲜花、开业花篮')
  await page.getByRole('button', { name: /确定（已选 2 个）/ }).click()
  await tap(page, '保存')
  // The sheet's own choice wins: it dropped 4 and kept 1, although the colleague had dropped 1 and
  // kept 4.
  await expect.poll(value).toBe('1,2')
})

/**
 * `list` is a path below `shops/0/`, `name` and `place` are the labels in the dialog, and `both`
 * holds the stored fields, whose names differ from list to list.
 */
const dialogs: [path: string, list: string, name: string, place: string, both: Record<string, unknown>][] = [
  ['/admin/goods/categoryV2?tab=1', 'materialClasses', '分类名称', '排序', { name: '母亲节', inTurn: 77 }],
  ['/admin/itemClass/list', 'materialClasses', '名称', '顺序', { name: '母亲节', inTurn: 77 }],
  ['/admin/goods/category', 'categories', '分类名称', '排序值', { categoryName: '母亲节', inTurn: 77 }],
  ['/admin/goods/kind', 'more/kinds', '名称', '排序', { name: '母亲节', inTurn: 77 }],
  ['/admin/useCase/list', 'more/useCases', '场景名称', '排序值', { useCaseName: '母亲节', inTurn: 77 }],
]
for (const [path, list, name, place, both] of dialogs) {
  test(`a name and a place that two phones change on ${path} both stand`, async ({ page, browser, backend }) => {
    const other = await (await browser.newContext()).newPage()
    // The handler doesn't connect to the server, so this phone hears no news and its form keeps
    // the old name. The other phone isn't affected.
    await page.routeWebSocket(/.*/, () => undefined)
    for (const phone of [page, other]) {
      await signIn(phone, path)
      await top(phone).getByRole('button', { name: '编辑' }).first().click()
    }
    // The name is saved first, from the other phone. The second save comes from a form that still
    // shows the old name, and must change the place alone.
    for (const [phone, field, text] of [
      [other, name, '母亲节'],
      [page, place, '77'],
    ] as const) {
      await dialog(phone).getByLabel(field, { exact: true }).fill(text)
      await dialog(phone)
        .getByRole('button', { name: /确定|保存/ })
        .click()
      // The dialog has to be closed before the next phone saves, or the two saves could overlap.
      await expect(dialog(phone)).toHaveCount(0)
    }
    expect(await backend.shop(`shops/0/${list}`)).toContainEqual(expect.objectContaining(both))
  })
}
