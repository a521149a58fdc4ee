import { existsSync, readdirSync } from 'node:fs'
import type { IncomingMessage } from 'node:http'
import { join } from 'node:path'
import { pathToFileURL } from 'node:url'
import { serveStatic } from '@hono/node-server/serve-static'
import { Hono, type Context } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import { compress } from 'hono/compress'
import { cors } from 'hono/cors'
import { getPath } from 'hono/utils/url'
import { parse } from 'qs'
import * as map from '../src/api'
import type { Endpoint } from '../src/api/endpoint'
import { Answer, type Caller, isOpenPath, Refusal, refuse, routeKey, routes } from './on'
import { answerAgain, markOf } from './once'
import { findCaller } from './people/sessions'
import { change, changedShops } from './shop'
import { testDoor } from './testDoor'
import { inWidth } from './phone/smallPictures'
import { announce } from './phone/sockets'
import { countMarks, uploadFolder } from './phone/uploads'

const root = join(import.meta.dirname, '..')

/** Every endpoint that the app knows, so that one without a page still answers. */
export const endpoints = Object.values(map)
  .flatMap((group) => (typeof group === 'object' ? Object.values(group as Record<string, unknown>) : []))
  .filter((value): value is Endpoint => typeof value === 'function' && 'verb' in value)

const known = new Set(endpoints.map(({ verb, path }) => routeKey(verb, path)))

/** The message for the user when a handler has broken. */
export const unforeseen = '系统繁忙，请稍后重试'

/** One broken area leaves the others standing; the tests load them too, and fail on it. */
export async function loadAreas(): Promise<unknown[]> {
  const faults: unknown[] = []
  const folder = join(import.meta.dirname, 'areas')
  for (const name of readdirSync(folder).sort()) {
    if (!name.endsWith('.ts') || name.endsWith('.test.ts')) continue
    try {
      await import(pathToFileURL(join(folder, name)).href)
    } catch (fault) {
      faults.push(fault)
      console.error(`areas/${name} does not load:`, fault)
    }
  }
  return faults
}

const tooMuch = '内容太多，请分几次提交'

/** Lists of thousands of rows fit. Each name takes time, the more the deeper it goes. */
const limits = { arrayLimit: 5000, parameterLimit: 10_000, depth: 5, throwOnLimitExceeded: true }

/** Beside pictures, which may be long, little is sent. */
const besidePictures = { ...limits, parameterLimit: 50 }

/** So many line ends, or encoded brackets, stand in the form of a picture at the most; by chance there are some hundreds. */
const mostMarks = 10_000

/** Every parameter is a text. A list or record, however it was sent, is the JSON text that `listOf` reads. */
function decode(text: string, allowed = limits): Record<string, string> {
  let sent: object
  try {
    sent = parse(text, allowed)
  } catch {
    return refuse(tooMuch)
  }
  return Object.fromEntries(
    Object.entries(sent).map(([name, value]) => [name, typeof value === 'string' ? value : JSON.stringify(value)]),
  )
}

/** A form with files: a guest could send a hundred thousand empty fields, or one with millions of lines in its head. */
async function formOf(c: Context): Promise<FormData> {
  const body = Buffer.from(await c.req.arrayBuffer())
  countMarks(body, '; name="')
  countMarks(body, '\r\n', mostMarks, tooMuch)
  return new Response(body, { headers: { 'Content-Type': c.req.header('content-type')! } }).formData()
}

/** The text of a form. Its spaces come as "+", and the parser takes more than a second for millions of them. */
const textOf = async (c: Context) =>
  Buffer.from(await c.req.arrayBuffer())
    .map((byte) => (byte === 0x2b ? 0x20 : byte))
    .toString()

async function parameters(c: Context): Promise<{ query: Record<string, any>; files: File[] }> {
  const query: Record<string, any> = decode(new URL(c.req.url).search.slice(1))
  if (c.req.method !== 'POST') return { query, files: [] }
  if (c.req.header('content-type')?.startsWith('multipart/')) {
    const files: File[] = []
    for (const [name, value] of await formOf(c)) {
      if (typeof value === 'string') query[name] = value
      else files.push(value)
    }
    return { query, files }
  }
  const text = await textOf(c)
  if (!routeOf(c)?.pictures) return { query: { ...query, ...decode(text) }, files: [] }
  countMarks(text, '%5', mostMarks, tooMuch)
  return { query: { ...query, ...decode(text, besidePictures) }, files: [] }
}

