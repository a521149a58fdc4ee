import { createPinia } from 'pinia'
import { createApp, defineAsyncComponent } from 'vue'
import { installClient } from './api/endpoint'
import App from './app/App.vue'
import { client, whenLoginEnds } from './app/client'
import { takeLaunch } from './app/launch'
import { pages, type PageRow } from './app/pages'
import { router } from './app/pageStack'
import { followOtherWindows, loginByToken, loginEnded } from './app/session'
import { storage } from './platform/storage'
import './app/styles/base.css'

const rooms = import.meta.glob<{ pages: PageRow[] }>('./features/*/pages.ts', { eager: true })
for (const row of Object.values(rooms).flatMap((room) => room.pages)) pages.set(row.path, row)

// What pages cached for one run only.
storage.remove('suitInfoList', 'productInfoList', 'pxClassInfoList', 'shopUser')

const launch = takeLaunch(location.hash)
installClient(client)
whenLoginEnds(loginEnded)
followOtherWindows()

const app = createApp(App)
app.config.errorHandler = (error) => console.error('错误捕获', error)
app.component(
  'KdEntrance',
  defineAsyncComponent(() => import('./components/KdEntrance.vue')),
)
app.component(
  'SpriteIcon',
  defineAsyncComponent(() => import('./components/SpriteIcon.vue')),
)
app.use(createPinia()).use(router).mount('#app')
// While the page's own code is still on its way; the first address may have brought another login along.
void router.isReady().then(loginByToken)

// The control kit listens to touches; on a desk they come from the mouse.
if (!('ontouchstart' in window)) void import('@vant/touch-emulator')

// The phone's side (notices, announcements, permissions) comes after the first page.
setTimeout(() => void import('./app/device').then(({ startDevice }) => startDevice(launch)), 1000)
