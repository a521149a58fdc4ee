/*
 * Runs the app as if inside Capacitor's Android shell and watches what it asks of the phone. The
 * plugin table becomes the headers of a fake shell, to which the real bridge script is added. Each
 * message from the page is noted by its method name in `told`, and calls other than addListener
 * are answered from a table. Tests send events the other way with `phone.fire`, which needs the
 * app to have added its listener first.
 */
import type { Page } from '@playwright/test'
import { expect, signIn, test, top } from './fixtures'

const plugins = {
  App: ['getInfo', 'getLaunchUrl', 'exitApp', 'addListener'],
  Badge: ['clear'],
  Device: ['getId'],
  PushNotifications: ['checkPermissions', 'register', 'addListener'],
}
/**
 * A listener may be called many times and so is a callback, while the other methods answer once,
 * as promises. Badge becomes { name: 'Badge', methods: [{ name: 'clear', rtype: 'promise' }] }.
 */
const headers = Object.entries(plugins).map(([name, methods]) => ({
  name,
  methods: methods.map((method) => ({ name: method, rtype: method === 'addListener' ? 'callback' : 'promise' })),
}))

/** Puts the page into Android's shell: its real bridge, with a phone behind it that answers from a table. */
async function openShell(page: Page, launchUrl?: string) {
  // This function runs in the browser and cannot see the variables of the test, so headers and
  // address are handed over as plain data.
  await page.addInitScript(
    ([plugins, url]) => {
      const answers: Record<string, object> = {
        getInfo: { build: '200' },
        getId: { identifier: 'phone-7' },
        checkPermissions: { receive: 'granted' },
        getLaunchUrl: { url },
      }
      const listeners: Record<string, string> = {}
      const shell = {
        Plugins: Object.fromEntries(plugins.map(({ name }) => [name, {}])),
        PluginHeaders: plugins,
      } as any
      // `save` tells the bridge to keep the callback after an answer. Events pass true, or a
      // listener would hear only its first one.
      const answer = (callbackId: string, data: object, save = false) =>
        shell.fromNative({ callbackId, success: true, save, data })
      const told: string[] = []
      const postMessage = (text: string) => {
        const { callbackId, methodName, options } = JSON.parse(text)
        told.push(methodName)
        // Adding a listener gets no answer, only its callback id is kept. There is one place for
        // each event name, so a second listener for the same event replaces the first.
        if (methodName === 'addListener') listeners[options.eventName] = callbackId
        else setTimeout(() => answer(callbackId, answers[methodName] ?? {}))
        // This timer is set after the one that answers register, so the app gets that answer first
        // and the event next.
        if (methodName === 'register') setTimeout(() => phone.fire('registration', { value: 'push-7' }))
      }
      const phone = { told, fire: (event: string, data = {}) => answer(listeners[event]!, data, true) }
      Object.assign(window, { Capacitor: shell, androidBridge: { postMessage }, phone })
    },
    [headers, launchUrl] as const,
  )
  // The path counts from the working directory, so the tests have to be started in the folder that
  // holds node_modules.
  await page.addInitScript({ path: 'node_modules/@capacitor/android/capacitor/src/main/assets/native-bridge.js' })
}

test('as an Android app: consent, updates, notices and the back key', async ({ page }) => {
  await openShell(page)
  // The address joins two answers of the phone, push-7 from the registration event and phone-7
  // from getId, so it matches only when both have arrived.
  const registered = page.waitForRequest(/replace-client-id\?id=push-7&deviceId=phone-7/)
  await signIn(page)
  await page.getByRole('button', { name: '同意并继续' }).click()
  await expect(page.getByText('有新版本，请到应用市场更新')).toBeVisible()
  await page.getByRole('button', { name: '稍后' }).click()
  await registered

  const fire = (event: string, data = {}) =>
    page.evaluate(([name, content]) => (window as any).phone.fire(name, content), [event, data] as const)
  const content = { payload: '{"page":"admin/common/pageSuccess"}', params: '{"title":"新订单"}' }
  await fire('pushNotificationActionPerformed', { notification: { data: content } })
  await expect(top(page).getByText('新订单')).toBeVisible()
  await fire('backButton')
  await expect(page).toHaveURL(/workbench$/)
  // The first back key closed the notice and led to the workbench; from there the second one has
  // to leave the app.
  await fire('backButton')
  await expect.poll(() => page.evaluate(() => (window as any).phone.told)).toContain('exitApp')
})

test('a link that opened the app is followed once, not after every restart of its pages', async ({ page }) => {
  const told = () => page.evaluate(() => (window as any).phone.told)
  await openShell(page, 'app.petalyst.florist://admin/common/pageSuccess?title=由链接打开')
  await page.goto('/#/admin/home/register')
  await expect(top(page).getByText('由链接打开')).toBeVisible()
  await page.goBack()
  await page.reload()
  // The reload ran the init script again and emptied `told`, so a getLaunchUrl found here was
  // asked after the restart.
  await expect.poll(told).toContain('getLaunchUrl')
  // A wrong second jump would come shortly after the answer. Without this pause the address could
  // be checked too early and pass.
  await page.waitForTimeout(300)
  await expect(page).toHaveURL(/register$/)
})
