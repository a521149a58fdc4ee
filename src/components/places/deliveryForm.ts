/** What `AppDeliveryModule` asks for. */
export interface DeliveryForm {
  /** 3 a rider, 2 the shop itself, 1 pick-up; missing for an order's way that has no button here. */
  sendType?: number
  reachDate: string
  reachPeriod: string
  remark: string
  bookName: string
  bookMobile: string
  cardInfo: string
  receiveUserName: string
  receiveMobile: string
  province: string
  city: string
  address: string
  floor: string
  showAddress: string
  fullAddress: string
  anonymity: number
}

export const emptyDelivery = (): DeliveryForm => ({
  sendType: 3,
  reachDate: '',
  reachPeriod: '12:00',
  remark: '',
  bookName: '',
  bookMobile: '',
  cardInfo: '',
  receiveUserName: '',
  receiveMobile: '',
  province: '',
  city: '',
  address: '',
  floor: '',
  showAddress: '',
  fullAddress: '',
  anonymity: 0,
})
