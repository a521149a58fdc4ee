import type { CarrierPass } from '@/api/auth'
import { carrierApi } from '@/api/carrier'
import { openOverlay } from './overlay'
import { storage } from './storage'

/**
 * One-click login with the phone's own number, vouched for by its carrier. Only the local backend plays a carrier, for
 * trying it out; elsewhere the preparation fails and the sign-in page offers its other ways. The storage key
 * "testCarrier" sets what is played: a phone number is this phone's own, any other number a failure with that code.
 */
export class CarrierFailure extends Error {
  constructor(readonly code: number) {
    super(`one-click login failed with ${code}`)
  }
}

let mobile = ''

/** Asks the carrier whether it can tell this phone's number. */
export async function prepare(): Promise<void> {
  const reply = await carrierApi.testNumber()
  if (reply?.code !== 1) throw new CarrierFailure(0)
  mobile = storage.get('testCarrier') || reply.data.mobile
  if (mobile.length < 11) throw new CarrierFailure(Number(mobile))
}

export interface CarrierPageOptions {
  fullScreen: boolean
  /** Whether the box under the carrier's terms starts ticked. */
  agreed: boolean
  checkBoxSize: number
}

/** Opens the carrier's own page, where the user allows the login; the page is closed again in every outcome. */
export async function authorise(options: CarrierPageOptions): Promise<CarrierPass> {
  const { default: CarrierPage } = await import('./CarrierPage.vue')
  const allowed = await openOverlay<boolean>(CarrierPage, { ...options, mobile })
  if (!allowed) throw new CarrierFailure(0)
  return { openid: 'test', access_token: mobile }
}
