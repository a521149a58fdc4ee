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
