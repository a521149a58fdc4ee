import { Button } from 'vant'
import { createApp, h } from 'vue'
import { createRouter, createWebHashHistory } from 'vue-router'
import 'vant/es/button/style'

// The least that the framework and the kit can show: one page with one button.
const Page = { render: () => h(Button, { type: 'primary' }, () => '开单') }
const router = createRouter({ history: createWebHashHistory(), routes: [{ path: '/', component: Page }] })
createApp(Page).use(router).mount('#app')
