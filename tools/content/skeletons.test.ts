import { expect, test } from 'vitest'
import type { Figure } from '../../src/engine/skeleton/Figure'
import { checkSkeletons } from './skeletons'

const frame = { sheet: 0, x: 0, y: 0, w: 1, h: 1, width: 1, height: 1 }
const bundles = { resources: { frames: { 'man/hand': frame } }, atlas: { frames: { hat: frame } } }

test('a figure that refers to missing parts is reported with its file', () => {
  const good: Figure = {
    bones: { arm: {}, hand: { parent: 'arm' } },
    slots: { hand: { bone: 'hand', picture: 'hand' } },
    pictures: { hand: 'man/hand', hat: 'atlas:hat' },
    animations: { wave: { seconds: 1, bones: { arm: {} }, slots: { hand: { picture: [[0, null]] } } } },
  }
  const bad: Figure = {
    bones: { hand: { parent: 'arm' }, arm: {} },
    slots: { hand: { bone: 'finger', picture: 'ring' } },
    pictures: { hand: 'man/hand', foot: 'man/foot' },
    skins: { rich: { hand: 'atlas:glove' } },
    animations: { wave: { seconds: 0, bones: { leg: {} }, slots: { shoe: { picture: [[0, 'boot']] } } } },
  }
  const files = [good, bad].map((figure, i) => ({
    bundle: 'resources',
    path: 'man',
    file: `${i}.ts`,
    figure,
  }))
  const problems = checkSkeletons(files, bundles)
  expect(problems.every(({ place }) => place === '1.ts')).toBe(true)
  expect(problems.map(({ message }) => message)).toEqual([
    'there is no picture "man/foot"',
    'there is no picture "atlas:glove"',
    'the parent of the bone "hand" must stand before it',
    'the slot "hand" hangs on no bone',
    'there is no path for the picture "ring"',
    'the animation "wave" takes no time',
    '"wave" moves a missing bone "leg"',
    '"wave" changes a missing slot "shoe"',
    'there is no path for the picture "boot"',
  ])
})
