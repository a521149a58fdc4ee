import type { Page } from '@playwright/test'
import { expect, signIn, test, top } from './fixtures'

const row = (page: Page, name: string) => top(page).locator('article', { hasText: name })
const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

test('a bundle that has wilted leaves the list at once, and a count of nothing does not', async ({ page, backend }) => {
  const [rose] = await backend.shop('shops/0/materials')
  const left = rose.stems / rose.ratio
  await signIn(page, '/admin/item/list2')
  await expect(row(page, rose.name)).toContainText(`剩${left}`)
  await row(page, rose.name).getByRole('button', { name: '更多' }).click()
  await tap(page, '报损')
  await tap(page, '确定')
  await expect(page.getByText('请填写数量')).toBeVisible()
  await page.getByLabel('报损数量').last().fill('2')
  await tap(page, '确定')
  await tap(page, '确认')
  await expect(page.getByText('报损成功')).toBeVisible()
  await expect(row(page, rose.name)).toContainText(`剩${left - 2}`)

  await row(page, rose.name).getByRole('button', { name: '隐藏' }).click()
  await expect(row(page, rose.name).getByRole('button', { name: '显示' })).toBeVisible()
})
