/** Somebody who has not paid what they owed, as all shops see them. */
export interface Defaulter {
  id: number
  name: string
  cover: string
  mobile: string
  wx: string
  /** Of an identity card or a business licence. */
  no: string
  breakNum: number
  breakAmount: number
  firstDate: string
  lastDate: string
}

export interface DefaulterDetail extends Defaulter {
  mobileList: string[]
  wxList: string[]
  noList: string[]
  remark: string
}

/** What one shop has reported; only that shop reads it. */
export interface DefaultEvent {
  id: number
  /** The defaulter. */
  userId: number
  name: string
  mobile: string
  wx: string
  no: string
  date: string
  amount: number
  intro: string
  status: number
  cover: string
  proveSmall: string[]
  proveBig: string[]
}

export interface DefaultForm {
  name: string
  mobile: string
  wx: string
  no: string
  date: string
  amount: string
  intro: string
  /** Paths of the pictures that prove it. */
  prove: string[]
  requestId?: string
}
