import type { Bone, BoneKeys, Figure, Slot } from '../../../../src/engine/skeleton/Figure'

const seconds = 0.4
/** The ground of the cell, above the point where the effect stands. */
const ground = 68
const puffs = [
  { name: 'left', from: -18, to: -50, high: 10, size: 1 },
  { name: 'middle', from: 0, to: 4, high: 4, size: 0.8 },
  { name: 'right', from: 18, to: 50, high: 12, size: 1 },
]
const each = <T>(make: (puff: (typeof puffs)[number]) => T): Record<string, T> =>
  Object.fromEntries(puffs.map(puff => [puff.name, make(puff)]))

/** Dust that flies to both sides where an item lands. */
export const figure: Figure = {
  bones: each<Bone>(({ from }) => ({ x: from, y: ground })),
  slots: each<Slot>(({ name, from }) => ({ bone: name, picture: 'puff', x: from, y: ground })),
  pictures: { puff: 'atlas:merge/effect/puff' },
  animations: {
    uitx_merge_luodi: {
      seconds,
      bones: each<BoneKeys>(({ from, to, high, size }) => ({
        x: [
          [0, 0],
          [seconds, to - from, 'quadOut'],
        ],
        y: [
          [0, 0],
          [seconds, high, 'quadOut'],
        ],
        scaleX: [
          [0, 0.4 * size],
          [seconds, 1.4 * size, 'quadOut'],
        ],
        scaleY: [
          [0, 0.4 * size],
          [seconds, 1.2 * size, 'quadOut'],
        ],
      })),
      slots: each(() => ({
        opacity: [
          [0, 230],
          [seconds * 0.4, 200],
          [seconds, 0],
        ],
      })),
    },
  },
}
