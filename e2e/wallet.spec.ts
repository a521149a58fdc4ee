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
