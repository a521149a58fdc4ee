import { sharePage } from './share'
import { isNative } from './shell'

/** Has the browser save what came, under this name. */
export function saveBlob(blob: Blob, name: string) {
  const link = document.createElement('a')
  link.href = URL.createObjectURL(blob)
  link.download = name
  link.click()
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
}

/** Saves a file of the backend. The phone's shell hands its address to sharing, from where it goes to a chat or an app. */
export async function saveFile(address: string, name: string) {
  if (isNative) return sharePage({ title: name, pagePath: '', address })
  const reply = await fetch(address)
  if (!reply.ok) throw new Error(`${address}: ${reply.status}`)
  saveBlob(await reply.blob(), name)
}
