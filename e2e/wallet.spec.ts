import type { Page } from '@playwright/test'
import { expect, pause, signIn, test, top } from './fixtures'

const press = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true }).last().click()
const answer = (page: Page, name = '确认') => page.getByRole('button', { name, exact: true }).last().click()

test('a bill of a supplier is opened, cancelled, and the list below has changed', async ({ page }) => {
  await signIn(page, '/admin/clear/list')
  await top(page).getByRole('button', { name: '待结清' }).click()
  await expect(top(page).getByText('结账金额')).toBeVisible()
  await press(page, '取消本单')
  await answer(page)
  await expect(top(page).getByRole('heading', { name: '已取消' })).toBeVisible()
  await expect(top(page).getByRole('button', { name: '付款结清' })).toHaveCount(0)
  await pause(page)
  await page.goBack()
  await expect(top(page).getByText('已取消')).toHaveCount(2)
  await expect(top(page).getByText('待结清')).toHaveCount(0)
})

test('the balance on the own page, its newest change and the totals agree after a withdrawal', async ({ page }) => {
  await signIn(page, '/admin/home/me')
  await press(page, '提现')
  await answer(page)
  await expect(page.getByText('操作成功')).toBeVisible()
  await press(page, '余额明细')
  const newest = top(page).getByRole('row').nth(1)
  await expect(newest).toContainText('提现')
  await expect(newest.getByRole('cell').last()).toHaveText('0')
  const amount = await newest.getByRole('cell').nth(2).innerText()

  await top(page).getByRole('button', { name: '筛选' }).click()
  await page.getByRole('button', { name: '采购', exact: true }).click()
  // A tap beside the sheet drops the choice.
  await page.mouse.click(100, 790)
  await expect(newest).toContainText('提现')
  await top(page).getByRole('button', { name: '筛选' }).click()
  await page.getByRole('button', { name: '采购', exact: true }).click()
  await answer(page, '确定')
  await expect(newest).toContainText('采购花材')
  await newest.click()
  await expect(top(page).getByText('供货商')).toBeVisible()

  await page.goto('/#/pagesStore/me/withdraw')
  await expect(top(page).getByRole('row').nth(1)).toContainText(Math.abs(Number(amount)).toFixed(2))
})
