import { beforeEach, expect, test } from 'vitest'
import { engine } from '../Engine'
import { touches } from '../input/touches'
import { build } from '../jsx/build'
import type { Element } from '../jsx/runtime'
import type { Node } from '../Node'
import './Layout'
import { Button } from './Button'
import { ScrollView } from './ScrollView'
import { Toggle, ToggleGroup } from './Toggle'
import { TouchBlocker } from './TouchBlocker'

const clicks: string[] = []
const onClick = (button: Button) => clicks.push(button.node.name)

function show(element: Element): Node {
  const node = build(element)
  engine.root.addChild(node)
  engine.step(0.016)
  return node
}

function tap(x: number, y: number): void {
  touches.start(1, x, y)
  touches.end(1, x, y)
}

/** Moves a finger in steps, one a frame, and lifts it. */
function drag(x: number, y: number, byX: number, byY: number, steps = 10): void {
  touches.start(1, x, y)
  for (let i = 1; i <= steps; i++) {
    touches.move(1, x + (byX * i) / steps, y + (byY * i) / steps)
    engine.step(0.016)
  }
  touches.end(1, x + byX, y + byY)
}

beforeEach(() => {
  engine.reset()
  clicks.length = 0
})

test('a button shrinks at once when touched, and clicks when the finger is lifted on it', () => {
  const node = show(
    <tap name="big" width={300} height={200} onClick={onClick}>
      <tap name="small" width={20} height={20} onClick={onClick} />
    </tap>,
  )
  touches.start(1, 140, 0)
  expect([node.zoom, node.scale]).toEqual([0.94, 1])
  touches.end(1, 500, 0)
  for (let i = 0; i < 30; i++) engine.step(0.016)
  expect([node.zoom, clicks]).toEqual([1, []])

  // A small one has a large target, and keeps the tap from the one below it.
  tap(38, -38)
  tap(45, 0)
  expect(clicks.splice(0)).toEqual(['small', 'big'])

  const button = node.getComponent(Button)!
  button.guard = 1
  tap(100, 0)
  tap(100, 0)
  engine.step(1)
  tap(100, 0)
  button.interactable = false
  engine.step(1)
  tap(100, 0)
  expect(clicks).toEqual(['big', 'big'])
})

test('exactly one toggle of a group is on', () => {
  const node = show(
    <toggles>
      <toggle x={100} width={80} height={80} isChecked>
        <node name="checked" />
      </toggle>
      <toggle x={200} width={80} height={80}>
        <node name="checked" />
      </toggle>
    </toggles>,
  )
  const group = node.getComponent(ToggleGroup)!
  const marks = () => node.children.map(child => child.children[0]!.active)
  expect(marks()).toEqual([true, false])
  tap(200, 0)
  tap(200, 0)
  expect(marks()).toEqual([false, true])
  expect(group.chosen).toBe(node.children[1]!.getComponent(Toggle))
})

function list(): ScrollView {
  const node = show(
    <scroll x={100} y={100} width={200} height={200}>
      <layout type="column" width={200}>
        {Array.from({ length: 10 }, (_, i) => (
          <tap name={`row ${i}`} width={200} height={100} onClick={onClick} />
        ))}
      </layout>
    </scroll>,
  )
  return node.getComponent(ScrollView)!
}

test('a drag moves the list and takes the touch from the button below it; a tap does not', () => {
  const scroll = list()
  const events: string[] = []
  for (const name of ['scroll-began', 'scroll-ended'] as const) scroll.on(name, () => events.push(name))
  expect(scroll.offset).toEqual({ x: 0, y: 0 })
  tap(100, 150)
  touches.start(1, 100, 50)
  touches.move(1, 100, 58)
  touches.end(1, 100, 58)
  expect(clicks.splice(0)).toEqual(['row 0', 'row 1'])

  drag(100, 50, 0, 100)
  const thrownFrom = scroll.offset.y
  expect(thrownFrom).toBeGreaterThan(80)
  // A touch that halts a moving list is no tap.
  engine.step(0.016)
  tap(100, 100)
  expect(clicks).toEqual([])
  drag(100, 50, 0, 100)
  for (let i = 0; i < 300; i++) engine.step(0.016)
  expect(scroll.offset.y).toBeGreaterThan(thrownFrom + 150)
  expect(events.at(-1)).toBe('scroll-ended')
  // Nothing outside its window can be touched.
  tap(100, 250)
  expect(clicks).toEqual([])
})

test('a list can be pulled beyond its ends and springs back, and scrolls to a given place', () => {
  const scroll = list()
  drag(100, 150, 0, -140)
  expect(scroll.offset.y).toBeLessThan(-20)
  for (let i = 0; i < 100; i++) engine.step(0.016)
  expect(scroll.offset.y).toBe(0)

  scroll.scrollTo({ y: 400 }, 1)
  engine.step(0.5)
  expect(scroll.offset.y).toBeCloseTo(200)
  engine.step(0.5)
  expect(scroll.offset.y).toBeCloseTo(400)
  scroll.scrollToAnchor({ y: 0 })
  expect(scroll.offset.y).toBe(800)
  scroll.scrollTo({ y: 5000 })
  expect(scroll.offset.y).toBe(800)
  // What is left of a list that has become shorter stays in sight.
  for (const row of scroll.content.children.slice(4)) row.active = false
  engine.step(0.016)
  expect(scroll.offset.y).toBe(200)
  ScrollView.wheelAt(100, 100, 0, -50)
  expect(scroll.offset.y).toBe(150)
})

test('a map scrolls in both directions, even when mirrored, and stays within its bounds when zoomed', () => {
  const scroll = show(
    <node x={100} y={100} scaleX={-2}>
      <scroll width={100} height={200} horizontal>
        <node width={400} height={600} />
      </scroll>
    </node>,
  ).children[0]!.getComponent(ScrollView)!
  expect([scroll.offset, scroll.maxOffset]).toEqual([
    { x: 150, y: 200 },
    { x: 300, y: 400 },
  ])
  drag(100, 100, 40, 30)
  scroll.stop()
  expect([scroll.offset.x, scroll.offset.y]).toEqual([166, 224])

  scroll.scrollTo({ x: 300, y: 400 })
  scroll.content.scale = 0.5
  engine.step(0.016)
  expect([scroll.offset, scroll.maxOffset]).toEqual([
    { x: 100, y: 100 },
    { x: 100, y: 100 },
  ])
  const turns: number[] = []
  scroll.onWheel = delta => turns.push(delta)
  ScrollView.wheelAt(100, 100, 0, -50)
  expect([turns, scroll.offset.y]).toEqual([[-50], 100])
})

test('touches that begin in the hole of a blocker pass through, even when they move out of it', () => {
  const below = show(<node x={100} y={100} width={100} height={100} />)
  const heard: string[] = []
  for (const type of ['touchstart', 'touchmove', 'touchend'] as const) below.on(type, () => heard.push(type))
  const blocker = show(<blocker x={50} y={50} />).getComponent(TouchBlocker)!
  tap(100, 100)
  expect(heard).toEqual([])
  blocker.hole = { x: 40, y: 40, width: 20, height: 20 }
  touches.start(1, 100, 100)
  touches.move(1, 140, 140)
  touches.end(1, 140, 140)
  expect(heard.splice(0)).toEqual(['touchstart', 'touchmove', 'touchend'])
  tap(140, 140)
  expect(heard).toEqual([])
})
