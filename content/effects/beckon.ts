import type { Figure, Key } from '../../src/engine/skeleton/Figure'
import { foot } from './burst'

const seconds = 2.4
const place = { x: 32, y: foot - 30 }

/** A small sign at the lower right corner of a cell that hops now and then. */
export function beckon(animation: string, picture: string): Figure {
  const hop = (high: number): Key[] => [
    [0, 0],
    [0.16, high, 'quadOut'],
    [0.34, 0, 'quadIn'],
    [0.46, high * 0.4, 'quadOut'],
    [0.58, 0, 'quadIn'],
    [seconds, 0],
  ]
  return {
    bones: { sign: place },
    slots: { sign: { bone: 'sign', picture: 'sign', ...place } },
    pictures: { sign: `atlas:merge/effect/${picture}` },
    animations: {
      [animation]: {
        seconds,
        bones: {
          sign: {
            y: hop(12),
            scaleX: [
              [0, 1.12],
              [0.12, 0.94],
              [0.34, 1.08],
              [0.5, 1],
              [seconds - 0.1, 1],
              [seconds, 1.12],
            ],
          },
        },
      },
    },
  }
}
