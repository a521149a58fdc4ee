import { createPinia } from 'pinia'
import { createApp } from 'vue'
import { CallFailure, installClient } from './api/endpoint'
import App from './app/App.vue'
import { client } from './app/client'
import { takeLaunch } from './app/launch'
import { pages, readPages } from './app/pages'
import { start, topPage } from './app/pageStack'
import { followOtherWindows } from './app/restart'
import { loginByToken } from './app/session'
import { storage } from './platform/storage'
import { landing } from './features/home/landing'
import './app/styles/base.css'

// The app opens at the workbench, which comes with it in one piece. All other pages stand in a list of their own.
pages.set(landing.path, landing)
readPages(() => import('./rooms'))

// What pages cached for one run only.
storage.remove('suitInfoList', 'productInfoList', 'pxClassInfoList', 'shopUser')

const launch = takeLaunch(location.hash)
installClient(client)
followOtherWindows()

/** The user has been told of a refusal or a lost answer. Whatever else nobody has caught is a crash. */
const isCrash = (reason: unknown) => !(reason instanceof CallFailure)
addEventListener('unhandledrejection', (event) => isCrash(event.reason) || event.preventDefault())

const app = createApp(App)
app.config.errorHandler = (error) => isCrash(error) && console.error('错误捕获', error)
app.use(createPinia()).mount('#app')
// While the page's own code is still on its way; the first address may have brought another login along.
const begun = start()
void begun.then(loginByToken)

// The control kit listens to touches; on a desk they come from the mouse.
if (!('ontouchstart' in window)) void import('@vant/touch-emulator')

/** The phone's side (notices, announcements, permissions) and the likely next pages come once the first one stands. */
async function startRest() {
  await begun
  await topPage.value?.row.load().catch(() => undefined)
  await new Promise((next) => setTimeout(next, 1000))
  // Without a line the next page says so, and starts the app anew.
  const rest = await Promise.all([import('./rooms'), import('./app/device')]).catch(() => undefined)
  if (!rest) return
  const [{ fetchLikely }, { startDevice }] = rest
  startDevice(launch)
  await fetchLikely()
}
void startRest()
