/** The tab that the register of refunds opens with: those that wait, when the workbench has named them. */
export function firstTab({ tab, status, tabIndex }: Record<string, unknown>, tabs: number): number {
  if (tab === 'pending' || String(status) === '0') return 1
  const index = Number(tabIndex || 0)
  return Number.isInteger(index) && index >= 0 && index < tabs ? index : 0
}
