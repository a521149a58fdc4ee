/*
 * Adds two more staff members, an open invitation and a menu with submenus, and gives the staff
 * pages their parameters. A person is held twice: as an account in the shared state and as a staff
 * entry made from that account.
 */
import { invited } from '../../people/invitations'
import { newStaff } from '../../people/staff'
import { wxMenu } from '../../people/wxMenu'
import { newId, state } from '../../shop'
import { daysAgo } from '../random'
import { once, openWith, seed } from '../seeds'

const others = [
  { name: '欧阳雪梅（周末和节日帮忙）', mobile: '13800000005', roleId: 2, remark: '会包婚礼手捧花' },
  { name: '许文斌', mobile: '13800000006', roleId: 5, status: 0, remind: 0, remark: '回老家了' },
]

seed(
  'staff',
  (shop) => {
    // The small florist may join the big one.
    invited(shop).push('13800000003')
    // Name and mobile go to the account; what remains, such as role, status and remark, goes to
    // the staff entry.
    for (const { name, mobile, ...own } of others) {
      const account = { id: newId(), name, mobile, avatar: '', currentShopId: shop.id, password: '', payPassword: '' }
      state.accounts.push(account)
      shop.staff.push(newStaff(account, { ...own, addTime: daysAgo(90, 9, 0) }))
    }
  },
  once,
)

// The first menu opens others, the third an address of the florist's own.
seed(
  'wxMenu',
  (shop) => {
    const [store, , contact] = wxMenu(shop)
    // menuOption 1 goes with a targetId, 0 with an address in replyUrl.
    const entry = (name: string, targetId: number) => ({ name, menuOption: 1, replyUrl: '', targetId })
    store!.children = [entry('鲜花分类', 2), entry('我的订单', 3), entry('会员中心', 4)]
    Object.assign(contact!, { name: '养花知识', menuOption: 0, replyUrl: 'https://example.com/care', targetId: '' })
  },
  once,
)

// Both pages read staff by position, so the shop needs at least two members.
openWith({
  '/admin/shopAdmin/bind': ({ id, staff }) => ({ scene: `shopId=${id}&adminId=${staff[0]!.adminId}` }),
  '/admin/staff/detail': ({ staff }) => ({ id: staff[1]!.id }),
})
