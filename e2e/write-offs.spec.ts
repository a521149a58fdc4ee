/*
 * Takes stock back and writes stock off through the pages, then compares the stems of the first
 * material on the backend with the count from before. Both tests read that count before they touch
 * the page, since what they expect is worked out from it. The small helpers tap a button on the
 * page on top or answer the dialog that is open.
 */
import type { Page } from '@playwright/test'
import { expect, pause, signIn, test, top } from './fixtures'

/**
 * Names match exactly, because `确认` would otherwise also find longer ones such as `确认报损`.
 */
const tap = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true }).click()
const dialog = (page: Page) => page.locator('.van-dialog:visible')
const answer = (page: Page, name = '确认') => dialog(page).getByRole('button', { name, exact: true }).click()
/**
 * Asks the backend anew on each call, so a value kept from before can be compared with the present
 * one.
 */
const roses = async (backend: any) => (await backend.shop('shops/0/materials'))[0]

test('stems come back without an order, at the price of stems', async ({ page, backend }) => {
  const before = await roses(backend)
  const customers = await backend.shop('shops/0/customers')
  const { id, name } = customers[5]
  await signIn(page, '/admin/custom/selectCustom?style=1&refund=1')
  await top(page).getByPlaceholder('输入拼音首字母搜索').fill(name)
  await top(page).getByText(name).first().click()
  await top(page).getByText(before.name).click()
  // With the unit changed, the 5 typed next counts stems, which is why exactly 5 stems are
  // expected back.
  await dialog(page).getByRole('button', { name: '换单位' }).click()
  await dialog(page).getByPlaceholder('数量').fill('5')
  await answer(page, '确定')
  await pause(page)
  await tap(page, '选好了')
  // Sent without a way of refunding, the form must ask for one; the second attempt below goes
  // through.
  await tap(page, '提交退款')
  await expect(page.getByText('请选择退款方式')).toBeVisible()
  await top(page).getByRole('radio', { name: '现金' }).click()
  await top(page).getByRole('radio', { name: '库存要退回' }).click()
  await tap(page, '提交退款')
  await answer(page)
  await expect(top(page).getByText('请选择资金退还方式')).toBeVisible()
  // The stems are back before the money is: how to return that is still being asked.
  expect((await roses(backend)).stems).toBe(before.stems + 5)

  await tap(page, '已线下转账')
  await answer(page)
  await expect(top(page).getByText('已原路退回（现金）')).toBeVisible()
  await pause(page)
  await page.goto(`/#/admin/billing/freeRefundList`)
  const card = top(page).locator('article', { hasText: name }).first()
  await expect(card).toContainText('没有订单')
  await expect(card.getByRole('button', { name: '确认退还方式' })).toBeDisabled()
  // The refund was paid in cash, so the customer's balance must not have moved. The row is found
  // by id, not by its place in the list.
  expect((await backend.shop('shops/0/customers')).find((row: any) => row.id === id).balance).toBe(customers[5].balance)
})

test('flowers are written off once, though the answer got lost, and stand in the list', async ({ page, backend }) => {
  const before = await roses(backend)
  await signIn(page, '/admin/breakage/list')
  await tap(page, '新增损耗')
  await top(page).getByRole('button', { name: '增加' }).first().click()
  await pause(page)
  await tap(page, '选好了')
  await top(page).getByLabel('备注').fill('冷柜坏了')
  // The server receives and handles the first request, but the page sees a failure. With `times:
  // 1` the second attempt gets its answer.
  await page.route(
    '**/wastage/create-order',
    async (route) => {
      await route.fetch()
      await route.abort()
    },
    { times: 1 },
  )
  for (const _ of ['lost', 'answered']) {
    await tap(page, '确认报损')
    await answer(page)
    await pause(page)
  }
  await expect(top(page).getByText('报损成功')).toBeVisible()
  // One bundle is `ratio` stems. With 100 stems and a ratio of 20, 80 must be left; 60 would mean
  // that the repeated request was booked twice.
  expect((await roses(backend)).stems).toBe(before.stems - before.ratio)
  await page.goBack()
  const newest = top(page).locator('.list-row').first()
  await expect(newest).toContainText('1扎')
  await newest.click()
  await expect(top(page).getByText('冷柜坏了')).toBeVisible()
})
