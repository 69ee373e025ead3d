import type { BoneKeys, Figure, Key, Movement, Slot } from '../src/engine/skeleton/Figure'
import { type Clip, clips, poseOf } from './drawings/town/walkers/clips'
import { type WalkerName, walkerNames } from './drawings/town/walkers/people'
import type { Part, View, Walker } from './drawings/town/walkers/person'
import { type Pose, type Shift, walker } from './drawings/town/walkers/rig'
import { Brush } from './kit/brush'
import { type Drawing, drawn, type Pictures, svg } from './kit/draw'

/** Everybody who walks about, except for the heroine, whose clothes change. The landlord's son only talks. */
export const townspeople = walkerNames.filter(name => name !== 'heroine' && name !== 'landlordsSon')

const views: View[] = ['front', 'side', 'back']
const pixelsPerUnit = 1.6
/** Keys of a movement a second, and the largest deviation that nobody notices, in degrees and units. */
const [rate, tolerance] = [20, 0.35]

const nameOf = (view: View, part: Part) => `${view}/${part.name}`
const shadow = () => {
  const brush = new Brush()
  return brush.finish([36, 9, 36, 9], brush.shadow(2, 0, 32, 6.5, 0.5))
}

/** The speech bubble of people who walk by. It stretches around any text; the tip is a picture of its own. */
const paper = 'fill="#fffdf4" stroke="#d9b98a" stroke-width="3"'
const bubble = svg(60, 60, `<rect x="1.5" y="1.5" width="57" height="57" rx="20" ${paper}/>`).stretching(24)
const tip = svg(
  26,
  18,
  `<path d="M2 1.5Q9 4 13 16Q17 4 24 1.5" ${paper}/><path d="M1 0H25V3H1Z" fill="#fffdf4"/>`,
)
const dots = [16, 30, 44].map(x => `<circle cx="${x}" cy="21" r="4.5" fill="#f0854a"/>`).join('')
const speaks = svg(
  60,
  54,
  `<path d="M20 3H40A18 18 0 0 1 40 39H36L30 50L24 39H20A18 18 0 0 1 20 3Z" ${paper}/>`,
  dots,
)

/** The pictures of all body parts. Each person has sheets of their own, loaded only while in sight. */
export const peoplePictures = (): Pictures =>
  Object.fromEntries([
    ['people/shadow', drawn(shadow()).inSheetsOf('shadow')],
    ['people/bubble', bubble],
    ['people/bubbleTip', tip],
    ['people/speaks', speaks],
    ...townspeople.flatMap(name =>
      views.flatMap(view =>
        walker(name, view).parts.map((part): [string, Drawing] => [
          `people/${name}/${nameOf(view, part)}`,
          drawn(part.drawing).detailed(pixelsPerUnit).inSheetsOf(name),
        ]),
      ),
    ),
  ])

/**
 * A person of the town as a skeleton, whose foot is at its node. `front` and `back` are the prefixes of the
 * animations in each view. At rest, people face the viewer.
 */
export function figureOf(
  name: WalkerName,
  { front, back }: { front: string; back: string },
  size = 1,
): Figure {
  const seen = views.map(view => walker(name, view))
  const bones: Figure['bones'] = { ground: { scaleX: size, scaleY: size } }
  const slots: Figure['slots'] = { shadow: { bone: 'ground', picture: 'shadow' } }
  const pictures: Figure['pictures'] = { shadow: 'atlas:people/shadow' }
  for (const person of seen) {
    const { view, parts } = person
    bones[view] = { parent: 'ground' }
    const byDepth = [...parts].sort((a, b) => depthOf(person, a) - depthOf(person, b))
    for (const part of byDepth) {
      const [x, y] = jointOf(person, part)
      bones[nameOf(view, part)] = { parent: part.on ? `${view}/${part.on}` : view, x, y: -y }
    }
    for (const part of parts) {
      const [x, y] = jointOf(person, part)
      const { width, height, foot } = part.drawing
      const slot: Slot = {
        bone: nameOf(view, part),
        x: round(x + width / 2 - foot[0]),
        y: round(-(y + height / 2 - foot[1])),
      }
      if (view === 'front' && !isThing(part)) slot.picture = nameOf(view, part)
      slots[nameOf(view, part)] = slot
      pictures[nameOf(view, part)] = `atlas:people/${name}/${nameOf(view, part)}`
    }
  }
  const [ahead, aside, behind] = seen as [Walker, Walker, Walker]
  const play = (person: Walker, clip: Clip, isMirrored = false) => {
    const seconds = clips[clip]
    const poseAt = (second: number) => poseOf(person, clip, second / seconds)
    const isBusy = () => clip === 'act'
    return movementOf(seen, person, { seconds, poseAt, isBusy }, isMirrored)
  }
  return {
    bones,
    slots,
    pictures,
    animations: {
      [`${front}_idle`]: movementOf(seen, ahead, passingTime(ahead)),
      [`${front}_walk`]: play(ahead, 'walk'),
      // The side view looks to the left as `front`, and to the right as `back`.
      [`${front}_aside`]: play(aside, 'walk', true),
      [`${front}_saodi`]: play(ahead, 'act'),
      [`${front}_guzhang`]: play(ahead, 'clap'),
      [`${front}_wave`]: play(ahead, 'wave'),
      [`${back}_idle`]: play(behind, 'idle'),
      [`${back}_walk`]: play(behind, 'walk'),
      [`${back}_aside`]: play(aside, 'walk'),
      [`${back}_saodi`]: play(behind, 'act'),
      [`${back}_guzhang`]: play(behind, 'clap'),
    },
  }
}

