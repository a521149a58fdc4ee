import type { PageRow } from '@/app/pages'

export const pages: PageRow[] = [
  { path: '/admin/chat/list', title: '聊天客户', pullDown: true, load: () => import('./pages/ChatList.vue') },
  { path: '/admin/chat/chatPage', title: '聊天', load: () => import('./pages/ChatRoom.vue') },
  { path: '/admin/chat/index', title: '客服', pullDown: true, load: () => import('./pages/ChatIndex.vue') },
  { path: '/admin/ll/list', title: '花卉行业', load: () => import('./pages/Defaulters.vue') },
  { path: '/admin/ll/add', title: '新增', load: () => import('./pages/AddDefault.vue') },
  { path: '/admin/ll/userDetail', title: '明细', load: () => import('./pages/DefaulterDetail.vue') },
  { path: '/admin/ll/eventDetail', title: '明细', load: () => import('./pages/DefaultDetail.vue') },
  { path: '/admin/ll/myEventList', title: '我提交的记录', load: () => import('./pages/OwnDefaults.vue') },
  { path: '/admin/student/newStudent', title: '新学员', pullDown: true, load: () => import('./pages/Students.vue') },
]
