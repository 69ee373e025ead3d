import type { Bone, BoneKeys, Figure, Slot } from '../../src/engine/skeleton/Figure'

/** Effects stand on their feet, so far below the middle of the cell. */
export const foot = 88

const count = 8
/** Sparks fly in all directions, every other one farther and a little later. */
const sparks = Array.from({ length: count }, (_, n) => {
  const angle = ((n + 0.5) * 2 * Math.PI) / count
  const far = n % 2 ? 78 : 60
  return { name: `spark${n}`, x: far * Math.cos(angle), y: far * Math.sin(angle), late: n % 2 ? 0.03 : 0 }
})

/** A flash with a ring that widens and sparks that fly out. */
export function burst(animation: string, spark: string, ring: string, seconds: number): Figure {
  const bones: Record<string, Bone> = { flash: { y: foot }, ring: { y: foot } }
  const slots: Record<string, Slot> = {
    flash: { bone: 'flash', picture: 'flash', y: foot },
    ring: { bone: 'ring', picture: 'ring', y: foot },
  }
  const moves: Record<string, BoneKeys> = {
    flash: { scaleX: grow(0.4, 1.25, seconds * 0.6), scaleY: grow(0.4, 1.25, seconds * 0.6) },
    ring: { scaleX: grow(0.25, 1.15, seconds), scaleY: grow(0.25, 1.15, seconds) },
  }
  for (const { name, x, y, late } of sparks) {
    bones[name] = { y: foot }
    slots[name] = { bone: name, picture: 'spark', y: foot }
    const size: BoneKeys['scaleX'] = [
      [late, 0.3],
      [late + seconds * 0.25, 1.1],
      [late + seconds * 0.95, 0],
    ]
    moves[name] = {
      x: [
        [late, 0],
        [late + seconds * 0.9, x, 'quadOut'],
      ],
      y: [
        [late, 0],
        [late + seconds * 0.9, y, 'quadOut'],
      ],
      turn: [
        [0, 0],
        [seconds, 90],
      ],
      scaleX: size,
      scaleY: size,
    }
  }
  const fade = (from: number): Slot['opacity'] | [number, number][] => [
    [0, from],
    [seconds * 0.3, from],
    [seconds, 0],
  ]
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
          flash: { opacity: fade(255) as [number, number][] },
          ring: { opacity: fade(230) as [number, number][] },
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
