/*
 * Gives each selling shop the same two training classes and names the one that each page opens
 * with.
 */
import type { TrainingClass } from '../../../src/records/training'
import { trainingClasses } from '../../people/training'
import { openWith, seed } from '../seeds'

const course = (id: number, name: string, tuition: string, target: string, summary: string): TrainingClass => ({
  id,
  name,
  tuition,
  target,
  cover: 'static/goods/bouquet-mixed.webp',
  summary,
  introduction: '',
  status: '01',
})

seed('training', (shop) =>
  trainingClasses(shop).push(
    course(1, '花艺零基础班', '1280.00', '想学插花的新手', '三天学会花束、瓶插和花材养护。'),
    course(2, '花店开店实战班', '3980.00', '准备开店或刚开店的花店老板', '选址、进货、定价、损耗，一周跟店实操。'),
  ),
)

// The numbers can be written out because the classes above have fixed ids, the same in each seeded
// shop, and none from newId.
openWith({
  '/pagesStatistics/trainingClassEdit': () => ({ id: 1 }),
  '/admin/book/detail': () => ({ id: 2 }),
})
