import {
  appendFileSync,
  closeSync,
  existsSync,
  fsyncSync,
  mkdirSync,
  openSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  truncateSync,
  writeFileSync,
} from 'node:fs'
import { dirname } from 'node:path'
import { refuse } from './on'

/**
 * Keeps a tree of plain objects in a file that only grows. Every save adds one line with what has changed: where, and
 * what stands there now, or no value where something has gone. Opening the file makes the same changes again, and writes
 * it anew with what has come of them. So does a save that finds it long.
 */
type Tree = Record<string, any>

/** A file is long when it has so many bytes, and so many times those that it had when it was last written anew. */
const long = { bytes: 64 * 1024 * 1024, times: 4 }

/** What is longer can't be read at once. */
const readable = 2 ** 31 - 1

let file = ''
/** How long the file is as this process has left it. */
let size = 0
/** How long it was when it was written anew. */
let first = 0
let root: Tree = {}

/** The records written since the last save, with their former values by key. */
const changed = new Map<Place, Map<string, unknown>>()

/** The place of an object in the tree. As the handler of its proxy it notes what is written; reading passes by. */
class Place implements ProxyHandler<Tree> {
  readonly proxy: Tree

  constructor(
    readonly object: Tree,
    private holder?: Place,
    private name = '',
  ) {
    for (const key in object) object[key] = watched(object[key], this, key)
    this.proxy = new Proxy(object, this)
  }

  path(): string[] {
    return this.holder ? [...this.holder.path(), this.name] : []
  }

  /** Whether the object is still there. One that has moved is written with what holds it now. */
  stands(): boolean {
    return !this.holder || (this.holder.object[this.name] === this.proxy && this.holder.stands())
  }

  protected note(key: string) {
    const before = changed.get(this) ?? new Map(Array.isArray(this.object) ? [['length', this.object.length]] : [])
    if (!before.has(key)) before.set(key, this.object[key])
    changed.set(this, before)
  }

  set(object: Tree, key: string, value: unknown) {
    // It would change what the object is, not what it holds.
    if (key === '__proto__') refuse('参数错误')
    if (value !== object[key]) this.note(key)
    object[key] = value
    return true
  }

  deleteProperty(object: Tree, key: string) {
    if (key in object) this.note(key)
    return delete object[key]
  }
}

const changing = new Set('constructor push pop shift unshift splice sort reverse fill copyWithin'.split(' '))

/** Lists are searched past their proxy, which takes half the time. What they hold is watched all the same. */
class ListPlace extends Place {
  get(list: Tree, key: string) {
    const value = list[key]
    return typeof value === 'function' && !changing.has(key) ? value.bind(list) : value
  }

  set(list: Tree, key: string, value: unknown) {
    // A list that is cut short loses its last items with it.
    if (key === 'length') for (let last = list.length; last > Number(value);) this.note(String(--last))
    return super.set(list, key, value)
  }
}

const watched = (value: unknown, holder: Place, name: string) =>
  typeof value === 'object' && value !== null
    ? new (Array.isArray(value) ? ListPlace : Place)(value, holder, name).proxy
    : value

/** What lies deeper could be written, but not taken in again. Records take some twenty levels. */
const deepest = { written: 1000, read: 2000 }

function isTooDeep(value: any, level: number, most: number): boolean {
  if (typeof value !== 'object' || value === null) return false
  if (level > most) return true
  for (const key in value) if (isTooDeep(value[key], level + 1, most)) return true
  return false
}

/** The changes of a line. */
const changesIn = (line: string): { path: string[]; value: unknown }[] => JSON.parse(line)

function put(object: Tree, key: string, value: unknown) {
  if (value === undefined) delete object[key]
  else object[key] = value
}

/** Writes a new file, which takes the old one's place in one step: at no moment is there half a file. */
function writeAnew(lines: string[]) {
  try {
    const anew = openSync(`${file}.new`, 'w', 0o600)
    try {
      for (const line of lines) writeFileSync(anew, line)
      fsyncSync(anew)
    } finally {
      closeSync(anew)
    }
    renameSync(`${file}.new`, file)
  } catch (fault) {
    rmSync(`${file}.new`, { force: true })
    throw fault
  }
  size = statSync(file).size
  if (process.platform === 'win32') return
  const folder = openSync(dirname(file), 'r')
  fsyncSync(folder)
  closeSync(folder)
}

