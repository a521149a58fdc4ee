import type { Code } from './codes'

/** What has become of a task. */
export const TaskStatus = { open: 0, finished: 1, cancelled: 2 } as const

/** Something that the workroom is to make. What belongs to an order is missing on tasks made by hand. */
export interface Task {
  id: number
  sn: string
  name: string
  /** The storefront category of what is made. */
  catId: number
  cover: string
  bigCover: string
  num: number
  /** Stems to use; may be empty. */
  flowerNum: string
  remark: string
  status: number
  addTime: string
  orderSn?: string
  thirdSn?: string
  fromType?: number
  orderPrice?: number
  /** Who sent the order on its way, and when. */
  finishTime?: string
  finishStaffName?: string
}

/** A flower that a task uses, counted in stems. */
export interface TaskFlower {
  itemId: number
  cover: string
  name: string
  num: number
  unitName: string
  ratio: number
  smallName: string
  bigName: string
}

export interface TaskDetail {
  info: Task
  /** Missing when the task makes no goods of the shop. */
  goods?: { id: number; cover: string; name: string }
  item: TaskFlower[]
}

/** What was made of one category in a period: tasks, and bouquets in them. */
export interface CategoryOutput {
  /** The period, with the year's four digits in front. */
  time: string
  catId: number
  catName: string
  py: string
  workNum: number
  num: number
}

/** The stems of one flower that went into a category. */
export interface FlowerUse {
  itemCover: string
  itemName: string
  num: number
}

export interface TaskForm {
  name: string
  catId: Code
  /** Short path of the picture. */
  cover: string
  num: Code
  flowerNum: Code
  remark: string
}

export interface TaskQuery {
  /** -1 for all. */
  status: Code
  /** The order's number at the delivery platform, or a part of it. */
  thirdSn?: string
  sn?: string
  searchTime?: string
  startTime?: string
  endTime?: string
  page?: number
}
