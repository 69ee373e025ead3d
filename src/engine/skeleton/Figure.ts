import type { ease } from '../ease'

/**
 * A figure made of pictures that bones move, as its file holds it. It is drawn once as a whole: all pictures lie
 * around its middle, where they belong while it rests. Places are counted from there, x to the right and y up;
 * angles are in degrees counter-clockwise.
 */
export interface Figure {
  /** What moves by itself, by name; a parent stands before its children. */
  bones: Record<string, Bone>
  /** Where pictures are shown, by name, from the back to the front. */
  slots: Record<string, Slot>
  /** The paths of the pictures by the short names that slots and keys use. */
  pictures: Record<string, string>
  /** Other clothes: the paths of the pictures that each skin adds or puts in place of those above. */
  skins?: Record<string, Record<string, string>>
  /** Names that have a picture only once something is put on: see `Skeleton.wear`. */
  bare?: string[]
  animations: Record<string, Movement>
}

/** Turns and scales all that hangs on it around its joint. */
export interface Bone {
  parent?: string
  /** Where the joint lies while the figure rests. */
  x?: number
  y?: number
  turn?: number
  scaleX?: number
  scaleY?: number
}

/** A place for one picture at a time. */
export interface Slot {
  bone: string
  /** The name of the picture that it shows at rest; none when absent. */
  picture?: string
  /** Where the middle of the picture lies, if it wasn't drawn in its place. */
  x?: number
  y?: number
  /** From 0 (invisible) to 255. */
  opacity?: number
}

/** One animation: what changes in the course of it. What has no keys stays as it is at rest. */
export interface Movement {
  seconds: number
  bones?: Record<string, BoneKeys>
  slots?: Record<string, SlotKeys>
}

/** Turn and place are added to those at rest, scales multiply them. */
export type BoneKeys = Partial<Record<'x' | 'y' | 'turn' | 'scaleX' | 'scaleY', Key[]>>

export interface SlotKeys {
  opacity?: Key[]
  /** From this second on, the picture of this name; null hides it. */
  picture?: [seconds: number, picture: string | null][]
}

/** The value at this second, and the curve that leads to it from the key before: "sineInOut" when absent. */
export type Key = [seconds: number, value: number, easing?: EasingName]

export type EasingName = Exclude<keyof typeof ease, 'out'>

/** The paths of all pictures that a figure can show. */
export function pathsIn({ pictures, skins = {} }: Figure): string[] {
  return [pictures, ...Object.values(skins)].flatMap(one => Object.values(one))
}
