import type { Figure, Movement, Slot, SlotKeys } from '../../../../src/engine/skeleton/Figure'
import { drawingOrder, moves, type PartName, type Pose, skeleton } from '../../../drawings/heroine-moves'
import { between, heroineBones, heroineScale, recorded } from '../../../rigs'

/** Front and back view have slots of their own, in another order. Only one of them is dressed at a time. */
type Side = 'nz1' | 'nz2'

/** Both arms share their pictures. Shoes are part of the legs' pictures. */
const sharedParts: Partial<Record<PartName, string>> = {
  upperArmLeft: 'upperArm',
  upperArmRight: 'upperArm',
  lowerArmLeft: 'lowerArm',
  lowerArmRight: 'lowerArm',
}
const isPlace = (part: PartName) => !part.startsWith('shoe')

function slotsOf(side: Side): Record<string, Slot> {
  return Object.fromEntries(
    drawingOrder(side === 'nz1' ? 'front' : 'back')
      .filter(isPlace)
      .map((part): [string, Slot] => {
        const picture = part === 'face' ? part : `${side}/${sharedParts[part] ?? part}`
        const shift = /Arm.*Right/.test(part)
          ? (skeleton[part].joint[0] - skeleton.upperArmLeft.joint[0]) * heroineScale
          : 0
        return [`${side}/${part}`, { bone: part, picture, ...(shift && { x: shift }) }]
      }),
  )
}

// She breathes, blinks, and waves now and then.

const seconds = 7.5
const breath = seconds / 2
/** From when to when she waves. */
const greeting = [4, 5.9] as const
const raiseSeconds = 0.3

const ramp = (value: number) => Math.min(Math.max(value, 0), 1)
/** How far the arm is raised, from 0 to 1. */
const raised = (second: number) => {
  const share = ramp((second - greeting[0]) / raiseSeconds) * ramp((greeting[1] - second) / raiseSeconds)
  return share * share * (3 - 2 * share)
}

const switched = (from: number, to: number, rest: string | null, meanwhile: string | null): SlotKeys => {
  return {
    picture: [
      [0, rest],
      [from, meanwhile],
      [to, rest],
    ],
  }
}
const blinks = (...moments: number[]): [number, string][] =>
  moments.flatMap((moment): [number, string][] => [
    [moment, 'faceShut'],
    [moment + 0.12, 'face'],
  ])

/** A raised arm lies over the head, in slots of its own. It uses these between the two times. */
const [up, down] = [greeting[0] + raiseSeconds * 0.6, greeting[1] - raiseSeconds * 0.6]
const waving: Movement = {
  ...recorded(seconds, second => {
    const greet = moves.greet(((second - greeting[0]) / 0.7) % 1)
    return between(moves.idle((second / breath) % 1), greet, raised(second))
  }),
  slots: {
    'nz1/upperArmRight': switched(up, down, 'nz1/upperArm', null),
    'nz1/lowerArmRight': switched(up, down, 'nz1/lowerArm', null),
    'nz1/upperArmUp': switched(up, down, null, 'nz1/upperArm'),
    'nz1/lowerArmUp': switched(up, down, null, 'nz1/openArm'),
    'nz1/face': { picture: [[0, 'face'], ...blinks(1.3, 3.4), [4.1, 'faceLaughing'], [6, 'face']] },
  },
}

/** Both hands on the stick, which swings to and fro. */
const sweep = (time: number): Pose => {
  const swing = Math.sin(time * 2 * Math.PI)
  return {
    upperArmLeft: { turn: 16 - swing * 6 },
    lowerArmLeft: { turn: -58 - swing * 8 },
    upperArmRight: { turn: -16 - swing * 6 },
    lowerArmRight: { turn: 58 - swing * 8 },
    body: { turn: swing * 2, y: Math.abs(swing) * -2 },
    head: { turn: -swing * 2 },
    hairBehind: { turn: swing * 1.5 },
    skirt: { turn: -swing * 2 },
    cape: { turn: -swing * 2 },
  }
}
const sweepSeconds = 1.5
const sweeping = (side: Side): Movement => {
  const movement = recorded(sweepSeconds, second => sweep(second / sweepSeconds), 12)
  const broom = recorded(
    sweepSeconds,
    second => ({ body: { turn: Math.sin((second / sweepSeconds) * 2 * Math.PI) * 13 } }),
    12,
  ).bones!.body!
  return {
    ...movement,
    bones: { ...movement.bones, broom },
    slots: { [`${side}/broom`]: { picture: [[0, 'broom']] } },
  }
}

const clapSeconds = 1.2
const clapping = recorded(clapSeconds, second => moves.clap((second / 0.4) % 1), 20)
const walkSeconds = 0.8
const walking = (isAway: boolean) =>
  recorded(walkSeconds, second => moves.walk((second / walkSeconds) % 1, isAway), 20)

/** In the front view, arms and hands lie over the broom; in the back view, her whole body does. */
const [front, back] = [slotsOf('nz1'), slotsOf('nz2')]
const slots: Record<string, Slot> = {
  shadow: { bone: 'ground', picture: 'shadow' },
  'nz2/broom': { bone: 'broom' },
  ...back,
  ...Object.fromEntries(
    Object.entries(front).flatMap(([name, slot]): [string, Slot][] =>
      name === 'nz1/body'
        ? [
            [name, slot],
            ['nz1/broom', { bone: 'broom' }],
          ]
        : [[name, slot]],
    ),
  ),
  'nz1/upperArmUp': { ...front['nz1/upperArmRight']!, picture: undefined },
  'nz1/lowerArmUp': { bone: 'lowerArmRight' },
}
const shownLater = ['broom', 'faceShut', 'faceLaughing', 'nz1/openArm']
const names = [...Object.values(slots).flatMap(({ picture }) => picture ?? []), ...shownLater]

/** The heroine, from the front and from behind. She is invisible until she is dressed. */
export const figure: Figure = {
  bones: {
    ground: {},
    ...heroineBones,
    broom: { parent: 'body', x: 0, y: heroineBones.body!.y! + 30 * heroineScale },
  },
  slots,
  pictures: {},
  bare: [...new Set(names)],
  animations: {
    model_nvzhu1_idle: waving,
    model_nvzhu2_idle: recorded(breath, second => moves.idle((second / breath) % 1)),
    model_nvzhu1_walk: walking(false),
    model_nvzhu2_walk: walking(true),
    model_nvzhu1_saodi: sweeping('nz1'),
    model_nvzhu2_saodi: sweeping('nz2'),
    model_nvzhu1_guzhang: {
      ...clapping,
      slots: { 'nz1/face': switched(0, clapSeconds - 0.05, 'face', 'faceLaughing') },
    },
    model_nvzhu2_guzhang: clapping,
  },
}
