import type { CallConfig, Endpoint } from '@/api/endpoint'

/** A name that no other request has. */
export const newRequestId = () => `${Date.now()}-${Math.random().toString(36).slice(2)}`

/**
 * The endpoint, with a `requestId` for all that it is asked. The same question keeps its name until it has been answered
 * with success: a second try after a lost reply is known by it, and whoever asks for the same again on purpose gets it.
 *
 * What is only prepared by then, such as a payment, keeps a `newRequestId` of its own.
 *
 *   const recharge = useRequestId(rechargeApi.add)
 *   await recharge({ customId, amount }, { loading: true })
 */
export function useRequestId<P extends { requestId?: string }, R>(endpoint: Endpoint<P, R>) {
  const names = new Map<string, string>()
  return async (params: Omit<P, 'requestId'>, config?: CallConfig) => {
    const asked = JSON.stringify(params)
    const requestId = names.get(asked) ?? newRequestId()
    names.set(asked, requestId)
    const reply = await endpoint({ ...params, requestId } as P, config)
    if (reply?.code === 1) names.delete(asked)
    return reply
  }
}
