import type { ResidentName } from '../../drawings/town/walkers/residents'
import type { Reach } from '../brush'

/** A position on a map: the middle of a thing's foot, counted from the middle of the map, y up. */
export type Place = [x: number, y: number]
/** A road or a river, with its width at each point. */
export type Way = [x: number, y: number, width: number][]
/** The clouds that cover a part of a map until a building is finished. */
export interface Cover {
  liftedBy: string
  pieces: [x: number, y: number, scale: number][]
}

/** Something on a map with two states: before and after its task. */
export interface Thing {
  name: string
  at: Place
  /** Module and name of its drawing in `content/drawings/town`. */
  drawing: string
  scale?: number
  /** For what doesn't stand upright: far behind everything, grass below the paths, or flat on the ground. */
  lies?: 'behind' | 'meadow' | 'flat'
  /** The y where it stands, if that isn't its own. Things with a lower line are closer to the viewer. */
  line?: number
  /** A house that shows its rooms from afar, too: always, or until this building is finished. */
  open?: true | string
  /** A layout of `src/map/prefabs/map` that moves there after the task. */
  moves?: string
  /** The building in which it stands. It shows together with that building's rooms. */
  inside?: string
  /** Only the moving layout shows, without a picture. */
  isStill?: false
}

/** What players build. */
export interface Building extends Thing {
  task: number
  area: number
  /** Nothing stands there before the task, so the ruined things inside it appear only when it is finished. */
  rises?: true
  /** The building that must be finished first, if that isn't the first one of the level. */
  after?: string
  /** From which level on it can be built, if that isn't its own. */
  from?: number
  /** The scenery that revives together with it. */
  revives?: string[]
  icon: string
  /** The part that its icon shows, if the whole building would be tiny. */
  closeUp?: Reach
  title: string
  des: string
  /** For buildings in two steps: the first one. */
  first?: Pick<Building, 'title' | 'des'> & {
    /** Without a scaffold: the first step finishes one half. */
    isLaid?: true
  }
  /** The name of the first step that this one completes. */
  completes?: string
}

/** Turns each building with two steps into two buildings. */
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

/** Scenery that revives together with a building. */
export interface Scenery extends Thing {
  number: number
}

export interface Area {
  id: number
  name: string
  middle: Place
  cloud?: Cover
  /** Its outer part, over which a thin mist stays a little longer. */
  quarter?: { middle: Place; mist: Cover }
}

/** The ground of a map by the sea. */
export interface Land {
  /** The shoreline from left to right; below it is water. */
  shore: Place[]
  /** Where the shore is a quay wall: its ends, and the piers with their lengths. */
  quay: { from: Place; to: Place; piers: [x: number, length: number][] }
  waters: Way[]
  lake: { middle: Place; radii: Place }
  /** Beaches. */
  sands: Place[][]
  /** Paved streets. Other roads are of sand. */
  paved: Way[]
  hills: { middle: Place; radii: Place }[]
  bridges: { at: Place; size: Place; of: 'stone' | 'wood' }[]
}

/** A way that somebody walks up and down. */
export interface Route {
  who: string
  about: string
  points: Place[]
  /** The level from which on the person walks there, and the level at which that ends. */
  from?: number
  until?: number
}

/** Somebody who stands at one place, from the start or after a building is finished. */
export interface Local {
  who: ResidentName
  at: Place
  from?: string
  /** The part of a house in whose rooms they stand. They show when its roof opens. */
  inside?: string
  /** The line where they stand, if something in the room would cover them otherwise. */
  line?: number
  /** What they say now and then, and when they are tapped. */
  says?: string[]
}

/** The description of a map, from which its files, props and pictures are made. */
export interface Scene {
  /** The id of its map file. */
  id: number
  /** The prefix of its file names. */
  file: string
  /** The length of a side. */
  size: number
  areas: Area[]
  buildings: Building[]
  scenery: Scenery[]
  /** The names of the parts of each house that is built in several parts, from the ground up. */
  houses?: string[][]
  land?: Land
  /** What never changes. The game knows some of these things by their id. */
  always: (Thing & { id?: number; drifts?: number })[]
  roads: Record<string, Way>
  /** Places where people walk but no road is drawn: bridges and steps are things that players build. */
  crossings?: Record<string, Way>
  /** People walk around these, and roads end there. */
  obstacles?: { middle: Place; radii: Place }[]
  /** Nobody stops here: the way crosses water, air or rails. */
  gaps?: { middle: Place; radii: Place }[]
  /** Where a roof reaches up to a way, people walk this far beside it, so as not to walk on the roof. */
  asides?: { middle: Place; radii: Place; by: number }[]
  /** Where the heroine walks when there is nothing to build. */
  stroll: [Place, Place]
  /** Where people of the town walk up and down. */
  routes: Route[]
  people?: Local[]
}
