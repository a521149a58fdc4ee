import { computed, reactive, ref, watch } from 'vue'
import { customApi2 } from '@/api/custom'
import { knownShop } from '@/app/session'
import { useLoginStore } from '@/stores/login'
import { yuan } from '@/utils/money'

/** Whom the bill is for: the chosen customer, else the one that the shop has set for sales at the counter. */
export function useCashierCustomer(query: { customId?: string; customName?: string }, whenKnown: () => void) {
  const login = useLoginStore()
  const shortcutCustomerId = computed(() => Number(login.myShopInfo.defaultCustomId) || 0)
  const customId = ref(0)
  const customName = ref('')
  /** Missing until the customer's record has come. */
  const held = ref<number>()

  /** Another customer's money is never shown or counted, not even until the new record arrives. */
  function choose(id: unknown, name = '') {
    const chosen = Math.max(0, Number(id) || 0)
    if (chosen !== customId.value) held.value = undefined
    customId.value = chosen
    customName.value = name.trim()
  }
  choose(query.customId, query.customName)

  function applyDefaultShortcutCustomer() {
    if (!customId.value && shortcutCustomerId.value > 0) choose(shortcutCustomerId.value)
  }

  let asked = 0

  async function refreshCustomerBalance() {
    const mine = ++asked
    if (!customId.value) return
    const { custom } = (await customApi2.getCustomInfo({ id: customId.value })).data
    if (!custom || mine !== asked) return
    held.value = yuan(custom.balance)
    customName.value = custom.name?.trim() || customName.value
    whenKnown()
  }

  // The shop's record may arrive after the page.
  watch(shortcutCustomerId, () => {
    if (customId.value) return
    applyDefaultShortcutCustomer()
    void refreshCustomerBalance()
  })

  return reactive({
    customId,
    balance: computed(() => held.value ?? 0),
    customerDisplayName: computed(() => {
      if (customName.value) return customName.value
      if (!customId.value) return '未选择'
      return customId.value === shortcutCustomerId.value ? '快捷开单' : '—'
    }),
    refreshCustomerBalance,

    /** Waits for whoever a sale belongs to, and for their balance where it pays. */
    async known(pays: boolean) {
      if (!customId.value) await knownShop()
      applyDefaultShortcutCustomer()
      if (pays && held.value === undefined) await refreshCustomerBalance()
    },

    /** Each time the page shows. */
    show() {
      applyDefaultShortcutCustomer()
      return refreshCustomerBalance()
    },

    take({ id, name }: { id: number; name: string }) {
      choose(id, name)
      void refreshCustomerBalance()
    },
  })
}
