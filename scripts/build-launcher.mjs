// Draws the launcher icons and start screens of the phone shells from the logo.
// Needs Chromium; run it with tsx after a change.
import { readdirSync, readFileSync } from 'node:fs'
import { chromium } from '@playwright/test'
import { findChromium } from './chromium.ts'

const logo = readFileSync('public/static/logo.svg', 'utf8')
const pictures = ['android/app/src/main/res', 'ios/App/App/Assets.xcassets'].flatMap((folder) =>
  readdirSync(folder, { recursive: true }).map((name) => `${folder}/${name}`),
)

/** Width and height of a PNG stand in its header. */
const sizeOf = (path) => {
  const header = readFileSync(path)
  return { width: header.readUInt32BE(16), height: header.readUInt32BE(20) }
}

/** Which pictures to replace, how much of the shorter side the logo takes, and the corners of the white it stands on. */
const sets = [
  { paths: /ic_launcher_foreground\.png$/, share: 0.5 },
  { paths: /ic_launcher\.png$/, share: 0.7, corners: '20%' },
  { paths: /ic_launcher_round\.png$/, share: 0.64, corners: '50%' },
  { paths: /AppIcon.*\.png$/, share: 0.7, corners: '0' },
  { paths: /drawable.*splash\.png$/, share: 0.3, corners: '0' },
  { paths: /Splash\.imageset.*\.png$/, share: 0.12, corners: '0' },
]

const browser = await chromium.launch({ executablePath: findChromium() })
const page = await browser.newPage()
for (const { paths, share, corners } of sets) {
  for (const path of pictures.filter((name) => paths.test(name))) {
    const { width, height } = sizeOf(path)
    await page.setViewportSize({ width, height })
    await page.setContent(`<style>
      body { margin: 0 }
      div { display: grid; height: 100vh; place-items: center; border-radius: ${corners}; background: ${corners && '#fff'} }
      svg { width: ${Math.min(width, height) * share}px }
    </style><div>${logo}</div>`)
    await page.screenshot({ path, omitBackground: corners !== '0' })
  }
}
await browser.close()
