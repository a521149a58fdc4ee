import { get, post } from './endpoint'

export const callApi = {
  /** What was tried under this name is wanted no more: `known` tells whether it had been done. If not, it never will be. */
  giveUp: post<{ requestId: string }, void>('/call/give-up'),
  /** Whether a change whose answer got lost has been done, as far as it is still known. */
  getDone: get<{ name: string }, { isDone: boolean }>('/call/done'),
}
