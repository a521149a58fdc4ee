import { get } from './endpoint'

export const consoleApi = {
  consoleIndex: get('/console/profile'),
}
