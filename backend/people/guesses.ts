import { refuse } from '../on'

const most = 10
const pause = 15 * 60_000

/** Wrong answers in a row, by kind and guesser. */
const failures = new Map<string, { count: number; until: number }>()

/**
 * Asks for a secret: a wrong one is refused in these words. After ten of one kind by one guesser, the right one is too,
 * for a quarter of an hour. `kind` names the secret, such as "password", `guesser` whose it is, or who tries to get in.
 */
export function mustKnow(kind: string, guesser: string | number, isRight: () => boolean, msg: string) {
  const key = `${kind} ${guesser}`
  const known = failures.get(key)
  const count = known && known.until > Date.now() ? known.count : 0
  if (count >= most) refuse('错误次数太多，请15分钟后再试')
  if (isRight()) return void failures.delete(key)
  failures.set(key, { count: count + 1, until: Date.now() + pause })
  refuse(msg)
}
