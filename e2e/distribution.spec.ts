/*
 * Covers two ways of earning: the rule and report for what customers earn, and a shop's commission
 * for inviting another shop. Each test breaks a call on purpose, the first before it reaches the
 * backend, the second after the backend has acted. The page must recover in both cases without
 * saving an unloaded rule or paying out twice.
 */
import { expect, pause, signIn, test, top } from './fixtures'

test('what customers earn: the rule is saved only once it is there, and a figure opens its rows', async ({ page }) => {
  // Only the first load fails, so the retry gets the real rule.
  await page.route('**/distribution/get-rule*', (route) => route.abort(), { times: 1 })
  await signIn(page, '/admin/home/distributionRule')
  const save = page.getByRole('button', { name: '保存提交' })
  const retry = page.getByRole('button', { name: '加载失败，点击重试' })
  await expect(retry).toBeVisible()
  // With no rule loaded there is nothing to save, and a save could overwrite the stored one.
  await expect(save).toHaveCount(0)
  await retry.click()

  await page.getByRole('region', { name: '第2阶梯' }).getByLabel('删除').click()
  // The tiers are numbered anew after the deletion, so a second one is still there, now starting
  // at day 91.
  await expect(page.getByRole('region', { name: '第2阶梯' }).getByLabel('起始天数')).toHaveValue('91')
  await save.click()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('保存成功')).toBeVisible()

  await page.goto('/#/admin/home/distributionReport')
  await top(page).getByText('今天').click()
  await page.getByText('全部', { exact: true }).click()
  const card = top(page).getByRole('button', { name: '获佣人数' })
  await expect(card).toContainText('2人')
  await pause(page)
  await card.click()
  // The figure of 2 people and the rows behind it have to agree.
  await expect(top(page).locator('.list-row')).toHaveCount(2)
})

test('commission goes into the wallet once, also when the answer is lost', async ({ page, backend }) => {
  const invited = { shopName: '小满花店', shopImg: '', mobile: '13712345678', code: '861001', state: 'opened' }
  const times = { inviteTime: '2026-03-08 10:00:00', openTime: '2026-03-08 12:00:00' }
  const money = { orderSn: 'HY1', fee: 349, commission: 80 }
  await backend.put('more/shopInvitations', [{ id: 1, inviterId: 1, invitedId: 9, ...invited, ...times, ...money }])
  // With no deposits on record, the whole 80 is still open.
  await backend.put('more/commissionDeposits', [])
  await signIn(page, '/admin/home/me')
  await page.getByRole('button', { name: '邀请花店' }).click()
  await expect(top(page).getByText('¥ 80.00', { exact: true })).toBeVisible()

  // Without a limit on times, every reply to this call is lost, repeats included, while the
  // backend carries each one out.
  await page.route('**/main-invite/deposit-balance', async (route) => {
    await route.fetch()
    await route.abort()
  })
  await page.getByRole('button', { name: '存入余额' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('存入成功')).toBeVisible()
  await expect(top(page).getByText('¥ 0.00', { exact: true })).toBeVisible()

  await pause(page)
  await page.getByText('佣金变动明细').click()
  // The locator is strict: a second row of this amount would fail the check.
  await expect(top(page).getByText('- ¥ 80.00')).toBeVisible()
})