const answer = (c: Context, fields: Record<string, unknown>) =>
  c.json({ code: 1, msg: '操作成功', data: {}, ...fields }, 200, { 'Cache-Control': 'no-store' })

const pathOf = (c: Context) => c.req.path.replace(/^\/api/, '')

const routeOf = (c: Context) => routes.get(routeKey(c.req.method, pathOf(c)))

/** What the app calls its calls, tries and phones by. */
const mostLetters = 100

/** Names stand in every list. What tells about a thing may be longer, and so may a list of rows. */
const longestName = 200

function refuseLongNames(query: Record<string, string>) {
  const isLong = ([field, { length }]: [string, string]) => length > longestName && /(name|title)\d?$/i.test(field)
  if (Object.entries(query).some(isLong)) refuse(`名称太长，最多${longestName}字`)
}

const incomingOf = (c: Context): IncomingMessage | undefined => c.env?.incoming
const addressOf = (c: Context) => incomingOf(c)?.socket.remoteAddress

const turns = new Map<string, Promise<void>>()

/** Calls of one kind from one place go one by one, and all others between them: a hundred sign-ins hold up nobody else. */
function turnOf(c: Context): Promise<void> {
  const name = `${addressOf(c)} ${c.req.path}`
  const turn = (turns.get(name) ?? Promise.resolve()).then(() => new Promise<void>((go) => void setImmediate(go)))
  turns.set(name, turn)
  void turn.then(() => turns.get(name) === turn && turns.delete(name))
  return turn
}

/** When something was last changed in each area of each shop. */
const changedAt = new Map<string, number>()
const areaOf = (shopId: number | undefined, path: string) => `${shopId} ${path.split('/')[1]}`

async function call(c: Context) {
  const path = pathOf(c)
  const route = routeOf(c)
  try {
    const { query: sent, files } = await parameters(c)
    const { callId, lookedAt, ...query } = sent
    // They are kept for weeks. Other ids may be longer.
    if ([callId, query.requestId, query.deviceId].some((name) => name?.length > mostLetters)) refuse('参数错误')
    refuseLongNames(query)
    await turnOf(c)
    // Looked up when all has come: a slow picture gives a login time to end.
    const caller = findCaller(c.req.header('token') ?? '')
    // A try begins with the shop in which it was sent. It may come only after the florist has gone on to another one.
    const from = /^(\d+):/.exec(query.requestId ?? '')?.[1]
    if (caller && from && Number(from) !== caller.shop.id) refuse('已切换门店，没有提交')
    if (!caller && !(route ? route.open : isOpenPath(path))) return answer(c, { code: 2, msg: '请先登录' })
    if (!route) {
      return answer(c, {
        code: 0,
        msg: known.has(routeKey(c.req.method, path)) ? '这个功能还在开发中' : '没有这个接口',
      })
    }
    const { origin } = new URL(c.req.url)
    const asking = { ...caller, files, origin, address: addressOf(c), query, known: undefined as Caller['known'] }
    const concerned = new Set(caller && [caller.shop.id])
    const at = Date.now()
    // Nobody is kept from looking, or from signing in.
    const isFree = route.reads || path.startsWith('/auth/')
    const writer = isFree ? undefined : (caller?.account.id ?? addressOf(c))
    const act = async () =>
      change(() => {
        // The form doesn't know what a colleague has saved meanwhile, and would take it back.
        if (lookedAt && Number(lookedAt) <= changedAt.get(areaOf(caller?.shop.id, path))!)
          refuse('', { isOutdated: true })
        const data = route.handler(query, asking)
        for (const id of changedShops()) concerned.add(id)
        return data
      }, writer)
    // A guest is known by what they ask: a login goes again only to who has its code.
    const name = `${caller?.token ?? markOf(query)} ${callId}`
    const isKept = callId && !query.requestId && !route.reads
    const data = await (isKept ? answerAgain(name, act, caller?.account.id) : act())
    const { reads = route.reads, ...fields } = data instanceof Answer ? data.fields : { data: data ?? {} }
    if (reads) return answer(c, { ...fields, lookedAt: at })
    for (const id of concerned) {
      changedAt.set(areaOf(id, path), Date.now())
      announce(id, { type: 'change', path, token: caller?.token })
    }
    const { isSame = true, ...before } = asking.known ?? {}
    return answer(c, isSame ? fields : { ...fields, known: before })
  } catch (fault) {
    if (fault instanceof Refusal) return answer(c, { ...fault.fields, code: 0, msg: fault.message })
    console.error(routeKey(c.req.method, path), fault)
    return answer(c, { code: 0, msg: unforeseen })
  }
}

