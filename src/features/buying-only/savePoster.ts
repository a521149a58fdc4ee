/*
 * Saves a poster and turns a failed save into advice: a toast, or a way to the system settings
 * when access was denied.
 */
import type { Page } from '@/app/usePage'
import { type SaveFault, saveToAlbum } from '@/platform/album'
import { confirmed, toast, toastDone } from '@/platform/dialogs'
import { openAppSettings } from '@/platform/permissions'
import { system } from '@/platform/shell'

async function explain({ code, status }: SaveFault, page: Page) {
  // A status means that a server did answer; without one the network gets the blame.
  if (code === 'downloadError') return toast(status ? '下载失败，请稍后重试' : '下载失败，请检查网络后重试')
  if (code !== 'accessDenied') return toast('权限刚开启，请重新点击保存图片', 3000)
  const content = '请先在系统设置中开启照片保存权限后再保存图片'
  if (!(await page.ask({ title: '提示', content, okText: '去设置' }))) return
  await openAppSettings().catch(() => toast('打开设置失败，请手动开启照片权限'))
}

/** Keeps a poster in the phone's album, and says what became of it. */
export async function savePoster(url: string, page: Page) {
  // Declining on Android ends it here, with nothing saved and no message.
  if (system === 'android' && !(await confirmed('将申请您的存储权限，用于保存小程序码'))) return
  await saveToAlbum(url).then(
    () => toastDone('下载成功!'),
    ({ cause }: Error) => explain(cause as SaveFault, page),
  )
}
