/*
 * Edits the parts of the shop's home page, its notices and its articles, and checks both the
 * preview and the stored data. Forms hold their changes until 保存配置 is pressed, so several tests
 * assert that the backend is still unchanged before that and poll it afterwards. Tests with two
 * browser contexts let one account save while another has the same form open, to show that neither
 * loses the other's work. Listeners for file choosers and responses are set up before the tap that
 * triggers them.
 */
import type { Page } from '@playwright/test'
import { cut, expect, pause, signIn, test, top } from './fixtures'

/**
 * The exact name matters: 保存 would otherwise also match 保存配置, and the click would fail on two
 * buttons.
 */
const tap = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true }).click()
/**
 * Reads the backend afresh on each call, which is what makes it usable inside expect.poll.
 */
const home = (backend: any) => backend.shop('shops/0/more/home')

test('the owner puts the home page in order and changes its parts; the preview shows it', async ({ page, backend }) => {
  await signIn(page, '/admin/homePageConfig/index')
  // The locator is resolved again at each use, so after the drag first() means whichever row is
  // then on top.
  const names = top(page).locator('.name b')
  await expect(names).toHaveCount(8)
  // The hot goods go to the top.
  await names.nth(5).hover()
  // The button goes down where hover left the pointer, and the five steps produce intermediate
  // move events, as a real drag does.
  await page.mouse.down()
  await page.mouse.move(50, 0, { steps: 5 })
  // Waiting for the marker at the top edge makes sure the page has followed the drag before the
  // button is released.
  await expect(top(page).getByText('移动到这儿')).toHaveCSS('top', '0px')
  await page.mouse.up()
  await expect(names.first()).toHaveText('热门推荐')
  // Letting a row go counts as no tap.
  await pause(page)
  await top(page).getByRole('switch', { name: '显示团购专区' }).click()
  await tap(page, '保存配置')
  await expect(page.getByText('保存成功')).toBeVisible()

  await top(page).getByRole('button', { name: '首页轮播图' }).click()
  await pause(page)
  await top(page).getByLabel('关联内容').click()
  await pause(page)
  await top(page).locator('.row', { hasText: '鲜花怎么养得久' }).getByRole('button', { name: '选择' }).click()
  await expect(top(page).getByLabel('关联内容')).toHaveValue('鲜花怎么养得久')
  // Registered before the tap on 添加图片, since the event would be missed if the wait began after it.
  // The old picture is deleted in between.
  const chooser = page.waitForEvent('filechooser')
  await top(page).getByRole('button', { name: '删除', exact: true }).click()
  await page.locator('.van-dialog:visible').getByRole('button', { name: '确认' }).click()
  await tap(page, '添加图片')
  await (await chooser).setFiles('public/static/goods/vase.webp')
  await expect(top(page).getByRole('button', { name: '删除', exact: true })).toBeVisible()
  // The old picture is gone from the form and a new one is uploaded, yet the stored banner must
  // still name slide1 until the configuration is saved.
  expect((await home(backend)).banner.list[0].img).toContain('slide1')
  await tap(page, '保存配置')
  await expect.poll(async () => (await home(backend)).banner.list[0].img).toMatch(/^uploads\/1-/)

  await page.goBack()
  await pause(page)
  await tap(page, '预览')
  await expect(top(page).locator('h2').first()).toHaveText('热门推荐')
  await expect(top(page).getByRole('timer')).toHaveCount(1)
  // The preview must use the uploaded picture, not the one it replaced.
  await expect(top(page).locator('.banner img').first()).toHaveAttribute('src', /uploads\/1-/)
})

test('a goods in specs joins the flash sale, each spec by itself', async ({ page, backend }) => {
  await signIn(page, '/admin/homePageConfig/seckill')
  await tap(page, '新增秒杀商品')
  await pause(page)
  await top(page).getByLabel('活动商品').click()
  await pause(page)
  await top(page).getByPlaceholder('请输入名称').fill('玻璃花瓶')
  await top(page)
    .getByRole('radio', { name: /玻璃花瓶/ })
    .click()
  await top(page).getByRole('button', { name: /确定/ }).click()
  await expect(top(page).getByText('35厘米')).toBeVisible()
  await tap(page, '保存')
  // The goods was chosen once but brings a form for each spec, and the message names the first one
  // still lacking a price.
  await expect(page.getByText('请输入规格「20厘米」秒杀价格')).toBeVisible()
  for (const at of [0, 1]) {
    await top(page).getByLabel('秒杀价格').nth(at).fill('29.9')
    await top(page).getByLabel('秒杀库存').nth(at).fill('3')
    await top(page).getByLabel('单人限购').nth(at).fill('1')
  }
  await tap(page, '保存')
  await expect(top(page).getByText('35厘米', { exact: true })).toHaveCount(2)
  // 保存 put the entries into the open form only; the backend still holds five. Saving the
  // configuration adds one entry per spec, 5 + 2 = 7, with 35厘米 last.
  expect((await home(backend)).seckill.goods).toHaveLength(5)
  await tap(page, '保存配置')
  await expect.poll(async () => (await home(backend)).seckill.goods.length).toBe(7)
  expect((await home(backend)).seckill.goods.at(-1)).toMatchObject({ price: 29.9, specName: '35厘米' })
})

