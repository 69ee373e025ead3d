import type { ResidentName } from '../../drawings/town/walkers/residents'
import type { Reach } from '../brush'

/** A place on a map, counted from its middle, y up: the middle of a thing's foot. */
export type Place = [x: number, y: number]
/** A road or a river: how wide it is at each of its points. */
export type Way = [x: number, y: number, width: number][]
/** Clouds over a part of a map, each with its size, until something is built. */
export interface Cover {
  liftedBy: string
  pieces: [x: number, y: number, scale: number][]
}

/** Whatever stands on a map in two states: as it is found, and as good as new. */
export interface Thing {
  name: string
  at: Place
  /** Module and name of its drawing in `content/drawings/town`. */
  drawing: string
  scale?: number
  /** Where it isn't upright: far behind everything, as grass below the ways, or flat on the ground. */
  lies?: 'behind' | 'meadow' | 'flat'
  /** The line on the ground where it stands, if that isn't its own place. Nearer things have lower lines. */
  line?: number
  /** A house that one looks into from afar, too: always, or until something is built. */
  open?: true | string
  /** What moves there once it is as good as new: a layout of `src/map/prefabs/map`. */
  moves?: string
  /** What stands in a house shows with its rooms. */
  inside?: string
  /** A picture stands there, too, beside what moves. */
  isStill?: false
}

/** What players build. */
export interface Building extends Thing {
  task: number
  area: number
  /** Nothing of it is there before, so that nothing can lie about in it. */
  rises?: true
  /** What has to be built before, where that isn't the first one of its level. */
  after?: string
  /** From which level on it can be built, if that isn't its own. */
  from?: number
  /** The scenery that comes alive with it. */
  revives?: string[]
  icon: string
  /** The part of it that its small picture shows, where all of it would be tiny. */
  closeUp?: Reach
  title: string
  des: string
  /** It takes two goes, of which this is the first. */
  first?: Pick<Building, 'title' | 'des'> & {
    /** Without a scaffold, one half of it is done. */
    isLaid?: true
  }
  /** The first go that it completes. */
  completes?: string
}

/** Makes two buildings of each that takes two goes. */
export function splitIntoSteps(buildings: Building[]): Building[] {
  return buildings.flatMap(({ first, ...whole }) => {
    if (!first) return whole
    const name = `${whole.name}Begun`
    const { title, des, isLaid } = first
    const drawing = whole.drawing.replace(/^.*\./, isLaid ? 'laid.' : 'begun.')
    return [
      { ...whole, title, des, name, drawing, revives: undefined },
      { ...whole, task: whole.task + 1, after: name, completes: name },
    ]
  })
}

/** What comes alive with a building. */
export interface Scenery extends Thing {
  number: number
}

export interface Area {
  id: number
  name: string
  middle: Place
  cloud?: Cover
  /** Its outer part, where thin mist lies a little longer. */
  quarter?: { middle: Place; mist: Cover }
}

/** The ground of a map by the sea. */
export interface Land {
  /** The edge of the sea from left to right; all below is water. */
  shore: Place[]
  /** Where a wall holds it, with piers: where they begin, and how long they are. */
  quay: { from: Place; to: Place; piers: [x: number, length: number][] }
  waters: Way[]
  lake: { middle: Place; radii: Place }
  /** Beaches. */
  sands: Place[][]
  /** Ways of stones instead of sand. */
  paved: Way[]
  hills: { middle: Place; radii: Place }[]
  bridges: { at: Place; size: Place; of: 'stone' | 'wood' }[]
}

/** A way that somebody walks to its end and back. */
export interface Route {
  who: string
  about: string
  points: Place[]
  /** The level from which one meets this person there, and the one from which one no longer does. */
  from?: number
  until?: number
}

/** Somebody who stands where there is something to do, from the start or since something has been built. */
export interface Local {
  who: ResidentName
  at: Place
  from?: string
  /** The part of a house in whose rooms they stand: they are seen when its roof opens. */
  inside?: string
  /** The line on the ground, where something in the room stands nearer. */
  line?: number
  /** Now and then, and to whoever taps. */
  says?: string[]
}

/** A map as people describe it. Its files, its props and its pictures are made from this. */
export interface Scene {
  /** The number of its map file. */
  id: number
  /** How the names of its files begin. */
  file: string
  /** Its side. */
  size: number
  areas: Area[]
  buildings: Building[]
  scenery: Scenery[]
  /** Houses that are built in several parts: the first one stands on the ground. */
  houses?: string[][]
  land?: Land
  /** What never changes. Some of it is known by its number. */
  always: (Thing & { id?: number; drifts?: number })[]
  roads: Record<string, Way>
  /** Ways that lead over nothing: bridges and steps are things that players build. */
  crossings?: Record<string, Way>
  /** Where roads end at something that people walk round. */
  obstacles?: { middle: Place; radii: Place }[]
  /** Where ways lead over water or air on something that players build, or over rails. */
  gaps?: { middle: Place; radii: Place }[]
  /** Where roofs reach up to a way, people keep this far to its other side, or they would seem to walk on the ridge. */
  asides?: { middle: Place; radii: Place; by: number }[]
  /** Where the heroine walks when there is nothing to build. */
  stroll: [Place, Place]
  /** Ways that people walk, from place to place. */
  routes: Route[]
  people?: Local[]
}
