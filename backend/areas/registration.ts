import { applyApi } from '../../src/api/apply'
import { checkMobile } from '../../src/utils/check'
import { onOpen, refuse } from '../on'
import { applying, sendSmsCode } from '../people/smsCodes'

onOpen(applyApi.getAuthCode, ({ mobile = '' }) => {
  if (!checkMobile(mobile)) refuse('请输入正确手机号')
  sendSmsCode(mobile, applying)
})
