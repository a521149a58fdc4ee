import { CallFailure } from '@/api/endpoint'
import { rechargeSqApi } from '@/api/recharge-sq'

/** A customer's record. Where there is none the backend answers with an empty one. */
export async function askCustomer(query: { id?: string; userId?: string }) {
  const reply = await rechargeSqApi.getUserDet(query)
  if (!reply.data.id) throw new CallFailure({ code: 0, msg: '客户不存在' })
  return reply
}
