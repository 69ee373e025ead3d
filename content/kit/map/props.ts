import { HouseType } from '../../../src/world/GameConstant'
import type { Moving } from '../../../src/world/mapData'
import { furniture, type GroupName } from '../../drawings/furniture'
import { furnishings, looksOf } from '../../drawings/town/furnishings'
import { bridge } from '../../drawings/town/ground'
import { groves } from '../../drawings/town/groves'
import { furnished, type House, houses } from '../../drawings/town/houses'
import { type Plant, plantOf, strewn } from '../../drawings/town/land'
import { landmarks } from '../../drawings/town/landmarks'
import { neighbours } from '../../drawings/town/neighbours'
import { park } from '../../drawings/town/park'
import { halfBuilt, halfLaid } from '../../drawings/town/scaffold'
import { shore } from '../../drawings/town/shore'
import { bushesOf, type PlantKind, plantKinds, plants } from '../../drawings/town/sky-plants'
import { skythings } from '../../drawings/town/skythings'
import { stages } from '../../drawings/town/stages'
import { things } from '../../drawings/town/things'
import { resident } from '../../drawings/town/walkers/residents'
import { yard } from '../../drawings/town/yard'
import type { Buildable, Footed, MovingPart } from '../brush'
import type { Point } from '../shapes'
import { assignLooks, type Inhabitant } from './looks'
import type { Building, Land, Local, Place, Scene, Thing } from './scene'

type Made = (Buildable | House) & { sails?: Buildable & { axle: Point }; moving?: MovingPart[] }
const begunBy = (half: (whole: Buildable) => Footed) =>
  Object.fromEntries(
    Object.entries(skythings).map(([name, draw]) => {
      const begin = () => {
        const whole = draw()
        return { before: whole.before, after: half(whole) }
      }
      return [name, begin]
    }),
  )
const modules: Record<string, Record<string, () => Made>> = {
  begun: begunBy(halfBuilt),
  furnishings,
  laid: begunBy(halfLaid),
  groves,
  houses,
  landmarks,
  neighbours,
  park,
  shore,
  skythings,
  stages,
  things,
  yard,
}
type State = 'old' | 'new'

/** A picture on the map. It may appear in several places and sizes. */
export interface Picture {
  path: string
  drawing: Footed
}

interface Sprite {
  picture: Picture
  /** Where its foot stands, from that of the prop, y up. */
  at: Place
  scale: number
  turns?: boolean
  moving?: Moving
  /** What the person in the picture says. */
  says?: string
}

/** Something on the map that is shown and hidden as a whole. */
export interface Prop {
  id: number
  name: string
  /** The thing that it belongs to, and the state in which it shows. Missing for what never changes. */
  of?: string
  state?: State
  at: Place
  /** Its place in the order from back to front. */
  depth: number
  sprites: Sprite[]
  /** The layout of something that moves by itself. */
  moves?: string
  /** The group of furniture of which it shows a look, unless it is the default look. */
  look?: GroupName
  /** The group with which it floats up and down. */
  drifts?: number
  /** A person, who breathes. */
  isAlive?: true
  type: HouseType
  /** The house that it is a part of, or in whose rooms it stands. */
  house?: string
  isInside?: true
  /** Whether a new player finds it there. */
  isFirst: boolean
}

export const layers = { behind: 0, ground: 1, meadow: 2, flat: 3, standing: 4 }
/** More than a map is high. */
const layerDepth = 10_000
export const depthOf = (layer: keyof typeof layers, line: number) => layers[layer] * layerDepth - line
/** How far a closed front stands in front of its rooms. Everything in the rooms is less deep than this. */
const frontLine = 1
/** How far people in a room stand in front of its furniture. */
const inFront = 0.5

/** The first ids of the different kinds of props. They overlap neither with each other nor with tasks. */
const [shown, cleared, scenery, fronts, growing, always] = [20_000, 40_000, 60_000, 100_000, 300_000, 400_000]
const otherLooks = 80_000
const [townspeople, peopleOnMap] = [500_000, 1000]
/** The game knows the helicopter by this id. */
const helicopter = 5127

