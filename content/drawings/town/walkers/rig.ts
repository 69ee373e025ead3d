import { Brush, type Reach } from '../../../kit/brush'
import { darker } from '../../../kit/colours'
import { at, type Point, short } from '../../../kit/shapes'
import { bodyOf, lowerArm, shin, thigh, upperArm } from './clothes'
import { headOf } from './heads'
import { people, type WalkerName } from './people'
import type { Draw, Part, PartName, Person, View, Walker } from './person'

/** Units of the map for one unit of the drawing: it makes a grown-up about 135 high. */
export const scale = 0.21
const ground = 712
export const [neckY, shoulderY, hipY, kneeY] = [366, 399, 518, 606]
export const [upperLength, lowerLength] = [66, 76]

/** The distance from the middle of the body to the joints of arms and legs. */
export const joints = {
  front: { farArm: -59, nearArm: 59, farLeg: -34, nearLeg: 34 },
  side: { farArm: 10, nearArm: -8, farLeg: 6, nearLeg: -4 },
}

/** How far a part turns (in degrees, clockwise), moves and grows from its place at rest. */
export interface Shift {
  turn?: number
  x?: number
  y?: number
  size?: number
}
export type Pose = Partial<Record<PartName, Shift>>

/** From back to front. */
const orders: Record<View, PartName[]> = {
  front: [
    ...(['hair', 'farFoot', 'farLeg', 'nearFoot', 'nearLeg', 'body', 'farArm', 'nearArm', 'head'] as const),
    ...(['farHand', 'farThing', 'nearHand', 'nearThing', 'loose'] as const),
  ],
  side: [
    ...(['hair', 'farArm', 'farHand', 'farFoot', 'farLeg', 'nearFoot', 'nearLeg', 'body'] as const),
    ...(['farThing', 'head', 'nearArm', 'nearHand', 'nearThing', 'loose'] as const),
  ],
  back: [
    ...(['loose', 'farHand', 'farThing', 'nearHand', 'nearThing'] as const),
    ...(['farFoot', 'farLeg', 'nearFoot', 'nearLeg', 'farArm', 'nearArm', 'body', 'head', 'hair'] as const),
  ],
}

/** `person` replaces the default look of the walker with this name. */
export function walker(name: WalkerName, view: View, person: Person = people[name]): Walker {
  const { size = 1, girth = 1, act, head } = person
  const side = view === 'side' ? 'side' : 'front'
  const unit = scale * size
  const parts: Part[] = []

  /** Adds a part, which is drawn with its joint at 0, 0. */
  const add = (partName: PartName, joint: Point, reach: Reach, draw: Draw | undefined, on?: PartName) => {
    if (!draw) return
    const brush = new Brush()
    const drawn = `<g transform="scale(${short(unit * 1000) / 1000})">${draw(brush)}</g>`
    const [left, up, right, down] = reach.map(value => Math.ceil(value * unit)) as Reach
    parts.push({
      name: partName,
      ...(on && { on }),
      drawing: brush.finish([left, up, right, down], drawn),
      at: [short(joint[0] * unit), short(joint[1] * unit)],
    })
  }
  const fromNeck = (draw: Draw) => (brush: Brush) => at(-240, -neckY, draw(brush))
  const hanging = head.hanging?.[view]

  add('body', [0, hipY - ground], [190, 190, 190, 110], brush => at(-240, -hipY, bodyOf(brush, person, view)))
  add(
    'head',
    [0, neckY - hipY],
    [230, 380, 230, 130],
    fromNeck(brush => headOf(brush, person, view)),
    'body',
  )
  add('hair', [0, 0], [240, 380, 240, 170], hanging && fromNeck(hanging), 'head')
  for (const which of ['far', 'near'] as const) {
    const owner = which === 'far' && view === 'side' ? inShadow(person) : person
    const wider = view === 'side' ? 1 : girth
    const [shoulderX, hipX] = [joints[side][`${which}Arm`] * wider, joints[side][`${which}Leg`] * wider]
    const thing = act[which]?.thing
    const arm: Reach = [40, 40, 40, 110]
    const leg: Reach = [50, 40, 90, 120]
    add(`${which}Arm`, [shoulderX, shoulderY - hipY], arm, brush => upperArm(brush, owner), 'body')
    add(`${which}Hand`, [0, upperLength], arm, brush => lowerArm(brush, owner), `${which}Arm`)
    add(
      `${which}Thing`,
      [0, lowerLength],
      [260, 260, 260, 260],
      thing && (brush => thing(brush, view)),
      `${which}Hand`,
    )
    add(`${which}Leg`, [hipX, hipY - ground], leg, brush => thigh(brush, owner))
    add(`${which}Foot`, [0, kneeY - hipY], leg, brush => shin(brush, owner, view), `${which}Leg`)
  }
  if (act.loose) {
    const [x, y] = act.loose[side]
    add('loose', [x - 240, y - ground], [120, 350, 120, 80], act.loose.draw)
  }
  return { name, view, parts: orders[view].flatMap(next => parts.filter(part => part.name === next)) }
}

/** Darkens a person's colours, for the arm and the leg on the far side. */
function inShadow(person: Person): Person {
  const { clothes, skin } = person
  const dim = (colour?: string) => colour && darker(colour, 0.16)
  const { colour, lower, length } = clothes.sleeves
  const { shoes, trousers, shorts, socks, tights, boots } = clothes.legs
  const legs = {
    shoes: darker(shoes, 0.16),
    trousers: dim(trousers),
    shorts: dim(shorts),
    socks: dim(socks),
    tights: dim(tights),
    boots,
  }
  return {
    ...person,
    skin: { ...skin, light: skin.tone, tone: skin.deep, deep: darker(skin.deep, 0.1) },
    clothes: {
      ...clothes,
      sleeves: { length, colour: darker(colour, 0.16), lower: dim(lower) },
      legs,
    },
  }
}
