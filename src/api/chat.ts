import { post, readByPost } from './endpoint'

export const chatApi = {
  getLatestUsers: readByPost('/chat/latest-users'),
  getChatHistory: readByPost('/chat/chat-history'),
  unReadMsgCount: readByPost<void, { msg_count: number }>('/chat/un-read-msg-count'),
  createQuotedPrice: post('/chat/create-quoted-price'),
  getQuotedPrice: readByPost('/chat/get-quoted-price'),
}