const made = new Map<string, Made>()
/** The drawing for a name such as "things.pump". */
export function drawingByName(drawing: string): Made {
  const [module, name] = drawing.split('.') as [string, string]
  const known = made.get(drawing) ?? modules[module]![name]!()
  made.set(drawing, known)
  return known
}

const inhabited = new Map<House, Footed>()
/** An open house with its furniture. Sails are left out, since they turn by themselves. */
function inhabitedOf(house: House): Footed {
  const { rooms, furniture } = house
  const known =
    inhabited.get(house) ?? (furniture.length ? furnished({ ...house, sails: undefined }) : rooms.after)
  inhabited.set(house, known)
  return known
}

/** The pictures of a thing in one state, from back to front. `isFront` is for the closed front of a house. */
function picturesOf(drawing: string, state: State, isFront: boolean): Picture[] {
  const thing = drawingByName(drawing)
  const side = state === 'old' ? 'before' : 'after'
  const path = drawing.replace('.', '/')
  const sails = thing.sails ? [{ path: `${path}.sails.${state}`, drawing: thing.sails[side] }] : []
  if (!('front' in thing)) return [{ path: `${path}.${state}`, drawing: thing[side] }, ...sails]
  if (isFront) return [{ path: `${path}.front.${state}`, drawing: thing.front[side] }, ...sails]
  const rooms = state === 'old' ? thing.rooms.before : inhabitedOf(thing)
  return [...sails, { path: `${path}.rooms.${state}`, drawing: rooms }]
}

function spritesOf({ drawing, scale = 1 }: Thing, state: State, isFront = false): Sprite[] {
  const [x, y] = drawingByName(drawing).sails?.axle ?? [0, 0]
  const still = picturesOf(drawing, state, isFront).map((picture): Sprite => {
    const turns = picture.path.includes('.sails.')
    return { picture, at: turns ? [x * scale, -y * scale] : [0, 0], scale, ...(turns && { turns }) }
  })
  const parts = state === 'new' ? (drawingByName(drawing).moving ?? []) : []
  const moving = parts.map(({ how, drawing: part, at: [left, top] }, index): Sprite => {
    const picture = { path: `${drawing.replace('.', '/')}.moving${index}`, drawing: part }
    return { picture, at: [left * scale, -top * scale], scale, moving: how }
  })
  return [...still, ...moving]
}

/** The ids of a thing's props, after and before its task. */
type Ids = [newId: number, oldId: number]
const idsOfBuilding = ({ name, task }: { name: string; task: number }): Ids => [
  name === 'helicopter' ? helicopter : shown + task,
  cleared + task,
]
const idsOfScenery = (number: number): Ids => [scenery + number, scenery + cleared + number]

/** All that is on a map. */
export interface Parts {
  /** All that can be shown and hidden, from back to front. */
  props: Prop[]
  /** The plants that are drawn into the ground. */
  low: Plant[]
}

/** Whether the finished building is shown from outside: roofs, and houses that are built at once. */
export const isSeenFromOutside = ({ drawing, open }: Thing): boolean =>
  !open && /Roof$|^houses\./.test(drawing)

