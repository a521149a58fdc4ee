/*
 * Checks a notice from its title down to its content and gives the message of the first rule that
 * is broken, or an empty text.
 */
import type { RichBlock } from '@/components/pictures/richMedia'

interface NoticeForm {
  title: string
  summary: string
  positions: number[]
  sort: string
  blocks: RichBlock[]
}

/** What a notice still lacks, in words. */
export function noticeFault({ title, summary, positions, sort, blocks }: NoticeForm): string {
  if (!title.trim()) return '请输入标题'
  if (title.trim().length > 20) return '标题不能超过20个字'
  if (!summary.trim()) return '请输入公告简介'
  if (summary.trim().length > 200) return '公告简介不能超过200个字'
  if (!positions.length) return '请选择展示位置'
  // Only an empty text is missing; "0" passes as a sort.
  if (sort === '') return '请输入排序'
  return blocks.length ? '' : '请添加至少一项公告内容'
}
