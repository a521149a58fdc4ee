import type { AllPrinters, AllSpeakers } from '../../src/records/device'
import { stored } from '../shop'

/** The cloud printers and speakers that a shop has bound, by what was typed from their labels. */
export const devices = stored('devices', (): AllPrinters & AllSpeakers => ({
  printSn: '',
  printKey: '',
  printLabelSn: '',
  printLabelKey: '',
  makePrintSn: '',
  makePrintKey: '',
  makePrintLabelSn: '',
  makePrintLabelKey: '',
  mtPrintSn: '',
  mtPrintKey: '',
  mtPrintLabelSn: '',
  mtPrintLabelKey: '',
  lbSn: '',
  lbVersion: '',
  makeLbSn: '',
  makeLbVersion: '',
  mtLbSn: '',
  mtLbVersion: '',
}))
