import { appendFileSync, mkdirSync, readFileSync, truncateSync } from 'node:fs'
import { dirname } from 'node:path'

/**
 * Keeps a tree of plain objects in a file that only grows. Every save adds one line with what has changed: where, and
 * what stands there now, or no value where something has gone. Opening the file makes the same changes again.
 */
type Tree = Record<string, any>

let file = ''
/** As far as the file has whole lines. What a write that broke has left behind them goes before the next one. */
let whole = 0

/** Where something was written since the last save, and what stood there before, by key. */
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

  private note(key: string) {
    const before = changed.get(this) ?? new Map(Array.isArray(this.object) ? [['length', this.object.length]] : [])
    if (!before.has(key)) before.set(key, this.object[key])
    changed.set(this, before)
  }

  set(object: Tree, key: string, value: unknown) {
    if (value !== object[key]) this.note(key)
    object[key] = value
    return true
  }

  deleteProperty(object: Tree, key: string) {
    this.note(key)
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
}

const watched = (value: unknown, holder: Place, name: string) =>
  typeof value === 'object' && value !== null
    ? new (Array.isArray(value) ? ListPlace : Place)(value, holder, name).proxy
    : value

function put(object: Tree, key: string, value: unknown) {
  if (value === undefined) delete object[key]
  else object[key] = value
}

/** The tree as the file has it, or an empty one. Without a file it lives in memory. */
export function openJournal(path: string): Tree {
  file = path
  whole = 0
  changed.clear()
  const tree = {}
  if (!file) return new Place(tree).proxy
  mkdirSync(dirname(file), { recursive: true })
  appendFileSync(file, '', { mode: 0o600 })
  const bytes = readFileSync(file)
  for (let end; (end = bytes.indexOf('\n', whole)) >= 0; whole = end + 1) {
    for (const { path, value } of JSON.parse(bytes.toString('utf8', whole, end))) {
      const key = path.pop()
      put(
        path.reduce((holder: Tree, name: string) => holder[name], tree),
        key,
        value,
      )
    }
  }
  return new Place(tree).proxy
}

/** Takes back what has changed since the last save. */
export function undo() {
  for (const [{ object }, before] of changed) for (const [key, value] of before) put(object, key, value)
  changed.clear()
}

/** Adds what has changed to the file. */
export function save() {
  if (!changed.size) return
  const changes = [...changed]
    .filter(([place]) => place.stands())
    .flatMap(([place, before]) => [...before.keys()].map((key) => ({ place, key })))
  const line = JSON.stringify(
    changes.map(({ place, key }) => ({ path: [...place.path(), key], value: place.object[key] })),
  )
  if (file) {
    truncateSync(file, whole)
    appendFileSync(file, `${line}\n`, { flush: true })
    whole += Buffer.byteLength(line) + 1
  }
  changed.clear()
  // Memory takes over what was written: so new records are watched from here on, and none stands in two places.
  JSON.parse(line).forEach(({ value }: { value: unknown }, index: number) => {
    const { place, key } = changes[index]!
    put(place.object, key, watched(value, place, key))
  })
}
