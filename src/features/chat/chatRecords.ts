import type { ChatEnvelope, GoodsInfo } from '@/records/chat'
import { day } from '@/utils/date'
import { parseGoodsMessage } from './goodsInfo'

/** A message as the room shows it. */
export interface ChatRecord extends ChatEnvelope {
  id: string
  isMine: boolean
  /** Whether its time stands under it. */
  timed: boolean
  goodsInfo?: GoodsInfo
  /** What is typed into the card's price field. */
  quotedPrice: string
  /** At which opening of the line it was written here. */
  round?: number
}

let lastId = 0

export const recordOf = (envelope: ChatEnvelope, shopId: number, own: Partial<ChatRecord> = {}): ChatRecord => ({
  ...envelope,
  id: `message-${++lastId}`,
  isMine: !!envelope.shopId && Number(envelope.shopId) === shopId,
  timed: true,
  quotedPrice: '',
  goodsInfo: envelope.messageType === 'goods' ? parseGoodsMessage(envelope.message) : undefined,
  ...own,
})

export const isSame = (record: ChatRecord, sent: ChatEnvelope): boolean =>
  record.uid && sent.uid ? record.uid === sent.uid : record.message === sent.message && record.shopId === sent.shopId

/** What was written in rooms that were left before anything could tell whether it had arrived. */
const left = new Map<string, ChatRecord[]>()

export const leaveWritten = (room: string, records: ChatRecord[]) =>
  left.set(
    room,
    records.filter(({ isMine }) => isMine).map((record) => ({ ...record, round: 0 })),
  )

export function takeWritten(room: string): ChatRecord[] {
  const written = left.get(room) ?? []
  left.delete(room)
  return written
}

/**
 * The history with what has been written since. It only grows, so what the room knows of it stays as it stands, and only
 * what came later is compared. What was written here and never arrived comes back as `unsent`.
 */
export function withHistory(
  records: ChatRecord[],
  known: number,
  history: ChatEnvelope[],
  shopId: number,
  round: number,
) {
  const live = records.slice(known)
  const later = history.slice(known).map((sent, place) => {
    const at = live.findIndex((record) => isSame(record, sent))
    return at < 0 ? recordOf(sent, shopId, { timed: (known + place) % 6 === 0 }) : live.splice(at, 1)[0]!
  })
  const unsent = live.filter(({ isMine, round: written = round }) => isMine && written < round)
  return { records: [...records.slice(0, known), ...later, ...live], known: history.length, unsent }
}

/** The envelope of a received frame, which may stand as a text inside of another one. */
export function envelopeOf(text: string): ChatEnvelope | undefined {
  const read = (json: unknown) => {
    try {
      return JSON.parse(String(json))
    } catch {
      return undefined
    }
  }
  const frame = read(text)
  if (frame === undefined || frame === null) return undefined
  const envelope = (typeof frame.message === 'string' && read(frame.message)) || frame
  // A goods card is a JSON text of its own.
  const sent = envelope.message === undefined ? frame : envelope
  const message = sent.message ?? sent
  if (typeof message === 'object') return undefined
  return {
    message: String(message),
    messageType: sent.messageType || 'text',
    username: sent.name || sent.username || '未知用户',
    avatar: sent.avatar || '',
    shopId: Number(sent.shopId) || 0,
    timestamp: sent.timestamp,
    uid: sent.uid,
  }
}

/** "09:05" today, "3/7 09:05" before. */
export function timeMark(seconds: number | undefined): string {
  const time = seconds ? new Date(seconds * 1000) : new Date()
  const two = (number: number) => String(number).padStart(2, '0')
  const clock = `${two(time.getHours())}:${two(time.getMinutes())}`
  if (time.toDateString() === new Date().toDateString()) return clock
  return `${time.getMonth() + 1}/${time.getDate()} ${clock}`
}

/** When the last message came: today the time alone, yesterday and this year shorter than before. */
export function formatChatTime(chatTime: string): string {
  const [date = '', time] = chatTime.split(' ')
  if (time === undefined) return chatTime
  const now = new Date()
  if (date === day(now)) return time
  if (date === day(new Date(now.getTime() - 24 * 3600_000))) return `昨天 ${time}`
  return Number(date.slice(0, 4)) === now.getFullYear() ? chatTime.slice(5, 16) : chatTime
}
