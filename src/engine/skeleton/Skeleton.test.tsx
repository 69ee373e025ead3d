import type { Sprite as Picture } from 'pixi.js'
import { beforeEach, expect, test } from 'vitest'
import { assets } from '../assets/assets'
import type { BundleManifest } from '../assets/manifest'
import { Sheet } from '../assets/Sheet'
import { SkeletonData } from '../assets/types'
import { engine } from '../Engine'
import { build } from '../jsx/build'
import type { Figure } from './Figure'
import { Skeleton } from './Skeleton'

const frame = { sheet: 0, x: 0, y: 0, w: 10, h: 10, height: 10 }
/** Each picture has a width of its own, by which the tests tell them apart. */
const manifest: BundleManifest = {
  name: 'resources',
  sheets: [{ file: 'all.webp', width: 10, height: 10, scale: 1 }],
  frames: {
    'man/hand': { ...frame, width: 1 },
    'man/fist': { ...frame, width: 2 },
    'man/glove': { ...frame, width: 3 },
  },
  json: {},
  clips: {},
  skeletons: { man: 'man.json' },
  ids: {},
}
const man: Figure = {
  bones: { arm: { x: 10 }, hand: { parent: 'arm', x: 30 } },
  slots: { hand: { bone: 'hand', picture: 'hand', x: 30 }, ring: { bone: 'hand', picture: 'ring' } },
  pictures: { hand: 'man/hand', fist: 'man/fist' },
  skins: { winter: { hand: 'man/glove', ring: 'man/fist' } },
  animations: {
    lift: {
      seconds: 1,
      bones: {
        arm: {
          turn: [
            [0, 0],
            [1, 90, 'linear'],
          ],
        },
      },
      slots: {
        hand: {
          picture: [[0.5, 'fist']],
          opacity: [
            [0, 255],
            [1, 0, 'quadIn'],
          ],
        },
      },
    },
    rest: { seconds: 2 },
  },
}

beforeEach(async () => {
  engine.reset()
  assets.clear()
  assets.setFiles({
    json: async file => (file === 'man.json' ? man : manifest),
    data: async () => new ArrayBuffer(0),
    sheet: () => new Sheet({ width: 10, height: 10 }),
  })
  await assets.loadBundle('resources')
  await assets.loadFigure('man')
})

function show(element = <skeleton data="man" />): Skeleton {
  const node = build(element)
  engine.root.addChild(node)
  return node.getComponent(Skeleton)!
}
const picturesOf = ({ node }: Skeleton) => (node.view.children[0]?.children ?? []) as Picture[]
const widthsOf = (skeleton: Skeleton) => picturesOf(skeleton).map(one => one.texture.orig.width)
/** On the screen, with y down. */
const positionOf = (skeleton: Skeleton) => {
  const { x, y } = picturesOf(skeleton)[0]!
  return [Math.round(x), Math.round(y)]
}

test('parts follow their bones, and keyframes turn them, fade them and change their pictures', () => {
  const skeleton = show(<skeleton animation="lift" data="man" />)
  expect([positionOf(skeleton), widthsOf(skeleton)[0]]).toEqual([[30, 0], 1])
  engine.step(0.5)
  // The arm is 20 long and has turned by 45 degrees around its joint at 10.
  expect([positionOf(skeleton), widthsOf(skeleton)[0]]).toEqual([[24, -14], 2])
  expect(picturesOf(skeleton)[0]!.alpha).toBeCloseTo(0.75)
  engine.step(3)
  expect(positionOf(skeleton)).toEqual([10, -20])
  skeleton.clearTracks()
  expect([positionOf(skeleton), skeleton.animation]).toEqual([[30, 0], ''])
})

test('onComplete is called once at the end of each loop, until it is removed', () => {
  const skeleton = show()
  let ends = 0
  const play = (loop: boolean) => {
    skeleton.setAnimation('lift', loop)
    skeleton.track!.onComplete = () => ends++
  }
  const endsAfter = (seconds: number) => {
    ends = 0
    engine.step(seconds)
    return ends
  }
  play(true)
  expect([0.9, 0.2, 0.2, 2].map(endsAfter)).toEqual([0, 1, 0, 2])
  skeleton.paused = true
  expect(endsAfter(5)).toBe(0)
  skeleton.paused = false
  skeleton.track!.onComplete = null
  expect(endsAfter(5)).toBe(0)
  play(false)
  skeleton.timeScale = 2
  expect([0.4, 0.2, 5].map(endsAfter)).toEqual([0, 1, 0])
})

test('an animation started by onComplete begins at 0, however long the frame was', () => {
  const skeleton = show(<skeleton data="man" animation="lift" loop />)
  let ends = 0
  skeleton.track!.onComplete = () => {
    ends++
    skeleton.setAnimation('rest')
  }
  engine.step(5)
  expect([ends, skeleton.animation, skeleton.track!.time]).toEqual([1, 'rest', 0])
})

test('an unknown animation is refused and changes nothing', () => {
  const skeleton = show()
  expect(skeleton.setAnimation('rest')).toBe(true)
  expect(['fly', 'toString', ''].map(name => skeleton.setAnimation(name))).toEqual([false, false, false])
  expect([skeleton.animation, skeleton.durationOf('rest'), skeleton.durationOf('fly')]).toEqual([
    'rest',
    2,
    0,
  ])
  expect(skeleton.animations).toEqual(['lift', 'rest'])
})

test('a skin changes pictures and adds some', () => {
  const skeleton = show()
  const widths = ['', 'winter', 'unknown'].map(skin => {
    skeleton.skin = skin
    return widthsOf(skeleton).slice(0, 2)
  })
  const [bare, winter, unknown] = widths
  expect(winter).toEqual([3, 2])
  expect(bare![0]).toBe(1)
  expect(unknown).toEqual(bare)
})

test('skeletons that start together stay in step, and a late one can join them', () => {
  const [head, hair, late] = [show(), show(), show()]
  for (const one of [head, hair]) one.setAnimation('lift', true)
  engine.step(0.7)
  late.setAnimation('lift', true)
  late.track!.time = head.track!.time
  engine.step(0.6)
  expect([hair, late].map(positionOf)).toEqual([positionOf(head), positionOf(head)])
})

test('a skeleton whose data comes late starts the requested animation; a destroyed one stops', async () => {
  assets.clear()
  await assets.loadBundle('resources')
  const [skeleton, gone] = [show(<skeleton data="man" animation="lift" loop />), show()]
  expect([skeleton.animation, skeleton.track]).toEqual(['lift', null])
  gone.node.destroy()
  await new Promise(resolve => setImmediate(resolve))
  expect([skeleton.track?.name, gone.skeletonData]).toEqual(['lift', null])
  expect(skeleton.skeletonData).toBeInstanceOf(SkeletonData)

  let ends = 0
  skeleton.track!.onComplete = () => {
    ends++
    skeleton.node.destroy()
  }
  engine.step(3)
  engine.step(3)
  expect(ends).toBe(1)
})
