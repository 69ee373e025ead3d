import { Rectangle, Texture, TextureSource } from 'pixi.js'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { assets } from '../assets/assets'
import { isFullyLoaded } from '../assets/loading'
import type { BundleManifest } from '../assets/manifest'
import { Sheet } from '../assets/Sheet'
import { plainFrame, SpriteFrame } from '../assets/types'
import { clone } from '../clone'
import { engine } from '../Engine'
import { build } from '../jsx/build'
import type { Node } from '../Node'
import { fillShape } from './fillShape'
import { PictureMark } from './PictureMark'
import { Sprite } from './Sprite'

const entry = { sheet: 0, x: 0, y: 0, w: 100, h: 50 }
const manifest: BundleManifest = {
  name: 'resources',
  sheets: [{ file: 'ui.webp', width: 100, height: 50, scale: 1 }],
  frames: { wide: { ...entry, width: 100, height: 50 }, tall: { ...entry, width: 50, height: 100 } },
  json: {},
  clips: {},
  skeletons: {},
  ids: {},
}
let deliver: () => void

beforeEach(async () => {
  engine.reset()
  assets.clear()
  const sheet = new Sheet({ width: 100, height: 50 })
  sheet.isReady = false
  const arrival = new Promise<void>(resolve => {
    deliver = () => {
      sheet.isReady = true
      resolve()
    }
  })
  sheet.load = () => arrival
  assets.setFiles({
    json: async () => manifest,
    data: async () => new ArrayBuffer(0),
    sheet: () => sheet,
  })
  await assets.loadBundle('resources')
})

afterEach(() => {
  engine.title = null
})

const settle = () => new Promise(resolve => setImmediate(resolve))
const sizeOf = (node: Node) => [node.width, node.height]

test('a late picture goes only to a sprite that still wants it', async () => {
  const [kept, changed, gone] = ['kept', 'changed', 'gone'].map(name => {
    const node = build(<sprite name={name} frame="wide" />)
    engine.root.addChild(node)
    return node.getComponent(Sprite)!
  }) as [Sprite, Sprite, Sprite]
  changed.frame = null
  gone.node.destroy()
  deliver()
  await settle()
  expect([kept, changed, gone].map(one => one.spriteFrame?.name)).toEqual(['wide', undefined, undefined])
  // From now on the picture is there at once.
  changed.frame = 'wide'
  expect(changed.spriteFrame?.name).toBe('wide')
})

test('a picture that loads slowly has a placeholder, and its node already has the final size', async () => {
  const node = build(<sprite frame="wide" width={50} />)
  engine.root.addChild(node)
  const isMarked = () => node.view.children.map(view => view instanceof PictureMark)
  expect([sizeOf(node), isMarked()]).toEqual([[50, 25], []])
  engine.step(0.5)
  expect(isMarked()).toEqual([true])
  deliver()
  await settle()
  expect([sizeOf(node), isMarked()]).toEqual([[50, 25], [false]])
})

test('below the title screen only visible pictures load; hidden ones load when they are shown', async () => {
  engine.title = { isBelow: false, fill() {}, write() {}, leave() {} }
  const box = build(
    <node>
      <sprite name="hidden" active={false} frame="wide" />
    </node>,
  )
  engine.root.addChild(box)
  const hidden = box.child('hidden')!
  const { load } = assets.picture('wide')!.texture.source as Sheet
  const asked = vi.fn(load)
  Object.assign(assets.picture('wide')!.texture.source, { load: asked })
  await settle()
  expect(asked).not.toHaveBeenCalled()
  hidden.active = true
  expect(isFullyLoaded(engine.root)).toBe(false)
  await settle()
  expect(asked).toHaveBeenCalled()
  deliver()
  await settle()
  expect(hidden.getComponent(Sprite)!.spriteFrame?.name).toBe('wide')
  expect(isFullyLoaded(engine.root)).toBe(true)
})

test('a picture has its size before it loads, and counts as loaded only while its pixels exist', async () => {
  const picture = assets.picture('wide')!
  const { node } = build(<sprite />).getComponent(Sprite)!
  node.getComponent(Sprite)!.frame = picture
  expect([sizeOf(node), assets.loaded('wide', SpriteFrame), assets.picture('none')]).toEqual([
    [100, 50],
    null,
    null,
  ])
  deliver()
  await assets.loadPicture('wide')
  expect(assets.loaded('wide', SpriteFrame)).toBe(picture)
  ;(picture.texture.source as Sheet).isReady = false
  expect(assets.loaded('wide', SpriteFrame)).toBeNull()
})

test('a sprite takes the size of its picture where the game sets none', async () => {
  const nodes = [
    <sprite frame="wide" />,
    <sprite frame="wide" width={50} />,
    <sprite frame="wide" width={30} height={30} />,
    <sprite frame="wide" fit={80} />,
    <sprite frame="wide" fit={[400, 10]} />,
  ].map(one => build(one))
  deliver()
  await settle()
  expect(nodes.map(sizeOf)).toEqual([
    [100, 50],
    [50, 25],
    [30, 30],
    [80, 40],
    [20, 10],
  ])
  const copies = nodes.map(clone)
  for (const copy of copies) copy.getComponent(Sprite)!.frame = 'tall'
  await settle()
  expect(copies.map(sizeOf)).toEqual([
    [50, 100],
    [50, 100],
    [30, 30],
    [40, 80],
    [5, 10],
  ])
})

test('a picture with a border keeps its edges and its shadow while it stretches', () => {
  const source = new TextureSource({ width: 60, height: 70 })
  const texture = new Texture({ source, trim: new Rectangle(-10, 0, 60, 70) })
  const frame = new SpriteFrame('panel', texture, 40, 60, [30, 20, 30, 30])
  const node = build(<sprite frame={frame} width={200} height={100} />)
  const view = node.view.children[0]!
  expect([view.x, view.width, view.height, view.scale.x]).toEqual([-110, 220, 110, 1])
  node.height = 20
  expect([view.x, view.scale.x]).toEqual([-105, 0.5])
})

test.each([
  ['horizontal', 0, 0.25, [0, 0, 0.25, 0, 0.25, 1, 0, 1]],
  ['horizontal', 1, -0.25, [0.75, 0, 1, 0, 1, 1, 0.75, 1]],
  ['vertical', 0, 0.25, [0, 0.75, 1, 0.75, 1, 1, 0, 1]],
  ['radial', 0, 0.25, [0.5, 0.5, 0.5, 0, 1, 0, 1, 0.5]],
  ['radial', 0.25, -0.25, [0.5, 0.5, 0.5, 0, 1, 0, 1, 0.5]],
  ['radial', 0, 1, [0.5, 0.5, 0.5, 0, 1, 0, 1, 1, 0, 1, 0, 0, 0.5, 0]],
] as const)('a %s fill from %d over %d has the corners %j', (fill, start, range, shape) => {
  expect(fillShape(fill, start, range).map(value => Math.round(value * 1000) / 1000)).toEqual(shape)
})

test('a disabled sprite hides its picture, but not its child nodes', () => {
  const node = build(
    <sprite frame={plainFrame} width={10} height={10}>
      <node />
    </sprite>,
  )
  const sprite = node.getComponent(Sprite)!
  const shown = () => node.view.children.map(view => view.renderable)
  sprite.enabled = false
  sprite.grey = true
  expect(shown()).toEqual([false, true])
  engine.root.addChild(node)
  sprite.enabled = true
  expect([shown(), node.children[0]!.isLive]).toEqual([[true, true], true])
})
