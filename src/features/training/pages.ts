import type { PageRow } from '@/app/pages'

export const pages: PageRow[] = [
  {
    path: '/pagesStatistics/trainingClassEdit',
    title: '培训班编辑',
    load: () => import('./pages/TrainingClassForm.vue'),
  },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/admin/student/newStudent', title: '新学员', pullDown: true, load: () => import('./pages/Students.vue') },
  {
    path: '/pagesStatistics/trainingClass',
    title: '培训班',
    pullDown: true,
    load: () => import('./pages/TrainingClasses.vue'),
  },
]
