import { get, post } from './endpoint'

export const authApi = {
  phoneLogin: get('/auth/phone-login'),
  wxMobileLogin: post('/auth/wx-mobile-login'),
  getApkVersion: get('/auth/get-apk-version'),
  getMobile: post('/auth/get-mobile'),
  getNickname: post('/auth/get-nickname'),
  getRegisterAgreement: get('/auth/register'),
  getPrivacyAgreement: get('/auth/privacy'),
}
