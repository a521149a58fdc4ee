import type { PageRow } from '@/app/pages'

export const pages: PageRow[] = [
  { path: '/admin/chat/list', title: '聊天客户', pullDown: true, load: () => import('./pages/ChatList.vue') },
  { path: '/admin/chat/chatPage', title: '聊天', load: () => import('./pages/ChatRoom.vue') },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/admin/chat/index', title: '客服', pullDown: true, load: () => import('./pages/ChatIndex.vue') },
]
