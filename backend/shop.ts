import { randomUUID } from 'node:crypto'
import type { Customer, MemberLevel } from '../src/records/customer'
import type { Category, Goods } from '../src/records/goods'
import type { Material, MaterialClass } from '../src/records/material'
import type { Order } from '../src/records/order'
import type { RedPacket } from '../src/records/redPacket'
import type { Admin, Shop, Staff } from '../src/records/shop'
import type { Supplier } from '../src/records/supplier'
import { day } from '../src/utils/date'
import { changedUnder, openJournal, save, undo } from './journal'
import { refuse } from './on'
import { now } from './time'

/** An account with what never leaves the backend. */
export interface Account extends Admin {
  password: string
  /** Hash of the pay password; empty while none is set. */
  payPassword: string
  /** The same of a second password. */
  confirmPassword?: string
  /** The person's names on the messaging platform: the typed one, and the one that its mini-program knows. */
  openId?: string
  miniOpenId?: string
  /** The ids of phones that have been signed in. */
  phones?: string[]
  /** In which of its shops the person was last, for each business by its `merchantId`. */
  lastShops?: Record<number, number>
}

export interface Session {
  accountId: number
  shopId: number
  deviceId: string
  since: string
}

export interface SmsCode {
  mobile: string
  /** The address in the net from which a guest has asked for it. */
  from?: string
  purpose: string
  code: string
  /** Milliseconds since the epoch. */
  until: number
}

type Derived = 'stock' | 'bigNum' | 'smallNum' | 'price' | 'bigPrice' | 'smallPrice' | 'className'

/** A flower material as it is kept: its stock once, in stems. What follows from it is worked out when it travels. */
export interface HeldMaterial extends Omit<Material, Derived> {
  stems: number
}

/** Every change of a stock has its row. `num` counts stems, or pieces of a goods. */
export interface StockRow {
  id: number
  kind: 'item' | 'goods'
  productId: number
  num: number
  left: number
  /** Words for the user: "销售出库", "订单取消" … */
  event: string
  /** One of `StockRecord`; with the number of that record, and whom it was made with. */
  recordType: number
  orderSn: string
  relateName: string
  remark: string
  staffName: string
  addTime: string
}

export type LedgerKind = 'balancePay' | 'balanceGive' | 'debt' | 'buyAmount' | 'growth' | 'integral'

/** Every change of what a customer has, owes or has bought. */
export interface LedgerRow {
  id: number
  customId: number
  kind: LedgerKind
  /** Signed. */
  amount: number
  /** The account's balance after the change. */
  left: number
  /** The customer's whole balance after it, debts taken off. */
  balance: number
  /** Words for the user: "订单消费", "充值" … */
  event: string
  /** Its source: 0 an order, 59 a refund, -1 neither; with the id there. */
  capitalType: number
  relateId: number
  /** The order that a refund belongs to. */
  orderId?: number
  /** The bill by which a debt was paid. */
  settleId?: number
  remark: string
  staffName: string
  addTime: string
}

export interface Terms {
  /** The part of the price that a member pays. */
  member: number
  /** A rate chosen by hand takes the place of all others; 0 for none. */
  rate: number
  /** The shop's offer on whole orders counts too. */
  offer: boolean
}

/** A runner who was called for an order. */
export interface Ride {
  platform: string
  /** In fen, from the shop's account with the platform. */
  price: number
  /** In metres. */
  distance: number
  weight: number
  packageNum: number
  /** The person who called them. */
  staffName?: string
  /** When the runner is to come, and what they are to know. */
  pickupTime?: string
  remark?: string
  /** The platform's last report, and the time of each one in seconds since the epoch. */
  state: number
  times: Record<number, number>
}

/** Details of an order's way to the receiver, beyond its own fields. */
export interface Shipment {
  /** The sheet that goes along: written here and to be printed, printed, or the shop's own. */
  sheet?: { state: 'written' | 'printed' | 'own'; time: string }
  /** The company that takes the parcel, and what the shop pays it. */
  carrier?: { name: string; cost: number; distance: number }
  ride?: Ride
  /** The sender of the order, and the time; missing when it was complete as soon as it was paid. */
  sent?: { staffName: string; time: string }
  reachTime?: string
  classify?: { usage: string; category: string }
}

/** An order with what only the backend needs of it. */
export interface HeldOrder extends Order {
  /** Opens the order to people without a login. */
  salt: string
  /** The customer takes a pick-up order along as soon as it is paid. */
  getGoods: number
  /** How often it has been printed. */
  printNum?: number
  /** The part of its debt that has been paid since. */
  debtPaid?: number
  /** Somebody paid by scanning the shop's code. */
  byCode?: boolean
  shipment?: Shipment
  /** The cost of a unit of each line, goods first. */
  unitCosts?: number[]
  /** The discounts that were taken off, so that they are worked out anew when the flowers change. */
  terms?: Terms
}

export const shipmentOf = (order: HeldOrder): Shipment => (order.shipment ??= {})

/** Something that the workroom is to make. That it is finished follows from its order. */
export interface HeldTask {
  id: number
  sn: string
  name: string
  catId: number
  /** 0 when it is no goods of the shop. */
  goodsId: number
  cover: string
  num: number
  flowerNum: string
  remark: string
  /** 0 to be made, 2 cancelled. */
  status: number
  /** 0 for those made by hand. */
  orderId: number
  addTime: string
}

/**
 * The records that all rooms share, for each shop; shops see nothing of each other. The list is closed: what a room adds
 * lives in a module of its own, by `stored`.
 */
