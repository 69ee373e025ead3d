import type { Bone, BoneKeys, Figure, Slot } from '../../src/engine/skeleton/Figure'

/** The foot point of effects is this far below the middle of the cell. */
export const foot = 88

const count = 10
/** How far the sparks fall in the end. */
const fall = 16
/** Sparks fly out of the cell in all directions, every other one farther and a little later. */
const sparks = Array.from({ length: count }, (_, n) => {
  const angle = ((n + 0.5) * 2 * Math.PI) / count
  const far = n % 2 ? 112 : 76
  return { name: `spark${n}`, x: far * Math.cos(angle), y: far * Math.sin(angle), late: n % 2 ? 0.03 : 0 }
})

/** Just long enough to hide the change of items: the new one is to be seen at once. */
const flashSeconds = 0.24

/** A flash with a ring that widens and sparks that fly out. */
export function burst(animation: string, spark: string, ring: string, seconds: number): Figure {
  const bones: Record<string, Bone> = { flash: { y: foot }, ring: { y: foot } }
  const slots: Record<string, Slot> = {
    flash: { bone: 'flash', picture: 'flash', y: foot },
    ring: { bone: 'ring', picture: 'ring', y: foot },
  }
  const moves: Record<string, BoneKeys> = {
    flash: { scaleX: grow(0.5, 1.4, flashSeconds), scaleY: grow(0.5, 1.4, flashSeconds) },
    ring: { scaleX: grow(0.3, 1.45, seconds * 0.8), scaleY: grow(0.3, 1.45, seconds * 0.8) },
  }
  for (const [n, { name, x, y, late }] of sparks.entries()) {
    bones[name] = { y: foot }
    slots[name] = { bone: name, picture: 'spark', y: foot }
    const size: BoneKeys['scaleX'] = [
      [late, 0.3],
      [late + seconds * 0.25, n % 2 ? 0.8 : 1.1],
      [late + seconds * 0.95, 0],
    ]
    moves[name] = {
      x: [
        [late, 0],
        [late + seconds * 0.9, x, 'quadOut'],
      ],
      y: [
        [late, 0],
        [late + seconds * 0.6, y, 'quadOut'],
        [late + seconds * 0.95, y - fall, 'quadIn'],
      ],
      turn: [
        [0, 0],
        [seconds, 90],
      ],
      scaleX: size,
      scaleY: size,
    }
  }
  return {
    bones,
    slots,
    pictures: {
      flash: 'atlas:merge/effect/flash',
      ring: `atlas:merge/effect/${ring}`,
      spark: `atlas:merge/effect/${spark}`,
    },
    animations: {
      [animation]: {
        seconds: seconds + 0.05,
        bones: moves,
        slots: {
          flash: {
            opacity: [
              [0, 255],
              [flashSeconds * 0.3, 235],
              [flashSeconds, 0],
            ],
          },
          ring: {
            opacity: [
              [0, 255],
              [seconds * 0.3, 220],
              [seconds * 0.8, 0],
            ],
          },
        },
      },
    },
  }
}

function grow(from: number, to: number, seconds: number): BoneKeys['scaleX'] {
  return [
    [0, from],
    [seconds, to, 'quadOut'],
  ]
}
