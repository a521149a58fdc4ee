/*
 * Hangs `measure` on `window`, where the benchmark script calls it through `page.evaluate`.
 */
import measure from '@/selection/bench'

Object.assign(window, { measure })
