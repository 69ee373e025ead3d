import { isLike, looksOfResident, outfitOf, type ResidentName } from '../../drawings/town/walkers/residents'
import type { Place, Route } from './scene'

/** Somebody who lives on a map. `look` is set if it is fixed. */
export interface Inhabitant {
  who: ResidentName
  at: Place
  look?: number
}

/** Two people this far apart are never seen together, unless the map is too small to tell them apart. */
const sight: Place = [940, 1900]
/** In screens. Beyond this distance, it doesn't matter how far away a twin is. */
const farAway = 9
/** Within this distance, people shouldn't share hair or clothes, either. */
const beside = 400

/**
 * Gives everybody a look that nobody else in sight has, if possible one that also differs from neighbours and
 * passers-by. Throws an error when somebody would meet a twin.
 */
export function assignLooks(people: Inhabitant[], routes: Route[] = []): number[] {
  const worn = people.map(({ look }) => look)
  /** The distance to the nearest person with this look, in screens. */
  const nearest = (one: Inhabitant, look: number, but: number) =>
    Math.min(
      farAway,
      ...people.flatMap(({ who, at }, index) =>
        index !== but && who === one.who && worn[index] === look
          ? Math.max(...at.map((value, axis) => Math.abs(value - one.at[axis]!) / sight[axis]!))
          : [],
      ),
    )
  /** How many neighbours and passers-by have the same hair or clothes. */
  const alike = ({ who, at }: Inhabitant, look: number, but: number) => {
    const outfit = outfitOf(who, look)
    const neighbours = people.filter((other, index) => {
      const theirs = index === but ? undefined : worn[index]
      return theirs !== undefined && isNear(other.at, at) && isLike(outfit, outfitOf(other.who, theirs))
    })
    const walkers = routes.filter(
      route => isLike(outfit, { head: route.who, clothes: route.who }) && comesBy(route, at),
    )
    return neighbours.length + walkers.length
  }
  const choose = (one: Inhabitant, index: number): number => {
    const looks =
      one.look === undefined ? Array.from({ length: looksOfResident(one.who) }, (_, n) => n) : [one.look]
    const free = looks.filter(look => nearest(one, look, index) >= 1)
    const [look] = free.sort(
      (a, b) =>
        alike(one, a, index) - alike(one, b, index) ||
        // When the map is zoomed out, more people are in sight, so twins live as far apart as possible.
        nearest(one, b, index) - nearest(one, a, index),
    )
    if (look === undefined) throw new Error(`The ${one.who} at ${one.at.map(Math.round)} meets a twin`)
    worn[index] = look
    return look
  }
  people.forEach(choose)
  // A second round, since the first people chose before the others had a look.
  return people.map(choose)
}

const isNear = ([x, y]: Place, [otherX, otherY]: Place): boolean =>
  Math.hypot(x - otherX, y - otherY) < beside

const comesBy = ({ points }: Route, [x, y]: Place): boolean =>
  points.some(([endX, endY], index) => {
    const [startX, startY] = points[Math.max(index - 1, 0)]!
    const [wayX, wayY] = [endX - startX, endY - startY]
    const share = ((x - startX) * wayX + (y - startY) * wayY) / (wayX ** 2 + wayY ** 2 || 1)
    const along = Math.min(Math.max(share, 0), 1)
    return isNear([startX + along * wayX, startY + along * wayY], [x, y])
  })
