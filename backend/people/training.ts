import type { TrainingClass } from '../../src/records/training'
import { stored, storedForAll } from '../shop'

/** Classes for florists, the same in every shop. */
export const trainingClasses = storedForAll('trainingClasses', (): TrainingClass[] => [])

interface Application {
  id: number
  classId: number
  customId: number
  name: string
  mobile: string
  orderId: number
}

export const applications = stored('trainingApplications', (): Application[] => [])
