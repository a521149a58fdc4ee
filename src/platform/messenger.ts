import { carrierApi } from '@/api/carrier'
import { confirmed, toast } from './dialogs'

/** Data that a user of the messaging platform has released; only the backend can read it. */
export interface Authorisation {
  iv: string
  encryptedData: string
}

/**
 * The platform asks its user inside its own programs only. The local backend reads a stand-in for the answer, so there
 * a dialog plays the platform's question; elsewhere nothing is allowed.
 */
async function ask(content: string): Promise<Authorisation | undefined> {
  const asking = location.hash
  const isLocal = (await carrierApi.testNumber())?.code === 1
  // Over another page it would open where nobody has asked for it.
  if (location.hash !== asking) return new Promise(() => undefined)
  if (!isLocal) return void toast('当前环境不支持微信授权')
  const allowed = await confirmed({ title: '微信授权（演示）', content, okText: '允许', cancelText: '拒绝' })
  return allowed ? { iv: 'test', encryptedData: 'test' } : undefined
}

/** Undefined when the user refuses. */
export const getUserProfile = (reason: string) => ask(`用于${reason}，获取您的昵称`)

export const getPhoneNumber = () => ask('获取您的手机号')

/** A code by which the backend finds the user's number on the platform; empty when that fails. */
export const getLoginCode = async () => ((await ask('用于登录，识别您的微信账号')) ? 'test' : '')
