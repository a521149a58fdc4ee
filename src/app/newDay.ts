import { day } from '@/utils/date'
import { backendNow } from './client'
import { emit } from './events'

/**
 * "今天" is another day after midnight, also on a phone that lies open on the counter or was put away meanwhile. On a phone
 * that is fast the shop's new day begins later, and its figures are asked for again then.
 */
const days = () => day() + day(backendNow())
let today = days()
function lookAtDay() {
  if (today === days()) return
  today = days()
  emit('called', '/day/new')
}
setInterval(lookAtDay, 60_000)
document.addEventListener('visibilitychange', lookAtDay)
