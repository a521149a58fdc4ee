import type { Login } from '../records/shop'
import { changeByGet, get, post, readByPost } from './endpoint'

/** What the carrier's one-click login gives for the phone's own number. */
export interface CarrierPass {
  openid: string
  access_token: string
}

/** Plain text in lines: "_BB_" marks a bold one, "_@@_" one with space above it. */
export interface Agreement {
  html: string
}

export const authApi = {
  phoneLogin: changeByGet<CarrierPass & { deviceId: string }, Login>('/auth/phone-login'),
  wxMobileLogin: post('/auth/wx-mobile-login'),
  getApkVersion: get<void, { version: number; updateText?: string; mustUpdate?: number }>('/auth/get-apk-version'),
  getMobile: readByPost('/auth/get-mobile'),
  getNickname: readByPost('/auth/get-nickname'),
  getRegisterAgreement: get<void, Agreement>('/auth/register'),
  getPrivacyAgreement: get<void, Agreement>('/auth/privacy'),
}
