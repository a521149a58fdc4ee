import { get } from './endpoint'

/** The local backend's stand-in for a phone's carrier; the real backend has no such endpoint. */
export const carrierApi = {
  /** The phone's own number. */
  testNumber: get<void, { mobile: string }>('/test-carrier/number', { config: { hideError: true } }),
}
