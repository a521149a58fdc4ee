import { changes, type Shown } from './changes'

/** What had been done already under a call's `requestId`, in a few words. */
export interface Known {
  time: string
  words?: string
}

/** What every backend reply looks like. */
export interface Reply<R = any> {
  code: number
  data: R
  msg: string
  /** Nothing has been done now, because something else had been. */
  known?: Known
  /** What was asked shows the records as they stood then. */
  lookedAt?: number
  [field: string]: any
}

/**
 * What a call rejects with: the backend has refused it, its answer got lost, or the florist has thought better of it; only
 * the first has a `code`. The user has been told, so nobody has to catch it. A page that does, because there is more to do,
 * throws it on.
 */
export class CallFailure extends Error {
  override name = 'CallFailure'
  code?: number
  msg?: string
  data?: any
  /** Of an answer that was none. */
  statusCode?: number
  /** The name of a change whose answer got lost (`callApi.getDone`). */
  callId?: string
  /** Somebody else has changed something since the record was looked at (`asLookedAt`). The user has not been told. */
  isOutdated?: boolean

  constructor(reply: Partial<Omit<CallFailure, keyof Error>> = {}) {
    super(reply.msg)
    Object.assign(this, reply)
  }

  /** No answer has come: it may have been done. */
  get isLost(): boolean {
    return this.statusCode !== undefined
  }

  /** Asking again would bring the same: the backend has said no, or doesn't know the call. */
  get isFinal(): boolean {
    return this.code !== undefined || this.statusCode === 404
  }
}

/** A backend list that comes page by page. */
export interface Paged<Row> {
  list: Row[]
  moreData: boolean | number
  totalPage: number
  totalNum: number
}

export interface CallConfig {
  /** Shows no toast. The call resolves with the reply whatever its code, and with nothing when the line is down. */
  hideError?: boolean
  /** Blocks touches with a loading mask while the call runs, with this text. */
  loading?: boolean | string
  /** Whether a failure is still told: by then the florist may have gone on, or is asked about it. */
  isNews?: (reply?: Reply) => boolean
  /** After so many milliseconds the answer counts as lost. */
  patience?: number
  /** The call only asks: lists need not look again after it. */
  reads?: boolean
}

/** What a call with this configuration resolves with. */
export type Outcome<R, Config> = Config extends CallConfig & { hideError?: false } ? Reply<R> : Reply<R> | undefined

export type Params = Record<string, any>

export interface Client {
  get(url: string, params?: Params, config?: CallConfig): Promise<Reply | undefined>
  post(url: string, data?: Params, config?: CallConfig): Promise<Reply | undefined>
}

type SizeName = 'pageSize' | 'limit'

/** A function that calls one backend endpoint, and carries its verb and path and whether it only asks. */
export interface Endpoint<P = any, R = any> {
  <Config extends CallConfig = object>(params?: P, config?: Config): Promise<Outcome<R, Config>>
  verb: 'GET' | 'POST'
  path: string
  reads: boolean
  /** The areas of the backend whose calls may change its answer. */
  changedBy: string[]
  /** The parameter by which its lists say how many rows a page has, where they do. */
  sizedBy?: SizeName
}

/** One that hides its errors by itself. */
type QuietEndpoint<P, R> = ((params?: P, config?: CallConfig) => Promise<Reply<R> | undefined>) & Endpoint<P, R>

/** An endpoint that no page uses yet. */
export interface Untyped {
  (cure: 'Give this endpoint its types in src/api: get<Query, Reply>(path)'): Promise<Reply<never>>
  verb: 'GET' | 'POST'
  path: string
  reads: boolean
}

interface Departure<P> {
  /** What its answer shows, beside the records of its own area: pages load it again when that has changed. */
  shows?: Shown[]
  sizedBy?: SizeName
  config?: CallConfig
  /** Turns what the caller passes into the record that is sent. */
  params?: (argument: P) => Params
  /** Completes the path at the time of the call. */
  url?: (argument: P) => string
}

let client: Client | undefined

/** The app installs its request client at start-up, so that the map itself needs nothing from the app. */
export function installClient(installed: Client) {
  client = installed
}

function endpoint<P, R>(verb: 'GET' | 'POST', reads: boolean, path: string, departure: Departure<P>): Endpoint<P, R> {
  const call = (argument?: P, config?: CallConfig) => {
    if (!client) throw new Error('no request client installed')
    const params = departure.params ? departure.params(argument as P) : (argument as Params | undefined)
    const url = departure.url ? departure.url(argument as P) : path
    return client[verb === 'GET' ? 'get' : 'post'](url, params ?? {}, { reads, ...departure.config, ...config })
  }
  const changedBy = [path.split('/')[1]!, ...(departure.shows ?? []).flatMap((shown) => changes[shown])]
  return Object.assign(call, { verb, path, reads, changedBy, sizedBy: departure.sizedBy }) as Endpoint<P, R>
}

/** A word for endpoints: without its types, an endpoint stands in the map but can't be used. */
interface Word {
  <P>(path: string, departure?: Departure<P>): Untyped
  <P, R>(path: string, departure: Departure<P> & { config: { hideError: true } }): QuietEndpoint<P, R>
  <P, R>(path: string, departure?: Departure<P>): Endpoint<P, R>
}

const word = (verb: 'GET' | 'POST', reads: boolean) =>
  ((path: string, departure: Departure<any> = {}) => endpoint(verb, reads, path, departure)) as Word

/** Leaves everything that lists and records show as it was. */
export const get = word('GET', true)
/** Changes something: pages that show it load again by themselves. */
export const post = word('POST', false)
export const changeByGet = word('GET', false)
export const readByPost = word('POST', true)
