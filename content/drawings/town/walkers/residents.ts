import type { Footed } from '../../../kit/brush'
import { type Clip, posed } from './clips'
import * as materials from './materials'
import { people, type WalkerName } from './people'
import type { Material, Person } from './person'
import { walker } from './rig'

/** The people whose hair and clothes a resident borrows. */
interface Outfit {
  head: string
  clothes: string
  /** Replaces the material of the upper part of the clothes. */
  cloth?: Material
}

/** Residents live in the town and stay where they are. Their looks combine those of the others. */
interface ResidentLook extends Outfit {
  head: WalkerName
  clothes: WalkerName
  skin: keyof typeof materials.skins
  /** Replaces colours. */
  dyes?: [from: Material, to: Material][]
}

const { amber, blue, chestnut, coal, cocoa, copper, denim, ginger, golden, honey, ink, mahogany } = materials
const { navy, pink, plum, red, silver, teal, tuft, wheaten, yellow } = materials

/** Each kind has several looks, so that no two neighbours are twins. The first look is the most common. */
// biome-ignore format: one look a line
export const residents = {
  florist: [
    { head: 'teacher', clothes: 'gardener', skin: 'rosy', dyes: [[chestnut, copper]] },
    { head: 'mechanic', clothes: 'gardener', skin: 'warm', dyes: [[red, pink], [mahogany, golden]] },
    { head: 'farmer', clothes: 'painter', skin: 'fair', dyes: [[wheaten, cocoa]] },
  ],
  fishwife: [
    { head: 'grandma', clothes: 'sailor', skin: 'warm', cloth: pink, dyes: [[silver, cocoa]] },
    { head: 'mechanic', clothes: 'farmer', skin: 'tanned', dyes: [[red, navy], [mahogany, coal]] },
    { head: 'teacher', clothes: 'mechanic', skin: 'rosy', cloth: pink, dyes: [[chestnut, wheaten]] },
  ],
  grocer: [
    { head: 'farmer', clothes: 'baker', skin: 'tanned', dyes: [[red, teal]] },
    { head: 'gardener', clothes: 'farmer', skin: 'brown', dyes: [[ginger, coal], [denim, amber]] },
    { head: 'grandpa', clothes: 'baker', skin: 'rosy', dyes: [[red, amber], [silver, tuft]] },
  ],
  guest: [
    { head: 'teacher', clothes: 'girl', skin: 'fair', dyes: [[chestnut, cocoa], [teal, amber]] },
    { head: 'farmer', clothes: 'teacher', skin: 'tanned', cloth: plum, dyes: [[wheaten, mahogany]] },
    { head: 'landlordsSon', clothes: 'singer', skin: 'warm', cloth: teal, dyes: [[golden, coal]] },
    { head: 'grandma', clothes: 'grandpa', skin: 'brown', dyes: [[silver, tuft]] },
  ],
  traveller: [
    { head: 'singer', clothes: 'mechanic', skin: 'brown', cloth: amber },
    { head: 'farmer', clothes: 'pilot', skin: 'fair', cloth: red, dyes: [[wheaten, copper]] },
    { head: 'landlordsSon', clothes: 'builder', skin: 'tanned', dyes: [[golden, ginger]] },
  ],
  clerk: [
    { head: 'painter', clothes: 'cook', skin: 'fair', dyes: [[copper, golden]] },
    { head: 'landlordsSon', clothes: 'sailor', skin: 'brown', cloth: teal, dyes: [[golden, mahogany]] },
    { head: 'grandma', clothes: 'cook', skin: 'rosy', dyes: [[silver, copper]] },
  ],
  pupil: [
    { head: 'girl', clothes: 'boy', skin: 'rosy', cloth: blue, dyes: [[plum, ginger], [honey, blue]] },
    { head: 'girl', clothes: 'farmer', skin: 'brown', dyes: [[plum, coal], [red, teal]] },
    { head: 'farmer', clothes: 'girl', skin: 'fair', dyes: [[wheaten, golden], [teal, red]] },
    { head: 'mechanic', clothes: 'boy', skin: 'warm', cloth: pink, dyes: [[red, blue], [honey, pink]] },
    { head: 'painter', clothes: 'heroine', skin: 'rosy', dyes: [[copper, tuft], [teal, pink]] },
  ],
  scholar: [
    { head: 'boy', clothes: 'girl', skin: 'warm', dyes: [[teal, navy]] },
    { head: 'landlordsSon', clothes: 'farmer', skin: 'fair', dyes: [[golden, copper], [red, yellow]] },
    { head: 'gardener', clothes: 'sailor', skin: 'tanned', dyes: [[ginger, coal]] },
    { head: 'singer', clothes: 'boy', skin: 'brown', cloth: teal, dyes: [[honey, teal]] },
  ],
  classmate: [
    { head: 'gardener', clothes: 'boy', skin: 'fair', cloth: navy, dyes: [[ginger, golden], [honey, navy]] },
    { head: 'boy', clothes: 'gardener', skin: 'brown', dyes: [[blue, red], [tuft, coal]] },
    { head: 'teacher', clothes: 'farmer', skin: 'warm', dyes: [[chestnut, wheaten], [red, pink]] },
    { head: 'girl', clothes: 'sailor', skin: 'tanned', dyes: [[plum, copper]] },
  ],
  playmate: [
    { head: 'doctor', clothes: 'girl', skin: 'warm', dyes: [[teal, plum]] },
    { head: 'painter', clothes: 'boy', skin: 'fair', cloth: red, dyes: [[copper, chestnut], [honey, red]] },
    { head: 'boy', clothes: 'mechanic', skin: 'rosy', dyes: [[blue, amber], [tuft, ginger]] },
  ],
  tutor: [
    { head: 'gardener', clothes: 'teacher', skin: 'rosy', dyes: [[ginger, cocoa]] },
    { head: 'grandma', clothes: 'teacher', skin: 'tanned', cloth: red, dyes: [[silver, coal]] },
    { head: 'landlordsSon', clothes: 'grandpa', skin: 'fair', dyes: [[golden, wheaten]] },
  ],
  confectioner: [
    { head: 'landlordsSon', clothes: 'baker', skin: 'warm', dyes: [[golden, chestnut]] },
    { head: 'teacher', clothes: 'baker', skin: 'brown', dyes: [[chestnut, coal]] },
    { head: 'girl', clothes: 'baker', skin: 'fair', dyes: [[plum, wheaten], [red, pink]] },
  ],
  reader: [
    { head: 'doctor', clothes: 'builder', skin: 'fair', dyes: [[ink, chestnut]] },
    { head: 'teacher', clothes: 'heroine', skin: 'brown', dyes: [[chestnut, tuft]] },
    { head: 'gardener', clothes: 'landlordsSon', skin: 'rosy', dyes: [[ginger, wheaten]] },
    { head: 'grandma', clothes: 'painter', skin: 'fair' },
  ],
  neighbour: [
    { head: 'grandpa', clothes: 'farmer', skin: 'fair', dyes: [[red, navy]] },
    { head: 'grandma', clothes: 'singer', skin: 'tanned', cloth: navy, dyes: [[silver, ginger]] },
    { head: 'singer', clothes: 'baker', skin: 'tanned', dyes: [[red, teal]] },
  ],
} satisfies Record<string, ResidentLook[]>
export type ResidentName = keyof typeof residents
export const residentNames = Object.keys(residents) as ResidentName[]
export const looksOfResident = (name: ResidentName): number => residents[name].length

