import type { Figure, Key } from '../../../../src/engine/skeleton/Figure'

const seconds = 7.5

/** Goes to a value and back with each breath. */
const breathe = (rest: number, full: number): Key[] =>
  [0, 1, 2, 3, 4, 5, 6].map(half => [(half * seconds) / 6, half % 2 ? full : rest])

/** Both arms go up, wave and come down again. */
const raise = (side: 1 | -1): Key[] => [
  [0, 0],
  [0.2, 140 * side, 'backOut'],
  [0.4, 112 * side],
  [0.6, 140 * side],
  [0.8, 112 * side],
  [1.1, 0],
]
const stretch: Key[] = [
  [0, 1],
  [0.2, 1.4],
  [0.8, 1.4],
  [1.1, 1],
]

/** The heroine: she breathes, blinks, and waves now and then. When something is built, she is glad. */
export const figure: Figure = {
  bones: {
    body: { y: -42 },
    head: { parent: 'body', y: 0 },
    hair: { parent: 'head', y: 20 },
    arm: { parent: 'body', x: -13, y: -9 },
    otherArm: { parent: 'body', x: 13, y: -9 },
    ground: {},
  },
  slots: {
    shadow: { bone: 'ground', picture: 'shadow' },
    backHair: { bone: 'hair', picture: 'backHair' },
    legs: { bone: 'ground', picture: 'legs' },
    arm: { bone: 'arm', picture: 'arm' },
    otherArm: { bone: 'otherArm', picture: 'otherArm' },
    body: { bone: 'body', picture: 'body' },
    head: { bone: 'head', picture: 'head' },
    eyes: { bone: 'head', picture: 'eyes' },
    hair: { bone: 'head', picture: 'hair' },
  },
  pictures: {
    shadow: 'heroine/shadow',
    backHair: 'heroine/back_hair',
    legs: 'heroine/legs',
    arm: 'heroine/arm',
    otherArm: 'heroine/other_arm',
    body: 'heroine/body',
    head: 'heroine/head',
    eyes: 'heroine/eyes',
    eyesShut: 'heroine/eyes_shut',
    hair: 'heroine/hair',
  },
  animations: {
    cheer: {
      seconds: 1.1,
      bones: {
        arm: { turn: raise(-1), scaleY: stretch },
        otherArm: { turn: raise(1), scaleY: stretch },
      },
      slots: {
        eyes: {
          picture: [
            [0, 'eyesShut'],
            [1, 'eyes'],
          ],
        },
      },
    },
    idle: {
      seconds,
      bones: {
        body: { scaleY: breathe(1, 1.025), scaleX: breathe(1, 0.99) },
        arm: { turn: breathe(0, -5) },
        hair: { turn: breathe(-1, 1.5) },
        head: {
          turn: [
            [0, 0],
            [1.8, 3],
            [3.6, 0],
            [4.2, -6],
            [5.8, -6],
            [6.6, 0],
          ],
        },
        otherArm: {
          turn: [
            [0, 0],
            [2, 5],
            [3.7, 0],
            [4.2, 132, 'backOut'],
            [4.45, 106],
            [4.7, 132],
            [4.95, 106],
            [5.2, 132],
            [5.45, 112],
            [6.1, 0],
          ],
          scaleY: [
            [3.7, 1],
            [4.2, 1.4],
            [5.45, 1.4],
            [6.1, 1],
          ],
        },
      },
      slots: {
        eyes: {
          picture: [
            [1.3, 'eyesShut'],
            [1.42, 'eyes'],
            [3.4, 'eyesShut'],
            [3.52, 'eyes'],
            [4.5, 'eyesShut'],
            [5.2, 'eyes'],
          ],
        },
      },
    },
  },
}
