import { beforeEach, expect, test, vi } from 'vitest'
import { Component, type ComponentType } from '../engine/Component'
import { engine } from '../engine/Engine'
import { touches } from '../engine/input/touches'
import { Node } from '../engine/Node'
import type { AnimBase } from './acts/anim/AnimBase'
import { DownnAnim } from './acts/anim/DownnAnim'
import { ScaleAnim } from './acts/anim/ScaleAnim'
import { NodeUtils } from './NodeUtils'
import { ConfigInterface } from './tables/ConfigInterface'

beforeEach(() => engine.reset())

function add(x: number, y: number, width = 100, height = 100, parent = engine.root): Node {
  const node = new Node()
  node.setPosition(x, y)
  node.setSize(width, height)
  parent.addChild(node)
  return node
}

test('corners turn with the node', () => {
  const node = add(10, 20, 40, 20)
  const corners = () =>
    NodeUtils.calculateBoundaryPoint(node)?.map(({ x, y }) => [Math.round(x) + 0, Math.round(y) + 0])
  expect(corners()).toEqual([
    [-10, 10],
    [-10, 30],
    [30, 30],
    [30, 10],
  ])
  node.angle = 90
  expect(corners()).toEqual([
    [20, 0],
    [0, 0],
    [0, 40],
    [20, 40],
  ])
  NodeUtils.calculateBoundaryPoint(node, true)
  expect(engine.root.children[1]).toMatchObject({ x: 10, y: 20, angle: 0 })
  node.angle = -10
  expect(corners()).toBeUndefined()
})

test('a point on the edge of a node is inside it, but nodes that only touch do not intersect', () => {
  const at = (x: number, y: number) => ({ x, y })
  const isIn = (x: number, y: number) =>
    NodeUtils.IsPointInMatrix(at(0, 0), at(10, 10), at(20, 0), at(10, -10), at(x, y))
  expect([isIn(10, 0), isIn(5, 5), isIn(0, 0), isIn(2, 5), isIn(21, 0)]).toEqual([
    true,
    true,
    true,
    false,
    false,
  ])

  const node = add(0, 0)
  node.scale = 2
  const other = add(150, 0)
  expect(NodeUtils.twoNodeIsIntersect(node, other)).toBe(false)
  other.x = 149
  expect(NodeUtils.twoNodeIsIntersect(node, other)).toBe(true)
  expect(NodeUtils.isPosOnNodeRect({ x: 100, y: -100 }, node)).toBe(true)
  expect(NodeUtils.isPosOnNodeRect({ x: 101, y: 0 }, node)).toBe(false)

  expect(NodeUtils.judgePosInCircular(at(0, -3), at(0, 0), 270, 300)).toBe(true)
  expect(NodeUtils.judgePosInCircular(at(0, -3), at(0, 0), 0, 269)).toBe(false)
})

test('positions and scales take all parent nodes into account', () => {
  const outer = add(100, 0)
  outer.scale = 2
  const inner = add(10, 5, 10, 10, outer)
  inner.scaleX = -0.5
  const other = add(20, 5)
  expect(NodeUtils.getNodeRealScale(inner)).toEqual({ scaleX: -1, scaleY: 2 })
  expect(NodeUtils.getRelativePosition(inner, other)).toEqual({ x: 100, y: 5 })
  expect(ConfigInterface.convertNodeToWorld(inner, other, { x: 10, y: 0 })).toEqual({ x: 90, y: 5 })
})

test('a component is found by its class or by its type name', () => {
  class Clouds extends Component {
    static typeName = 'MapCloudCtrl'
  }
  const node = add(0, 0)
  const clouds = node.addComponent(Clouds)
  expect(ConfigInterface.getComp(node, Clouds)).toBe(clouds)
  expect(ConfigInterface.getComp(node, 'MapCloudCtrl')).toBe(clouds)
  expect(ConfigInterface.getComp(node, 'Other')).toBeNull()
})

test('a tap on a black background does not reach its parent', async () => {
  const onTouch = vi.fn()
  const parent = add(50, 50)
  parent.on('touchend', onTouch)
  const node = await NodeUtils.getBlackBg(parent, 0xffffff, 80, 60)
  expect([node.name, node.width, node.height, node.parent]).toEqual(['modelbg', 80, 60, parent])
  touches.start(1, 50, 50)
  touches.end(1, 50, 50)
  expect(onTouch).not.toHaveBeenCalled()
})

test.each<[string, ComponentType<AnimBase>]>([
  ['ScaleAnim', ScaleAnim],
  ['DownnAnim', DownnAnim],
])('%s leaves the node as it was, and calls back once at its end', (_name, type) => {
  const node = add(10, 20)
  node.scaleX = -1
  const done = vi.fn()
  node.addComponent(type).animFinishCb = done
  engine.step(0.016)
  expect(node.scaleX === -1 && node.y === 20).toBe(false)
  expect(done).not.toHaveBeenCalled()
  for (let frame = 0; frame < 100; frame++) engine.step(0.016)
  expect(done).toHaveBeenCalledOnce()
  expect(node).toSatisfy(
    (one: Node) => one.scaleX === -1 && one.scaleY === 1 && one.y === 20 && one.opacity === 255,
  )
})
