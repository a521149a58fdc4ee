import { createPinia } from 'pinia'
import { createApp, defineAsyncComponent } from 'vue'
import { installClient } from './api/endpoint'
import App from './app/App.vue'
import { client, whenLoginEnds } from './app/client'
import { takeLaunch } from './app/launch'
import { router } from './app/pageStack'
import { loginEnded } from './app/session'
import { storage } from './platform/storage'
import './app/styles/base.css'

// What pages cached for one run only.
storage.remove('suitInfoList', 'productInfoList', 'pxClassInfoList', 'shopUser')

const launch = takeLaunch(location.hash)
installClient(client)
whenLoginEnds(loginEnded)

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

// The control kit listens to touches; on a desk they come from the mouse.
if (!('ontouchstart' in window)) void import('@vant/touch-emulator')

// The phone's side (notices, announcements, permissions) comes after the first page.
setTimeout(() => void import('./app/device').then(({ startDevice }) => startDevice(launch)), 1000)
