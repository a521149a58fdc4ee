import type { Reply } from '@/api/endpoint'
import { isEmpty } from '@/utils/check'

/** What a store holds, asked for while it is empty or on request. A refusal or a lost answer leaves it as it was. */
export async function loadOnce<Held, Field extends keyof Held>(
  held: Held,
  field: Field,
  request: () => Promise<Reply<Held[Field]>>,
  refresh: boolean,
) {
  if (isEmpty(held[field]) || refresh) {
    await request().then(
      ({ data }) => (held[field] = data),
      () => undefined,
    )
  }
  return held[field]
}
