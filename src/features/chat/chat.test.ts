/*
 * Checks the chat's plain functions without a socket or a mounted page: the list of protocols, the
 * merging of history, the reading of frames, the price check and the time. The merge runs in two
 * steps, as in a room: what the first `withHistory` returns as `records` and `known` goes into the
 * second one with a longer history and a later round.
 */
import { expect, it } from 'vitest'
import type { ChatEnvelope } from '@/records/chat'
import { envelopeOf, formatChatTime, recordOf, withHistory } from './chatRecords'
import { priceFault } from './goodsInfo'
import { buildWebSocketProtocols, type ChatIdentity, identityFault } from './handshake'

const identity: ChatIdentity = { userId: 2001, customId: 25, shopId: 7, staffId: 3, username: 'Ann', avatar: '' }
/**
 * The first entry, 'chat', and the last one, the token, aren't encoded and are left out.
 */
const decoded = (protocols: string[]) =>
  protocols.slice(1, -1).map((one) => {
    // Drops the prefix, such as "p0-", and turns the URL-safe letters back. The padding stays
    // away, which `atob` accepts.
    const bytes = atob(one.slice(3).replaceAll('-', '+').replaceAll('_', '/'))
    return JSON.parse(new TextDecoder().decode(Uint8Array.from(bytes, (letter) => letter.charCodeAt(0))))
  })

it('names shop and person in the handshake, with a long name cut until both fit', () => {
  expect(decoded(buildWebSocketProtocols(identity, 'a-b_c'))).toEqual([
    { u_id: 2001, c_id: 25 },
    { s_id: 7, u_name: 'Ann' },
    { platform: 'APP-PLUS', type: 'shop' },
    { staff_id: 3 },
  ])
  // 64 letters hold 48 bytes. The pair takes 26 without the name, and each of these characters
  // takes 3: seven make 47 bytes, eight would make 50.
  const long = buildWebSocketProtocols({ ...identity, shopId: 12345, username: '花漾时光旗舰店林晓月' }, 'token')
  expect(long.at(-1)).toBe('token')
  expect(decoded(long)[1]).toEqual({ s_id: 12345, u_name: '花漾时光旗舰店' })
  expect(identityFault({ ...identity, staffId: 0 })).toBe('当前用户的staffId出错')
})

/**
 * Without a `uid`, so that `isSame` compares text and shop. Shop 0 stands for the customer's side.
 */
const said = (message: string, shopId = 0): ChatEnvelope => ({
  message,
  shopId,
  messageType: 'text',
  username: '',
  avatar: '',
  timestamp: 1,
})

it('adds what was written while the line was cut, nothing twice, and finds what never arrived', () => {
  const before = [said('在吗'), said('在', 7)]
  const opened = withHistory([], 0, before, 7, 1)
  // The same text twice: each sent one has to use up a record of its own, or one "好" would be
  // doubled or lost.
  const written = ['好', '好', '丢了'].map((text) => recordOf(said(text, 7), 7, { round: 1 }))
  const heard = recordOf(said('谢谢'), 7)
  const later = [...before, said('好', 7), said('谢谢'), said('好', 7), said('还有一件事')]
  const merged = withHistory([...opened.records, written[0]!, heard, ...written.slice(1)], opened.known, later, 7, 2)
  expect(merged.records.map(({ message }) => message)).toEqual([...later.map(({ message }) => message), '丢了'])
  // "丢了" was written in round 1 and is missing from the history that round 2 reads, so it counts
  // as unsent and stands at the end.
  expect(merged.unsent).toEqual([written[2]])
  expect(merged.records.map(({ isMine }) => isMine)).toEqual([false, true, true, false, true, false, true])
  // What is on its way since the line opened is no loss.
  expect(withHistory(written, 0, [], 7, 1).unsent).toEqual([])
})

// A heartbeat is no JSON and gives nothing. "123" does parse, but to a number without a message,
// so the outer frame counts. A goods card parses to an object without a message and stays a text
// for the same reason.
it.each([
  ['*hb*', undefined],
  ['{"message":"你好","shopId":0}', { message: '你好', messageType: 'text', username: '未知用户' }],
  ['{"message":"123","name":"小王"}', { message: '123', username: '小王' }],
  [JSON.stringify({ message: JSON.stringify(said('在', 7)) }), { message: '在', shopId: 7 }],
  [JSON.stringify({ ...said('{"goodsName":"玫瑰"}'), messageType: 'goods' }), { messageType: 'goods' }],
])('reads the frame %s', (frame, envelope) => {
  if (envelope) expect(envelopeOf(frame)).toMatchObject(envelope)
  else expect(envelopeOf(frame)).toBeUndefined()
})

// The price is checked before the key, so the rows with a bad key need a good price to get that
// far.
it.each([
  ['', '1-2-3', '请输入价格'],
  ['12a', '1-2-3', '价格不对，请输入数字'],
  ['0', '1-2-3', '价格不能小于0.01'],
  ['5', '1-2', 'key格式不正确'],
  ['5', '1-x-3', 'key数据出错'],
  ['5', '1-2-3', undefined],
])('price %s with key %s: %s', (price, key, fault) => expect(priceFault(price, key)).toBe(fault))

it('leaves a time that it can’t read as it is', () => expect(formatChatTime('刚刚')).toBe('刚刚'))
