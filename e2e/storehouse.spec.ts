import type { Page } from '@playwright/test'
import { expect, pause, signIn, test, top } from './fixtures'

const tap = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true }).click()
const dialog = (page: Page) => page.locator('.van-dialog:visible')
const answer = (page: Page, name = '确认') => dialog(page).getByRole('button', { name, exact: true }).click()
const flowers = (backend: any) => backend.shop('shops/0/materials')

/** The next call there is done, but its answer gets lost. */
const loseAnswer = (page: Page, path: string) =>
  page.route(
    `**${path}*`,
    async (route) => {
      await route.fetch()
      await route.abort()
    },
    { times: 1 },
  )

test('a count is interrupted by a draft and a reload, and booked once as it was made', async ({ page, backend }) => {
  const [rose, second] = await flowers(backend)
  await signIn(page, '/pagesStorehouse/inventory/list')
  await tap(page, '新增盘点')

  await top(page).getByText(rose.name).click()
  await dialog(page).getByPlaceholder('数量').first().fill('3')
  await dialog(page).getByPlaceholder('数量').last().fill('7')
  await answer(page, '确定')
  await top(page).getByText(second.name).click()
  await dialog(page).getByRole('button', { name: '盘点为零' }).click()
  await answer(page, '确定')
  await expect(top(page).locator('article', { hasText: second.name })).toContainText('0扎')
  await tap(page, '选好了')
  await expect(top(page).getByRole('row', { name: rose.name })).toContainText('3扎7支')
  await top(page).getByLabel('备注').fill('晚上')
  await page.reload()
  await expect(top(page).getByRole('row', { name: rose.name })).toContainText('3扎7支')
  await expect(top(page).getByLabel('备注')).toHaveValue('晚上')
  await tap(page, '存草稿')
  await expect(page.getByText('保存成功')).toBeVisible()

  // The next new count begins empty, and leaves the draft alone.
  await pause(page)
  await page.goto('/#/pagesStorehouse/inventory/list')
  await tap(page, '新增盘点')
  await expect(top(page).getByText(rose.name)).toBeVisible()
  await expect(top(page).getByRole('button', { name: '减少' })).toHaveCount(0)
  await top(page).getByRole('button', { name: '增加' }).nth(2).click()
  await pause(page)
  await page.goBack()
  await top(page).getByText('晚上').click()
  await expect(top(page).getByRole('row')).toHaveCount(3)

  // What is changed in the draft survives a reload before it is saved.
  await pause(page)
  await tap(page, '返回修改')
  await top(page).locator('article', { hasText: rose.name }).getByRole('button', { name: '增加' }).click()
  await pause(page)
  await tap(page, '选好了')
  await expect(top(page).getByRole('row', { name: rose.name })).toContainText('3扎8支')
  await page.reload()
  await expect(top(page).getByRole('row', { name: rose.name })).toContainText('3扎8支')
  await expect(top(page).getByLabel('备注')).toHaveValue('晚上')

  await loseAnswer(page, '/check-order/create-order')
  for (const _ of ['lost', 'answered']) {
    await tap(page, '确认盘点')
    await answer(page)
    await pause(page)
  }
  await expect(page.getByText('盘点成功')).toBeVisible()
  await expect(top(page).getByRole('button', { name: '新增盘点' })).toBeVisible()
  await expect(top(page).getByText('晚上')).toHaveCount(1)
  const after = await flowers(backend)
  expect([after[0].stems, after[1].stems]).toEqual([3 * rose.ratio + 8, 0])
})

test('flowers go from one shop to the other, though an answer gets lost', async ({ page, context, backend }) => {
  const stems = async (shop: number) => (await backend.shop(`shops/${shop}/materials`))[0].stems
  const [here, there] = [await stems(0), await stems(1)]
  const [{ name, ratio }] = await flowers(backend)
  await signIn(page, '/pagesStorehouse/allot/addExDetails')
  await tap(page, '选择商品')
  await top(page).getByText(name).click()
  await dialog(page).getByPlaceholder('数量').first().fill('1')
  await dialog(page).getByPlaceholder('数量').last().fill('5')
  await answer(page, '确定')
  await pause(page)
  await tap(page, '选好了')
  await tap(page, '直接出库')
  await expect(page.getByText('请选择日期').last()).toBeVisible()
  await top(page).getByLabel('日期').click()
  await page
    .locator('.van-calendar__selected-day, .van-calendar__day:not(.van-calendar__day--disabled)')
    .first()
    .click()
  await top(page).getByLabel('收货门店').click()
  await page.getByRole('button', { name: '滨江店' }).click()
  await loseAnswer(page, '/stock-out/create-order')
  for (const _ of ['lost', 'answered']) {
    await tap(page, '直接出库')
    await answer(page)
    await pause(page)
  }
  await expect(top(page).getByText('出库成功')).toBeVisible()
  expect([await stems(0), await stems(1)]).toEqual([here - ratio - 5, there])

  await backend.put('accounts/0/currentShopId', 2)
  const other = await context.newPage()
  // Another shop than before begins at the workbench.
  await signIn(other)
  await expect(top(other).getByText('滨江店')).toBeVisible()
  await other.goto('/#/pagesStorehouse/allot/allotPut')
  await top(other).locator('.list-row', { hasText: '配送中' }).first().click()
  await tap(other, '确认入库')
  await answer(other)
  await expect(other.getByText('入库成功')).toBeVisible()
  await pause(other)
  await other.goBack()
  await expect(top(other).locator('.list-row').first()).toContainText('已入库')
  expect([await stems(0), await stems(1)]).toEqual([here - ratio - 5, there + ratio + 5])
})
