import type { Code } from './codes'

/** What a same-city platform asks for a ride. */
export interface Quote {
  en_name: string
  name: string
  /** In fen. */
  price?: Code
  /** In metres. */
  distance?: Code
  /** False when the platform can't take the order. */
  isAble?: boolean
  type?: string
}