/** The ids of what a building task shows and hides. The building itself comes first. */
export function changesOf(scene: Scene, building: Building): { shows: number[]; hides: number[] } {
  const { props } = partsOf(scene)
  const names = [building.name, ...(building.revives ?? [])]
  const isOpen = (name: string) => {
    const thing = [...scene.buildings, ...scene.scenery].find(one => one.name === name)
    return typeof thing?.open === 'string'
  }
  const ofThing = (name: string, state: State) =>
    props
      .filter(prop => prop.of === name && prop.state === state)
      // People come last: they aren't what is built.
      .sort(
        (a, b) =>
          Number(!!a.isAlive) - Number(!!b.isAlive) ||
          (isSeenFromOutside(building) ? a.type - b.type : b.type - a.type),
      )
  const shown = names.flatMap(name => ofThing(name, 'new').filter(({ type }) => !type || !isOpen(name)))
  const closing = [...scene.buildings, ...scene.scenery]
    .filter(({ open }) => open === building.name)
    .flatMap(({ name }) => ofThing(name, 'new').filter(({ type }) => type))
  const rubble = scene.buildings
    .filter(({ inside }) => building.rises && inside === building.name)
    .flatMap(({ name }) => ofThing(name, 'old'))
  const ids = (list: Prop[]) => list.map(({ id }) => id)
  return {
    shows: ids([...shown, ...closing, ...rubble]),
    hides: ids([
      ...names.flatMap(name => ofThing(name, 'old')),
      ...(building.completes ? ofThing(building.completes, 'new') : []),
    ]),
  }
}

/** The group of furniture that a thing belongs to, if players can choose its look. */
function furnitureIn({ drawing }: Thing): GroupName | undefined {
  const [module, name] = drawing.split('.')
  return module === 'furnishings' ? (name as GroupName) : undefined
}

export interface Chosen {
  group: GroupName
  /** The ids of the props of all looks, in the order of the drawings. */
  looks: number[]
  /** The height of the default look on the map. */
  height: number
  /** Whether a part of it always moves. */
  moves: boolean
}

/** The furniture on a map for which there are several looks. */
export function furnitureOf(scene: Scene): Chosen[] {
  const first = [
    ...scene.buildings.map(one => ({ one, id: idsOfBuilding(one)[0] })),
    ...scene.scenery.map(one => ({ one, id: idsOfScenery(one.number)[0] })),
  ]
  return first.flatMap(({ one, id }) => {
    const group = furnitureIn(one)
    if (!group) return []
    const looks = looksOf(group).map((_, index) => (index ? lookId(group, index) : id))
    const sprites = spritesOf(one, 'new')
    const height = Math.round(sprites[0]!.picture.drawing.foot[1])
    return { group, looks, height, moves: sprites.some(({ moving }) => moving) }
  })
}

const lookId = (group: GroupName, index: number) =>
  otherLooks + 10 * (Object.keys(furniture).indexOf(group) + 1) + index + 1

/** The props of all other looks, at the place of the default look. */
function propsOfOtherLooks(thing: Thing, first: Prop): Prop[] {
  const group = furnitureIn(thing)
  if (!group) return []
  return looksOf(group)
    .slice(1)
    .map((look, index) => ({
      ...first,
      id: lookId(group, index + 1),
      name: `${first.name}.${look}`,
      of: undefined,
      look: group,
      sprites: spritesOf({ ...thing, drawing: `${thing.drawing}_${look}` }, 'new'),
    }))
}

const known = new Map<Scene, Parts>()
export function partsOf(scene: Scene): Parts {
  const parts = known.get(scene) ?? takeApart(scene)
  known.set(scene, parts)
  return parts
}

/** The house that a part belongs to. It has the name of its first part. */
const houseOf = ({ houses = [] }: Scene, part: string) => houses.find(parts => parts.includes(part))?.[0]

/** The house in which something stands, or of which it is one of several parts. */
function belongingOf(scene: Scene, { name, inside }: Pick<Thing, 'name' | 'inside'>): Partial<Prop> {
  if (inside) return { house: houseOf(scene, inside) ?? inside, isInside: true }
  const house = houseOf(scene, name)
  return house ? { house } : {}
}

function takeApart(scene: Scene): Parts {
  const hosts = new Map(scene.buildings.map(building => [building.name, building]))
  const propsOf = (one: Thing, ids: Ids) =>
    propsOfThing(one, ids, hosts.get(one.inside ?? '')).map(prop => ({
      ...prop,
      ...belongingOf(scene, one),
    }))
  const changing = [
    ...scene.buildings.flatMap(one => propsOf(one, idsOfBuilding(one))),
    ...scene.scenery.flatMap(one => propsOf(one, idsOfScenery(one.number))),
  ]
  const { standing, low } = scene.land
    ? strewn(scene, scene.land, changing.flatMap(takenBy))
    : { standing: [], low: [] }
  const fixed = [
    ...fixedProps(scene),
    ...localProps(scene),
    ...(scene.land ? bridgeProps(scene.land) : skyPlants()),
  ]
  const props = [...changing, ...fixed, ...standing.map(treeProp)]
  return { props: props.sort((a, b) => a.depth - b.depth), low }
}

