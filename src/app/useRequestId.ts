import { ref, watch } from 'vue'

/**
 * A name for what is being asked for. It stays until something else is, so that a second try after a lost reply can be
 * known for the same request.
 */
export function useRequestId(asked: () => unknown) {
  const requestId = ref('')
  const renew = () => (requestId.value = `${Date.now()}-${Math.random()}`)
  watch(() => JSON.stringify(asked()), renew, { immediate: true, flush: 'sync' })
  return requestId
}
