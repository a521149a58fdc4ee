/** What a field says. Form controls make texts of numbers, and an empty text of nothing. */
const said = (value: unknown) =>
  JSON.stringify(value, (_, part) =>
    typeof part === 'number' ? String(part) : part === '' ? undefined : (part ?? undefined),
  )

/**
 * For a form that is open on two phones: the fields that are others than in one of the earlier states, which are the
 * record as it was loaded, and as each try has sent it that may have got no answer. Of fields that only make sense
 * `together`, whoever changes one has changed all.
 */
export function changedIn<Part extends object>(now: Part, earlier: Part[], together: string[][] = []): string[] {
  const changed = Object.keys(now).filter((field) =>
    earlier.some((one) => said(one[field as keyof Part]) !== said(now[field as keyof Part])),
  )
  const groups = together.filter((group) => group.some((one) => changed.includes(one)))
  return [...new Set([...changed, ...groups.flat()])]
}

/** The same as the backend reads it, in `changed`. */
export const changedFields = <Part extends object>(now: Part, earlier: Part[], together?: string[][]): string =>
  ['id', ...changedIn(now, earlier, together)].join(',')

type Row = Record<string, any>

/** How a record hangs together. Whatever isn't named here is one value, a list too. */
export interface Shape {
  /** Fields that only make sense together: who changes one of them keeps all. */
  together?: string[][]
  /**
   * Lists that are merged row by row, with the field that names a row. New rows have no name yet. Without such a field
   * their places name them, as long as nobody has added or taken out any.
   */
  tables?: Record<string, Shape & { by?: string }>
}

/** What others have made of a record, with what has been changed here since those earlier states. */
export function merged<Part extends Row>(earlier: Part[], here: Part, there: Part, shape: Shape = {}): Part {
  const { together, tables = {} } = shape
  const kept = changedIn(here, earlier, together)
  const valueOf = (field: string) => {
    const table = tables[field]
    const rowsOf = (one: Row): Row[] => one[field] ?? []
    return table ? mergedRows(earlier.map(rowsOf), rowsOf(here), rowsOf(there), table) : here[field]
  }
  return { ...there, ...Object.fromEntries(kept.map((field) => [field, valueOf(field)])) }
}

/** Rows that either side has added stay, rows that either has taken out go. */
function mergedRows(sent: Row[][], typed: Row[], there: Row[], { by, ...shape }: Shape & { by?: string }): Row[] {
  if (!by) {
    if ([...sent, there].some(({ length }) => length !== typed.length)) return typed
    const before = (at: number) => sent.map((rows) => rows[at]!)
    return there.map((row, at) => merged(before(at), typed[at]!, row, shape))
  }
  /** The rows of each list by their names: there may be thousands. Of two with one name the first counts. */
  const names = new Map<Row[], Map<string, Row>>()
  const find = (rows: Row[], row: Row) => {
    if (!names.has(rows)) names.set(rows, new Map(rows.map((one) => [String(one[by]), one] as const).reverse()))
    return row[by] ? names.get(rows)!.get(String(row[by])) : undefined
  }
  // What a new row leaves empty may be stored as 0.
  const text = (row: Row) =>
    said(Object.fromEntries(Object.entries(row).filter(([field, value]) => field !== by && Number(value) !== 0)))

  // What was new here has got another name there by its save, also by one without an answer.
  const news = there.filter((row) => !sent.some((rows) => find(rows, row)))
  // One that has no name yet is known by its place, unless what was sent there only stands elsewhere now.
  const isAt = (one: Row | undefined) => one && !one[by] && !typed.some((row) => text(row) === text(one))
  const renamed = (row: Row, at: number): Row => {
    if (find(there, row)) return row
    const before = row[by] ? sent.flatMap((rows) => find(rows, row) ?? []) : sent.map((rows) => rows[at]!).filter(isAt)
    const texts = [row, ...before].map(text)
    const arrived = news.find((other) => texts.includes(text(other)))
    return arrived ? { ...row, [by]: arrived[by] } : row
  }
  const here = typed.map(renamed)
  const earlier = sent.map((rows) => rows.map(renamed))

  const loaded = earlier[0]!
  let rows = there
    .filter((row) => !earlier.some((one) => find(one, row)) || find(here, row))
    .map((row) => {
      const before = earlier.map((one) => find(one, row) ?? row)
      return merged(before, find(here, row) ?? row, row, shape)
    })

  const order = (one: Row[], other: Row[]) => said(one.filter((row) => find(other, row)).map((row) => row[by]))
  const place = (row: Row) => here.indexOf(find(here, row)!)
  if (earlier.some((one) => order(here, one) !== order(one, here))) {
    const known = rows.filter((row) => place(row) >= 0).sort((one, other) => place(one) - place(other))
    rows = rows.map((row) => (place(row) < 0 ? row : known.shift()!))
  }

  const isNew = (row: Row) => !find(loaded, row) && !find(there, row)
  for (const [at, row] of here.entries()) if (isNew(row)) rows.splice(at, 0, row)
  return rows
}

/**
 * Names rows that have no id of their own, in `key`: by what `nameOf` says of them, or by all that they say. Rows that
 * have a name keep it, whatever becomes of them.
 */
export function named<Line extends object>(
  rows: (Line & { key?: string })[],
  nameOf: (row: Line) => unknown = said,
): (Line & { key: string })[] {
  const taken = new Set(rows.map(({ key }) => key))
  return rows.map((row) => {
    let nth = 1
    while (taken.has(`${nameOf(row)} ${nth}`)) nth++
    const key = row.key ?? `${nameOf(row)} ${nth}`
    taken.add(key)
    return { ...row, key }
  })
}

/**
 * `named`, for a list that is loaded again and again: a row keeps its name, also when a colleague has changed it. It is
 * known by whatever else it says; fields that only make sense `together` count as one.
 */
export function naming<Line extends object>(together: string[][] = []) {
  let known: (Line & { key?: string })[] = []
  return (rows: Line[]): (Line & { key: string })[] => {
    const left = [...known]
    /** The name of the row that it is most like, if that much of it is the same. */
    function nameOf(row: Line, share: number) {
      const others = Object.keys(row).filter((field) => !together.flat().includes(field))
      const parts = [...together, ...others.map((field) => [field])] as (keyof Line)[][]
      const isSame = (one: Line) => (part: (keyof Line)[]) =>
        part.every((field) => said(one[field]) === said(row[field]))
      const alike = left.map((one) => parts.filter(isSame(one)).length)
      const most = Math.max(...alike)
      return most < share * parts.length ? undefined : left.splice(alike.indexOf(most), 1)[0]?.key
    }
    const same = rows.map((row) => nameOf(row, 1))
    const all = named(rows.map((row, at): Line & { key?: string } => ({ ...row, key: same[at] ?? nameOf(row, 0.5) })))
    // The form changes its own.
    known = all.map((row) => ({ ...row }))
    return all
  }
}

/** The rows as they are stored. */
export const unnamed = <Line extends object>(rows: (Line & { key?: string })[]): Line[] =>
  rows.map((row) => {
    const { key: _, ...line } = row
    return line as unknown as Line
  })
