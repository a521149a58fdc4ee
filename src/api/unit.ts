/*
 * Fetches the units, each with id and name, without any parameters.
 */
import { get } from './endpoint'

export const unitApi = {
  getAllUnit: get<void, { list: { id: number; name: string }[] }>('/unit/get-all-unit'),
}
