/** An entry of the shop's menu on the messaging platform. */
export interface MenuEntry {
  name: string
  /** 0 opens the address in `replyUrl`, 1 the common one of the number `targetId`. */
  menuOption: number | string
  replyUrl: string
  targetId: number | string
  /** Of the main entries alone. */
  children?: MenuEntry[]
}

/** A page of the shop's own that menu entries may open. */
export interface CommonUrl {
  id: number
  name: string
}

/** What somebody gets who becomes a customer. */
export interface WelcomeCoupon {
  switch: number
  amount: number
  miniCost: number
  /** In days. */
  duration: number
}