function propsOfThing(thing: Thing, [newId, oldId]: Ids, host?: Building): Prop[] {
  const { name, at, lies = 'standing', line = at[1], open, moves, isStill } = thing
  const isHouse = 'front' in drawingByName(thing.drawing)
  const type = (isHouse || host) && !open && !host?.open ? HouseType.Room : HouseType.None
  const after = { of: name, state: 'new', at, isFirst: false } as const
  const before = { of: name, state: 'old', at, isFirst: !host?.rises } as const
  const depth = depthOf(lies, line)
  const props: Prop[] = [
    {
      ...after,
      id: newId,
      name,
      depth,
      type,
      moves,
      sprites: isStill === false ? [] : spritesOf(thing, 'new'),
    },
  ]
  // Before this step, the map shows the finished first step.
  if ('completes' in thing && thing.completes) return props
  props.push({ ...before, id: oldId, name: `${name}.old`, depth, type, sprites: spritesOf(thing, 'old') })
  props.push(...propsOfOtherLooks(thing, props[0]!))
  if (!isHouse || open === true) return props
  const front = { depth: depthOf(lies, line - frontLine), type: HouseType.Roof }
  const closed = {
    ...front,
    id: newId + fronts,
    name: `${name}.front`,
    sprites: spritesOf(thing, 'new', true),
  }
  props.push({ ...after, ...closed })
  if (open) return props
  const ruin = {
    ...front,
    id: oldId + fronts,
    name: `${name}.front.old`,
    sprites: spritesOf(thing, 'old', true),
  }
  return [...props, { ...before, ...ruin }]
}

// What never changes

const upright = { type: HouseType.None, isFirst: true }
const single = (path: string, drawing: Footed, scale = 1): Sprite[] => [
  { picture: { path, drawing }, at: [0, 0], scale },
]

function fixedProps({ id: map, always: things }: Scene): Prop[] {
  return things.map((thing, index): Prop => {
    const { name, at, lies = 'standing', line = at[1], moves, drifts, isStill } = thing
    const id = thing.id ?? always * map + index
    const sprites = isStill === false ? [] : spritesOf(thing, 'new')
    return { ...upright, id, name, at, depth: depthOf(lies, line), sprites, moves, drifts }
  })
}

/** The people who are drawn into the houses. */
const inhabitantsOf = ({ buildings, scenery, always: things }: Scene): Inhabitant[] =>
  [...buildings, ...scenery, ...things].flatMap(({ drawing, at: [x, y], scale = 1 }) => {
    const house = drawingByName(drawing)
    const people = 'people' in house ? (house.people ?? []) : []
    return people.map(({ who, look = 0, at: [right, down] }): Inhabitant => {
      return { who, look, at: [x + right * scale, y - down * scale] }
    })
  })

function localProps(scene: Scene): Prop[] {
  const [inside, outside] = [inhabitantsOf(scene), scene.people ?? []]
  const looks = assignLooks([...inside, ...outside], scene.routes).slice(inside.length)
  return outside.map((person, index) => localProp(scene, person, index, looks[index]!))
}

function localProp(
  scene: Scene,
  { who, at, from, inside, line, says }: Local,
  index: number,
  look: number,
): Prop {
  const { id: map, buildings, scenery } = scene
  const house = [...buildings, ...scenery].find(({ name }) => name === inside)
  const floor = house && (house.line ?? house.at[1]) - inFront
  return {
    ...upright,
    id: townspeople + peopleOnMap * map + index,
    name: `${who}${index}`,
    at,
    depth: depthOf('standing', line ?? floor ?? at[1]),
    type: house && !house.open ? HouseType.Room : HouseType.None,
    sprites: [
      {
        ...single(`people/${who}${look || ''}`, resident(who, look))[0]!,
        moving: 'breathes',
        says: says?.join('|'),
      },
    ],
    isAlive: true,
    ...(inside && belongingOf(scene, { name: who, inside })),
    ...(from && { of: from, state: 'new', isFirst: false }),
  }
}

