import { get, post } from './endpoint'

export const psMethodApi = {
  getPsMethodConfig: get('/ps-method/get-config'),
  getPsMethodSorts: get<void>('/ps-method/get-sorts', { params: () => ({}) }),
  savePsMethodConfig: post('/ps-method/save-config'),
}
