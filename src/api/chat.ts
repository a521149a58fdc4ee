/*
 * Reads chat customers, histories and the unread count, and stores a price under a `key`. The
 * readings go out by POST yet make no list load again.
 */
import type { ChatCustomer, ChatEnvelope } from '../records/chat'
import { post, readByPost } from './endpoint'

/**
 * A quoted price is sent as text and comes back as a number under the same `key`.
 */
export const chatApi = {
  getLatestUsers: readByPost<{ page: number }, ChatCustomer[]>('/chat/latest-users'),
  /** What it shows counts as read. */
  getChatHistory: readByPost<{ roomName: string }, ChatEnvelope[]>('/chat/chat-history'),
  unReadMsgCount: readByPost<void, { msg_count: number }>('/chat/un-read-msg-count'),
  createQuotedPrice: post<{ key: string; price: string }, void>('/chat/create-quoted-price'),
  getQuotedPrice: readByPost<{ key: string }, { price: number }>('/chat/get-quoted-price'),
}
