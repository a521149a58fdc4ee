/*
 * Starts one browser with a single page that `shot` and `toWebp` share, so a caller awaits each
 * call before the next. `shot` resizes the page and replaces its content before the screenshot;
 * `toWebp` re-encodes a PNG buffer on a canvas there. `close` ends the browser.
 */
import { chromium } from '@playwright/test'
import { findChromium } from './chromium.ts'

/** Chromium as the drawing board: it turns markup into pictures. */
export async function openDrawingBoard() {
  const browser = await chromium.launch({ executablePath: findChromium() })
  const page = await browser.newPage()

  async function shot(markup, width, height, options) {
    await page.setViewportSize({ width, height })
    await page.setContent(
      `<style>body { margin: 0 } svg { display: block; width: 100vw; height: 100vh }</style>${markup}`,
    )
    return page.screenshot({ omitBackground: true, ...options })
  }

  const toWebp = async (png) =>
    Buffer.from(
      await page.evaluate(
        async (source) => {
          const image = new Image()
          image.src = source
          // The canvas takes its size from the picture, which is 0 by 0 until it has loaded.
          await image.decode()
          const canvas = Object.assign(document.createElement('canvas'), { width: image.width, height: image.height })
          canvas.getContext('2d').drawImage(image, 0, 0)
          return canvas.toDataURL('image/webp', 0.82).split(',')[1]
        },
        `data:image/png;base64,${png.toString('base64')}`,
      ),
      'base64',
    )

  return { shot, toWebp, close: () => browser.close() }
}
