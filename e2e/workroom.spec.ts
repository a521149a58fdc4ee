/*
 * Drives the shop's pages in a browser as a florist would and checks what the pages then show. The
 * tests on the work list take a card from the page, find its record through `backend`, and come
 * back to the list to see whether it is still there. `signIn` opens a page with a login, and `top`
 * narrows the search within the page. Each test finds its own data at the start, so none needs
 * another to have run before it.
 */
import { expect, pause, signIn, test, top } from './fixtures'

test('a cancelled bouquet leaves the workroom’s list, and is ordered anew from its order', async ({
  page,
  backend,
}) => {
  await signIn(page, '/admin/work/list')
  const card = top(page).locator('article', { hasText: '门店' }).first()
  // The order number is read from the card's last `dd`, so another `dd` added after it would make
  // the test look for the wrong text.
  const orderSn = (await card.locator('dd').last().textContent())!
  // The card shows the order number, but the detail page is addressed by id, so the backend's
  // orders give the one for the other.
  const { id } = (await backend.shop('shops/0/orders')).find((order: any) => order.orderSn === orderSn)

  await card.click()
  await top(page).getByRole('button', { name: '取消任务' }).click()
  await page.locator('.van-dialog:visible').getByRole('button', { name: '确认' }).click()
  await expect(top(page).getByText('已取消')).toBeVisible()
  await pause(page)
  await page.goBack()
  await expect(top(page).getByText(orderSn)).toHaveCount(0)

  // The cancelled task has left the list, so the way back to it leads through its order.
  await page.goto(`/#/admin/order/detail?id=${id}`)
  await top(page).getByRole('button', { name: '通知制作' }).click()
  await page.locator('.van-dialog:visible').getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('已通知制作')).toBeVisible()
  await pause(page)
  await page.goto('/#/admin/work/list')
  await expect(top(page).getByText(orderSn)).toBeVisible()
})

test('a new scene can be picked for a bouquet a moment later', async ({ page }) => {
  await signIn(page, '/admin/useCase/list')
  await top(page).getByRole('button', { name: '+添加场景' }).click()
  const dialog = page.locator('.van-dialog:visible')
  await dialog.getByLabel('场景名称').fill('乔迁')
  await dialog.getByRole('button', { name: '确定' }).click()
  await expect(top(page).getByText('乔迁')).toBeVisible()
  await page.goto('/#/admin/goods/add')
  // The scene was typed in on another page, so a checkbox with its name here shows that the form
  // loads its scenes anew.
  await expect(top(page).getByRole('checkbox', { name: '乔迁' })).toBeVisible()
})

test('guests see the tutorials', async ({ page }) => {
  await page.goto('/#/admin/book/index')
  await top(page).getByRole('button', { name: '三步开单收款' }).click()
  // The dots in the pattern match any character, so an address that ends in `jc/kd.mp4` passes,
  // whatever host serves it.
  await expect(top(page).locator('video')).toHaveAttribute('src', /^http.*jc.kd.mp4$/)
  await pause(page)
  await top(page).getByRole('button', { name: '返回列表' }).click()
  await expect(top(page).getByText('采购与库存')).toBeVisible()
})

test('a task made by hand stands on the list with its picture', async ({ page }) => {
  await signIn(page, '/admin/work/add')
  // Confirming the empty form first shows that a quantity is demanded; the same form is then
  // filled in and sent.
  await top(page).getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('请填写数量')).toBeVisible()
  await top(page).getByLabel('数量').fill('4')
  await top(page).getByLabel('备注').fill('丝带要金色')
  // The wait starts before the click and is not awaited yet: started later it could miss the
  // event, and awaited here it would block the click that causes it.
  const chooser = page.waitForEvent('filechooser')
  await top(page).locator('.van-cell', { hasText: '图片' }).getByRole('button').first().click()
  await (await chooser).setFiles('public/gathering/scan.jpg')
  await expect(top(page).locator('.van-cell img')).toBeVisible()
  await top(page).getByRole('button', { name: '确认' }).click()
  await expect(top(page).getByText('操作成功')).toBeVisible()

  await page.goto('/#/admin/work/list')
  // The new task is looked for in the first card, so this also checks that it stands on top of the
  // list.
  const card = top(page).locator('article').first()
  await expect(card).toContainText('丝带要金色')
  await expect(card).toContainText('×4')
  await expect(card.locator('img')).toHaveAttribute('src', /uploads/)
})

test('what others have cancelled meanwhile is gone for whoever comes back to the list', async ({ page, backend }) => {
  await signIn(page, '/admin/work/list')
  const card = top(page).locator('article').first()
  const sn = await card.locator('.number').textContent()
  await card.click()
  await expect(top(page).getByText('任务信息')).toBeVisible()
  const index = (await backend.shop('shops/0/tasks')).findIndex((task: any) => task.sn === sn)
  // The change goes straight to the backend while the task's page is open, so the list has to
  // learn of it when the user returns.
  await backend.put(`shops/0/tasks/${index}/status`, 2)
  await pause(page)
  await page.goBack()
  // The anchors demand the whole number: without them, 12 would also be found in 112.
  await expect(top(page).locator('.number', { hasText: new RegExp(`^${sn}$`) })).toHaveCount(0)
})
