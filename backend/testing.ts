import type { Endpoint, Reply } from '../src/api/endpoint'
import { merchantApi } from '../src/api/merchant'
import { formBody, parse } from '../src/utils/query'
import { app, loadAreas } from './app'
import { openDemoShops } from './seed'
import { demoPassword } from './seed/people'
import { openState } from './shop'

/**
 * Calls an endpoint as the app does, encoding and all. Tests that use it run in Vitest's environment "node", and import
 * their area's file, `import './notices'`, so that they run when it changes.
 */
export async function call<P, R>(endpoint: Endpoint<P, R>, params: any = {}, token = ''): Promise<Reply<R>> {
  const post = endpoint.verb === 'POST'
  const response = await app.request(`/api${endpoint.path}${post ? '' : parse(params)}`, {
    method: endpoint.verb,
    headers: { 'Content-Type': 'application/x-www-form-urlencoded;charset=UTF-8', ...(token && { token }) },
    body: post ? formBody(params) : undefined,
  })
  if (response.status !== 200) throw new Error(`${endpoint.path} answered ${response.status}`)
  return response.json()
}

export type SignedIn = <P, R>(endpoint: Endpoint<P, R>, params?: any) => Promise<Reply<R>>

/** The demo shops as new, in memory. */
export async function openShops() {
  await loadAreas()
  openState('', openDemoShops)
}

/** Signs in as one of the demo accounts; what comes back calls endpoints for them. */
export async function signIn(mobile = '13800000001'): Promise<SignedIn> {
  const { data } = await call(merchantApi.appLogin, { mobile, password: demoPassword })
  return (endpoint, params) => call(endpoint, params, data.token)
}

/** The smallest picture that says how large it is. */
export const dot = Buffer.from([0xff, 0xd8, 0xff, 0xc0, 0, 11, 8, 0, 1, 0, 1, 1, 1, 17, 0])
/** The same as pages send it. */
export const sentDot = `data:image/jpeg;base64,${dot.toString('base64')}`
