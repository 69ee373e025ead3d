import { looksOfResident, type ResidentName } from '../../drawings/town/walkers/residents'
import type { Place } from './scene'

/** Somebody who lives on a map, perhaps with a look that is settled. */
export interface Inhabitant {
  who: ResidentName
  at: Place
  look?: number
}

/** Two people so far from each other are never on the screen together when one can tell them apart. */
const sight: Place = [940, 1900]
/** So many screens away nobody is a twin. */
const farAway = 9

/** Gives everybody a look in which nobody else is around. Throws when somebody can't but meet a twin. */
export function dressed(people: Inhabitant[]): number[] {
  const worn = people.map(({ look }) => look)
  /** How far the next one with this look lives, in screens. */
  const nearest = (one: Inhabitant, look: number, but: number) =>
    Math.min(
      farAway,
      ...people.flatMap(({ who, at }, index) =>
        index !== but && who === one.who && worn[index] === look
          ? Math.max(...at.map((value, axis) => Math.abs(value - one.at[axis]!) / sight[axis]!))
          : [],
      ),
    )
  return people.map((one, index) => {
    const looks =
      one.look === undefined ? Array.from({ length: looksOfResident(one.who) }, (_, n) => n) : [one.look]
    const free = looks.filter(look => nearest(one, look, index) >= 1)
    // From afar one sees more of them: twins live as far apart as can be.
    const [look] = free.sort((a, b) => nearest(one, b, index) - nearest(one, a, index))
    if (look === undefined) throw new Error(`The ${one.who} at ${one.at.map(Math.round)} meets a twin`)
    worn[index] = look
    return look
  })
}
