import { basename } from 'node:path'
import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { VantResolver } from '@vant/auto-import-resolver'
import Components from 'unplugin-vue-components/vite'
import type { Plugin } from 'postcss'
import { defineConfig, type Plugin as VitePlugin } from 'vite'

/** The control kit is drawn for a screen 375 px wide; one rem is 100 units of our 750. */
const kitToScreenUnits: Plugin = {
  postcssPlugin: 'kit-to-screen-units',
  Declaration(declaration) {
    if (!declaration.source?.input.file?.includes('node_modules/vant')) return
    if (declaration.prop === 'src') {
      // The icon font stands in the sheet itself; its second address is an outside one.
      declaration.value = declaration.value.replace(/,\s*url\((?!["']?data:)[^)]*\)(\s*format\([^)]*\))?/g, '')
      return
    }
    declaration.value = declaration.value.replace(/(\d*\.?\d+)px/g, (_, size) => `${Number(size) / 50}rem`)
  },
}

/** The kit's icons stand in its sheet as text. As a file of their own they come when one is drawn. */
const iconsApart: VitePlugin = {
  name: 'icons-apart',
  apply: 'build',
  generateBundle(_, bundle) {
    for (const sheet of Object.values(bundle)) {
      if (sheet.type !== 'asset' || !sheet.fileName.endsWith('.css')) continue
      sheet.source = String(sheet.source).replace(/url\(data:font\/woff2[^,]*,([^)]+)\)/g, (_url, data: string) => {
        const font = this.emitFile({ type: 'asset', name: 'kit.woff2', source: Buffer.from(data, 'base64') })
        return `url(${basename(this.getFileName(font))})`
      })
    }
  },
}

const pages = (names: string) => new RegExp(`pages.(${names.replaceAll(' ', '|')})\\.vue$`)

/**
 * On a slow line many small files cost more than their bytes. What a florist opens every day comes in one piece, in the
 * background (`fetchLikely`), and what people open who aren't signed in comes in another, each with all that it needs.
 * Other pages have files of their own.
 */
const pieces = [
  { name: 'index', tags: ['$initial' as const] },
  { name: 'rooms', test: /src.rooms\.ts$/ },
  {
    name: 'guests',
    test: pages(
      'Login Register RegisterByInvite SharedPay BillResult Cashier PurchaseDone PurchaseDetail BillDetail OrderSheet',
    ),
  },
  {
    name: 'daily',
    test: pages(
      'CounterBilling SelectCustom BillConfirm Order OrderDetail Member MemberDetail Apply Me ' +
        'GoodsManage GoodsDetail MaterialWork MaterialDetail',
    ),
  },
]

export default defineConfig({
  base: './',
  plugins: [
    vue({ features: { optionsAPI: false } }),
    Components({ dirs: ['src/components/kit'], dts: false, resolvers: [VantResolver()] }),
    iconsApart,
  ],
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  css: { postcss: { plugins: [kitToScreenUnits] } },
  server: {
    port: 5181,
    proxy: {
      '^/(api|uploads|test-cashier)/': 'http://localhost:5180',
      '/push': { target: 'ws://localhost:5180', ws: true },
      '/room': { target: 'ws://localhost:5180', ws: true },
    },
  },
  // The phone shells hold a built copy of the app.
  optimizeDeps: { entries: ['index.html'] },
  build: {
    target: 'es2022',
    modulePreload: { polyfill: false },
    chunkSizeWarningLimit: 300,
    rolldownOptions: { output: { codeSplitting: { groups: pieces } } },
  },
})
