import { get, post } from './endpoint'

export const accountApi = {
  mainMy: get('/main/my'),
  applyCash: post('/cash/apply'),
  applyClose: post('/auth/close-apply'),
}
