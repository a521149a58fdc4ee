import { storage } from '@/platform/storage'

/** The address that opened the app, with the data that came along. */
export interface Launch {
  path: string
  query: Record<string, string>
  referrerInfo: { extraData: Record<string, string> }
}

/**
 * Reads an address of the app, "…#/path?query" or "scheme://path?query", and keeps what it hands over for the pages
 * that ask for it. A login in it is none of their business.
 */
export function takeLaunch(address: string): Launch {
  const [path = '', search = ''] = address.replace(/^(.*#|.*:\/\/)\/*/, '').split('?')
  const { token: _token, account: _account, ...query } = Object.fromEntries(new URLSearchParams(search))
  const launch = { path: `/${path}`, query, referrerInfo: { extraData: query } }
  if (Object.keys(query).length) storage.setJson('extraData', launch)
  return launch
}
