import { get, post, readByPost } from './endpoint'

export const lakalaAccountApi = {
  accountList: get('/lakala-account/list'),
  applicationDetail: get('/lakala-account/detail'),
  createApplication: post('/lakala-account/create'),
  saveDraft: post('/lakala-account/save-draft', { config: { hideError: true } }),
  deleteDraft: post('/lakala-account/delete-draft'),
  uploadFile: post('/lakala-account/upload-file'),
  ocrResult: get('/lakala-account/ocr-result'),
  aliyunOcr: readByPost('/lakala-account/aliyun-ocr'),
  getOption: get('/lakala-account/option'),
  applyContract: post('/lakala-account/apply-contract'),
  contractStatus: get('/lakala-account/contract-status'),
  submitApplication: post('/lakala-account/submit'),
  refreshApplication: post('/lakala-account/refresh'),
  setCurrentAccount: post('/lakala-account/set-current'),
}
