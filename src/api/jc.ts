import { get, type Paged } from './endpoint'

/** A teaching video: its file name below "/jc/" on the backend's host. */
export interface Tutorial {
  title: string
  url: string
}

export const jcApi = {
  getJcList: get<void, Pick<Paged<Tutorial>, 'list'>>('/jc/list'),
}
