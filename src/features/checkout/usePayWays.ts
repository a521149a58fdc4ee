import { computed, ref } from 'vue'
import { useLoginStore } from '@/stores/login'
import type { Dictionaries } from '@/records/shop'

/** How a counter bill is paid; the first way counts until another one is tapped. Missing while none is known. */
export function usePayWays() {
  const login = useLoginStore()
  const tapped = ref<number>()
  const payWayOptions = computed(() => (login.dictionariesInfo as Partial<Dictionaries>).htPayWayOption ?? [])
  const payType = computed({
    get: () => tapped.value ?? payWayOptions.value[0]?.id,
    set: (id) => (tapped.value = id),
  })
  return { payWayOptions, payType }
}
