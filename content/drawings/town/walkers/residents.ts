import type { Footed } from '../../../kit/brush'
import { type Clip, posed } from './clips'
import * as materials from './materials'
import { people, type WalkerName } from './people'
import type { Material, Person } from './person'
import { walker } from './rig'

/** Those who live in the town and stay where they are. Their looks are put together from those of the others. */
interface Resident {
  head: WalkerName
  clothes: WalkerName
  skin: keyof typeof materials.skins
  /** Colours in place of others. */
  dyes?: [from: Material, to: Material][]
  size?: number
}

const { amber, chestnut, cocoa, copper, denim, ginger, golden, ink, navy, plum, red, silver, teal } =
  materials

const residents = {
  florist: { head: 'teacher', clothes: 'gardener', skin: 'rosy', dyes: [[chestnut, copper]] },
  fishwife: { head: 'grandma', clothes: 'sailor', skin: 'warm', dyes: [[silver, cocoa]] },
  grocer: { head: 'farmer', clothes: 'baker', skin: 'tanned', dyes: [[red, teal]] },
  guest: {
    head: 'teacher',
    clothes: 'girl',
    skin: 'fair',
    dyes: [
      [chestnut, cocoa],
      [teal, amber],
    ],
  },
  traveller: { head: 'singer', clothes: 'mechanic', skin: 'brown', dyes: [[denim, amber]] },
  clerk: { head: 'painter', clothes: 'cook', skin: 'fair', dyes: [[copper, golden]] },
  pupil: { head: 'girl', clothes: 'boy', skin: 'rosy', dyes: [[plum, ginger]], size: 0.76 },
  scholar: { head: 'boy', clothes: 'girl', skin: 'warm', dyes: [[teal, navy]], size: 0.76 },
  classmate: { head: 'gardener', clothes: 'boy', skin: 'fair', dyes: [[ginger, golden]], size: 0.76 },
  playmate: { head: 'doctor', clothes: 'girl', skin: 'warm', dyes: [[teal, plum]], size: 0.76 },
  tutor: { head: 'gardener', clothes: 'teacher', skin: 'rosy', dyes: [[ginger, cocoa]] },
  confectioner: { head: 'landlordsSon', clothes: 'baker', skin: 'warm', dyes: [[golden, chestnut]] },
  reader: { head: 'doctor', clothes: 'builder', skin: 'fair', dyes: [[ink, chestnut]] },
  neighbour: { head: 'grandpa', clothes: 'farmer', skin: 'fair', dyes: [[red, navy]] },
} satisfies Record<string, Resident>
export type ResidentName = keyof typeof residents
export const residentNames = Object.keys(residents) as ResidentName[]

/** Somebody who stands there and looks at us. */
export function resident(name: ResidentName, clip: Clip = 'idle', time = 0): Footed {
  const { head, clothes, skin, dyes = [], size = 1 }: Resident = residents[name]
  const looks: Person = {
    ...people[head],
    clothes: people[clothes].clothes,
    skin: materials.skins[skin],
    size,
  }
  const { svg, ...rest } = posed(walker(head, 'front', looks), clip, time)
  return { ...rest, svg: dyes.reduce(dyed, svg) }
}

const dyed = (svg: string, [from, to]: [Material, Material]): string =>
  from.colours.reduce(
    (drawn, colour, index) => drawn.replaceAll(colour, to.colours[index] ?? to.colours.at(-1)!),
    svg,
  )
