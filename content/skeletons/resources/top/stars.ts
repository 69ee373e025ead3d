import type { Bone, BoneKeys, Figure, Key, Slot } from '../../../../src/engine/skeleton/Figure'

const seconds = 2
/** Where the stars flash up, around a level badge of 88 units, and when. */
const stars = [
  { x: -34, y: 30, size: 0.95, at: 0 },
  { x: 38, y: 16, size: 0.75, at: 0.5 },
  { x: -40, y: -14, size: 0.7, at: 0.9 },
  { x: 26, y: 38, size: 0.6, at: 1.2 },
]

/** Grows, hangs for a moment and is gone, turning all the while. */
function flash(at: number): BoneKeys {
  const size: Key[] = [
    [0, 0],
    [at, 0],
    [at + 0.25, 1, 'backOut'],
    [at + 0.45, 0.9],
    [at + 0.75, 0],
    [seconds, 0],
  ]
  const turn: Key[] = [
    [at, -40],
    [at + 0.75, 40, 'linear'],
  ]
  return { scaleX: size, scaleY: size, turn }
}

const each = <T>(make: (star: (typeof stars)[number], name: string) => T): Record<string, T> =>
  Object.fromEntries(stars.map((star, index) => [`star${index}`, make(star, `star${index}`)]))

/** The stars that flash up around the level in the top bar when the next one can be reached. */
export const figure: Figure = {
  bones: each<Bone>(({ x, y, size }) => ({ x, y, scaleX: size, scaleY: size })),
  slots: each<Slot>(({ x, y }, name) => ({ bone: name, picture: 'star', x, y })),
  pictures: { star: 'top/star' },
  animations: { shine: { seconds, bones: each(({ at }) => flash(at)) } },
}
