import { expect, pause, signIn, test, top } from './fixtures'

test('a cancelled bouquet leaves the workroom’s list, and is ordered anew from its order', async ({
  page,
  backend,
}) => {
  await signIn(page, '/admin/work/list')
  const card = top(page).locator('article', { hasText: '门店' }).first()
  const orderSn = (await card.locator('dd').last().textContent())!
  const { id } = (await backend.shop('shops/0/orders')).find((order: any) => order.orderSn === orderSn)

  await card.click()
  await top(page).getByRole('button', { name: '取消任务' }).click()
  await page.locator('.van-dialog:visible').getByRole('button', { name: '确认' }).click()
  await expect(top(page).getByText('已取消')).toBeVisible()
  await pause(page)
  await page.goBack()
  await expect(top(page).getByText(orderSn)).toHaveCount(0)

  await page.goto(`/#/admin/order/detail?id=${id}`)
  await top(page).getByRole('button', { name: '通知制作' }).click()
  await page.locator('.van-dialog:visible').getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('已通知制作')).toBeVisible()
  await pause(page)
  await page.goto('/#/admin/work/list')
  await expect(top(page).getByText(orderSn)).toBeVisible()
})
