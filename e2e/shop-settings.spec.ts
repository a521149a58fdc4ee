/*
 * Takes the shop's settings, branch, printer and payment pages through a browser and compares what
 * they show with what the backend has stored. Most steps run the same way: arrive at a hash route,
 * act on controls found by role, label or text, and wait for a message that proves the request was
 * answered. Only then is backend.shop read, because that read is a single look, whereas the
 * locator assertions retry.
 */
import { expect, logIn, pause, signIn, test, top } from './fixtures'

test('an order that would not print does, once the printer’s numbers are typed', async ({ page, backend }) => {
  // The last paid order in the stored list is used, so no id is fixed here; without a row of
  // payStatus 1, order.id would throw.
  const order = (await backend.shop('shops/0/orders')).findLast((row: any) => row.payStatus === 1)
  await signIn(page, `/admin/order/detail?id=${order.id}`)
  await page.getByRole('button', { name: '打印' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '确认' }).click()
  await page.getByLabel('小票机编号：').fill('918500123')
  await page.getByLabel('小票机密钥：').fill('k3y')
  await top(page).getByRole('button', { name: '提交' }).click()
  await expect(page.getByText('保存成功')).toBeVisible()
  // The first attempt ended in the printer form, so the order has to be sent again, and the
  // success message must come from this click.
  await top(page).getByRole('button', { name: '打印' }).click()
  await expect(page.getByText('操作成功')).toBeVisible()
})

test('a new branch is opened, switched to and billed in', async ({ page, backend }) => {
  await signIn(page, '/admin/shop/list')
  await page.getByRole('button', { name: '添加门店' }).click()
  await page.getByLabel('所属分店').fill('宁波店')
  await page.getByLabel('所在城市').click()
  await page.getByPlaceholder('搜索城市').fill('宁波')
  await page.getByText('宁波市').last().click()
  await page.getByLabel('所在地址').fill('天一广场')
  const submit = top(page).getByRole('button', { name: '提交' })
  await submit.click()
  // Playwright refuses an assertion on a locator with several matches, hence last().
  await expect(page.getByText('请输入手机号', { exact: true }).last()).toBeVisible()
  await page.getByLabel('手机号').fill('13800000009')
  await submit.click()
  await expect(top(page).getByText('宁波店')).toBeVisible()

  await page.goto('/#/admin/shop/myShop')
  // The app starts anew in the other shop.
  await Promise.all([page.waitForEvent('load'), page.getByRole('row', { name: '宁波店' }).getByRole('button').click()])
  await page.goto('/#/admin/home/apply')
  await page.getByRole('heading', { name: '应用' }).waitFor()
  await top(page).getByText('快捷开单').click()
  await expect(top(page).getByText('鲜花', { exact: true })).toBeVisible()
  // The branch just opened is the last shop stored. toMatchObject compares array lengths too, so
  // exactly one customer may exist, and defaultCustomId must point to it.
  const { info, customers } = (await backend.shop('shops')).at(-1)
  expect(customers).toMatchObject([{ id: info.defaultCustomId, name: '散客' }])
})

test('choices are stored as they are made, and a refused one is not chosen', async ({ page, backend }) => {
  await signIn(page, '/admin/shop/sk')
  const work = page.getByRole('radio', { name: '需要制作' })
  const save = '**/shop-ext/modify-ext'
  // The refusal sits in the body, under an ordinary HTTP 200, and the request doesn't reach the
  // backend.
  await page.route(save, (route) => route.fulfill({ json: { code: 0, msg: '没有权限', data: {} } }))
  await work.click()
  await expect(page.getByText('没有权限')).toBeVisible()
  await expect(work).not.toBeChecked()
  await page.unroute(save)
  await work.click()
  await expect(work).toBeChecked()

  // Tapped but not typed in: the final check still expects hsAddFee 2.
  await page.getByLabel('每公里加收').click()
  await page.getByLabel('绿植免费公里数').fill('4')
  await page.getByRole('button', { name: '删除' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('花材配置保存成功')).toBeVisible()
  // Deleting a rule is stored at once, while the 4 typed above waits for 提交, so hcFreeKm is still
  // 2 here.
  expect(await backend.shop('shops/0/info')).toMatchObject({ hcMap: [], hcFreeKm: 2 })
  await top(page).getByRole('button', { name: '提交' }).click()
  // Without exact, 花材配置保存成功 would match as well.
  await expect(page.getByText('保存成功', { exact: true })).toBeVisible()
  expect(await backend.shop('shops/0/info')).toMatchObject({ hcFreeKm: 4, hsAddFee: 2 })
})

test('a free-delivery rule is deleted, though a colleague’s save has loaded them all anew meanwhile', async ({
  page,
  backend,
}) => {
  const rule = { num: 10, price: 200, distance: 5 }
  await backend.put('shops/0/info/hcMap', [{ num: 1, price: 2, distance: 3 }, rule])
  await signIn(page, '/admin/shop/sk')
  await page.getByRole('button', { name: '删除' }).first().click()
  const headers = await logIn(page)
  await page.request.post('/api/shop-ext/modify-ext', { form: { hsAddFee: 5 }, headers })
  // The new 5 proves that the settings were reloaded behind the open dialog; confirming earlier
  // would miss the case under test.
  await expect(page.getByLabel('每公里加收')).toHaveValue('5')
  await page.getByRole('dialog').getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('花材配置保存成功')).toBeVisible()
  // The first rule must be gone and the second untouched, even though the list was replaced after
  // the dialog had opened.
  expect(await backend.shop('shops/0/info/hcMap')).toEqual([rule])
  await expect(page.getByRole('button', { name: '删除' })).toHaveCount(1)
})

test('whoever scans a shop’s code pays that shop, without a login', async ({ page, backend }) => {
  await page.goto('/#/pagesShare/pay?store=2')
  await expect(page.getByText('您正在向【花漾时光·滨江店】付款').last()).toBeVisible()
  await page.getByRole('button', { name: '付款金额' }).click()
  for (const key of ['8', '8', '完成']) await page.getByRole('button', { name: key, exact: true }).tap()
  await pause(page)
  await page.getByRole('button', { name: '微信支付' }).click()
  await page.getByRole('button', { name: '模拟付款' }).click()
  await expect(page.getByText('付款成功').first()).toBeVisible()
  // Keys 8 and 8 make 88. The address names store 2, while the backend path counts from zero,
  // hence shops/1.
  expect((await backend.shop('shops/1/orders')).at(-1)).toMatchObject({ orderPrice: 88, payStatus: 1 })
})
