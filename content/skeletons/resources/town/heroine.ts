import type { Figure, SlotKeys } from '../../../../src/engine/skeleton/Figure'
import { moves } from '../../../drawings/heroine-moves'
import { between, heroineBones, heroineSlots, recorded } from '../../../rigs'

const seconds = 7.5
const breath = seconds / 2
/** From when to when she waves. */
const greeting = [4, 5.9] as const
const raiseSeconds = 0.3

const ramp = (value: number) => Math.min(Math.max(value, 0), 1)
/** How far the arm is up. */
const raised = (second: number) => {
  const share = ramp((second - greeting[0]) / raiseSeconds) * ramp((greeting[1] - second) / raiseSeconds)
  return share * share * (3 - 2 * share)
}

/** A raised arm comes before the head; it has places of its own there. */
const arm = ['upperArmRight', 'lowerArmRight']
const up = greeting[0] + raiseSeconds * 0.6
const down = greeting[1] - raiseSeconds * 0.6
const handOver = Object.fromEntries(
  arm.flatMap((part): [string, SlotKeys][] => [
    [
      part,
      {
        picture: [
          [0, part],
          [up, null],
          [down, part],
        ],
      },
    ],
    [
      `${part}Up`,
      {
        picture: [
          [0, null],
          [up, part === 'lowerArmRight' ? 'openHand' : part],
          [down, null],
        ],
      },
    ],
  ]),
)

const names = ['shadow', ...Object.keys(heroineSlots), 'openHand', 'faceShut', 'faceLaughing']

/** The heroine: she breathes, blinks, and waves now and then. When something is built, she claps. */
export const figure: Figure = {
  bones: { ground: {}, ...heroineBones },
  slots: {
    shadow: { bone: 'ground', picture: 'shadow' },
    ...heroineSlots,
    ...Object.fromEntries(arm.map(part => [`${part}Up`, { bone: part }])),
  },
  pictures: Object.fromEntries(names.map(name => [name, `heroine/${name}`])),
  animations: {
    cheer: {
      ...recorded(1.2, second => moves.clap((second / 0.4) % 1), 20),
      slots: {
        face: {
          picture: [
            [0, 'faceLaughing'],
            [1.15, 'face'],
          ],
        },
      },
    },
    idle: {
      ...recorded(seconds, second => {
        const greet = moves.greet(((second - greeting[0]) / 0.7) % 1)
        return between(moves.idle((second / breath) % 1), greet, raised(second))
      }),
      slots: {
        ...handOver,
        face: {
          picture: [
            [0, 'face'],
            [1.3, 'faceShut'],
            [1.42, 'face'],
            [3.4, 'faceShut'],
            [3.52, 'face'],
            [4.1, 'faceLaughing'],
            [6, 'face'],
          ],
        },
      },
    },
  },
}
