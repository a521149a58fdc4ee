import { computed, type Ref, ref } from 'vue'

/** Rows that are settled together. What is no longer listed, because it has been paid, is not chosen either. */
export function usePicked<Row extends { id: number }>(rows: () => Row[]) {
  const ids = ref(new Set<number>()) as Ref<Set<number>>
  const picked = computed(() => rows().filter(({ id }) => ids.value.has(id)))

  function toggle({ id }: Row) {
    if (!ids.value.delete(id)) ids.value.add(id)
  }

  const isAllCheck = computed({
    get: () => picked.value.length === rows().length,
    set: (all) => (ids.value = new Set(all ? rows().map(({ id }) => id) : [])),
  })

  return { picked, toggle, isAllCheck, isPicked: ({ id }: Row) => ids.value.has(id) }
}