export interface ShopBooks {
  id: number
  info: Shop
  staff: Staff[]
  customers: Customer[]
  memberLevels: MemberLevel[]
  materials: HeldMaterial[]
  materialClasses: MaterialClass[]
  goods: Goods[]
  categories: Category[]
  orders: HeldOrder[]
  tasks: HeldTask[]
  redPackets: RedPacket[]
  suppliers: Supplier[]
  stockLog: StockRow[]
  ledger: LedgerRow[]
  /** The records of `stored`, by name. */
  more: Record<string, unknown>
}

/** A shop that has just opened has nothing yet. */
export const emptyBooks = (): Omit<ShopBooks, 'id' | 'info' | 'staff'> => ({
  customers: [],
  memberLevels: [],
  materials: [],
  materialClasses: [],
  goods: [],
  categories: [],
  orders: [],
  tasks: [],
  redPackets: [],
  suppliers: [],
  stockLog: [],
  ledger: [],
  more: {},
})

export const openBooks = (info: Shop, staff: Staff[] = []): ShopBooks => ({ id: info.id, info, staff, ...emptyBooks() })

export interface State {
  lastId: number
  accounts: Account[]
  /** By the hash of the token. */
  sessions: Record<string, Session>
  smsCodes: SmsCode[]
  shops: ShopBooks[]
  /** The records of `storedForAll`, by name. */
  more: Record<string, unknown>
}

const emptyState = (): State => ({ lastId: 100_000, accounts: [], sessions: {}, smsCodes: [], shops: [], more: {} })

export let state = emptyState()

/** A number that no record has yet. */
export const newId = (): number => ++state.lastId

/** A key that nobody guesses, for what opens without a login. */
export const newSalt = (): string => randomUUID().replaceAll('-', '')

export const shopById = (id: number): ShopBooks | undefined => state.shops.find((shop) => shop.id === id)

const names = new Set<string>()

/** Two rooms that chose one name would write into each other's records. */
function takeName(name: string) {
  if (names.has(name)) throw new Error(`two kinds of records are called ${name}`)
  names.add(name)
}

/**
 * Records of a room's own, for each shop: `export const notices = stored('notices', (): Notice[] => [])`, then
 * `notices(shop).push(…)`. They begin empty; what the demo shops have stands in seed/rooms/.
 */
export function stored<T>(name: string, empty: () => T) {
  takeName(name)
  return (shop: ShopBooks): T => (shop.more[name] ??= empty()) as T
}

/** The same for records that belong to no single shop: `courses()`. */
export function storedForAll<T>(name: string, empty: () => T) {
  takeName(name)
  return (): T => (state.more[name] ??= empty()) as T
}

const mostAdded = 50_000_000
let added = { day: '', by: new Map<number | string, number>() }

/** By so many bytes a day the records grow for one writer, five times the busiest florist's: all shops share one file. */
function countBytes(writer: number | string, bytes: number) {
  const today = day(now())
  if (added.day !== today) added = { day: today, by: new Map() }
  const sum = (added.by.get(writer) ?? 0) + bytes
  if (bytes > 0 && sum > mostAdded) refuse('今天提交的内容太多，请明天再试')
  added.by.set(writer, sum)
}

/**
 * Lets something change the records: all of it is on the disk when this returns, and nothing has happened when it breaks
 * or is refused. What counts even if the call around it is refused stands in a `change` of its own, before anything else.
 * `writer` is the account that has sent what is kept, or a guest's address.
 */
export function change<R>(act: () => R, writer?: number | string): R {
  // Changes made outside of any call aren't this one's to take back.
  save()
  let result: R
  try {
    result = act()
    save(writer === undefined ? undefined : (bytes) => countBytes(writer, bytes))
  } catch (fault) {
    undo()
    waiting = []
    throw fault
  }
  for (const tell of waiting.splice(0)) attempt(tell)
  return result
}

/** The shops that the change under way has touched: somebody outside of them may have paid, or ordered. */
export const changedShops = (): number[] =>
  [...changedUnder('shops')].flatMap((at) => state.shops[Number(at)]?.id ?? [])

let waiting: (() => void)[] = []

/** Does something as soon as what the call has changed is on the disk, and never when the call breaks. */
export const onceSaved = (tell: () => void) => void waiting.push(tell)

/**
 * Does what no call waits for, such as a timer's or a socket's work, and says whether it went well. What breaks there, as
 * on a full disk, would end the server.
 */
export function attempt(act: () => void): boolean {
  try {
    act()
    return true
  } catch (fault) {
    console.error(fault)
    return false
  }
}

/** Does something again and again. A time that breaks changes nothing, and the next one comes. */
export const every = (milliseconds: number, act: () => void) =>
  void setInterval(() => attempt(() => change(act)), milliseconds).unref()

/** Reads the state file, or fills a new state; without a file everything lives in memory. */
export function openState(path: string, fill: (state: State) => void) {
  state = openJournal(path) as State
  change(() => {
    const isNew = !state.shops
    // A file from before a collection was added lacks it.
    Object.assign(state, { ...emptyState(), ...state })
    if (isNew) {
      if (path) console.log(`${path} is new: it begins with the demo shops`)
      fill(state)
    }
    for (const shop of state.shops) {
      Object.assign(shop, { ...emptyBooks(), ...shop })
      // In a file from before these rights were kept, everybody had them, and the owner was known by a 1.
      for (const staff of shop.staff.filter((one) => one.super === undefined)) {
        const own = staff.founder ? { founder: 2, roleId: 1 } : { founder: 0, roleId: 3 }
        Object.assign(staff, { ...own, manager: 0, super: 1, switchShop: 1, remind: 1, remark: '' })
      }
    }
  })
}
