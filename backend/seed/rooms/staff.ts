import { invited } from '../../people/invitations'
import { once, openWith, seed } from '../seeds'

// The small florist may join the big one.
seed('staff', (shop) => invited(shop).push('13800000003'), once)

openWith({ '/admin/shopAdmin/bind': ({ id, staff }) => ({ scene: `shopId=${id}&adminId=${staff[0]!.adminId}` }) })
