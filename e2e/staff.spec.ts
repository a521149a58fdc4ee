/*
 * Covers taking on staff, their rights and their leaving, and the settings for achievements,
 * account menu, member levels and one's own profile. The tests act through the pages and then read
 * the stored records, so that a success message alone doesn't count as proof. Where a test needs a
 * special starting point, it writes this with backend.put before signing in, so that the page
 * loads it. Rights are tested with a colleague in a browser context of their own.
 */
import { expect, signIn, test, top } from './fixtures'

test('somebody is taken on; a right that is given shows on that person’s phone with the next tap', async ({
  page,
  browser,
  backend,
}) => {
  const colleague = await (await browser.newContext()).newPage()
  await signIn(colleague, undefined, '13800000002')
  await expect(colleague.getByText('客户生日')).toBeVisible()
  // toBeHidden also passes while nothing is loaded, so the visible 客户生日 above has to come first.
  await expect(colleague.getByText('收入(元)')).toBeHidden()

  await signIn(page, '/admin/staff/list')
  await page.getByRole('button', { name: '添加员工' }).click()
  await page.getByLabel('昵称').fill('顾晓芸')
  await page.getByLabel('角色').click()
  await page.getByText('花艺师').click()
  await page.getByLabel('手机号').fill('13700000001')
  await page.getByRole('button', { name: '获取' }).click()
  // Matches 110 to 129, so the countdown must be seen near its start, whether it shows 120 or has
  // run for a few seconds.
  await expect(page.getByRole('button', { name: /^1[12]\d$/ })).toBeDisabled()
  await page.getByLabel('验证码').fill((await backend.shop('smsCodes')).at(-1).code)
  await top(page).getByRole('button', { name: '确认' }).click()
  await expect(top(page).getByText('顾晓芸')).toBeVisible()

  await top(page).getByRole('button', { name: '编辑' }).nth(1).click()
  await page.getByRole('switch', { name: '查看财务' }).click()
  await top(page).getByRole('button', { name: '确认' }).click()
  await expect(top(page).getByText('顾晓芸')).toBeVisible()
  // The colleague's page isn't reloaded. Moving to another tab and back must be enough to pick up
  // the new right.
  await colleague.getByRole('button', { name: '订单', exact: true }).click()
  await colleague.getByRole('button', { name: '店铺', exact: true }).click()
  await expect(colleague.getByText('收入(元)')).toBeVisible()
  await colleague.close()
})

test('whoever leaves without a shop of their own is signed out', async ({ page, backend }) => {
  await signIn(page, '/admin/staff/dimission', '13800000002')
  await page.getByRole('button', { name: '确认离职' }).click()
  // Created before the confirmation, since the restart could otherwise be over before the wait
  // begins.
  const restart = page.waitForEvent('load')
  await page.getByRole('dialog').getByRole('button', { name: '确认' }).click()
  await restart
  expect(await page.evaluate(() => localStorage.getItem('token'))).toBeNull()
  // objectContaining ignores the other fields, so any row with adminId 2 fails the check.
  expect(await backend.shop('shops/0/staff')).not.toContainEqual(expect.objectContaining({ adminId: 2 }))
})

test('own dates count only once they are chosen', async ({ page }) => {
  await signIn(page, '/admin/staff/achieve')
  await page.getByRole('button', { name: /^时间/ }).click()
  await page.getByRole('button', { name: '自定义' }).click()
  await page.getByRole('button', { name: '关闭' }).click()
  // The label still begins with 时间, so opening 自定义 and closing it again has not changed the
  // period.
  await expect(page.getByRole('button', { name: /^时间/ })).toBeVisible()
  await page.getByRole('button', { name: /^时间/ }).click()
  await page.getByRole('button', { name: '自定义' }).click()
  // Listens before 确定 is pressed. The pattern fixes the order of the parameters and asks for a
  // start date written like 2024-01-31.
  const asked = page.waitForRequest(/stat-yj.*selectTime=custom.*startTime=\d{4}-\d\d-\d\d/)
  await page.getByRole('button', { name: '确定' }).click()
  await asked
  await expect(top(page).getByRole('button', { name: '自定义' }).first()).toBeVisible()
})

test('the menu of the account is found as it was saved', async ({ page, backend }) => {
  await signIn(page, '/admin/setting/wx-menu')
  await top(page).getByRole('button', { name: '养花知识' }).click()
  await page.getByLabel('名称').fill('花艺课')
  await page.getByPlaceholder('必须以http开头的网址').fill('example.com')
  await page.getByRole('button', { name: '确定' }).click()
  await top(page).getByRole('button', { name: '添加' }).click()
  await top(page).getByRole('button', { name: '子菜单名' }).click()
  await page.getByRole('radio', { name: '常用网址' }).click()
  await page.getByRole('button', { name: '门店位置和电话' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await page.getByRole('button', { name: '保存' }).click()
  // The dialog took the address without http; the check comes with 保存 and names the entry at
  // fault.
  await expect(page.getByText('“花艺课”请填写以http开头的网址')).toBeVisible()

  await top(page).getByRole('button', { name: '花艺课' }).click()
  await page.getByPlaceholder('必须以http开头的网址').fill('https://example.com')
  await page.getByRole('button', { name: '确定' }).click()
  await page.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('操作成功')).toBeVisible()
  // Index 2 is the third menu entry. The child kept its default name, and its chosen address is
  // stored as menuOption and targetId.
  expect((await backend.shop('shops/0/more/wxMenu'))[2]).toMatchObject({
    name: '花艺课',
    replyUrl: 'https://example.com',
    children: [{ name: '子菜单名', menuOption: 1, targetId: 5 }],
  })
})

test('a shop without levels of its own submits them once', async ({ page, backend }) => {
  await backend.put('shops/0/memberLevels', [])
  await signIn(page, '/admin/setting/level')
  // None are stored, yet the page offers levels up to VIP5. Removing one leaves the four counted
  // at the end.
  await page.getByRole('button', { name: '删除VIP5' }).click()
  await page.getByLabel('VIP4的折扣').fill('便宜')
  const submit = async () => {
    await top(page).getByRole('button', { name: '提交' }).click()
    await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  }
  await submit()
  // A discount that isn't a number is refused by name, after the dialog was confirmed.
  await expect(page.getByText('VIP4请输入有效的折扣')).toBeVisible()
  await page.getByLabel('VIP4的折扣').fill('9')
  await submit()
  await expect(page.getByText('设置成功!')).toBeVisible()
  // With the button gone the levels can't be submitted a second time.
  await expect(top(page).getByRole('button', { name: '提交' })).toBeHidden()
  expect(await backend.shop('shops/0/memberLevels')).toHaveLength(4)
})

test('a tap takes nobody’s messenger id away; whoever deletes what they have typed there has none', async ({
  page,
  backend,
}) => {
  await backend.put('accounts/0/openId', 'wx_lin')
  await signIn(page, '/admin/staff/admin')
  const id = top(page).getByLabel('微信ID')
  await id.click()
  await top(page).getByLabel('名称').fill('林晓')
  // A tap without typing must bring the stored id back once another field is used.
  await expect(id).toHaveValue('wx_lin')
  await id.click()
  // Typing one letter and deleting it counts as an edit, so the empty field is now meant, and
  // openId is stored empty.
  await page.keyboard.type('x')
  await page.keyboard.press('Backspace')
  await top(page).getByRole('button', { name: '提交' }).click()
  await expect(page.getByText('修改成功')).toBeVisible()
  expect(await backend.shop('accounts/0')).toMatchObject({ name: '林晓', openId: '' })
})
