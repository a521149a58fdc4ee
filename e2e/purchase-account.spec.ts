/*
 * Covers two pages of the purchasing side: switching the mall on and off, and saving the pay code
 * as a picture after a failed first load.
 */
import { expect, signIn, test, top } from './fixtures'

test('a florist who only buys turns on the mall with two taps, and off again', async ({ page }) => {
  await signIn(page, '/admin/cg/me', '13800000003')
  await top(page).getByRole('button', { name: '零售商城' }).click()
  const turn = async (name: string) => {
    await top(page).getByRole('button', { name }).click()
    // Confirming loads the document again. The wait starts together with the click, as a quick
    // load could otherwise be over before anyone listens.
    await Promise.all([page.waitForEvent('load'), page.getByRole('button', { name: '确认' }).click()])
  }
  await turn('开启')
  await expect(page.getByRole('button', { name: '应用' })).toBeVisible()
  await page.goto('/#/pagesPurchase/open')
  await turn('关闭')
  await expect(page.getByRole('button', { name: '购买记录' }).last()).toBeVisible()
})

test('the pay code is saved as a picture, once it is there', async ({ page }) => {
  await signIn(page)
  // Only the first request fails, so the retry gets the real picture. Until then there must be no
  // button to save one.
  await page.route('**/shop/mini-gathering-code*', (route) => route.abort(), { times: 1 })
  await page.goto('/#/admin/cg/code')
  const retry = page.getByRole('button', { name: '加载失败，点击重试' })
  await expect(retry).toBeVisible()
  const save = page.getByRole('button', { name: '下载收款码' })
  await expect(save).toHaveCount(0)

  await retry.click()
  const saved = page.waitForEvent('download')
  await save.click()
  expect((await saved).suggestedFilename()).toMatch(/\.png$/)
  await expect(page.getByText('下载成功!')).toBeVisible()
})