function bridgeProps({ bridges }: Land): Prop[] {
  return bridges.flatMap(({ at: [x, y], size: [span, deep], of }, index): Prop[] => {
    const { behind, before } = bridge(of, span, deep)
    const at: Place = [x, y - deep / 2]
    const id = always + 100 + 2 * index
    const [road, wall] = [`bridge${index}.road`, `bridge${index}.wall`]
    return [
      { ...upright, id, name: road, at, depth: depthOf('flat', y), sprites: single(road, behind) },
      {
        ...upright,
        id: id + 1,
        name: wall,
        at,
        depth: depthOf('standing', at[1]),
        sprites: single(wall, before),
      },
    ]
  })
}

function treeProp({ kind, at, scale }: Plant, index: number): Prop {
  const sprites = single(`plants/${kind}`, plantOf(kind), scale)
  return {
    ...upright,
    id: growing + index,
    name: `tree${index}`,
    at,
    depth: depthOf('standing', at[1]),
    sprites,
  }
}

/** The space that a thing takes, where no plants are scattered. */
function takenBy({ state, look, type, at, depth, sprites }: Prop) {
  const isUpright = depth > depthOf('standing', layerDepth / 2)
  if (state !== 'new' || look || type === HouseType.Roof || depth < depthOf('meadow', -layerDepth / 2))
    return []
  return sprites.map(({ picture: { drawing }, scale }) => {
    const height = isUpright ? drawing.foot[1] : drawing.height / 2
    return { at, width: drawing.width * scale * 0.85, height: height * scale }
  })
}

/** Two in five plants are green from the start, so that nothing looks quite without hope. */
const isFresh = (index: number) => index % 5 < 2

/** The sky's plants turn green with their scenery. All its bushes share one prop, each tree has its own. */
function skyPlants(): Prop[] {
  let id = 2 * growing
  return Object.entries(plants).flatMap(([of, kinds]) => {
    const isBush = (kind: string) => kind.endsWith('Bush')
    const all = Object.entries(kinds) as [PlantKind, Place[]][]
    const sprite = (kind: PlantKind, state: State, at: Place): Sprite => {
      const { before, after } = plantKinds[kind]()
      const picture = { path: `plants/${kind}.${state}`, drawing: state === 'old' ? before : after }
      return { picture, at, scale: 1 }
    }
    const pair = (name: string, at: Place, depth: number, sprites: (state: State) => Sprite[]): Prop[] => {
      const common = { of, at, depth, type: HouseType.None }
      id += 2
      return [
        { ...common, id, name, state: 'new', isFirst: false, sprites: sprites('new') },
        { ...common, id: id + 1, name: `${name}.old`, state: 'old', isFirst: true, sprites: sprites('old') },
      ]
    }
    const bushes = all
      .flatMap(([kind, places]) => (isBush(kind) ? bushesOf(kind, places) : []))
      .sort((a, b) => b.at[1] - a.at[1])
    return [
      ...pair(`${of}.bushes`, [0, 0], depthOf('flat', 0), state =>
        bushes.map(({ kind, at }, index) => sprite(kind, isFresh(index) ? 'new' : state, at)),
      ),
      ...all
        .flatMap(([kind, places]) => (isBush(kind) ? [] : places.map(at => ({ kind, at }))))
        .flatMap(({ kind, at }, index) =>
          pair(`${of}.tree${index}`, at, depthOf('standing', at[1]), state => [
            sprite(kind, isFresh(index) ? 'new' : state, [0, 0]),
          ]),
        ),
    ]
  })
}
