/** One of the shop's own addresses. */
export interface ShopAddress {
  id: number
  province: string
  city: string
  /** The place's name, and its street. */
  address: string
  showAddress: string
  floor: string
  fullAddress: string
  remark: string
  lat: string
  long: string
  default: number
}
