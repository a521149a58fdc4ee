import { named, naming } from '@/utils/changedFields'

/** From so many bundles and so much money on, so far away: any rule that is met delivers free. */
export interface FreeRule {
  num: number | string
  price: number | string
  distance: number | string
}

/** A rule with a name, by which it is found again. */
export type NamedRule = FreeRule & { key: string }

/** Reads the rules of one page, again and again. */
export function rulesReader() {
  const name = naming<FreeRule>()
  return (hcMap: string): NamedRule[] => {
    let rules: FreeRule[] = [{ num: 0, price: 0, distance: 0 }]
    try {
      rules = JSON.parse(hcMap)
    } catch {
      // None have been stored yet.
    }
    return name(rules)
  }
}

export const withEmptyRule = (rules: NamedRule[]): NamedRule[] =>
  named([...rules, { num: '', price: '', distance: '' } as NamedRule])

export const sentRules = (rules: NamedRule[]): FreeRule[] =>
  rules.map(({ num, price, distance }) => ({ num, price, distance }))