test('what a colleague takes out of the flash sale stays out when an open form is saved', async ({
  page,
  browser,
  backend,
}) => {
  // A context of its own has its own localStorage, so two accounts can be signed in side by side.
  const other = await (await browser.newContext()).newPage()
  // Counted before either window changes anything, as the baseline for both checks below.
  const { goods } = (await home(backend)).seckill
  await signIn(page, '/admin/homePageConfig/seckill')
  await top(page).getByLabel('活动标题').fill('元旦秒杀')
  await signIn(other, '/admin/homePageConfig/seckill', '13800000002')
  await top(other).getByRole('button', { name: '删除' }).first().click()
  await other.getByRole('button', { name: '确认', exact: true }).click()
  await tap(other, '保存配置')
  // The open form must drop the row by itself before it is saved. Saving sooner would test a form
  // that hadn't yet heard of the deletion.
  await expect(top(page).getByRole('button', { name: '删除' })).toHaveCount(goods.length - 1)
  await tap(page, '保存配置')
  await expect.poll(async () => (await home(backend)).seckill.title).toBe('元旦秒杀')
  // The new title was stored, and the deleted goods didn't come back with it.
  expect((await home(backend)).seckill.goods).toHaveLength(goods.length - 1)
  await other.close()
})

test('two phones each add a slide, and both keep their pictures', async ({ page, browser, backend }) => {
  const other = await (await browser.newContext()).newPage()
  // Both forms are loaded and filled before either is saved, so each starts from a list that lacks
  // the other's slide.
  for (const [phone, mobile] of [
    [page, '13800000001'],
    [other, '13800000002'],
  ] as const) {
    // What is saved on one isn't told to the other.
    await phone.routeWebSocket(/.*/, () => {})
    await signIn(phone, '/admin/homePageConfig/banner', mobile)
    await tap(phone, '新增轮播图')
    const chooser = phone.waitForEvent('filechooser')
    await tap(phone, '添加图片')
    await (await chooser).setFiles('public/static/goods/vase.webp')
    await top(phone).getByRole('radio', { name: '场景' }).click()
    await top(phone).getByRole('checkbox').first().click()
  }
  // The second phone saves first; the first one then saves a form that knows nothing of that slide
  // and must not drop it.
  for (const phone of [other, page]) {
    await tap(phone, '保存配置')
    await expect(phone.getByText('保存成功')).toBeVisible()
  }
  const { list } = (await home(backend)).banner
  expect(list).toHaveLength(6)
  // Asks for each picture, because a slide could survive in the list while its file was removed.
  // The path is passed as the message, so a failure names the picture.
  for (const { img } of list) expect((await page.request.get(`/${img}`)).status(), img).toBe(200)
  await other.close()
})

test('unsaved navigation waits for the next visit; what did not load is not saved over', async ({ page, backend }) => {
  await signIn(page, '/admin/homePageConfig/navGrid')
  await tap(page, '新增')
  await top(page).getByRole('radio', { name: '婚礼' }).click()
  await top(page).getByLabel('关联内容').click()
  await top(page).getByRole('checkbox', { name: '商务鲜花' }).click()
  await tap(page, '保存')
  await expect(top(page).getByRole('button', { name: '婚礼' })).toBeVisible()
  // The entry is in the form but not in the backend, which still has 8; that it outlasts the
  // reload shows it is kept in the browser.
  expect((await home(backend)).navGrid.list).toHaveLength(8)
  await page.reload()
  await expect(top(page).getByRole('button', { name: '婚礼' })).toBeVisible()

  await page.route('**/get-nav-grid', (route) => route.abort())
  await page.reload()
  await expect(top(page).getByRole('button', { name: '加载失败，点击重试' })).toBeVisible()
  // A count of 0 is met at once on a page still loading, so the failure button has to be awaited
  // first. With nothing loaded there must be no way to save.
  await expect(top(page).getByRole('button', { name: '保存配置' })).toHaveCount(0)
  await page.unroute('**/get-nav-grid')
  await tap(page, '加载失败，点击重试')
  await tap(page, '保存配置')
  // The stored 8 plus the unsaved entry, which came through two reloads and a failed load.
  await expect.poll(async () => (await home(backend)).navGrid.list.length).toBe(9)
})

