import type { PageRow } from '@/app/pages'

export const pages: PageRow[] = [
  { path: '/admin/work/list', title: '列表', pullDown: true, load: () => import('./pages/TaskList.vue') },
  { path: '/admin/work/detail', title: '详情', load: () => import('./pages/TaskDetail.vue') },
  { path: '/admin/work/add', title: '新建任务', load: () => import('./pages/TaskForm.vue') },
  { path: '/admin/work/addResult', title: '新建成功', load: () => import('./pages/TaskAdded.vue') },
  { path: '/admin/work/statCat', title: '生产统计', load: () => import('./pages/Output.vue') },
  { path: '/admin/work/statCatItem', title: '明细', load: () => import('./pages/OutputFlowers.vue') },
  { path: '/admin/work/set', title: '设置', load: () => import('./pages/WorkSettings.vue') },
  { path: '/admin/useCase/list', title: '使用场景', load: () => import('./pages/UseCases.vue') },
  { path: '/admin/assets/list', title: '收入明细', load: () => import('./pages/Income.vue') },
  { path: '/admin/book/index', title: '视频教程', load: () => import('./pages/TutorialIndex.vue') },
  { path: '/admin/book/detail', load: () => import('./pages/Tutorial.vue') },
  {
    path: '/pagesStatistics/trainingClass',
    title: '培训班',
    pullDown: true,
    load: () => import('./pages/TrainingClasses.vue'),
  },
  {
    path: '/pagesStatistics/trainingClassEdit',
    title: '培训班编辑',
    load: () => import('./pages/TrainingClassForm.vue'),
  },
]
