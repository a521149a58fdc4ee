/*
 * Opens one form on two phones, changes a different field on each, saves both and asks the backend
 * whether both changes stand. A table supplies the forms, and each runs once with the push line
 * and once with the first phone cut off from it, so merging must work without being told of the
 * other's save. The colleague's save has to be in the backend before the first phone saves, which
 * the tests ensure by polling the record. Two further tests put a lost answer or an outdated look
 * at the record between the saves.
 */
import type { Page, Route } from '@playwright/test'
import { expect, signIn, test, top } from './fixtures'

/** What is typed into a field, by its label or the title of its row; or anything else that changes the form. */
type Change = [field: string, text: string] | ((page: Page) => Promise<void>)

/**
 * A click flips the switch, so the seed must have it off at the start.
 */
const switchOn = (name: string) => (page: Page) => top(page).getByRole('switch', { name }).click()
const choose = (name: string) => (page: Page) => top(page).getByRole('radio', { name, exact: true }).click()

/**
 * Forms that hold money, or texts that took time to write: the page, which opens with what its seed has given to
 * `openWith`; where the first shop holds its record; what one phone changes; what the other one; and what stands there then.
 */
const forms: [path: string, place: string, first: Change, second: Change, both: Record<string, unknown>][] = [
  [
    '/admin/home/psMethod',
    'more/deliveryMethods/0',
    ['最低消费金额', '120'],
    ['运费', '9'],
    { minAmount: 120, unMeetFee: 9 },
  ],
  [
    '/admin/member/level',
    'memberLevels/2',
    ['金卡会员的成长值', '2500'],
    ['金卡会员的折扣', '9.6'],
    { amount: 2500, discount: 9.6 },
  ],
  [
    '/admin/recharge/rechargeSetting',
    'more/rechargeSetting',
    choose('不可用'),
    ['备注说明', '满200送'],
    { hbPayable: 0, rechargeRemark: '满200送' },
  ],
  [
    '/admin/hb/sendHb',
    'more/rechargePacketRules/1',
    ['充值满', '600'],
    ['红包金额', '25'],
    { amount: 600, rules: [{ hbAmount: 25 }, {}] },
  ],
  [
    '/admin/hb/autoSend/edit',
    'more/autoPacketRules/2',
    ['红包金额', '25'],
    ['最低消费', '200'],
    { rules: [{ hbAmount: 25, miniCost: 200 }] },
  ],
  [
    '/admin/setting/coupon',
    'more/welcomeCoupon',
    ['最低消费', '99'],
    async (page) => {
      await type(page, '优惠金额', '8')
      await type(page, '有效天数', '20')
    },
    { miniCost: 99, amount: 8 },
  ],
  [
    '/admin/home/distributionRule',
    'more/distributionRule',
    async (page) => {
      await type(page, '佣金发放时间', '7')
      await top(page).getByRole('button', { name: '添加时间阶梯' }).click()
      // Ending a tier at day 500 makes the following one begin at 501, which is the `minDays`
      // expected in the fourth place. The third rate, at index 2, belongs to the tier just added.
      await top(page).getByLabel('结束天数').last().fill('500')
      await top(page).getByLabel('佣金比例').nth(2).fill('3')
    },
    ['佣金比例', '9'],
    { settleDays: 7, tiers: [{ bonusRate: 9 }, {}, { bonusRate: 3 }, { minDays: 501 }] },
  ],
  [
    '/admin/shop/sk',
    'info',
    async (page) => {
      // The two phones meet inside one entry: this one sets its distance to 9 and the other its
      // price to 222, and `hcMap` must hold both.
      await type(page, '每公里加收', '7')
      await type(page, '公里数', '9')
    },
    async (page) => {
      await type(page, '绿植免费公里数', '4')
      await type(page, '金额', '222')
    },
    { hsAddFee: 7, hcFreeKm: 4, hcMap: [{ price: 222, distance: 9 }] },
  ],
  [
    '/pagesStatistics/trainingClassEdit',
    'more/trainingClasses/0',
    ['价格', '999'],
    ['招生对象', '花店店主'],
    { tuition: '999.00', target: '花店店主' },
  ],
  ['/admin/goods/freight', 'info', ['免运费公里数', '5'], ['每公里加收', '3.5'], { hsFreeKm: 5, hsAddFee: 3.5 }],
  [
    '/admin/shop/addressUpdate',
    'more/addresses/0',
    ['备注', '侧门'],
    ['门牌号', 'B1'],
    { remark: '侧门', floor: 'B1' },
  ],
  ['/admin/staff/detail', 'staff/1', switchOn('查看财务'), ['备注信息', '周末班'], { remark: '周末班' }],
  [
    '/admin/homePageConfig/groupBuy',
    'more/home/groupBuy',
    ['活动标题', '新春团购'],
    async (page) => {
      // Takes one item away. `toMatchObject` compares the length of arrays, so the three empty
      // objects below demand that exactly three goods remain.
      await top(page).getByRole('button', { name: '删除' }).first().click()
      await page.getByRole('button', { name: '确认', exact: true }).click()
    },
    { title: '新春团购', goods: [{}, {}, {}] },
  ],
  [
    '/admin/picText/picTextAdd',
    'more/articles/1',
    (page) => top(page).locator('textarea').fill('每天换水'),
    async (page) => {
      // Adds a block at the end while the other phone fills the first one. The pattern wants both
      // texts in this order with the seeded rose between them.
      await top(page).getByRole('button', { name: '文字', exact: true }).click()
      await top(page).locator('textarea').last().fill('避开空调')
    },
    { content: expect.stringMatching(/每天换水.*rose.*避开空调/) },
  ],
]

