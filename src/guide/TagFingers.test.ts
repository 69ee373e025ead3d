import { beforeEach, expect, test, vi } from 'vitest'
import { engine } from '../engine/Engine'
import { build } from '../engine/jsx/build'
import { Node } from '../engine/Node'
import '../engine/widgets'
import { LoaderManager } from '../framework/assets/LoaderManager'
import { setHost } from '../host/Host'
import { HeadlessHost } from '../host/headless'
import { forgetInstances } from '../host/instances'
import { TagFingers } from './TagFingers'
import { FingerShowMode, UIFingerShow } from './UIFingerShow'
import fingerLayout from './UIFingerShow.layout'

let fingers: UIFingerShow[]
let parent: Node
const manager = () => TagFingers.Instance

beforeEach(() => {
  setHost(new HeadlessHost())
  engine.reset()
  forgetInstances()
  fingers = []
  vi.spyOn(LoaderManager.Instance, 'loadPrefab').mockImplementation((_path, done) => {
    const node = build(fingerLayout())
    fingers.push(node.getComponent(UIFingerShow)!)
    done(node)
  })
  parent = new Node()
  engine.root.addChild(parent)
})

test('each tag has one finger to show and hide, which is created again once its parent is destroyed', () => {
  manager().showFinger(parent, 'tasks', false)
  manager().showFinger(parent, 'tasks', false)
  expect(fingers).toHaveLength(1)
  const isShown = () => fingers[0]!.node.active
  expect(isShown()).toBe(false)
  manager().showFinger(parent, 'tasks')
  expect(isShown()).toBe(true)
  engine.step(0.5)
  expect(fingers[0]!.click2.children.map(hand => hand.active)).toEqual([false, true])
  manager().hideFinger('others')
  expect(isShown()).toBe(true)
  manager().hideFinger('tasks')
  expect(isShown()).toBe(false)

  parent.destroy()
  manager().showFinger(new Node(), 'tasks')
  expect(fingers).toHaveLength(2)
})

test('only one finger is visible at a time; one for an order that can be handed in comes first', () => {
  manager().showFinger(parent, 'one')
  manager().showFinger(parent, 'two')
  const seen = () => {
    engine.step(0.1)
    return fingers.map(({ node }) => node.opacity > 0)
  }
  expect(seen()).toEqual([true, false])
  fingers[1]!.shownodeData({ x: 0, y: 0 }, true, FingerShowMode.UpOrDown)
  expect(seen()).toEqual([false, true])
  manager().hideFinger('two')
  expect(seen()[0]).toBe(true)
})

test('a finger above its target points down each time it is shown', () => {
  manager().showFinger(parent, 'stars', true, true)
  const { node } = fingers[0]!
  const first = [node.angle, node.y]
  expect(first).toEqual([180, expect.any(Number)])
  fingers[0]!.setFingler('', false)
  fingers[0]!.setFingler('stars')
  expect([node.angle, node.y]).toEqual(first)
  manager().showFinger(parent, 'beside')
  expect([fingers[1]!.node.angle, fingers[1]!.node.y < node.y]).toEqual([0, true])
})
