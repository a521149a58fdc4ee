const operators = ['+', '−', '×', '÷'] as const
export type Operator = (typeof operators)[number]

export const isOperator = (key: string): key is Operator => (operators as readonly string[]).includes(key)

/** As history rows keep them. */
export type Token = { type: 'num'; s: string } | { type: 'op'; o: Operator }

export interface Expression {
  /** Each number with the operator behind it. */
  tokens: Token[]
  /** The number being typed. */
  calcInput: string
}

/** To the cent, a half as the number is held: 1.005 is kept as slightly less, and gives 1. */
export const roundCents = (value: number): number => Number(value.toFixed(2))

export const formatMoney = (value: number): string => (Number.isNaN(value) ? '0' : String(roundCents(value)))

export const getExprDisplayString = ({ tokens, calcInput }: Expression): string =>
  tokens.map((token) => (token.type === 'num' ? token.s : token.o)).join('') + calcInput

/** A number that nothing follows is typed on, so that digits behind it belong to it. */
export function typedOn(tokens: Token[], calcInput = ''): Expression {
  const last = tokens.at(-1)
  return last?.type === 'num' ? { tokens: tokens.slice(0, -1), calcInput: last.s + calcInput } : { tokens, calcInput }
}

/** The numbers that count and what stands between them. */
export function buildEvalState({ tokens, calcInput }: Expression) {
  const numbers = tokens.flatMap((token) => (token.type === 'num' ? Number(token.s) : []))
  const between = tokens.flatMap((token) => (token.type === 'op' ? token.o : []))
  const entry = parseFloat(calcInput)
  // A 0 is the beginning of 0.5, and changes nothing yet. Behind "÷" it must not pass for the undivided amount.
  if (entry > 0 || (entry === 0 && between.at(-1) === '÷')) numbers.push(roundCents(entry))
  return { numbers, between: between.slice(0, Math.max(0, numbers.length - 1)) }
}

/** "×" and "÷" before "+" and "−", from left to right. Not a number when something is divided by 0. */
export function evalExpr({ numbers, between }: ReturnType<typeof buildEvalState>): number {
  const [first = 0, ...others] = numbers
  const terms = [first]
  between.forEach((operator, at) => {
    const next = others[at]!
    if (operator === '+') terms.push(next)
    else if (operator === '−') terms.push(-next)
    else if (operator === '×') terms.push(terms.pop()! * next)
    else terms.push(next === 0 ? NaN : terms.pop()! / next)
  })
  return roundCents(terms.reduce((sum, term) => sum + term))
}