/**
 * Finds the field by its exact label or, where it has none, by the title of the row around it. If
 * both match, the first in the document is filled.
 */
async function type(page: Page, name: string, text: string) {
  const row = top(page).locator('.van-cell', { hasText: name }).locator('input, textarea')
  await top(page).getByLabel(name, { exact: true }).or(row).first().fill(text)
}

const change = (page: Page, how: Change) => (typeof how === 'function' ? how(page) : type(page, ...how))

/**
 * Presses the last main button of the footer and returns without knowing whether anything was
 * stored, so callers poll the backend. The click on the question runs beside the test, and its
 * failure is swallowed because many forms may never show one.
 */
async function save(page: Page) {
  await top(page).locator('footer .van-button--primary').last().click()
  // Some forms ask before they save.
  void page
    .locator('.van-dialog:visible .van-dialog__confirm')
    .click()
    .catch(() => undefined)
}

for (const [path, name, first, second, both] of forms) {
  for (const line of ['with', 'without']) {
    test(`two phones change two things on ${path}, ${line} a push line, and both stand`, async ({
      page,
      browser,
      backend,
    }) => {
      const place = `shops/0/${name}`
      // Some paths need a query to open a seeded record; those without an entry get an empty one.
      const { [path]: query = '' } = await backend.shop('openings')
      const other = await (await browser.newContext()).newPage()
      // A handler that never connects to the server leaves the page with a silent socket. It has
      // to be set before signing in, as a socket that is already open is not caught.
      if (line === 'without') await page.routeWebSocket(/.*/, () => undefined)
      await Promise.all([signIn(page, path + query), signIn(other, path + query)])
      await change(page, first)
      await change(other, second)
      const before = JSON.stringify(await backend.shop(place))
      await save(other)
      // Waits until the colleague's save has changed the record. Otherwise the two saves could
      // arrive in either order and the test would prove nothing about the later one.
      await expect.poll(async () => JSON.stringify(await backend.shop(place))).not.toBe(before)
      // Gives the push line a moment to reach the first phone. There is no event to wait for,
      // since half of the runs have no line.
      await page.waitForTimeout(1000)
      await save(page)
      // For the delivery form this means a minimum of 120 from the first phone beside a fee of 9
      // from the second.
      await expect.poll(() => backend.shop(place)).toMatchObject(both)
    })
  }
}

test('what a colleague saves after a try that arrived without an answer stands', async ({ page, browser, backend }) => {
  const path = '/admin/hb/sendHb' + (await backend.shop('openings'))['/admin/hb/sendHb']
  const other = await (await browser.newContext()).newPage()
  const rule = () => backend.shop('shops/0/more/rechargePacketRules/1')
  await page.routeWebSocket(/.*/, () => undefined)
  await Promise.all([signIn(page, path), signIn(other, path)])
  await type(page, '充值满', '600')
  const lose = async (route: Route) => {
    // The server gets and stores the save, but the page sees a failed call. Looking the record up
    // is blocked as well, so the page cannot find out that its 600 has arrived.
    await route.fetch()
    await page.route('**/hb/hb-rule-detail*', (look) => look.abort())
    await route.abort()
  }
  await page.route('**/hb/send-hb-rules*', lose, { times: 1 })
  await save(page)
  await expect(page.getByText(/网络异常/).first()).toBeVisible()
  await type(other, '充值满', '700')
  await save(other)
  await expect.poll(rule).toMatchObject({ amount: 700 })
  await page.unroute('**/hb/hb-rule-detail*')
  await type(page, '红包金额', '25')
  await save(page)
  // The first phone still showed 600 when it saved again, yet it had changed nothing but the
  // packet since. The colleague's 700 must therefore survive beside the new 25.
  await expect.poll(rule).toMatchObject({ amount: 700, rules: [{ hbAmount: 25 }, {}] })
})

test('what a colleague saves while a slow phone looks once more stands, too', async ({ page, browser, backend }) => {
  const path = '/admin/hb/sendHb' + (await backend.shop('openings'))['/admin/hb/sendHb']
  const other = await (await browser.newContext()).newPage()
  await page.routeWebSocket(/.*/, () => undefined)
  await Promise.all([signIn(page, path), signIn(other, path)])
  await type(page, '充值满', '600')
  await type(other, '红包金额', '25')
  const rule = () => backend.shop('shops/0/more/rechargePacketRules/1')
  const late = async (route: Route) => {
    // The record is fetched before the colleague saves and handed over afterwards, so the page
    // decides on an answer that is already out of date.
    const response = await route.fetch()
    await save(other)
    await expect.poll(async () => (await rule()).rules[0].hbAmount).toBe(25)
    await route.fulfill({ response })
  }
  // Set after both forms have opened, so that the one delayed look is the one made while saving
  // and not the one that filled the form.
  await page.route('**/hb/hb-rule-detail*', late, { times: 1 })
  await save(page)
  await expect.poll(rule).toMatchObject({ amount: 600, rules: [{ hbAmount: 25 }, {}] })
})
