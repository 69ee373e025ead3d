import type { Bone, BoneKeys, Figure, Slot } from '../../../../src/engine/skeleton/Figure'

const seconds = 0.4
/** The height of the ground of the cell above the effect's foot point. */
const ground = 68
const puffs = [
  { name: 'left', from: -20, to: -54, high: 8, size: 1 },
  { name: 'leftBehind', from: -12, to: -32, high: 18, size: 0.65 },
  { name: 'middle', from: 0, to: -4, high: 3, size: 0.55 },
  { name: 'rightBehind', from: 14, to: 36, high: 20, size: 0.6 },
  { name: 'right', from: 20, to: 52, high: 6, size: 0.9 },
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
          [seconds * 0.35, size, 'quadOut'],
          [seconds, 0.5 * size],
        ],
        scaleY: [
          [0, 0.4 * size],
          [seconds * 0.35, size, 'quadOut'],
          [seconds, 0.5 * size],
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
