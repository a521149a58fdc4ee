import type { Code } from './codes'

/** A course that the shop gives. */
export interface TrainingClass {
  id: number
  name: string
  /** The price, as a decimal text. */
  tuition: string
  /** Who the class is for. */
  target: string
  cover: string
  summary: string
  introduction: string
  /** "01" offered, "02" not. */
  status: string
}

/** Somebody's place in a class, as it is billed. */
export interface Enrolment {
  classId?: Code
  customId?: Code
  name: string
  mobile: string
  payWay?: Code
  requestId?: string
}

/** Somebody who has a place in a class, or has yet to pay for it. */
export interface Student {
  customAvatar: string
  name: string
  /** 1 for the last days' applications. */
  isNew: number
  /** "1" to be paid, "2" booked. */
  status: string
  classFullCover: string
  className: string
  orderSn: string
  applyTime: string
  actPrice: number
}
