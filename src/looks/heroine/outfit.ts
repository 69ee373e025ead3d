import { assets } from '../../engine/assets/assets'
import type { SpriteFrame } from '../../engine/assets/types'

/** What the heroine wears, by the `spineName` of its rows. "base" is the default. */
export interface Outfit {
  head: string
  body: string
  hat: string
  /** The hat leaves no room for anything else on top of the head. */
  isCovered?: boolean
  mood?: HeroineMood
}

const sides = { front: 'nz1', back: 'nz2' } as const
const hatFolders = { front: 'hat_forward', back: 'hat_backward' } as const

/** Where the picture of a hat lies; none for "base". */
export const hatPath = (hat: string, side: keyof typeof sides) =>
  hat === 'base' ? null : `roleSkin/${hatFolders[side]}/${hat}`

/** The slots of her figure, by what fills them. Those of the other side stay empty. */
const ofClothes = [
  ...['cape', 'skirt', 'body', 'collar', 'legLeft', 'legRight', 'upperArm', 'lowerArm', 'openArm'],
]
const ofHair = ['head', 'hairBefore', 'hairBehind']
const ofAll = ['shadow', 'broom']

/** How she feels. */
export type HeroineMood = 'calm' | 'glad' | 'laugh' | 'sad' | 'cross' | 'surprised'

/**
 * The pictures that dress the figure `town/heroine` for the side from which she is seen. With `isSmall` they have half
 * as many pixels, for the town.
 */
export function picturesOf(
  outfit: Outfit,
  side: 'front' | 'back',
  isSmall = false,
): Record<string, SpriteFrame | null> {
  const seen = sides[side]
  const picture = (path: string) => assets.picture(`atlas:${path}`, isSmall)
  const drawn = (name: string, part: string) =>
    picture(`heroine/${seen}${name === 'base' ? '' : `_${name}`}/${part}`)

  /** Under any hat, hair is drawn without pins; under a large one also without what rises above the head. */
  const hair = (part: string) => {
    const isBare = outfit.hat === 'base'
    const underHat = !isBare && outfit.isCovered ? drawn(outfit.head, `${part}_hat`) : null
    const underBand = isBare ? null : drawn(outfit.head, `${part}_band`)
    return underHat ?? underBand ?? drawn(outfit.head, part)
  }
  const hat = hatPath(outfit.hat, side)
  const face = (name: string) => (side === 'front' ? picture(`heroine/${name}`) : null)
  return Object.fromEntries([
    ...ofClothes.map(part => [`${seen}/${part}`, drawn(outfit.body, part)]),
    ...ofHair.map(part => [`${seen}/${part}`, hair(part)]),
    [`${seen}/hat`, hat === null ? null : picture(hat)],
    ...ofAll.map(name => [name, picture(`heroine/${name}`)]),
    ['face', face(`face_${outfit.mood ?? 'calm'}`)],
    ['faceShut', face('faceShut')],
    ['faceLaughing', face('face_laugh')],
  ])
}
