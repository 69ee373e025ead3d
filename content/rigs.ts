import type { Bone, BoneKeys, Key, Movement } from '../src/engine/skeleton/Figure'
import { CANVAS } from './drawings/heroine'
import { type PartName, type Pose, type Shift, skeleton } from './drawings/heroine-moves'

/** The size of the heroine in the town, compared with her drawings. */
export const heroineScale = 0.232

const middle = { x: CANVAS.x + CANVAS.width / 2, y: CANVAS.y + CANVAS.height / 2 }
const parts = Object.keys(skeleton) as PartName[]
const sizes: Record<keyof Shift, [key: keyof BoneKeys, factor: number]> = {
  turn: ['turn', -1],
  x: ['x', heroineScale],
  y: ['y', -heroineScale],
  stretch: ['scaleY', 1],
}

/** The joints of the heroine's drawings, as bones of a figure. */
export const heroineBones: Record<string, Bone> = Object.fromEntries(
  parts.map(part => {
    const { parent, joint } = skeleton[part]
    const place = { x: (joint[0] - middle.x) * heroineScale, y: (middle.y - joint[1]) * heroineScale }
    return [part, parent ? { parent, ...place } : place]
  }),
)

/** Records a movement as keys, `rate` of them a second. */
export function recorded(seconds: number, poseAt: (second: number) => Pose, rate = 6): Movement {
  const count = Math.round(seconds * rate)
  const poses = Array.from({ length: count + 1 }, (_, n) => poseAt((n * seconds) / count))
  const keysOf = (part: PartName): BoneKeys =>
    Object.fromEntries(
      Object.entries(sizes).flatMap(([shift, [name, factor]]) => {
        const rest = shift === 'stretch' ? 1 : 0
        const values = poses.map(pose => pose[part]?.[shift as keyof Shift] ?? rest)
        if (values.every(value => value === rest)) return []
        const keys = values.map((value, n): Key => {
          return [round((n * seconds) / count), round(value * factor), 'linear']
        })
        return [[name, keys]]
      }),
    )
  return { seconds, bones: Object.fromEntries(parts.map(part => [part, keysOf(part)])) }
}

/** Interpolates between two poses: 0 is the first, 1 the second. */
export function between(from: Pose, to: Pose, share: number): Pose {
  const part = (name: PartName): Shift => {
    const value = (shift: keyof Shift, rest: number) => {
      const [start, end] = [from, to].map(pose => pose[name]?.[shift] ?? rest) as [number, number]
      return start + (end - start) * share
    }
    return { turn: value('turn', 0), x: value('x', 0), y: value('y', 0), stretch: value('stretch', 1) }
  }
  return Object.fromEntries(parts.map(name => [name, part(name)]))
}

const round = (value: number) => Math.round(value * 1000) / 1000
