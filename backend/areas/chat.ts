import type { IncomingMessage } from 'node:http'
import type { WebSocket } from 'ws'
import { chatApi } from '../../src/api/chat'
import type { ChatEnvelope } from '../../src/records/chat'
import { timeText } from '../time'
import { moneyOf, on, refuse } from '../on'
import { type ChatMessage, chats, chatty, markRead, quotes, showMessage, unreadBy, write } from '../people/chats'
import { findCaller } from '../people/sessions'
import { onSocket } from '../phone/sockets'
import { attempt, change, type ShopBooks, shopById } from '../shop'

const mostLetters = 5000

on(chatApi.unReadMsgCount, (_, { shop }) => ({
  msg_count: chats(shop).filter(({ unread }) => unread).length,
}))

on(chatApi.getLatestUsers, (_, { shop }) => {
  const latest = new Map<number, number>()
  for (const { customId, timestamp } of chats(shop)) latest.set(customId, timestamp)
  const unread = unreadBy(shop)
  return shop.customers
    .filter(({ id }) => latest.has(id))
    .toSorted((a, b) => latest.get(b.id)! - latest.get(a.id)!)
    .map(({ id, userId, name, smallAvatar }) => ({
      id,
      userId,
      name,
      smallAvatar,
      chatTime: timeText(new Date(latest.get(id)! * 1000)),
      unReadNum: unread.get(id) ?? 0,
    }))
})

on(chatApi.getChatHistory, ({ roomName = '' }, { shop }) => {
  const [, customId, shopId] = /^custom_id-(\d+)ANDshop_id-(\d+)$/.exec(roomName) ?? []
  if (Number(shopId) !== shop.id) return refuse('聊天不存在')
  markRead(shop, Number(customId))
  return chats(shop)
    .filter((message) => message.customId === Number(customId))
    .map(showMessage)
})

/** Only the own shop names prices, for its own goods. */
const ownKey = (shop: ShopBooks, key = '') =>
  new RegExp(`^${shop.id}-\\d+-\\d+$`).test(key) ? key : refuse('不是本店的商品，不能改价')

on(chatApi.getQuotedPrice, ({ key }, { shop }) => ({ price: quotes(shop)[ownKey(shop, key)] ?? -1 }))

on(chatApi.createQuotedPrice, ({ key, price }, { shop }) => {
  quotes(shop)[ownKey(shop, key)] = moneyOf(price) || refuse('价格不能小于0.01')
})

/** The phones that have a conversation open. */
interface Room {
  socket: WebSocket
  token: string
  shopId: number
  customId: number
}
const rooms = new Set<Room>()

/** What the handshake says stands in the list of protocols: "p0-" and a pair of fields, the login at the end. */
function joined({ headers }: IncomingMessage): Omit<Room, 'socket'> | undefined {
  const protocols = String(headers['sec-websocket-protocol'] ?? '').split(/, */)
  const token = protocols.at(-1)!
  const caller = findCaller(token)
  try {
    const pairs = protocols.flatMap((one) => /^p\d-(.+)$/.exec(one)?.[1] ?? [])
    const fields = Object.assign({}, ...pairs.map((pair) => JSON.parse(Buffer.from(pair, 'base64url').toString())))
    const customer = caller?.shop.customers.find(({ id }) => id === fields.c_id)
    return customer && caller && { token, shopId: caller.shop.id, customId: customer.id }
  } catch {
    return undefined
  }
}

/** To everybody in the conversation but whoever has written it. A message from the customer is read where it is shown. */
function deliver(shop: ShopBooks, message: ChatMessage, sender?: Room) {
  for (const room of rooms) {
    if (room === sender || room.shopId !== shop.id || room.customId !== message.customId) continue
    // The login may have ended since.
    if (findCaller(room.token)?.shop.id !== shop.id) room.socket.close()
    else if (room.socket.readyState === room.socket.OPEN) {
      room.socket.send(JSON.stringify(showMessage(message)))
      if (message.unread) change(() => markRead(shop, message.customId))
    }
  }
}

const answers = ['好的，谢谢！', '可以，什么时候能送到？', '那就这个吧，麻烦包漂亮一点', '我晚点过来拿']

function answer(shop: ShopBooks, customId: number) {
  const { name: username = '', smallAvatar: avatar = '' } = shop.customers.find(({ id }) => id === customId) ?? {}
  const message = answers[chats(shop).length % answers.length]!
  deliver(
    shop,
    change(() => write(shop, customId, { message, messageType: 'text', username, avatar, shopId: 0 })),
  )
}

const heartbeat = '*hb*'
/** Phones send a heartbeat every 30 seconds. One that is silent for longer has lost its line, and reads nothing. */
const patience = 75_000

function receive(room: Room, text: string) {
  if (text === heartbeat) return room.socket.send(heartbeat)
  const caller = findCaller(room.token)
  const shop = shopById(room.shopId)
  if (!shop || caller?.shop !== shop) return room.socket.close()
  let sent: Partial<ChatEnvelope>
  try {
    sent = JSON.parse(text) ?? {}
  } catch {
    return
  }
  const { message, messageType } = sent
  const uid = String(sent.uid ?? '').slice(0, 50)
  if (typeof message !== 'string' || !message.trim() || message.length > mostLetters) return
  // It comes again from a phone that could not know that it had arrived.
  if (uid && chats(shop).some((known) => known.customId === room.customId && known.uid === uid)) return
  const own = { uid, username: caller.staff.name, avatar: String(sent.avatar ?? '').slice(0, 500), shopId: shop.id }
  const type = messageType === 'goods' ? 'goods' : 'text'
  const written = change(() => write(shop, room.customId, { message, messageType: type, ...own }), caller.account.id)
  deliver(shop, written, room)
  if (chatty(shop).on && type === 'text') setTimeout(() => attempt(() => answer(shop, room.customId)), 2000).unref()
}

onSocket('/room', (socket, request) => {
  const found = joined(request)
  if (!found) return socket.close(1008, 'unknown conversation')
  const room = { socket, ...found }
  rooms.add(room)
  const silence = setTimeout(() => socket.terminate(), patience).unref()
  socket.on('message', (data) => {
    silence.refresh()
    // The phone sends again what has not arrived when it opens the next line.
    if (!attempt(() => receive(room, String(data)))) socket.terminate()
  })
  socket.on('close', () => {
    clearTimeout(silence)
    rooms.delete(room)
  })
})
