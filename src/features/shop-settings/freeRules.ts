import { named } from '@/utils/changedFields'

/** From so many bundles and so much money on, so far away: any rule that is met delivers free. */
export interface FreeRule {
  num: number | string
  price: number | string
  distance: number | string
}

/** A rule with a name, by which it is found again. */
export type NamedRule = FreeRule & { key: string }

export function readRules(hcMap: string): NamedRule[] {
  let rules: FreeRule[] = [{ num: 0, price: 0, distance: 0 }]
  try {
    rules = JSON.parse(hcMap)
  } catch {
    // None have been stored yet.
  }
  return named(rules)
}

export const withEmptyRule = (rules: NamedRule[]): NamedRule[] =>
  named([...rules, { num: '', price: '', distance: '' } as NamedRule])

export const sentRules = (rules: NamedRule[]): FreeRule[] =>
  rules.map(({ num, price, distance }) => ({ num, price, distance }))
