import { callApi } from '../../src/api/call'
import { on } from '../on'
import { giveUp } from '../once'

on(callApi.giveUp, ({ requestId }, caller) => giveUp(caller, requestId))
