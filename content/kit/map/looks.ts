import { isLike, looksOfResident, outfitOf, type ResidentName } from '../../drawings/town/walkers/residents'
import type { Place, Route } from './scene'

/** Somebody who lives on a map, perhaps with a look that is settled. */
export interface Inhabitant {
  who: ResidentName
  at: Place
  look?: number
}

/** Once the map is near enough to tell people apart, two of them this far from each other never share the screen. */
const sight: Place = [940, 1900]
/** This many screens away, it no longer matters how far off a twin lives. */
const farAway = 9
/** This close, hair and clothes are compared, too. */
const beside = 400

/**
 * Gives everybody a look that nobody else around has, and preferably one not much like that of somebody who lives next
 * door or comes along. Throws when somebody can't help meeting a twin.
 */
export function assignLooks(people: Inhabitant[], routes: Route[] = []): number[] {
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
  /** How many people with the same hair or clothes one sees beside this one. */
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
        // From afar one sees more of them: twins live as far apart as can be.
        nearest(one, b, index) - nearest(one, a, index),
    )
    if (look === undefined) throw new Error(`The ${one.who} at ${one.at.map(Math.round)} meets a twin`)
    worn[index] = look
    return look
  }
  people.forEach(choose)
  // The first ones didn't know yet what the others would wear.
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
