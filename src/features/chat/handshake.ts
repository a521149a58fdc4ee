/** Who talks with whom, as the list of chats hands it over. */
export interface ChatIdentity {
  userId: number
  customId: number
  shopId: number
  staffId: number
  username: string
  avatar: string
}

const urlSafeBase64Encode = (text: string): string =>
  btoa(String.fromCharCode(...new TextEncoder().encode(text)))
    .replaceAll('+', '-')
    .replaceAll('/', '_')
    .replace(/=+$/, '')

/** What one entry of the list may hold, in letters. */
const mostLetters = 64

const segment = (pair: number, fields: object) => ({
  name: `p${pair}-`,
  code: urlSafeBase64Encode(JSON.stringify(fields)),
})

/** A long name is cut until it fits: the shop's number travels in the same pair. */
function fittingName(shopId: number, username: string) {
  const letters = Array.from(username.slice(0, 30))
  while (segment(1, { s_id: shopId, u_name: letters.join('') }).code.length > mostLetters) letters.pop()
  return letters.join('')
}

function createSegmentedProtocols({ userId, customId, shopId, staffId, username }: ChatIdentity): string[] {
  return [
    { u_id: userId, c_id: customId },
    { s_id: shopId, u_name: fittingName(shopId, username) },
    { platform: 'APP-PLUS', type: 'shop' },
    { staff_id: staffId },
  ]
    .map((fields, pair) => segment(pair, fields))
    .filter(({ code }) => code.length <= mostLetters)
    .map(({ name, code }) => name + code)
}

const named: [keyof ChatIdentity, string][] = [
  ['userId', '当前用户的id出错'],
  ['customId', '当前用户的customId出错'],
  ['shopId', '当前用户的shopId出错'],
  ['staffId', '当前用户的staffId出错'],
]

/** Why no conversation can be opened for this identity; nothing when it can. */
export const identityFault = (identity: ChatIdentity): string | undefined =>
  named.find(([id]) => !(Number.isInteger(identity[id]) && Number(identity[id]) > 0))?.[1]

/** Browsers can't send headers with a socket: who speaks travels in the list of protocols, the login's token last. */
export function buildWebSocketProtocols(identity: ChatIdentity, token: string): string[] {
  const list = ['chat', ...createSegmentedProtocols(identity), token]
  if (!list.every((entry) => /^[\w.-]{1,94}$/.test(entry))) throw new Error('协议验证失败')
  return list
}

export const roomOf = ({ customId, shopId }: ChatIdentity) => `custom_id-${customId}ANDshop_id-${shopId}`
