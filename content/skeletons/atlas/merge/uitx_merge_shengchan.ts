import type { Bone, BoneKeys, Figure, Key, Slot } from '../../../../src/engine/skeleton/Figure'
import { foot } from '../../../effects/burst'

const seconds = 2.6
const twinkles = [
  { name: 'left', x: -36, y: foot + 30, from: 0.1, size: 1 },
  { name: 'top', x: 24, y: foot + 40, from: 0.7, size: 0.75 },
  { name: 'right', x: 42, y: foot + 8, from: 1.1, size: 0.65 },
]
const each = <T>(make: (twinkle: (typeof twinkles)[number]) => T): Record<string, T> =>
  Object.fromEntries(twinkles.map(twinkle => [twinkle.name, make(twinkle)]))

/** A spark that lights up once in every round. */
const glint = (from: number, size: number): Key[] => [
  [0, 0],
  [from, 0],
  [from + 0.22, size, 'quadOut'],
  [from + 0.7, 0, 'quadIn'],
  [seconds, 0],
]

/** Sparks that light up in turn around a producer that is ready. */
export const figure: Figure = {
  bones: each<Bone>(({ x, y }) => ({ x, y })),
  slots: each<Slot>(({ name, x, y }) => ({ bone: name, picture: 'spark', x, y })),
  pictures: { spark: 'atlas:merge/effect/spark' },
  animations: {
    uitx_merge_shengchan: {
      seconds,
      bones: each<BoneKeys>(({ from, size }) => ({
        turn: [
          [from, 0],
          [from + 0.7, 70],
        ],
        scaleX: glint(from, size),
        scaleY: glint(from, size),
      })),
    },
  },
}
