import { constant } from '@/utils/constants'
import { copyText } from './clipboard'
import { isNative } from './shell'

export interface ShareMessage {
  title?: string
  desc?: string
  imgUrl?: string
  /** A page of the app with its query, such as "/pagesPurchase/ghsProduct?shopId=12". */
  pagePath: string
  /** The whole address, for a page that is not the app's own. */
  address?: string
}

/** The address under which anybody can open a page. The shell's own pages are nobody else's: the API's host has them. */
export const pageAddress = (pagePath: string): string =>
  `${isNative ? new URL(constant.hostUrl).origin + '/' : location.href.split('#')[0]}#/${pagePath.replace(/^\//, '')}`

/** Opens the phone's own sharing; where there is none, the link is copied for pasting into a chat. */
export async function sharePage({ title = '', desc = '', pagePath, address }: ShareMessage) {
  const url = address ?? pageAddress(pagePath)
  if (isNative) {
    const { Share } = await import('@capacitor/share')
    await Share.share({ title, text: desc || title, url }).catch(() => undefined)
  } else if (navigator.share) {
    await navigator.share({ title, text: desc || title, url }).catch(() => undefined)
  } else await copyText(url, '链接已复制，可粘贴到微信发送')
}

/** Pages tell here how they would be shared inside the messaging platform's own browser, which this app is not. */
export const jweixinFn = async (_message: ShareMessage): Promise<void> => undefined
