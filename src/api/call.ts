import { post } from './endpoint'

export const callApi = {
  /** What was tried under this name is wanted no more: `known` tells whether it had been done. If not, it never will be. */
  giveUp: post<{ requestId: string }, void>('/call/give-up'),
}
