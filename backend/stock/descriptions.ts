import { listOf, refuse } from '../on'

/** The description of a goods or a flower, from what was sent. */
export const descriptionOf = ({ title = '', content }: { title?: string; content?: unknown }) => ({
  title,
  content: listOf(content).length ? String(content) : refuse('请添加至少一项图文内容'),
})
