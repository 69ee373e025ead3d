import { beforeEach, expect, test } from 'vitest'
import { engine } from '../Engine'
import { build } from '../jsx/build'
import type { Node } from '../Node'
import { screen } from '../screen'
import { Edges } from './Edges'
import { Layout } from './Layout'

const box = (width: number, height = width) => <node width={width} height={height} />
const placesOf = (node: Node) => node.children.map(child => [child.x, child.y])

beforeEach(() => engine.reset())

test('a row fits its width to its visible children, in the next frame or when arrange is called', () => {
  const row = build(
    <layout spacing={10} padding={5} height={50}>
      {[box(20), box(40)]}
    </layout>,
  )
  engine.root.addChild(row)
  engine.step(0.016)
  expect([row.width, ...placesOf(row)]).toEqual([80, [-25, 0], [15, 0]])
  row.children[0]!.active = false
  engine.step(0.016)
  expect([row.width, row.children[1]!.x]).toEqual([50, 0])
  row.addChild(build(box(10)))
  row.getComponent(Layout)!.arrange()
  expect(row.width).toBe(70)
})

test('a grid has equal cells, and a column of fixed height centres its children', () => {
  const column = build(
    <layout type="column" resizes={false} width={100} height={200} anchorY={1}>
      {box(20)}
      <layout type="grid" columns={2} spacing={10}>
        {[box(20), box(40), box(20)]}
      </layout>
    </layout>,
  )
  const grid = column.children[1]!
  engine.root.addChild(column)
  engine.step(0.016)
  expect([grid.width, grid.height, ...placesOf(grid)]).toEqual([90, 90, [-25, 25], [25, 25], [-25, -25]])
  expect([column.height, ...placesOf(column)]).toEqual([200, [0, -55], [0, -110]])
})

test('edges keep a node aligned when its parent or the screen is resized, unless switched off', () => {
  const parent = build(
    <node width={100} height={100}>
      <edges left={10} right={20} top={5} height={20} />
      <edges to="screen" right={0} top={0} width={40} height={40} />
    </node>,
  )
  const [bar, corner] = parent.children as [Node, Node]
  engine.root.addChild(parent)
  expect([bar.x, bar.y, bar.width]).toEqual([-5, 35, 70])
  expect([corner.x, corner.y]).toEqual([screen.width - 20, screen.height - 20])
  parent.width = 200
  engine.step(0.016)
  expect([bar.x, bar.width]).toEqual([-5, 170])
  const height = screen.height
  screen.fit(750, 1500)
  expect(corner.y).toBe(1480)
  corner.getComponent(Edges)!.enabled = false
  corner.y = 7
  screen.fit(750, height)
  expect(corner.y).toBe(7)
})
