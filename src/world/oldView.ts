import type { Point } from '../engine/Node'

/** The town was smaller once. Where its places lay, from its middle, and where they lie now. */
const places: [before: Point, now: Point][] = [
  [
    { x: -950, y: -560 },
    { x: -1020, y: -563 },
  ],
  [
    { x: -840, y: 780 },
    { x: -1040, y: 330 },
  ],
  [
    { x: 20, y: -400 },
    { x: 190, y: -720 },
  ],
  [
    { x: 480, y: 400 },
    { x: 400, y: 330 },
  ],
  [
    { x: 940, y: -380 },
    { x: 1180, y: -640 },
  ],
  [
    { x: 1040, y: 720 },
    { x: 1600, y: 400 },
  ],
]

/** Moves a saved view of the smaller town to the same place in the larger one. */
export function viewOfLargerTown({ x, y }: Point, scale: number): Point {
  const far = ([before]: (typeof places)[number]) => Math.hypot(before.x * scale + x, before.y * scale + y)
  const [, now] = places.reduce((best, one) => (far(one) < far(best) ? one : best))
  return { x: -now.x * scale, y: -now.y * scale }
}
