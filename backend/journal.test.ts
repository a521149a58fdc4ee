// @vitest-environment node
import {
  appendFileSync,
  mkdirSync,
  mkdtempSync,
  readFileSync,
  rmdirSync,
  statSync,
  truncateSync,
  writeFileSync,
} from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { beforeEach, expect, it } from 'vitest'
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
    // The row is changed after the push, through a reference that no proxy watches. Saving must
    // still write it as it stands by then.
    const row = fresh(at)
    rows.push(row)
    row.more = { at }
  },
  ({ rows }, at) => rows.unshift(fresh(at)),
  ({ rows }, at) => rows.splice(at, 2),
  ({ rows }) => rows.reverse(),
  ({ rows }) => rows.pop(),
  ({ rows }, at) => (rows.length = Math.min(rows.length, at)),
  (tree, _, row) => (tree.rows = tree.rows.filter((one) => one !== row)),
  ({ byName }, at, row) => (byName[at] = row),
  ({ byName }, at) => delete byName[at],
  (_, at, row) => row && Object.assign(row, { at: -at, lines: [...row.lines, { at }] }),
  (_, at, row) => row?.lines.forEach((line) => (line.at += at)),
  (_, __, row) => delete row?.more,
]

/**
 * `nested(3)` gives '[[[]]]'.
 */
const nested = (levels: number) => '['.repeat(levels) + ']'.repeat(levels)

let file = ''

// Each test has a new folder, in which the file doesn't exist yet.
beforeEach(() => (file = join(mkdtempSync(join(tmpdir(), 'journal-')), 'shop')))

/**
 * Going through JSON strips the proxies and drops keys whose value is undefined, as the file does.
 */
const copy = <T>(tree: T): T => JSON.parse(JSON.stringify(tree))

it('finds in the file what was saved, whatever has been done to the records', () => {
  // The fixed seed makes every run do the same acts.
  const { between, pick } = dice(1)
  let tree = Object.assign(openJournal(file), { rows: [], byName: {} }) as Tree
  // Without a first save, the half line written below could be all that the file holds, and it
  // would not open.
  save()
  // The same is done to plain objects.
  let plain = copy(tree)
  let saved = copy(tree)
  for (let call = 0; call < 500; call++) {
    for (let count = between(1, 4); count; count--) {
      const [act, at, row] = [pick(acts), between(0, 9), between(0, 9)]
      // Each tree gets its own row from the same index, as some acts look for the row itself. Past
      // the end it is undefined.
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
      // Opening cuts off the half line and loses what wasn't saved, so the tree is back at the
      // last save.
      tree = openJournal(file) as Tree
    }
    // The copy is needed after a save too. A row that stood in two places is two rows once saved,
    // and the plain tree has to follow.
    plain = copy(saved)
    expect(copy(tree)).toEqual(saved)
  }
})

it('writes the file anew when it is opened', () => {
  const tree = openJournal(file)
  // Nine lines are written, for 0 to 8. The last step sets 9, which isn't saved.
  for (tree.count = 0; tree.count < 9; tree.count++) save()
  openJournal(file)
  expect(readFileSync(file, 'utf8')).toBe('[{"path":["count"],"value":8}]\n')
})

it('writes the file anew while it runs, once it has grown long, and does without where that fails', () => {
  const tree = openJournal(file)
  let saves = 0
  const grow = (megabytes: number) => {
    for (const end = saves + megabytes / 8; saves < end; saves++) {
      // The number in front makes each text differ from the last. An equal one would not count as
      // a change.
      tree.text = `${saves}`.padEnd(8 * 1024 * 1024, 'x')
      save()
    }
    return Math.round(statSync(file).size / 1024 / 1024)
  }
  // Seven saves of 8 MB stay below the limit of 64 MB.
  expect(grow(56)).toBe(56)
  // The eighth save passes the limit, and the file is written anew with just the latest text.
  expect(grow(8)).toBe(8)
  // A folder under the name of the new file makes writing anew fail.
  mkdirSync(`${file}.new`)
  // The attempt fails at about 64 MB, and the file grows on from 8 to 88. The next attempt waits
  // until it is four times as long as at the failed one.
  expect(grow(80)).toBe(88)
  rmdirSync(`${file}.new`)
  // Though the way is free again, 96 MB is still short of that.
  expect(grow(8)).toBe(96)
  expect(openJournal(file).text).toHaveLength(8 * 1024 * 1024)
})

it.each([
  ['empty', ''],
  ['damaged in line 1', '[{"path":["shops"],"val'],
  ['damaged in line 2', '[{"path":["shops"],"value":[]}]\n\0\0\0\n[]\n'],
  ['damaged in line 1', '[{"path":["shops","0","name"],"value":""}]\n'],
  ['damaged in line 2', `[{"path":["shops"],"value":[]}]\n[{"path":["shops","0"],"value":${nested(3000)}}]\n`],
])('says that a file is %s, and leaves it alone', (fault, text) => {
  writeFileSync(file, text)
  expect(() => openJournal(file)).toThrow(fault)
  // The fault is found before anything is cut off or written anew.
  expect(readFileSync(file, 'utf8')).toBe(text)
})

it('says which file is too long to be read, and what to do', () => {
  writeFileSync(file, '')
  // This stretches the file to one byte more than can be read. Its length is checked before its
  // content is read.
  truncateSync(file, 2 ** 31)
  expect(() => openJournal(file)).toThrow(`${file} is longer than 2 GB. Put a copy in its place.`)
})

it('takes no name that would change what a record is', () => {
  const tree = openJournal(file)
  tree.byName = {}
  // The save puts `byName` under watch. Until then it is a plain object, and no proxy would refuse
  // the name.
  save()
  expect(() => (tree.byName['__proto__'] = fresh(1))).toThrow()
  // Had the prototype been replaced, `at` would be found through it.
  expect(tree.byName.at).toBeUndefined()
})

it('writes nothing where nothing has changed', () => {
  const tree = openJournal(file)
  tree.count = 1
  save()
  const { size } = statSync(file)
  // Neither an equal value nor the removal of a missing key is noted, so the save has nothing to
  // do.
  tree.count = 1
  delete tree.more
  save()
  expect(statSync(file).size).toBe(size)
})

it('writes nothing with which the file would not open again', () => {
  const tree = openJournal(file)
  tree.count = 1
  save()
  for (const levels of [2000, 3000, 100_000]) {
    // `count` changes together with the list that is too deep, to show that neither of them is
    // saved.
    Object.assign(tree, { count: 2, list: JSON.parse(nested(levels)) })
    expect(save).toThrow()
    undo()
  }
  tree.more = JSON.parse(nested(50))
  save()
  // Neither the count of 2 nor a deep list has reached the file, while 50 levels pass.
  expect(copy(openJournal(file))).toEqual({ count: 1, more: JSON.parse(nested(50)) })
})

it('writes over nobody else', () => {
  const tree = openJournal(file)
  tree.count = 1
  save()
  // The file is now longer than this process left it, which the next save notices before it
  // writes.
  appendFileSync(file, '[]\n')
  tree.count = 2
  expect(save).toThrow('somebody else')
  // A failed save keeps its notes of the former values, so the change can still be taken back.
  undo()
  expect(tree.count).toBe(1)
})
