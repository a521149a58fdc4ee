/** True for what a form left blank: null, missing, "", "null", "undefined", lists and records without content. */
export function isEmpty(value: unknown): boolean {
  if (value === null || value === undefined || value === '' || value === 'null' || value === 'undefined') return true
  // Numbers and booleans are never empty. An object is judged by its own enumerable keys, so a
  // date counts as empty.
  return (typeof value === 'object' || typeof value === 'function') && Object.keys(value).length === 0
}

const mobileReg = /^1[3-9]\d{9}$/

export const checkMobile = (text: unknown): boolean => mobileReg.test(String(text ?? ''))

/**
 * The last alternative admits amounts below one, such as 0.5, while 01 matches none.
 */
export const isMoney = (text: string | number): boolean => /^([1-9]\d*(\.\d{1,2})?|0|\d\.\d{1,2})$/.test(String(text))

type Rule = 'required' | 'notEmpty' | 'isMobile' | `minLength:${number}` | `isSame:${string}`

export interface FieldRules {
  /**
   * `msg` runs parallel to `rule`: the second message belongs to the second rule, and the first
   * stands in where one is missing.
   */
  name: string
  rule: Rule[]
  msg: string[]
}

function passes(rule: Rule, value: unknown, values: Record<string, any>): boolean {
  // 'minLength:2' gives the name 'minLength' and the argument '2'; 'required' gives an empty
  // argument.
  const [name, argument = ''] = rule.split(':')
  switch (name) {
    case 'required':
      // Looser than `notEmpty`: an empty list or the text 'null' passes here.
      return value !== undefined && value !== null && value !== ''
    case 'notEmpty':
      return !isEmpty(value)
    case 'minLength':
      return Array.isArray(value) && value.length >= Number(argument || 1)
    case 'isMobile':
      // A blank value fails too, so this rule also makes the field mandatory.
      return checkMobile(value)
    case 'isSame':
      return value === values[argument]
    default:
      throw new Error(`no such rule: ${rule}`)
  }
}

/** The message of the first rule that the values break, or an empty text. */
export function validation(values: Record<string, any>, fields: FieldRules[]): string {
  for (const { name, rule, msg } of fields) {
    const broken = rule.findIndex((one) => !passes(one, values[name], values))
    if (broken >= 0) return msg[broken] ?? msg[0] ?? ''
  }
  return ''
}