export const outfitOf = (name: ResidentName, look: number): Outfit => residents[name][look]!
/** Whether two residents side by side would look like the same person: they share hair or clothes. */
export const isLike = (one: Outfit, other: Outfit): boolean =>
  one.head === other.head || (one.clothes === other.clothes && one.cloth === other.cloth)

const children: ResidentName[] = ['pupil', 'scholar', 'classmate', 'playmate']
const childSize = 0.76

/** A resident who faces the viewer. */
export function resident(name: ResidentName, look = 0, clip: Clip = 'idle', time = 0): Footed {
  const { head, clothes, skin, cloth, dyes = [] }: ResidentLook = residents[name][look]!
  const worn = people[clothes].clothes
  const looks: Person = {
    ...people[head],
    clothes: cloth ? { ...worn, cloth, sleeves: { ...worn.sleeves, colour: cloth.colours[1]! } } : worn,
    skin: materials.skins[skin],
    size: children.includes(name) ? childSize : 1,
  }
  const { svg, ...rest } = posed(walker(head, 'front', looks), clip, time)
  return { ...rest, svg: dyes.reduce(dyed, svg) }
}

function dyed(svg: string, [from, to]: [Material, Material]): string {
  const result = from.colours.reduce(
    (drawn, colour, index) => drawn.replaceAll(colour, to.colours[index] ?? to.colours.at(-1)!),
    svg,
  )
  if (result === svg) throw new Error(`Nothing to dye is made of ${from.colours}`)
  return result
}
