import { Brush, type Footed, stand } from '../../../kit/brush'
import { at, type Point, short } from '../../../kit/shapes'
import { people } from './people'
import type { Act, Grip, Part, Person, View, Walker } from './person'
import { joints, lowerLength, type Pose, scale, shoulderY, upperLength } from './rig'

const wave = (time: number, beats = 1) => Math.sin(time * beats * 2 * Math.PI)

/** Bends an arm so that the hand reaches a point of the drawing. */
export function reach(
  { name, view }: Walker,
  which: 'far' | 'near',
  [handX, handY]: Point,
  thingTurn = 0,
): Pose {
  const { girth = 1 }: Person = people[name]
  const shoulderX = 240 + (view === 'side' ? joints.side[`${which}Arm`] : joints.front[`${which}Arm`] * girth)
  const [dx, dy] = [handX - shoulderX, handY - shoulderY]
  const distance = Math.min(Math.max(Math.hypot(dx, dy), 24), upperLength + lowerLength - 1)
  const towards = Math.atan2(-dx, dy)
  const corner = (a: number, b: number, c: number) => Math.acos((a * a + b * b - c * c) / (2 * a * b))
  const bend = corner(upperLength, distance, lowerLength)
  // Elbows mostly point down, and outwards or, from the side, backwards
  const outwards = view === 'side' || which === 'far' ? -1 : 1
  const ease = (turn: number) => Math.cos(turn) * 1.5 - Math.sin(turn) * outwards
  const sign = ease(towards + bend) > ease(towards - bend) ? 1 : -1
  const upper = towards + sign * bend
  const lower = sign * (corner(upperLength, lowerLength, distance) - Math.PI)
  const degrees = (angle: number) => short((angle * 180) / Math.PI)
  return {
    [`${which}Arm`]: { turn: degrees(upper) },
    [`${which}Hand`]: { turn: degrees(lower) },
    [`${which}Thing`]: { turn: thingTurn - degrees(upper + lower) },
  }
}

/** Arms that hang down, a little away from the body. */
export function hanging(view: View, swing = 0): Pose {
  const out = view === 'side' ? 0 : 13
  return {
    farArm: { turn: out + swing },
    nearArm: { turn: swing - out },
    farHand: { turn: view === 'side' ? -10 : -5 },
    nearHand: { turn: view === 'side' ? -10 : 5 },
  }
}

