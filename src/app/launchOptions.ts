import type { LocationQuery } from 'vue-router'
import { storage } from '@/platform/storage'
import { decoded } from '@/utils/query'

type Options = Record<string, any>

/** Fills `id`, `salt` and `mergeId` from the scene of a QR code, unless the options have them already. */
export function readScene(options: Options): Options {
  const wanted = ['id', 'salt', 'mergeId']
  if (!options.scene || wanted.every((key) => options[key])) return options
  const scene = decoded(String(options.scene))
  const found: Options = /^\d+$/.test(scene)
    ? { id: scene }
    : Object.fromEntries(
        scene.split(/[&,]/).map((piece) => {
          const [key = '', ...value] = piece.split('=')
          return [key, value.join('=')]
        }),
      )
  const read = { ...options }
  for (const key of wanted) if (!read[key] && found[key]) read[key] = found[key]
  return read
}

/** The options that a page was opened with. A login in the address is stored, and removed from there. */
export function launchOptions(query: LocationQuery): Options {
  const options = readScene(Object.fromEntries(Object.entries(query).map(([key, value]) => [key, value ?? ''])))
  const { token, ...kept } = options
  if (token) {
    storage.set('token', token)
    dropFromAddress(String(token))
  }
  if (options.account) storage.set('account', options.account)
  storage.setJson('currentQuery', kept)
  return options
}

function dropFromAddress(token: string) {
  const [path, search = ''] = location.hash.slice(1).split('?')
  const query = new URLSearchParams(search)
  if (query.get('token') !== token) return
  query.delete('token')
  const address = query.size ? `${path}?${query}` : path!
  history.replaceState({ ...history.state, current: address }, '', `#${address}`)
}
