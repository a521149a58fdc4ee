import type { Code } from '../records/codes'
import type { Attachment, OnboardingForm, PaymentAccount, PaymentApplication } from '../records/onboarding'
import { get, post, readByPost } from './endpoint'

/** A row of the payment company's lists of regions and of bank branches: each list has names of its own for them. */
export interface DirectoryEntry {
  code?: Code
  id?: Code
  name?: string
  area_code?: Code
  area_name?: string
  bank_no?: Code
  bank_name?: string
  branch_bank_no?: Code
  branch_bank_name?: string
  clear_no?: Code
}

/** What stands on a photographed paper. `status` is "01" while it is being read, "00" once it has been. */
interface Reading {
  status: string
  result: Record<string, any> | null
}

interface FormToSend {
  id: Code
  /** An `OnboardingForm` as JSON text. */
  formData: string
  /** The parts of the form that were changed on this phone; the others stay as the backend has them. */
  changed: string
}

interface ApplicationDetail {
  formData: OnboardingForm
  currentStep: number
  contractStatus: string
  /** The one whose card is being changed. */
  account?: PaymentAccount
}

export const lakalaAccountApi = {
  accountList: get<void, { applications: PaymentApplication[]; accounts: PaymentAccount[] }>('/lakala-account/list'),
  applicationDetail: get<{ id: Code }, ApplicationDetail>('/lakala-account/detail'),
  createApplication: post<{ type: PaymentApplication['type']; accountId?: Code }, { id: number }>(
    '/lakala-account/create',
  ),
  saveDraft: post<FormToSend & { currentStep: number }, void>('/lakala-account/save-draft', {
    config: { hideError: true, reads: true },
  }),
  deleteDraft: post<{ id: Code }, void>('/lakala-account/delete-draft'),
  uploadFile: post<{ id: Code; content: string; imgType: string; isOcr: number; sourcechnl: string }, Attachment>(
    '/lakala-account/upload-file',
  ),
  ocrResult: get<{ id: Code; batchNo: string; imgType: string }, Reading>('/lakala-account/ocr-result'),
  aliyunOcr: readByPost<{ id: Code; imgType: string; imageUrl: string }, Reading>('/lakala-account/aliyun-ocr'),
  getOption: get<{ type: string; parentCode: string; keyword: string }, DirectoryEntry[]>('/lakala-account/option'),
  applyContract: post<{ id: Code }, { status: string; resultUrl: string }>('/lakala-account/apply-contract'),
  contractStatus: get<{ id: Code }, { status: string }>('/lakala-account/contract-status'),
  /** `status` tells where the application stands now. */
  submitApplication: post<FormToSend, { status: string }>('/lakala-account/submit'),
  refreshApplication: post<{ id: Code }, void>('/lakala-account/refresh'),
  setCurrentAccount: post<{ accountId: Code }, void>('/lakala-account/set-current'),
  /** Only the local backend has it: the contract's page is played through. */
  signTest: post<{ id: string }, void>('/test-contract/sign'),
}