function append(text: string) {
  // Two servers on one file would write over each other.
  if (statSync(file).size !== size) throw new Error(`${file} has been changed by somebody else: start the server anew`)
  if (size + Buffer.byteLength(text) > readable)
    throw new Error(`${file} is full: start the server anew, which shortens it`)
  try {
    appendFileSync(file, text, { flush: true })
  } catch (fault) {
    truncateSync(file, size)
    throw fault
  }
  size += Buffer.byteLength(text)
}

/** Makes the changes again that the file holds. */
function read(tree: Tree) {
  if (statSync(file).size > readable) throw new Error(`${file} is longer than 2 GB. Put a copy in its place.`)
  const bytes = readFileSync(file)
  if (!bytes.length) throw new Error(`${file} is empty. Put a copy in its place, or remove it to open a new shop.`)
  let line = 1
  try {
    for (let end; (end = bytes.indexOf('\n', size)) >= 0; size = end + 1, line++) {
      for (const { path, value } of changesIn(bytes.toString('utf8', size, end))) {
        if (isTooDeep(value, path.length, deepest.read)) throw new Error('A record is too deep')
        const key = path.pop()!
        const holder = path.reduce((tree, name) => tree[name], tree)
        put(holder, key, value)
      }
    }
    if (!size) throw new Error('The first line, with all that the shops had, has no end')
  } catch (fault) {
    throw new Error(`${file} is damaged in line ${line}. Put a copy in its place.`, { cause: fault })
  }
  // A power cut in the middle of a write leaves half a line.
  truncateSync(file, size)
}

const lineOf = (changes: { path: string[]; value: unknown }[]) => `${JSON.stringify(changes)}\n`

/** Leaves out what the file has held before. If that fails, it stays as it is, and is tried again only when it has grown. */
function shorten() {
  try {
    const all = Object.entries(root)
    const begun = all.map(([key, value]) => ({ path: [key], value: Array.isArray(value) ? [] : value }))
    // Each row has a line: all shops together may be longer than a text can be.
    const rows = all.flatMap(([key, value]) =>
      Array.isArray(value) ? value.map((row, at) => lineOf([{ path: [key, `${at}`], value: row }])) : [],
    )
    writeAnew([lineOf(begun), ...rows])
  } catch (fault) {
    console.error(`${file} stays as long as it is:`, fault)
  }
  first = size
}

/** The tree as the file has it, or an empty one where there is no file yet. Without a path it lives in memory. */
export function openJournal(path: string): Tree {
  file = path
  size = 0
  changed.clear()
  root = {}
  if (file) mkdirSync(dirname(file), { recursive: true })
  if (file && existsSync(file)) {
    read(root)
    shorten()
  }
  return new Place(root).proxy
}

/** What under this name has changed since the last save, by its own names. */
export const changedUnder = (name: string): Set<string> =>
  new Set(
    [...changed].flatMap(([place, before]) => {
      const [top, below] = place.path()
      return top !== name ? [] : below === undefined ? [...before.keys()] : [below]
    }),
  )

/** Takes back what has changed since the last save. */
export function undo() {
  for (const [{ object }, before] of changed) for (const [key, value] of before) put(object, key, value)
  changed.clear()
}

/** Adds what has changed to the file. `weigh` hears first by how many bytes the records grow, and may refuse it. */
export function save(weigh?: (bytes: number) => void) {
  if (!changed.size) return
  const changes = [...changed]
    .filter(([place]) => place.stands())
    .flatMap(([place, before]) =>
      [...before].map(([key, former]) => ({ place, key, former, path: [...place.path(), key] })),
    )
  const line = lineOf(changes.map(({ place, key, path }) => ({ path, value: place.object[key] })))
  // Memory takes over what is written: so new records are watched from here on, and none stands in two places. Whatever can
  // break comes before the write: a line that is in the file must open with it.
  const taken = changesIn(line).map(({ path, value }, index) => {
    if (isTooDeep(value, path.length, deepest.written)) refuse('数据格式错误')
    const { place, key } = changes[index]!
    return watched(value, place, key)
  })
  weigh?.(
    Buffer.byteLength(line) - Buffer.byteLength(lineOf(changes.map(({ path, former }) => ({ path, value: former })))),
  )
  if (file && size) append(line)
  else if (file) writeAnew([line])
  changed.clear()
  changes.forEach(({ place, key }, index) => put(place.object, key, taken[index]))
  if (size > Math.max(long.bytes, long.times * first)) shorten()
}
