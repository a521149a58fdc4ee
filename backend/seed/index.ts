import type { State } from '../shop'
import { accounts, shops } from './people'

/** A florist in the middle of a working day. All times are counted back from now. */
export function seed(): State {
  const people = accounts()
  return { lastId: 100_000, accounts: people, sessions: {}, smsCodes: [], shops: shops(people) }
}
