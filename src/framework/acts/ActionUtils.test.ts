import { beforeEach, expect, test, vi } from 'vitest'
import { Component } from '../../engine/Component'
import { engine } from '../../engine/Engine'
import { touches } from '../../engine/input/touches'
import { Node } from '../../engine/Node'
import { tween } from '../../engine/Tween'
import { Label } from '../../engine/widgets/Label'
import { RichText } from '../../engine/widgets/RichText'
import { log } from '../log'
import { ActionUtils } from './ActionUtils'

let node: Node

beforeEach(() => {
  engine.reset()
  node = add()
})

function add(parent = engine.root): Node {
  const added = new Node()
  parent.addChild(added)
  return added
}

/** Steps a little longer than 0.01 s, so that rounding never leaves a tween just short of its end. */
function run(seconds: number): void {
  for (let frames = Math.round(seconds * 100); frames > 0; frames--) engine.step(0.01 + 1e-9)
}

const poseOf = ({ x, y, angle, scaleX, scaleY }: Node) =>
  [x, y, angle, scaleX, scaleY].map(value => Math.round(value * 100) / 100)

test.each([
  // After so many seconds the node has this x, y, angle and scales, and again after each period.
  ['showMoveY', () => ActionUtils.showMoveY(node, true), 1, [0, 10, 0, 1, 1], 3],
  ['setRepeatForever', () => ActionUtils.setRepeatForever(node), 0.3, [0, 0, 0, 1.1, 1.1], 0.6],
  ['breathingAction', () => ActionUtils.breathingAction(node), 0.6, [0, 0, 0, 1.1, 1.1], 1.6],
  ['redPointAction', () => ActionUtils.redPointAction(node), 1.9, [0, 0, -20, 1, 1], 2.7],
  ['smallRedAnim', () => ActionUtils.smallRedAnim(node), 1.6, [0, 0, 10, 1, 1], 2.7],
])('%s repeats the same movement in each period', (_name, start, seconds, pose, period) => {
  start()
  run(seconds)
  expect(poseOf(node)).toEqual(pose)
  run(period)
  expect(poseOf(node)).toEqual(pose)
})

test('a badge hops twice and lands where it stood', () => {
  node.scale = 0.5
  ActionUtils.redAnim(node)
  const heights = [0.1, 0.3, 0.3, 0.4, 0.3].map(seconds => {
    run(seconds)
    return poseOf(node)
  })
  expect(heights).toEqual([
    [0, 0, 0, 0.6, 0.4],
    [0, 10, 0, 0.4, 0.6],
    [0, 0, 0, 0.55, 0.45],
    [0, 5, 0, 0.45, 0.55],
    [0, 0, 0, 0.5, 0.5],
  ])
  run(2.9 * 3)
  expect(poseOf(node)).toEqual([0, 0, 0, 0.5, 0.5])
})

test('endless movements leave hidden nodes alone, keep mirrored ones mirrored, and end on demand', () => {
  const hidden = add()
  hidden.active = false
  ActionUtils.breathingAction(hidden)
  hidden.active = true
  node.scaleX = -1
  ActionUtils.breathingAction(node)
  run(0.2)
  expect(poseOf(hidden)).toEqual([0, 0, 0, 1, 1])
  expect(poseOf(node)).toEqual([0, 0, 0, -1.1, 1.1])

  ActionUtils.showMoveY(node, true)
  ActionUtils.showMoveY(node, false)
  node.active = true
  run(1)
  expect(node.y).toBe(0)

  ActionUtils.rotationAction(node)
  run(1)
  ActionUtils.rotationAction(node)
  run(1)
  expect(node.angle).toBeCloseTo(240)
})

test('texts are typed letter by letter with their colours, and call back when they are complete', () => {
  const typed: string[] = []
  const done = () => typed.push('done')
  const label = node.addComponent(Label)
  label.text = 'before'
  ActionUtils.labelTypingAnim(label, '', 0.1, done)
  expect([label.text, ...typed]).toEqual(['before', 'done'])

  ActionUtils.labelTypingAnim(label, '小岛🏝', 0.1, done)
  const shown = [label.text]
  for (let i = 0; i < 2; i++) {
    run(0.1)
    shown.push(label.text)
  }
  expect(shown).toEqual(['小', '小岛', '小岛🏝'])
  expect(typed).toHaveLength(1)
  run(0.1)
  expect(typed).toHaveLength(2)

  const rich = add().addComponent(RichText)
  ActionUtils.richTextTypingAnim(rich, '有<color=#ff8800>12</c>天', 0.1, done)
  run(0.1)
  expect(rich.text).toBe('有<color=#ff8800>1</color>')
  run(0.2)
  expect(rich.text).toBe('有<color=#ff8800>12</color>天')
  run(0.1)
  expect(typed).toHaveLength(3)
})

test('letters are stamped in centred lines', () => {
  const done = vi.fn()
  ActionUtils.typingScaleAnim(node, 1234567, 3, 60, done)
  run(1.31)
  expect(node.children.map(({ x, y }) => [x, y])).toEqual([
    [-60, 70],
    [0, 70],
    [60, 70],
    [-60, 0],
    [0, 0],
    [60, 0],
    [0, -70],
  ])
  expect(node.children[0]!.scale).toBe(1)
  expect(node.children[6]!.scale).toBeGreaterThan(1.4)
  expect(done).not.toHaveBeenCalled()
  run(0.2)
  expect(done).toHaveBeenCalledOnce()
})

test('a node can be dragged within its bounds, and a touch that hardly moves is a click', () => {
  const owner = node.addComponent(Component)
  const onClick = vi.fn()
  const bounds = add()
  bounds.setSize(200, 200)
  node.setSize(100, 100)
  ActionUtils.setDragEvent(node, bounds, onClick, owner)
  touches.start(1, 0, 0)
  touches.move(1, 20, 30)
  touches.move(1, 60, 40)
  expect([node.x, node.y]).toEqual([20, 40])
  touches.end(1, 60, 40)
  expect(onClick).not.toHaveBeenCalled()
  touches.start(1, 20, 40)
  touches.end(1, 23, 40)
  expect(onClick.mock.contexts).toEqual([owner])
  ActionUtils.cancelDragEvent(node)
  touches.start(1, 20, 40)
  touches.move(1, 0, 0)
  expect([node.x, node.y]).toEqual([20, 40])
})

test('steps play one after another, each on its own node', () => {
  const nodes = [node, add(), add()]
  for (const one of nodes) one.active = false
  const shown = () => nodes.map(one => one.active)
  ActionUtils.runSeqAction(nodes, [one => tween(one).to(1, { x: 100 }), 0.5, null])
  run(0.5)
  expect(shown()).toEqual([true, false, false])
  expect(node.x).toBeCloseTo(50)
  run(0.6)
  expect(shown()).toEqual([true, true, false])
  run(0.5)
  expect(shown()).toEqual([true, false, false])

  // Without a list of nodes, only the steps that have a node of their own are played.
  const warn = vi.spyOn(log, 'warn').mockImplementation(() => {})
  ActionUtils.runSeqAction(null, [2, tween(nodes[1]!).to(0.1, { x: 5 })])
  run(0.1)
  expect(warn).toHaveBeenCalledExactlyOnceWith('tween没有执行对象')
  expect(nodes[1]).toMatchObject({ x: 5, active: true })
  warn.mockRestore()
})
