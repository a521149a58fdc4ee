/*
 * Gives the web view and video pages the `url` they open with.
 */
import { openWith } from '../seeds'

openWith({
  '/common/webview': () => ({ url: 'https://shop.example/' }),
  '/admin/jc/video': () => ({ url: 'kd.mp4' }),
})
