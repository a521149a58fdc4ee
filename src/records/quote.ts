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

/** What it costs in yuan; a runner is paid no cents. */
export const quotePrice = ({ price }: Quote): number => Math.round(Number(price ?? 0) / 10) / 10

/** Where a runner fetches or brings something. */
export interface RunnerPlace {
  name: string
  address: string
  long: string
  lat: string
}
