import { beforeEach, expect, test, vi } from 'vitest'
import { assets } from '../../engine/assets/assets'
import { Sheet } from '../../engine/assets/Sheet'
import { engine } from '../../engine/Engine'
import { touches } from '../../engine/input/touches'
import { Node } from '../../engine/Node'
import { Sprite } from '../../engine/widgets/Sprite'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { setHost } from '../../host/Host'
import { HeadlessHost } from '../../host/headless'
import { MapManager } from '../../world/MapManager'
import { Firework } from './Firework'
import { MapAnimation } from './MapAnimation'
import { MapCarCtrl } from './MapCarCtrl'
import { Water_spread } from './Water_spread'

// What layouts and map files can bring to life. Some of it isn't in use at present.

const still = { bones: {}, slots: {}, pictures: {}, animations: { flap: { seconds: 1 } } }
const atlas = { sheets: [], frames: {}, json: {}, clips: {} }

beforeEach(() => {
  engine.reset()
  assets.clear()
  setHost(new HeadlessHost())
  MapManager.Instance.init(null)
})

function place(name: string, x = 375, y = 800): Node {
  const node = new Node(name)
  node.setSize(100, 100)
  node.setPosition(x, y)
  return node
}

test('a map animation plays once it has loaded, and is active only while in view', async () => {
  assets.setFiles({
    json: async file =>
      file === 'gull.json'
        ? still
        : { ...atlas, name: 'atlas', skeletons: { gull: 'gull.json' }, ids: { '12345678-9': 'gull' } },
    data: async () => new ArrayBuffer(0),
    sheet: () => new Sheet({ width: 10, height: 10 }),
  })
  await assets.loadBundle('atlas')
  const gull = place('gull').addComponent(MapAnimation)
  gull.aniUuid = '12345678??-9'
  gull.preLoadAni({ x: 9000, y: 0 })
  expect(gull.m_ani).toBeUndefined()
  engine.root.addChild(gull.node)
  await vi.waitFor(() => expect([gull.m_ani.animation, gull.m_ani.loop]).toEqual(['flap', true]))
  const isThere = [5000, 375].map(x => {
    gull.node.x = x
    EventMonitor.Instance.Dispach(GameEvent.ViewChangePos)
    return gull.node.active
  })
  expect(isThere).toEqual([false, true])
})

test('ripples run from the last tap, one after another, until they are stopped', () => {
  const bg = place('bg', 200, 300)
  const water = place('water', 0, 0).addComponent(Water_spread)
  water.bg = bg
  water.node.addChild(bg)
  engine.root.addChild(water.node)
  const { uniforms } = water.material
  const offsets = Array.from({ length: 5 }, () => {
    engine.step(0.08)
    return Number(uniforms.wave_offset.toFixed(2))
  })
  expect(offsets).toEqual([0.08, 0.16, 0.24, 0.08, 0.16])
  touches.start(1, 175, 275)
  touches.end(1, 175, 275)
  expect([...uniforms.center, water.waveOffset]).toEqual([0.25, 0.75, 0])
  water.stopWave()
  engine.step(0.08)
  expect(water.waveOffset).toBe(0)
  water.startWave(1, 0.2, 0.5)
  engine.step(0.5)
  expect(uniforms).toMatchObject({ wave_offset: 0.5, waveLow: 0.2, wave_radius: 0.5 })
})

test('the first of the fireworks comes within five seconds', () => {
  const firework = place('firework').addComponent(Firework)
  for (const part of ['fashe', 'yanhua'] as const) {
    firework[part] = new Node(part)
    firework[part].addComponent(Sprite)
    firework.node.addChild(firework[part])
  }
  const rises = vi.spyOn(firework, 'doBoom')
  engine.root.addChild(firework.node)
  for (let second = 0; second < 5; second++) engine.step(1)
  expect(rises).toHaveBeenCalledOnce()
})

test('a car shows its front as it comes and its back as it goes, rests at the second corner, and leaves at the end', () => {
  const road = place('car', 0, 0).addComponent(MapCarCtrl)
  const [front, back] = ['0', '1'].map(name => {
    const view = new Node(name)
    view.addChild(new Node(`s_${name}`))
    return view
  }) as [Node, Node]
  const seen = [
    [1, -1],
    [-1, -1],
    [-1, 1],
    [1, 1],
    [0, 1],
  ].map(([x, y]) => {
    const view = road.setCarDir({ x: 0, y: 0 }, { x: x!, y: y! }, front, back)
    return view.name + (view.children[0]!.scaleX < 0 ? ' mirrored' : '')
  })
  expect(seen).toEqual(['0 mirrored', '0', '1 mirrored', '1', '1'])

  const way = [0, 400, 800].map(x => ({ x, y: 0 }))
  road.setPath(way)
  engine.root.addChild(road.node)
  road.carBegin({ front, back })
  const cars = [1, 0.5, 0.5, 1, 1].map(seconds => {
    engine.step(seconds)
    return road.node.children.find(({ active }) => active)?.x
  })
  expect(cars).toEqual([400, 600, 800, 800, undefined])
})
