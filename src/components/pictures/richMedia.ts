import type { Description } from '@/records/material'
import { naming } from '@/utils/changedFields'
import { sendPicture } from './pictures'

/** A block of pictures and texts: 1 a big picture, 2 small pictures, 3 a text. Pictures are stored paths. */
export interface RichBlock {
  type: number
  content: string | string[]
}

export const mostSmallPictures = 15

export const picturesOf = ({ content }: RichBlock): string[] => (Array.isArray(content) ? content : [])

/** Blocks as the editor takes them, from whatever was stored; nothing for a list with holes. */
export function normalBlocks(list: unknown): RichBlock[] | undefined {
  if (!Array.isArray(list) || !list.length || list.some((entry) => !entry)) return undefined
  return list.map(({ type, content }) => {
    const kind = parseInt(type) || 3
    return { type: kind, content: kind === 2 && !Array.isArray(content) ? [] : (content ?? '') }
  })
}

/** Sends a picture to the login's upload address and gives the path under which it is stored. */
export async function uploadPicture(action: string, file: File, token: string): Promise<string> {
  const reply = await sendPicture(action, file, token, { rootPath: 'uploads_pic_text' })
  if (reply.code !== 1) throw new Error(reply.message ?? reply.msg)
  return reply.data.shortUrl
}

/** A stored description for the editor; without one, or with content that is no list, the editor is empty. */
export function readDescription(stored: Partial<Description> | 'not_exist' | null | undefined) {
  const { id, title = '', content } = stored && stored !== 'not_exist' ? stored : {}
  let blocks: unknown = content
  try {
    if (typeof content === 'string') blocks = JSON.parse(content)
  } catch {
    blocks = []
  }
  return { id, title, imageTextVos: normalBlocks(blocks) ?? [] }
}

/** The same for a form that may be open on two phones: each of its blocks keeps its name. */
export function descriptionReader() {
  const name = naming<RichBlock>()
  return (stored: Parameters<typeof readDescription>[0]) => {
    const { imageTextVos, ...description } = readDescription(stored)
    return { ...description, imageTextVos: name(imageTextVos) as RichBlock[] }
  }
}
