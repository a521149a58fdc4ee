import { spawn } from 'node:child_process'
import { type Page, test as base } from '@playwright/test'

export { expect } from '@playwright/test'

/** The whole shop as JSON, for looking behind the screen and for setting a scene. */
export interface Backend {
  url: string
  shop: () => Promise<any>
  putShop: (state: unknown) => Promise<void>
}

/** Starts a local backend with a fresh shop, in memory only, on a free port. */
async function startBackend(): Promise<Backend & { stop: () => void }> {
  const server = spawn(process.execPath, ['--import', 'tsx', 'backend/server.ts'], {
    env: { ...process.env, PORT: '0', STATE_FILE: '', SHOP_DOOR: '1', TZ: 'Asia/Shanghai' },
    stdio: ['ignore', 'pipe', 'inherit'],
  })
  const url = await new Promise<string>((resolve, reject) => {
    let said = ''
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
    shop: () => fetch(door).then((reply) => reply.json()),
    putShop: async (state) => void (await fetch(door, { method: 'PUT', body: JSON.stringify(state) })),
    stop: () => server.kill(),
  }
}

export const test = base.extend<{ failOnErrors: void }, { backend: Backend }>({
  backend: [
    // eslint-disable-next-line no-empty-pattern
    async ({}, use) => {
      const backend = await startBackend()
      await use(backend)
      backend.stop()
    },
    { scope: 'worker' },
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

/** Signs in over the backend and opens a page; the sign-in page has a test of its own. */
export async function signIn(page: Page, path = '/admin/home/workbench', mobile = '13800000001') {
  const { origin } = new URL((await page.request.get('/')).url())
  const reply = await page.request.post(`${origin}/api/auth/app-login`, { form: { mobile, password: 'petalyst' } })
  const { data } = await reply.json()
  await page.addInitScript((token) => {
    if (!sessionStorage.getItem('signed-in')) localStorage.setItem('token', token)
    sessionStorage.setItem('signed-in', '1')
  }, data.token)
  await page.goto(`/#${path}`)
}

/** The page on top; those below stay in the document, hidden. */
export const top = (page: Page) => page.locator('.page:visible')
