import { post } from './endpoint'

export const chatApi = {
  getLatestUsers: post('/chat/latest-users'),
  getChatHistory: post('/chat/chat-history'),
  unReadMsgCount: post<void, { msg_count: number }>('/chat/un-read-msg-count'),
  createQuotedPrice: post('/chat/create-quoted-price'),
  getQuotedPrice: post('/chat/get-quoted-price'),
}
