import { parse } from '@/utils/query'
import { openPage, topPage } from './pageStack'
import { accept } from './pageTo'

/**
 * Has something chosen on another page, which hands it back by `page.give`. Settles once this page is on top again;
 * undefined for whoever goes back without a choice.
 */
export async function pick<Chosen>(path: string, query: Record<string, unknown> = {}): Promise<Chosen | undefined> {
  if (!accept()) return undefined
  const asking = topPage.value
  await openPage(path + parse(query))
  const picker = topPage.value
  if (!picker || picker === asking) return undefined
  return new Promise((resolve) => picker.hooks.unload.add(() => resolve(picker.fields.given)))
}
