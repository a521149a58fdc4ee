/*
 * Plays the shop's side of conversations in the browser and breaks the WebSocket line, or delays a
 * request, at chosen moments. What counts is that a message or a price card arrives once: the page
 * is asked for the number of bubbles, the backend for the stored chats. Routes are set before the
 * room is opened, because a line that is already open would escape them.
 */
import type { Page, WebSocketRoute } from '@playwright/test'
import { expect, pause, signIn, test, top } from './fixtures'

/**
 * Gives a locator and not a text, so a test can demand exactly one bubble and thereby catch a
 * message that is shown twice.
 */
const said = (page: Page, text: string) => top(page).locator('.bubble').getByText(text, { exact: true })

async function openRoom(page: Page) {
  await top(page).locator('.list-row').first().click()
  // Waits for an older message, so that the history is there before a test writes or counts.
  await expect(said(page, '可以的，几点要？')).toBeVisible()
}

/**
 * Returns after the tap without waiting for delivery, so it also serves for messages that are
 * meant to fail.
 */
async function write(page: Page, text: string) {
  await top(page).getByPlaceholder('请输入消息...').fill(text)
  await top(page).getByRole('button', { name: '发送' }).click()
}

test('a conversation loses nothing and shows nothing twice, also when the line was cut', async ({ page, context }) => {
  const lines: WebSocketRoute[] = []
  await page.routeWebSocket(/\/room$/, (line) => {
    // With no handler of its own, the route passes messages on in both directions. The test keeps
    // the line merely to be able to cut it.
    line.connectToServer()
    lines.push(line)
  })
  await signIn(page, '/admin/chat/list')
  await pause(page)
  await openRoom(page)
  // A page of the same context shares the login, so it needs no `signIn`. The route belongs to the
  // first page, so this line stays whole.
  const other = await context.newPage()
  await other.goto('/#/admin/chat/list')
  await openRoom(other)

  await write(page, '今天的向日葵很好')
  await expect(said(other, '今天的向日葵很好')).toHaveCount(1)
  // The customer answers.
  await expect(top(page).locator('li').last()).not.toHaveClass(/mine/)

  // The last entry is the newest line, in case the page has connected more than once.
  await lines.at(-1)!.close()
  await write(page, '十点能送到')
  await expect(page.getByText('未连接到网络')).toBeVisible()
  // A message that can't be sent has to stay in the field, as the florist would otherwise have to
  // type it again.
  await expect(top(page).getByPlaceholder('请输入消息...')).toHaveValue('十点能送到')
  await write(other, '我来回答')
  // This was written while the first page was cut off or connecting anew, so the page has to catch
  // up on it without doubling the older message.
  await expect(said(page, '我来回答')).toHaveCount(1)
  await expect(said(page, '今天的向日葵很好')).toHaveCount(1)
  // Sends what was kept in the field. Nothing is filled in again.
  await top(page).getByRole('button', { name: '发送' }).click()
  await expect(said(other, '十点能送到')).toHaveCount(1)
})

test('the price that is named for a goods stands on its card from then on', async ({ page }) => {
  await signIn(page, '/admin/chat/list')
  await pause(page)
  await openRoom(page)
  await top(page).getByPlaceholder('输入价格').first().fill('66')
  await top(page).getByRole('button', { name: '改价', exact: true }).first().click()
  await expect(top(page).getByText('¥66.00')).toHaveCount(2)
  await page.goBack()
  await expect(top(page).locator('.list-row').first()).toBeVisible()
  await pause(page)
  await openRoom(page)
  // The room was left and opened anew, so the former price must come from what was stored and not
  // from the state of the page.
  await expect(top(page).getByText(/^原先 ¥/)).toBeVisible()
})

test('whoever leaves before a price is stored has its card sent when the room next opens, once', async ({
  page,
  backend,
}) => {
  const cards = async () =>
    (await backend.shop('shops/0/more/chats')).filter(({ message }: { message: string }) => message.includes('66.00'))
  // Holds the request for 1.5 seconds, long enough for `goBack` to leave the room before the price
  // is stored.
  await page.route('**/create-quoted-price*', async (route) => {
    await page.waitForTimeout(1500)
    await route.continue()
  })
  await signIn(page, '/admin/chat/list')
  await pause(page)
  await openRoom(page)
  await top(page).getByPlaceholder('输入价格').first().fill('66')
  await top(page).getByRole('button', { name: '改价', exact: true }).first().click()
  await page.goBack()
  await expect(page.getByText('改价成功')).toBeVisible()
  // The price is stored by now, but its card must wait for the room to open again.
  expect(await cards()).toHaveLength(0)
  await openRoom(page)
  await expect.poll(async () => (await cards()).length).toBe(1)
})

test('a guest searches the register, and is asked to sign in before reporting', async ({ page }) => {
  // There is no `signIn` in this test: the list and the search work for a guest, and '新 增' is what
  // leads to the login.
  await page.goto('/#/admin/ll/list')
  await expect(top(page).getByText('失信次数：').first()).toBeVisible()
  await top(page).getByPlaceholder('这里搜索').click()
  await expect(top(page).getByText('请输入要查的号码')).toBeVisible()
  await top(page).getByPlaceholder('这里搜索').fill('13955558888')
  await expect(top(page).getByText('失信人员 1人')).toBeVisible()
  await expect(top(page).getByText('好运来鲜花批发')).toBeVisible()
  await top(page).getByRole('button', { name: '新 增' }).click()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(page).toHaveURL(/login/)
})

test('what was written into a line that leads nowhere arrives later, once', async ({ page, backend }) => {
  let isDead = false
  await page.routeWebSocket(/\/room$/, (line) => {
    const server = line.connectToServer()
    // A handler stops the automatic forwarding from page to server, so messages vanish while
    // `isDead` is set. The other direction still runs by itself, and the page sees an open line.
    line.onMessage((text) => isDead || server.send(text))
  })
  const arrived = async (text: string) => {
    const chats: { message: string }[] = await backend.shop('shops/0/more/chats')
    return chats.filter(({ message }) => message === text).length
  }
  await signIn(page, '/admin/chat/list')
  await pause(page)
  await openRoom(page)
  isDead = true
  await write(page, '花已经包好了')
  await expect(said(page, '花已经包好了')).toHaveCount(1)
  await page.goBack()
  // The bubble was shown, yet the backend has nothing. Without this check the test could pass on a
  // message that had arrived at once.
  expect(await arrived('花已经包好了')).toBe(0)
  isDead = false
  await pause(page)
  await openRoom(page)
  await expect.poll(() => arrived('花已经包好了')).toBe(1)
  // The bubble that was kept and the message from the server must become one.
  await expect(said(page, '花已经包好了')).toHaveCount(1)
})
