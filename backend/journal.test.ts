// @vitest-environment node
import { appendFileSync, mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, it } from 'vitest'
import { openJournal, save, undo } from './journal'
import { dice } from './seed/random'

interface Row {
  at: number
  lines: { at: number }[]
  more?: object
}

interface Tree {
  rows: Row[]
  byName: Record<string, Row | undefined>
}

const fresh = (at: number): Row => ({ at, lines: [{ at }] })

/** What handlers do to records. */
const acts: ((tree: Tree, at: number, row?: Row) => unknown)[] = [
  ({ rows }, at) => rows.push(fresh(at), fresh(at)),
  ({ rows }, at) => {
    const row = fresh(at)
    rows.push(row)
    row.more = { at }
  },
  ({ rows }, at) => rows.unshift(fresh(at)),
  ({ rows }, at) => rows.splice(at, 2),
  ({ rows }) => rows.reverse(),
  ({ rows }) => rows.pop(),
  (tree, _, row) => (tree.rows = tree.rows.filter((one) => one !== row)),
  ({ byName }, at, row) => (byName[at] = row),
  ({ byName }, at) => delete byName[at],
  (_, at, row) => row && Object.assign(row, { at: -at, lines: [...row.lines, { at }] }),
  (_, at, row) => row?.lines.forEach((line) => (line.at += at)),
  (_, __, row) => delete row?.more,
]

const copy = <T>(tree: T): T => JSON.parse(JSON.stringify(tree))

it('finds in the file what was saved, whatever has been done to the records', () => {
  const file = join(mkdtempSync(join(tmpdir(), 'journal-')), 'shop')
  const { between, pick } = dice(1)
  let tree = Object.assign(openJournal(file), { rows: [], byName: {} }) as Tree
  save()
  // The same is done to plain objects.
  let plain = copy(tree)
  let saved = copy(tree)
  for (let call = 0; call < 500; call++) {
    for (let count = between(1, 4); count; count--) {
      const [act, at, row] = [pick(acts), between(0, 9), between(0, 9)]
      for (const root of [tree, plain]) act(root, at, root.rows[row])
    }
    expect(copy(tree)).toEqual(copy(plain))
    if (between(0, 3)) {
      save()
      saved = copy(plain)
    } else if (between(0, 1)) undo()
    else {
      // As a power cut in the middle of a write leaves it.
      appendFileSync(file, '[{"path":["rows"')
      tree = openJournal(file) as Tree
    }
    plain = copy(saved)
    expect(copy(tree)).toEqual(saved)
  }
})
