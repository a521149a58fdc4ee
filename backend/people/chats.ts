import type { ChatEnvelope } from '../../src/records/chat'
import { stored, type ShopBooks } from '../shop'
import { now } from '../time'

export interface ChatMessage extends ChatEnvelope {
  customId: number
  /** Only what customers have written waits to be read. */
  unread?: boolean
}

/** What each shop and its customers have written, oldest first. */
export const chats = stored('chats', (): ChatMessage[] => [])

/** Prices that the shop has named to somebody, by their key. */
export const quotes = stored('chatQuotes', (): Record<string, number> => ({}))

/** The demo's customers answer, so that a conversation can be tried. */
export const chatty = stored('chatty', () => ({ on: false }))

export function write(shop: ShopBooks, customId: number, message: Omit<ChatEnvelope, 'timestamp'>): ChatMessage {
  const unread = message.shopId ? {} : { unread: true }
  const uid = message.uid || `${customId}-${chats(shop).length}`
  const written = { ...message, uid, customId, timestamp: Math.floor(now().getTime() / 1000), ...unread }
  chats(shop).push(written)
  return written
}

export function showMessage(held: ChatMessage): ChatEnvelope {
  const { message, messageType, username, avatar, shopId, timestamp, uid } = held
  return { message, messageType, username, avatar, shopId, timestamp, uid }
}

/** How many messages wait, by customer. */
export function unreadBy(shop: ShopBooks): Map<number, number> {
  const counts = new Map<number, number>()
  for (const { customId, unread } of chats(shop)) if (unread) counts.set(customId, (counts.get(customId) ?? 0) + 1)
  return counts
}

export function markRead(shop: ShopBooks, customId: number) {
  for (const message of chats(shop)) if (message.customId === customId) delete message.unread
}
