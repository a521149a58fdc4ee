import type { Reply } from '@/api/endpoint'
import type { StoredPicture } from '@/records/picture'
import { constant } from '@/utils/constants'

/** The address at which a stored picture shows; with a width, that of a copy so many pixels wide. */
export function pictureAddress(path: string, width = 0): string {
  if (!path) return ''
  const address = /^(http|data:|blob:)/.test(path) ? path : `${constant.imgUrl}/${path.replace(/^\//, '')}`
  return width ? `${address}?x-oss-process=image/resize,w_${width}` : address
}

export const uploadLimit = 1.5 * 1024 * 1024

const refusedTypes = ['data:', 'text', 'txt', 'html', 'js', 'css', 'json', 'exe', 'sql', 'xml', 'doc', 'docx']

/** Why a chosen file can't be uploaded; empty when it can. */
export function refusalOf({ name, size }: Pick<File, 'name' | 'size'>): string {
  if (size > uploadLimit) return '过滤不能大于1.5m的文件'
  return refusedTypes.includes(name.split('.').at(-1)!.toLowerCase()) ? '过滤不符合规范文件' : ''
}

export const dataUrl = async (file: Blob): Promise<string> => {
  const url = await new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(String(reader.result))
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(file)
  })
  return `data:image/jpeg;base64,${url.split(',')[1]}`
}

/** Sends a picture as a file to the address that the login names for them. Rejects without an answer of the backend. */
export async function sendPicture(
  action: string,
  file: File,
  token: string,
  more: Record<string, string> = {},
): Promise<Reply<StoredPicture>> {
  if (!action) throw new Error('no upload address')
  const body = new FormData()
  body.append('file', file)
  for (const [name, value] of Object.entries(more)) body.append(name, value)
  const response = await fetch(action, {
    method: 'POST',
    body,
    headers: { token },
    signal: AbortSignal.timeout(60_000),
  })
  return response.json()
}
