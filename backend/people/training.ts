import type { TrainingClass } from '../../src/records/training'
import { stored } from '../shop'

/** The courses that a shop gives. Their cover is a short path. */
export const trainingClasses = stored('trainingClasses', (): TrainingClass[] => [])

interface Application {
  id: number
  classId: number
  /** Of a class that may be gone by now. */
  className?: string
  customId: number
  name: string
  mobile: string
  orderId: number
}

export const applications = stored('trainingApplications', (): Application[] => [])
