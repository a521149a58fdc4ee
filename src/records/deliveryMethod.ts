/** A remark on a way of delivery, as customers read it. */
export interface DeliveryNote {
  explain: string
  /** 1 black, 2 red, 3 blue. */
  color: number
  /** 1 regular, 2 bold. */
  fontWeight: number
  sort: number
}

/** From so many bundles and so much money on, flower materials travel free up to a distance. */
export interface FreeRunnerRule {
  meetNum: number | string
  meetAmount: number | string
  freeKm: number | string
  sort: number
}

/** How the shop handles one way of delivery. Amounts in yuan, distances in kilometres; typed ones are still texts. */
export interface DeliveryMethod {
  /** 0 until the shop has stored it. */
  id: number
  /** A `SendType`. */
  style: number
  name: string
  status: number
  sort: number | string
  minAmount: number | string
  minNum: number | string
  /** Below the minimum: 0 freight is charged, 2 a packing fee, 1 nothing is sold. */
  unMeet: number
  unMeetFee: number | string
  /** Who has paid that fee pays it again: 0 the next day, 1 after an interval. */
  unMeetLockType: number
  unMeetLockSeconds: number
  unMeetLockHours: number | string
  /** The runner costs: 0 what the platforms ask, 1 by the shop's own tariff. */
  calcType: number
  hsFreeKm: number | string
  hsPerKmPrice: number | string
  startKm: number | string
  startPrice: number | string
  perKmPrice: number | string
  /** Percent on top of the tariff; below 0 a discount. */
  changeRate: number | string
  explains: DeliveryNote[]
  reduceRules: FreeRunnerRule[]
}

/** A company whose runners the shop can call. */
export interface DeliveryPlatform {
  id: string
  name: string
  /** A short text drawn as its logo. */
  logo: string
  /** True when the shop has let it deliver. */
  is_authorized: boolean
  access_type: string
  /** In yuan. */
  balance: number
}