/** The pose at each moment of a movement, in the coordinates of the drawing. */
const movements = {
  idle: ({ view }: Walker, time: number): Pose => ({
    ...hanging(view, wave(time) * 1.5),
    body: { y: wave(time) * 2 },
    head: { turn: wave(time) * 1.2 },
  }),

  /** Two steps; the feet don't slide at about 100 units a second. */
  walk({ view }: Walker, time: number): Pose {
    const step = wave(time)
    if (view !== 'side') {
      return {
        ...hanging(view),
        farArm: { turn: 13 + step * 7 },
        nearArm: { turn: step * 7 - 13 },
        farLeg: { y: Math.min(0, step) * 28 },
        nearLeg: { y: Math.max(0, step) * -28 },
        body: { y: -Math.abs(step) * 8, turn: step * 1.5 },
        head: { turn: step * -2.5 },
      }
    }
    // The further apart the legs are, the lower the hips
    const drop = step ** 2 * 22
    const lift = (phase: number) => Math.max(0, Math.cos((time + phase) * 2 * Math.PI)) * 50
    return {
      farArm: { turn: step * 34 },
      nearArm: { turn: step * -34 },
      farHand: { turn: -22 },
      nearHand: { turn: -22 },
      farLeg: { turn: step * -30 - lift(0) * 0.3, y: drop },
      nearLeg: { turn: step * 30 - lift(0.5) * 0.3, y: drop },
      farFoot: { turn: 4 + lift(0) },
      nearFoot: { turn: 4 + lift(0.5) },
      body: { turn: 2, y: drop },
      head: { turn: step * 1.5 - 2 },
    }
  },

  /** Three claps. */
  clap(person: Walker, time: number): Pose {
    const open = Math.abs(wave(time, 1.5)) * 40
    const isSide = person.view === 'side'
    return {
      ...reach(person, 'far', isSide ? [346, 436 - open * 0.6] : [220 - open, 464]),
      ...reach(person, 'near', isSide ? [348, 444 + open * 0.6] : [260 + open, 464]),
      body: { y: -Math.abs(wave(time, 1.5)) * 7 },
      head: { turn: wave(time) * 3 },
    }
  },

  wave(person: Walker, time: number): Pose {
    const swing = wave(time, 2)
    const isSide = person.view === 'side'
    const arm = reach(person, 'near', isSide ? [364 + swing * 10, 344 - swing * 12] : [416 + swing * 22, 316])
    return {
      ...hanging(person.view),
      ...arm,
      // From the side, the hand has to pass the face
      nearArm: { ...arm.nearArm, x: isSide ? 28 : 0 },
      head: { turn: swing * 1.5 + (isSide ? -3 : 3) },
    }
  },

  /** The movement that only this person has. */
  act(person: Walker, time: number): Pose {
    const { near, far, bow: nod = 0, loose }: Act = people[person.name].act
    const side = person.view === 'side' ? 'side' : 'front'
    const hold = (which: 'far' | 'near', grip?: Grip): Pose => {
      if (!grip) return {}
      const [x, y, turn] = grip.sway ?? [0, 0, 0]
      const beat = wave(time, grip.beats)
      return reach(person, which, [grip[side][0] + x * beat, grip[side][1] + y * beat], turn * beat)
    }
    return {
      ...hanging(person.view),
      ...hold('far', far),
      ...hold('near', near),
      body: { y: wave(time) * 2 },
      head: { turn: nod + wave(time) * 1.5 },
      loose: loose?.move?.(time) ?? {},
    }
  },
} satisfies Record<string, (person: Walker, time: number) => Pose>

export type Clip = keyof typeof movements
/** How long one round takes, in seconds. */
export const clips: Record<Clip, number> = { idle: 3, walk: 0.8, clap: 1, wave: 1.2, act: 2.4 }

/** The pose at a moment of a clip; `time` runs from 0 to 1. */
export function poseOf(person: Walker, clip: Clip, time: number): Pose {
  const { size = 1 }: Person = people[person.name]
  const inUnits = (value = 0) => short(value * scale * size)
  const shifts = Object.entries(movements[clip](person, time)).map(([part, shift]) => {
    return [part, { ...shift, x: inUnits(shift.x), y: inUnits(shift.y) }]
  })
  return Object.fromEntries(shifts)
}

/** The whole person at a moment of a clip. */
export function posed(person: Walker, clip: Clip = 'idle', time = 0): Footed {
  const pose = poseOf(person, clip, time)
  const { size = 1 }: Person = people[person.name]
  const placed = (part: Part, body: string): string => {
    const { turn = 0, x = 0, y = 0, size: grown = 1 } = pose[part.name] ?? {}
    const moved = at(short(part.at[0] + x), short(part.at[1] + y), body, {
      turn: short(turn),
      scale: short(grown * 100) / 100,
    })
    const carrier = person.parts.find(({ name }) => name === part.on)
    return carrier ? placed(carrier, moved) : moved
  }
  const seen = person.parts.filter(
    ({ name }) => clip === 'act' || !(name === 'loose' || name.endsWith('Thing')),
  )
  const brush = new Brush()
  const shadow = brush.shadow(3, 0, 32 * size, 6.5 * size, 0.5)
  return brush.finish(
    [64, 168, 64, 12],
    shadow + seen.map(part => placed(part, stand(part.drawing, 0, 0))).join(''),
  )
}
