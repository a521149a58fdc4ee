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
