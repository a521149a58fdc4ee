import { workApi } from '@/api/work'
import { useSubmit } from '@/app/useSubmit'
import { toast } from '@/platform/dialogs'
import { TaskStatus, type Task } from '@/records/task'

export const stateText: Record<number, string> = {
  [TaskStatus.open]: '待完成',
  [TaskStatus.finished]: '已完成',
  [TaskStatus.cancelled]: '已取消',
}

/** Where an order has come from. */
export const sourceText = (fromType?: number): string =>
  ({ 1: '门店', 2: '商城', 3: '微信', 4: '美团', 5: '饿了么' })[fromType!] ?? '其它'

/** Prints a task at the operation desk. */
export const usePrint = () => useSubmit(async ({ id }: Pick<Task, 'id'>) => toast((await workApi.print({ id })).msg))
