/** A typed count stays the text that was typed; a count that the dialog emptied is null. */
export type Count = number | string | null | undefined
export type Amount = number | string | null | undefined

/** A flower material or goods as the backend returns it. */
export interface Item {
  id: number | string
  classId?: number | string
  /** 0: goods such as bouquets. 1: flower materials. Their ids come from two tables. */
  property?: number | string
  [field: string]: any
}

/** A chosen item: a copy of its record with the counts. Rows are never changed in place. */
export interface Row extends Item {
  bigCount: Count
  smallCount: Count
}

/** Everything in which one list of chosen goods differs from the others. */
export interface Profile {
  /** The job type or page type, which begins both keys. */
  type: string
  keyed: 'job' | 'page' | 'supplier'
  /** Fields that must be equal, besides the id, for two records to be one row. */
  sameRow?: 'property' | 'classId'
  /** Rows of one id become one when the list is read back. */
  merges?: boolean
  /** Off: the list lives in memory only. */
  stored: boolean
  /** Read back from storage when a page takes up the list; off: only by `restore`. */
  restores: boolean
  /** Beyond the stock, plus is refused, or sets the row to the stock. */
  stock: 'refuse' | 'cap' | 'off'
  /** Stems don't count: a row lives by its bundles, and costs bundles × own price. */
  bundlesOnly?: boolean
  /** The row's own price before the list prices; the list prices; the supplier's offers; the chosen style's price. */
  price: 'own' | 'list' | 'offers' | 'styles'
  /** Whether a row counted in stems has a weight. */
  weighs: 'bundles' | 'stems'
  /** The fields that a row adds to its item, with their values for an item that isn't chosen. */
  fields: Record<string, unknown>
  /** Off: counts become numbers when they are set. */
  typedCounts: boolean
  /** Plus and minus sound. */
  sounds: boolean
  /** The fields that a row takes over from a freshly loaded catalogue. */
  refreshes: readonly string[]
  entry: EntryRules
  search: SearchRules
  clear: {
    /** The question before clearing; without one the list is cleared at once. */
    asks?: string
    /** Begins the storage key of the colour picks that go with the list. */
    picks?: string
  }
}

/** How the quantity dialog of a list behaves. */
export interface EntryRules {
  /**
   * A price must be an amount above 0, or may be left out; or what the whole row costs is asked for (`itemPrice`).
   * Absent: the dialog shows none.
   */
  price?: 'checked' | 'free' | 'total'
  /** The price shown for a row that has none. */
  defaultPrice?: (item: Item) => Amount
  /** Opens empty, whatever was chosen before. */
  fresh?: boolean
  /** Changing the unit leaves a price alone that somebody has typed. */
  keepsPrice?: boolean
  /** Changing the unit makes of a price that somebody has typed the one of that unit. */
  convertsPrice?: boolean
  /** A stock count: bundles and stems beside them, and nothing at all is a count, too (`countedZero` bundles). */
  countsZero?: boolean
  /** The message when no count is given. Without one, the row leaves the list. */
  noCount?: string
  /** The dialog compares with the stock itself and stays open; "fill" also puts the stock into the fields. */
  overStock?: 'stay' | 'fill'
}

export interface SearchRules {
  /** Texts that start no search while they are typed: too short, or the colour words that half the shop answers to. */
  quiet: RegExp
  /** Hits come in the order of their ids, not in the catalogue's. */
  byId?: boolean
  /** Names are not searched. */
  initialsOnly?: boolean
}
