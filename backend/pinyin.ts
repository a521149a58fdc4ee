/** The first character of each letter's range in pinyin order; no syllable starts with I, U or V. */
const letters = 'ABCDEFGHJKLMNOPQRSTWXYZ'
const marks = [...'阿八嚓哒妸发旮哈讥咔垃妈拏噢妑七呥仨它穵夕丫帀']

const order = new Intl.Collator('zh-CN-u-co-pinyin')

/** The pinyin initials of a name, as people type them to search: 红玫瑰 is "HMG". */
export function initials(name: string): string {
  return [...name]
    .map((character) => {
      if (/[a-z0-9]/i.test(character)) return character.toUpperCase()
      if (!/\p{Script=Han}/u.test(character)) return ''
      return letters[marks.findLastIndex((mark) => order.compare(character, mark) >= 0)] ?? ''
    })
    .join('')
}

/** Finds a name by a part of it, or by its initials. */
export function nameMatches({ name, py }: { name: string; py: string }, search: string): boolean {
  const text = search.trim()
  return name.toLowerCase().includes(text.toLowerCase()) || py.toUpperCase().includes(text.toUpperCase())
}
