/*
 * Lets a caller give up a request, or ask whether it has been answered.
 */
import { callApi } from '../../src/api/call'
import { on } from '../on'
import { giveUp, hasAnswered } from '../once'

on(callApi.giveUp, ({ requestId }, caller) => giveUp(caller, requestId))
on(callApi.getDone, async ({ name }, { token, account }) => ({
  isDone: await hasAnswered(`${token} ${name}`, account.id),
}))
