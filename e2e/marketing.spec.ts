import { expect, pause, signIn, test, top } from './fixtures'

test('a coupon lowers the purchase that it was chosen for', async ({ page, backend }) => {
  const suppliers: { id: number; shopId: number }[] = await backend.shop('shops/0/suppliers')
  const { id } = suppliers.find(({ shopId }) => shopId === 501)!
  await signIn(page, `/pagesPurchase/ghsProduct?id=${id}&ghsId=${id}`)
  const rose = top(page).locator('article', { hasText: '红玫瑰 卡罗拉' }).first()
  for (let times = 0; times < 3; times++) await rose.getByRole('button', { name: '增加' }).click()
  await top(page).getByRole('button', { name: '选好了' }).click()
  const total = async () => Number((await top(page).locator('footer > p b').last().innerText()).slice(1))
  await pause(page)
  await top(page).getByText('有红包可用').click()
  await top(page).getByRole('checkbox', { name: '老客户红包' }).last().click()
  await expect(top(page).getByText('已选 ¥10')).toBeVisible()
  await top(page).getByRole('button', { name: '确定' }).click()
  await expect(top(page).getByText('-¥10')).toBeVisible()
  const price = await total()
  await top(page).getByRole('button', { name: '提交' }).click()
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await expect(page).toHaveURL(/wechatPay|purDetails/)
  const purchase = (await backend.shop('shops/0/more/purchases')).at(-1)
  expect([purchase.discountAmount, price]).toEqual([10, 74])
  const coupons = await backend.shop('shops/0/more/shopCoupons')
  expect(coupons.find(({ purchaseId }: { purchaseId?: number }) => purchaseId === purchase.id)).toMatchObject({
    amount: 10,
  })
})

test('a red packet is sent once, comes off the next bill, and is found as used', async ({ page, backend }) => {
  const { customers } = await backend.shop('shops/0')
  const { id, name } = customers[58]
  await signIn(page, `/admin/hb/send?customId=${id}&customName=${name}`)
  await top(page).getByLabel('红包金额').fill('12.5')
  await top(page).getByLabel('最低消费').fill('0')
  await top(page).getByLabel('有效时长').fill('30')
  // It is sent, and the answer gets lost.
  await page.route('**/hb/create-hb', async (route) => {
    await route.fetch()
    await route.abort()
  })
  await top(page).getByRole('button', { name: '发送' }).click()
  await expect(page.getByText('网络异常，请稍后重试')).toBeVisible()
  await page.unrouteAll()
  await top(page).getByRole('button', { name: '发送' }).click()
  await expect(top(page).getByText('继续发放')).toBeVisible()

  await page.goto(`/#/admin/billing/index2?customId=${id}&customName=${name}`)
  await top(page).getByRole('button', { name: '增加' }).first().click()
  await top(page).getByRole('button', { name: '选好了' }).last().click()
  await top(page).getByText('有红包可用').click()
  await expect(page.locator('.bottom-sheet').getByRole('radio')).toHaveCount(2)
  await page.getByRole('radio', { name: '12.5' }).click()
  await page.getByRole('button', { name: '确定', exact: true }).click()
  await top(page).getByRole('radio', { name: '线下', exact: true }).click()
  await page.getByRole('button', { name: '提交', exact: true }).click()
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await expect(top(page).getByText('开单成功')).toBeVisible()

  await page.goto('/#/admin/hb/stat')
  await top(page).getByRole('button', { name: '已使用' }).first().click()
  await expect(top(page).locator('article', { hasText: name })).toContainText('已使用')
})
