import { constant } from './constants'

const env = import.meta.env

/** Films and pictures that explain how payment accounts are opened. */
export const mediaUrl: string = env?.VITE_MEDIA_HOST || constant.imgUrl

/** The messaging-platform account of the customer service, to be copied into a search there. */
export const serviceWeChat: string = env?.VITE_SERVICE_WECHAT || 'petalyst'

/** The telephone of the customer service; without one, no page offers to call it. */
export const serviceTelephone: string = env?.VITE_SERVICE_TELEPHONE || ''

/** Where customers see a bill that was sent to them: its id follows. Without one, no bill is sent. */
export const billPage: string = env?.VITE_BILL_PAGE || ''

/** The trade's conference, for which the app sells tickets: its short name, and the whole one with its edition. */
const conferenceName: string = env?.VITE_CONFERENCE_NAME || '花店大会'
export const conference = { name: conferenceName, title: (env?.VITE_CONFERENCE_TITLE as string) || conferenceName }
