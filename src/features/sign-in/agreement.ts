export interface Paragraph {
  content: string
  bold: boolean
  /** Extra space above. */
  gap: boolean
}

/** The paragraphs of an agreement: each distinct line once, at its first place, with its markers read and removed. */
export function parseAgreement(text: string): Paragraph[] {
  const lines = text.split('\n').map((line) => line.trim())
  return [...new Set(lines)].filter(Boolean).map((line) => ({
    content: line.replaceAll('_BB_', '').replaceAll('_@@_', ''),
    bold: line.includes('_BB_'),
    gap: line.includes('_@@_'),
  }))
}
