import { constant } from '@/utils/constants'

/** The icons that a category may have. */
export const icons = ['retail/icon/meiguihua.webp', 'retail/icon/huashu.webp', 'retail/icon/lvzhi.webp']

/** The path under which an icon is kept, from its address. One that lies elsewhere keeps its whole address. */
export function iconPath(address: string): string {
  const [plain = ''] = address.split('?')
  const own = `${constant.imgUrl}/`
  if (plain.startsWith(own)) return plain.slice(own.length).replace(/^\//, '')
  if (/^https?:\/\//.test(plain)) return /retail\/icon\/[^/#]+/.exec(plain)?.[0] ?? plain
  return plain.replace(/^\//, '')
}
