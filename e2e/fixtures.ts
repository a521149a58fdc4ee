import { spawn } from 'node:child_process'
import { expect, type Page, test as base } from '@playwright/test'

export { expect }

/** The shops' records, for looking behind the screen and for setting a scene. A place is such as "shops/0/orders". */
export interface Backend {
  url: string
  shop: (place?: string) => Promise<any>
  put: (place: string, value: unknown) => Promise<void>
  /** What it has printed, such as where a membership is to be paid. */
  printed: () => string
}

/** Starts a local backend with a fresh shop, in memory only, on a free port. */
async function startBackend(): Promise<Backend & { reset: () => Promise<void>; stop: () => void }> {
  const server = spawn(process.execPath, ['--import', 'tsx', 'backend/server.ts'], {
    env: { ...process.env, PORT: '0', STATE_FILE: '', SHOP_DOOR: '1', TZ: 'Asia/Shanghai' },
    stdio: ['ignore', 'pipe', 'inherit'],
  })
  let said = ''
  const url = await new Promise<string>((resolve, reject) => {
    server.stdout.on('data', (chunk) => {
      said += chunk
      const port = /https?:\/\/[^\s:]+:(\d+)/.exec(said)?.[1]
      if (port) resolve(`http://localhost:${port}`)
    })
    server.on('exit', (code) => reject(new Error(`the backend ended with ${code}: ${said}`)))
  })
  const door = `${url}/__shop`
  return {
    url,
    shop: (place = '') => fetch(`${door}/${place}`).then((reply) => reply.json()),
    put: async (place, value) => void (await fetch(`${door}/${place}`, { method: 'PUT', body: JSON.stringify(value) })),
    reset: async () => void (await fetch(`${door}/reset`, { method: 'POST' })),
    printed: () => said,
    stop: () => server.kill(),
  }
}

export const test = base.extend<
  { freshShop: void; failOnErrors: void },
  { backend: Awaited<ReturnType<typeof startBackend>> }
>({
  backend: [
    // eslint-disable-next-line no-empty-pattern
    async ({}, use) => {
      const backend = await startBackend()
      await use(backend)
      backend.stop()
    },
    { scope: 'worker' },
  ],
  // The tests of one worker share its backend: none is to find what another has sold or deleted.
  freshShop: [
    async ({ backend }, use) => {
      await backend.reset()
      await use()
    },
    { auto: true },
  ],
  baseURL: async ({ backend }, use) => use(backend.url),
  failOnErrors: [
    async ({ page }, use) => {
      const errors: string[] = []
      page.on('pageerror', (error) => errors.push(String(error)))
      page.on('console', (line) => line.text().startsWith('错误捕获') && errors.push(line.text()))
      await use()
      if (errors.length) throw new Error(`the page failed:\n${errors.join('\n')}`)
    },
    { auto: true },
  ],
})

/** A login at the backend. It is all that a colleague needs who only sends calls. */
export async function logIn(page: Page, mobile = '13800000002'): Promise<{ token: string }> {
  const reply = await page.request.post('/api/auth/app-login', { form: { mobile, password: 'petalyst' } })
  return { token: (await reply.json()).data.token }
}

/** Signs in over the backend and opens a page; the sign-in page has a test of its own. */
export async function signIn(page: Page, path = '/admin/home/workbench', mobile = '13800000001') {
  const { token } = await logIn(page, mobile)
  await page.addInitScript((token) => {
    // A web page shown inside the app has no business here.
    if (window.parent !== window) return
    if (!sessionStorage.getItem('signed-in')) localStorage.setItem('token', token)
    sessionStorage.setItem('signed-in', '1')
  }, token)
  await page.goto(`/#${path}`)
}

/** The page on top; those below stay in the document, hidden. */
export const top = (page: Page) => page.locator('.page:visible')

/** On the sign-in page, as after a login that has ended. */
export async function typeLogin(page: Page) {
  await page.getByRole('button', { name: '账号密码登录' }).click()
  await page.getByPlaceholder('请输入手机号').fill('13800000001')
  await page.getByPlaceholder('请输入密码').fill('petalyst')
  await top(page).getByRole('checkbox').click()
  await top(page).getByRole('button', { name: '登录', exact: true }).click()
}

/** Two ways to a page within 600 ms count as a double tap. */
export const pause = (page: Page) => page.waitForTimeout(650)

/** The backend does what the next call to this path asks for, and its answer gets lost. */
export async function cut(page: Page, path: string, act: () => Promise<void>) {
  await page.route(`**/api/${path}*`, (route) => route.fetch().then(() => route.abort()), { times: 1 })
  await act()
  await expect(page.getByText(/网络异常|提交失败/).first()).toBeVisible()
}

/** Types what the camera would read. */
export async function enterCode(page: Page, code: string) {
  await page.getByPlaceholder('也可以输入条码数字').fill(code)
  await page.getByRole('button', { name: '确定' }).click()
}