/** Things that only show in a person's own act. */
const isThing = ({ name }: Part) => name === 'loose' || name.endsWith('Thing')
const carrierOf = ({ parts }: Walker, { on }: Part) => parts.find(({ name }) => name === on)

function depthOf(person: Walker, part: Part): number {
  const carrier = carrierOf(person, part)
  return carrier ? depthOf(person, carrier) + 1 : 0
}

/** Where a joint lies at rest, from the feet, y down. */
function jointOf(person: Walker, part: Part): [x: number, y: number] {
  const carrier = carrierOf(person, part)
  const [x, y] = carrier ? jointOf(person, carrier) : [0, 0]
  return [round(x + part.at[0]), round(y + part.at[1])]
}

interface Play {
  seconds: number
  poseAt(second: number): Pose
  /** Whether the things of the person's own act show. */
  isBusy(second: number): boolean
}

/** People who stand about look around, then perform their own act. */
function passingTime(person: Walker): Play {
  const [start, end, change] = [1.6, 1.6 + 2 * clips.act, 0.3]
  const seconds = 3 * clips.idle
  const busy = (second: number) => {
    const share = Math.min(Math.max(Math.min(second - start, end - second) / change, 0), 1)
    return share * share * (3 - 2 * share)
  }
  const poseAt = (second: number): Pose => {
    const idle = poseOf(person, 'idle', second / clips.idle)
    const act = poseOf(person, 'act', (second - start) / clips.act)
    const share = busy(second)
    const between = (part: Part['name'], shift: keyof Shift, rest = 0) => {
      const [from, to] = [idle[part]?.[shift] ?? rest, act[part]?.[shift] ?? rest]
      return from + (to - from) * share
    }
    return Object.fromEntries(
      person.parts.map(part => {
        // Things already move before they show, and still do when they disappear.
        if (isThing(part)) return [part.name, act[part.name] ?? {}]
        const { name } = part
        const place = { turn: between(name, 'turn'), x: between(name, 'x'), y: between(name, 'y') }
        return [name, { ...place, size: between(name, 'size', 1) }]
      }),
    )
  }
  return { seconds, poseAt, isBusy: second => busy(second) > 0.5 }
}

/** Plays a movement in one view and hides the other views. */
function movementOf(
  seen: Walker[],
  person: Walker,
  { seconds, poseAt, isBusy }: Play,
  isMirrored = false,
): Movement {
  const count = Math.round(seconds * rate)
  const moments = Array.from({ length: count + 1 }, (_, n) => (n * seconds) / count)
  const poses = moments.map(poseAt)
  /** The times at which things appear or disappear. */
  const changes = moments.filter((second, n) => !n || isBusy(second) !== isBusy(moments[n - 1]!))
  const bones: Record<string, BoneKeys> = isMirrored ? { [person.view]: { scaleX: [[0, -1]] } } : {}
  for (const part of person.parts) {
    const keysOf = (shift: keyof Shift, factor: number, rest = 0): Key[] | undefined => {
      const values = poses.map(pose => (pose[part.name]?.[shift] ?? rest) * factor)
      if (values.every(value => value === rest)) return undefined
      return thinned(values.map((value, n): Key => [round((n * seconds) / count), round(value), 'linear']))
    }
    const size = keysOf('size', 1, 1)
    const keys = {
      turn: keysOf('turn', -1),
      x: keysOf('x', 1),
      y: keysOf('y', -1),
      scaleX: size,
      scaleY: size,
    }
    const moved = Object.entries(keys).filter(([, list]) => list)
    if (moved.length) bones[nameOf(person.view, part)] = Object.fromEntries(moved)
  }
  const slots: Movement['slots'] = {}
  for (const { view, parts } of seen) {
    for (const part of parts) {
      const name = nameOf(view, part)
      const isSeenAtRest = view === 'front' && !isThing(part)
      const seenAt = (second: number) => view === person.view && (!isThing(part) || isBusy(second))
      const keys = (isThing(part) ? changes : [0]).map((second): [number, string | null] => {
        return [round(second), seenAt(second) ? name : null]
      })
      if (keys.some(([, picture]) => !!picture !== isSeenAtRest)) slots[name] = { picture: keys }
    }
  }
  return { seconds, bones, slots }
}

/** Leaves out keys that lie on the line between others. */
function thinned(keys: Key[]): Key[] {
  const [first, last] = [keys[0]!, keys.at(-1)!]
  let [farthest, distance] = [0, tolerance]
  keys.forEach(([second, value], index) => {
    const share = (second - first[0]) / (last[0] - first[0] || 1)
    const off = Math.abs(value - (first[1] + (last[1] - first[1]) * share))
    if (off > distance) [farthest, distance] = [index, off]
  })
  if (farthest)
    return [...thinned(keys.slice(0, farthest + 1)).slice(0, -1), ...thinned(keys.slice(farthest))]
  return first[1] === last[1] ? [first] : [first, last]
}

const round = (value: number) => Math.round(value * 100) / 100
