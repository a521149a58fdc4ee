import { authApi } from '@/api/auth'
import { confirmModal, toast } from '@/platform/dialogs'
import { system } from '@/platform/shell'
import { constant } from '@/utils/constants'

/**
 * Tells the user when the app market has a newer version. For the pages on which a florist starts the day, which call
 * it when they load. iPhones and browsers keep themselves up to date.
 */
export async function androidCheckUpdate() {
  if (system !== 'android') return
  const { installedVersion } = await import('@/platform/phone')
  const installed = await installedVersion()
  const { data } = await authApi.getApkVersion()
  if (!(Number(data.version) > installed)) return
  confirmModal({
    title: '有新版本，请到应用市场更新',
    content: data.updateText || '现在更新？',
    cancelText: '稍后',
    okText: '好的',
  })
}

/** Fetches the package of a version and hands it to the system's installer, which checks who signed it. */
export async function install(version: number) {
  toast('后台下载中...', 1200)
  let filePath = ''
  try {
    const url = `${constant.imgUrl}/apk/hd/${version}.apk`
    if (!url.startsWith('https://')) throw new Error('packages are taken over https only')
    const { Directory, Filesystem } = await import('@capacitor/filesystem')
    filePath = (await Filesystem.downloadFile({ url, path: 'update.apk', directory: Directory.Cache })).path ?? ''
  } catch (reason) {
    console.error(reason)
    return toast('更新失败', 1500)
  }
  try {
    const { FileOpener } = await import('@capacitor-community/file-opener')
    await FileOpener.open({ filePath, contentType: 'application/vnd.android.package-archive' })
  } catch (reason) {
    console.error(reason)
    toast('安装失败', 1500)
  }
}