test('navigation that arrived without an answer is no draft that takes back what a colleague saves next', async ({
  page,
  backend,
}) => {
  await signIn(page, '/admin/homePageConfig/navGrid')
  await tap(page, '送爱人')
  await top(page).getByLabel('菜单名称').fill('送恋人')
  await pause(page)
  await tap(page, '保存')
  // Registered after the page has loaded and before the save, so it is meant to catch the renewed
  // request for the list.
  const looksAgain = page.waitForResponse('**/get-nav-grid')
  await cut(page, 'home-page-config/save-nav-grid', () => tap(page, '保存配置'))
  await looksAgain
  // The draft may be removed a moment after the response arrives, hence the poll.
  await expect.poll(() => page.evaluate(() => localStorage.getItem('navGridDraft'))).toBeNull()
  // Changes the name past the page. If the draft with 送恋人 were still there, it would cover this
  // newer name after the reload.
  await backend.put('shops/0/more/home/navGrid/list/0/name', '送爱侣')
  await page.reload()
  await expect(top(page).getByRole('button', { name: '送爱侣' })).toBeVisible()
})

test('a notice is written, previewed, published and withdrawn', async ({ page }) => {
  await signIn(page, '/admin/shopNotice/list')
  await tap(page, '新增公告')
  await top(page).getByLabel('标题').fill('情人节预订')
  await tap(page, '预览')
  await expect(page.getByText('请输入公告简介')).toBeVisible()
  await top(page).getByLabel('公告简介').fill('提前三天下单')
  await top(page).getByRole('checkbox', { name: '商城首页' }).click()
  await top(page).getByLabel('排序').fill('99')
  await tap(page, '文字')
  await top(page).getByPlaceholder('请输入文本内容...').fill('每人限购两束')
  await pause(page)
  await tap(page, '预览')
  await expect(top(page).getByText('每人限购两束')).toBeVisible()
  // Going back from the preview must find the form still filled, as 确认 is pressed without typing
  // anything again.
  await page.goBack()
  await tap(page, '确认')
  const card = top(page).locator('section', { hasText: '情人节预订' })
  await expect(card).toContainText('上架')
  // The button offers the opposite of the current state: a published notice shows 下架, and once
  // withdrawn the button reads 上架.
  await card.getByRole('button', { name: '下架' }).click()
  await page.locator('.van-dialog:visible').getByRole('button', { name: '确认' }).click()
  await expect(card.getByRole('button', { name: '上架' })).toBeVisible()
})

test('an article is written and becomes the introduction of a category', async ({ page, backend }) => {
  await signIn(page, '/admin/goods/category-edit?categoryId=3')
  await top(page).getByLabel('关联图文').click()
  await pause(page)
  // The article is written from within the chooser, so 确认 leads back to a list where it can be
  // picked.
  await tap(page, '新增图文')
  await tap(page, '文字')
  await top(page).getByPlaceholder('请输入文本内容...').fill('康乃馨怎么选')
  await top(page).getByLabel('标题').fill('送给长辈')
  await tap(page, '确认')
  await pause(page)
  await top(page).locator('.row', { hasText: '送给长辈' }).getByRole('button', { name: '选择' }).click()
  await expect(top(page).getByLabel('关联图文')).toHaveValue('已选择图文')
  // The first row is taken, so the new article has to stand at the front of the list.
  const [article] = await backend.shop('shops/0/more/articles')
  expect(article.title).toBe('送给长辈')
  const category = (await backend.shop('shops/0/categories')).find((row: any) => row.id === 3)
  // Nothing is submitted after the choice; picking the article is enough to store it in the
  // category.
  expect(category.picTextId).toBe(article.id)
})

test('an entry of the group buying outlives a reload, and the same goods chosen again', async ({ page }) => {
  await signIn(page, '/admin/homePageConfig/groupBuy')
  await top(page).getByLabel('活动标题').fill('新团购')
  await top(page).getByRole('button', { name: '编辑' }).last().click()
  await pause(page)
  await top(page).getByLabel('活动商品').click()
  await pause(page)
  await top(page).getByPlaceholder('请输入名称').fill('玻璃花瓶')
  await top(page)
    .getByRole('radio', { name: /玻璃花瓶/ })
    .click()
  await top(page).getByRole('button', { name: /确定/ }).click()
  const stock = top(page).getByLabel('团购库存')
  // Choosing the goods again must leave the stock of the entry at 5 rather than start it anew.
  await expect(stock).toHaveValue('5')
  await page.reload()
  await expect(stock).toHaveValue('5')
  await stock.fill('7')
  await tap(page, '保存')
  // The title was typed before the entry was opened and not saved, so it too must have survived
  // the reload.
  await expect(top(page).getByLabel('活动标题')).toHaveValue('新团购')
  await expect(top(page).getByText('库存 7')).toBeVisible()
})
