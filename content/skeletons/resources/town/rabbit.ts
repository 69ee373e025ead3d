import type { BoneKeys, Figure, Key } from '../../../../src/engine/skeleton/Figure'

const hopSeconds = 0.5

/** Feet push off, reach forward in the air and touch the ground again. */
const leap = (back: number, forward: number, late = 0): BoneKeys => ({
  turn: [
    [0, 0],
    [0.1 + late, back, 'quadOut'],
    [0.33 + late, forward],
    [0.44, 0, 'quadIn'],
    [hopSeconds, 0],
  ],
})

const flap = (up: number, down: number): Key[] => [
  [0, 0],
  [0.14, down, 'quadOut'],
  [0.36, up],
  [hopSeconds, 0, 'quadIn'],
]

/** The rabbit that runs along the bar of the loading screen. */
export const figure: Figure = {
  bones: {
    /** The point between the feet, towards which the body is squashed. */
    ground: { y: -39 },
    body: { parent: 'ground', x: -8, y: -16 },
    tail: { parent: 'body', x: -26, y: -10 },
    head: { parent: 'body', x: 10, y: -2 },
    farEar: { parent: 'head', x: 12, y: 12, turn: -24 },
    ear: { parent: 'head', x: 8, y: 10 },
    farLeg: { parent: 'body', x: 12, y: -16 },
    leg: { parent: 'body', x: 5, y: -16 },
    farThigh: { parent: 'body', x: -14, y: -18 },
    thigh: { parent: 'body', x: -18, y: -18 },
  },
  slots: {
    tail: { bone: 'tail', picture: 'tail' },
    farLeg: { bone: 'farLeg', picture: 'farLeg' },
    farThigh: { bone: 'farThigh', picture: 'farThigh' },
    farEar: { bone: 'farEar', picture: 'farEar' },
    body: { bone: 'body', picture: 'body' },
    leg: { bone: 'leg', picture: 'leg' },
    thigh: { bone: 'thigh', picture: 'thigh' },
    ear: { bone: 'ear', picture: 'ear' },
    head: { bone: 'head', picture: 'head' },
    eye: { bone: 'head', picture: 'eye' },
  },
  pictures: {
    tail: 'rabbit/tail',
    farLeg: 'rabbit/far_leg',
    farThigh: 'rabbit/far_thigh',
    farEar: 'rabbit/far_ear',
    body: 'rabbit/body',
    leg: 'rabbit/leg',
    thigh: 'rabbit/thigh',
    ear: 'rabbit/ear',
    head: 'rabbit/head',
    eye: 'rabbit/eye',
    eyeShut: 'rabbit/eye_shut',
  },
  animations: {
    hop: {
      seconds: hopSeconds,
      bones: {
        ground: {
          y: [
            [0.04, 0],
            [0.22, 20, 'quadOut'],
            [0.4, 0, 'quadIn'],
          ],
          scaleX: [
            [0, 1.08],
            [0.1, 0.95],
            [0.38, 0.98],
            [0.45, 1.12, 'quadOut'],
            [hopSeconds, 1.08],
          ],
          scaleY: [
            [0, 0.9],
            [0.1, 1.07],
            [0.38, 1.02],
            [0.45, 0.86, 'quadOut'],
            [hopSeconds, 0.9],
          ],
        },
        body: {
          turn: [
            [0, 0],
            [0.12, 12, 'quadOut'],
            [0.38, -9],
            [hopSeconds, 0],
          ],
        },
        head: {
          turn: [
            [0, 0],
            [0.14, -8],
            [0.4, 7],
            [hopSeconds, 0],
          ],
        },
        ear: { turn: flap(-16, 20) },
        farEar: { turn: flap(-12, 26) },
        tail: {
          turn: [
            [0, 0],
            [0.16, 14],
            [0.4, -14],
            [hopSeconds, 0],
          ],
        },
        thigh: leap(-50, 26),
        farThigh: leap(-44, 32, 0.03),
        leg: leap(-30, 46),
        farLeg: leap(-22, 54, 0.03),
      },
    },
    idle: {
      seconds: 3,
      bones: {
        body: {
          scaleY: [
            [0, 1],
            [0.75, 1.03],
            [1.5, 1],
            [2.25, 1.03],
            [3, 1],
          ],
        },
        ear: {
          turn: [
            [0, 0],
            [1.2, 3],
            [1.3, -9],
            [1.42, 4],
            [1.6, 0],
          ],
        },
        farEar: {
          turn: [
            [0, 0],
            [1, -4],
            [2, 3],
            [3, 0],
          ],
        },
        tail: {
          turn: [
            [2.2, 0],
            [2.3, 16],
            [2.4, -10],
            [2.5, 12],
            [2.65, 0],
          ],
        },
        head: {
          turn: [
            [0, 0],
            [1.3, 3],
            [3, 0],
          ],
        },
      },
      slots: {
        eye: {
          picture: [
            [0.6, 'eyeShut'],
            [0.72, 'eye'],
            [2.4, 'eyeShut'],
            [2.52, 'eye'],
          ],
        },
      },
    },
  },
}
