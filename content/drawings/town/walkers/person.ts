import type { Brush, Footed } from '../../../kit/brush'
import type { Point } from '../../../kit/shapes'
import type { cuts } from './clothes'
import type { WalkerName } from './people'
import type { Shift } from './rig'

/*
 * The people of the town in the small size in which they walk through it. Their heads are drawn in the
 * coordinates of the busts: the middle is x = 240, the eyes are near y = 254, the chin near y = 356. Below
 * follow the shoulders at 399, the hips at 518 and the ground at 712. In the side view they look to the
 * right.
 */

export type View = 'front' | 'side' | 'back'
/** `near` is the side towards us; seen from the front or from behind, it is the right one in the picture. */
export type PartName =
  | 'hair'
  | 'head'
  | 'body'
  | `${'far' | 'near'}${'Arm' | 'Hand' | 'Thing' | 'Leg' | 'Foot'}`
  /** What flies, rolls or stands about in somebody's own act. */
  | 'loose'

/** A part turns around its joint, which is the foot point of its drawing. */
export interface Part {
  name: PartName
  /** The part that carries this one along when it moves. */
  on?: PartName
  drawing: Footed
  /** The joint, counted from the joint of the carrying part, or else from the person's foot point. */
  at: Point
}

export interface Walker {
  name: WalkerName
  view: View
  /** From back to front. Things are only seen in the clip `act`. */
  parts: Part[]
}

export type Draw = (brush: Brush) => string
type Seen = (brush: Brush, view: View) => string

export interface Skin {
  light: string
  tone: string
  deep: string
  shade: string
  blush: string
}

/** What something is made of: colours from top to bottom, and that of its shadows. */
export interface Material {
  colours: string[]
  dark: string
  shade?: number
  shine?: number
}

interface Head {
  outline?: string
  /** The height of the ears. Leave it out when hair covers them. */
  ears?: number
  eyes: {
    colours: [top: string, bottom: string]
    y?: number
    apart?: number
    size?: number
    sleepy?: boolean
  }
  brow: string
  /** Thickness of the brows. */
  bushy?: number
  stern?: boolean
  nose?: number
  mouth?: 'smile' | 'smirk' | 'none'
  /** On the skin, under everything else. */
  marks?: Seen
  /** Over the face: beard, glasses, hair and hat. */
  front: Draw
  side: Draw
  back: Draw
  /** Hair that hangs behind the shoulders; seen from behind, over them. */
  hanging?: Partial<Record<View, Draw>>
}

interface Clothes {
  cut: keyof typeof cuts
  cloth: Material
  /** Runs around the body: stripes, hems, belts. */
  around?: Draw
  /** Drawn on the chest. The side view squeezes it. */
  chest?: Draw
  back?: Draw
  /** Around the neck and over the shoulders. */
  neck?: Seen
  sleeves: {
    colour: string
    length: 'none' | 'short' | 'long'
    /** Another colour below the elbow, where a shawl covers the upper arm. */
    lower?: string
  }
  legs: {
    trousers?: string
    shorts?: string
    socks?: string
    tights?: string
    shoes: string
    boots?: boolean
  }
}

export interface Grip {
  front: Point
  side: Point
  /** How far the hand and its thing swing: to the right, down, and in degrees. */
  sway?: [x: number, y: number, turn: number]
  /** How often the hand swings in one round of the act. */
  beats?: number
  thing?: Seen
}

export interface Act {
  near?: Grip
  far?: Grip
  /** How far the head bows, in degrees to the right. */
  bow?: number
  loose?: { front: Point; side: Point; draw: Draw; move?: (time: number) => Shift }
}

export interface Person {
  /** The name that players see. */
  name: string
  skin: Skin
  /** Compared with a grown-up. */
  size?: number
  /** How broad the body is. */
  girth?: number
  head: Head
  clothes: Clothes
  act: Act
}
