/*
 * Tests how the text of an agreement becomes paragraphs.
 */
import { expect, it } from 'vitest'
import { parseAgreement } from './agreement'

it('shows each line once, without its markers, as plain text', () => {
  // Lines are compared trimmed but with their markers, so "标题" stays twice, while the indented
  // "第一条" and its repeat become one.
  const text = '_BB_标题\r\n\n  第一条  \n第_@@__BB_二条\n第一条\n标题\n_@@_\n<b>加粗</b>'
  expect(parseAgreement(text)).toEqual([
    { content: '标题', bold: true, gap: false },
    { content: '第一条', bold: false, gap: false },
    { content: '第二条', bold: true, gap: true },
    { content: '标题', bold: false, gap: false },
    { content: '', bold: false, gap: true },
    { content: '<b>加粗</b>', bold: false, gap: false },
  ])
})