// Pages write some addresses with a double slash.
export const app = new Hono({ getPath: (request) => getPath(request).replace(/\/{2,}/g, '/') })

// The app in its phone shell is served from elsewhere. A login travels in a header, never in a cookie.
app.use('/api/*', cors())
// Vouchers are drawn with pictures from here.
app.use('/uploads/*', cors())
const endingAt = (megabytes: number, msg: string) =>
  bodyLimit({ maxSize: megabytes * 1024 * 1024, onError: (c) => answer(c, { code: 0, msg }) })
const withPictures = endingAt(16, '文件太大，请压缩后再传')
const withoutPictures = endingAt(1, tooMuch)
const ofGuests = endingAt(1 / 64, tooMuch)

const short = 64 * 1024
const mostLong = 8
const longOnes = new Map<Promise<unknown>, number | string | undefined>()
/** One from which nothing comes for so long has lost its line, and makes room. */
const silence = 20_000

/** What is long fills the memory until all of it has come: of one sender only so much at a time, the rest waits outside. */
app.use('/api/*', async (c, next) => {
  if (!routeOf(c)?.pictures || Number(c.req.header('content-length')) <= short) return next()
  const sender = findCaller(c.req.header('token') ?? '')?.account.id ?? addressOf(c)
  const coming = () => [...longOnes].filter(([, from]) => from === sender).map(([end]) => end)
  while (coming().length >= mostLong) await Promise.race(coming())
  const incoming = incomingOf(c)
  incoming?.setTimeout(silence)
  incoming?.once('end', () => incoming.setTimeout(0))
  const call = next()
  const end = call.finally(() => longOnes.delete(end)).catch(() => {})
  longOnes.set(end, sender)
  return call
})
app.use('/api/*', (c, next) => {
  const route = routeOf(c)
  return (route?.pictures ? withPictures : route?.open ? ofGuests : withoutPictures)(c, next)
})
app.use(compress())
app.on('GET', ['/api/image/*', '/api/jc/*'], (c, next) => site(c, next))
app.on(['GET', 'POST'], '/api/*', call)

app.route('/__shop', testDoor)

const forever = 'public, max-age=31536000, immutable'

app.get('/uploads/*', inWidth)

app.use(
  '/uploads/*',
  serveStatic({
    root: uploadFolder,
    rewriteRequestPath: (path) => path.replace(/^\/uploads/, ''),
    onFound: (_, c) => {
      c.header('Cache-Control', forever)
      c.header('X-Content-Type-Options', 'nosniff')
    },
  }),
)

/** Pictures and sounds: whoever opens the app again within the hour has them at once. */
const forNow = 'public, max-age=3600'

const built = join(root, 'dist')
// Without a build, as in development, the files of the app's own pictures still stand in public/.
const site = serveStatic({
  root: existsSync(built) ? built : join(root, 'public'),
  // Pages name some pictures by the host of the API.
  rewriteRequestPath: (path) => path.replace(/^\/api\//, '/'),
  onFound: (path, c) =>
    c.header('Cache-Control', path.includes('/assets/') ? forever : path.endsWith('.html') ? 'no-cache' : forNow),
})
app.use('*', site)
