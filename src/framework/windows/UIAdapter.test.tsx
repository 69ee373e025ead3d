import { afterEach, expect, test } from 'vitest'
import { engine } from '../../engine/Engine'
import { build } from '../../engine/jsx/build'
import type { Point } from '../../engine/Node'
import { screen } from '../../engine/screen'
import { HorizontalType, UIAdapter, VerticalType } from './UIAdapter'

afterEach(() => screen.fit(750, 1624))

const vertical = { vertical: true, verticalDistance: 20, verticalRatio: 0.5 }
const horizontal = { horizontal: true, horizontalDistance: 20, horizontalRatio: 0.5 }

test.each<[Partial<UIAdapter>, Point]>([
  [{}, { x: 7, y: 7 }],
  [vertical, { x: 7, y: 1409 }],
  [
    { ...vertical, verticalBase: 1724 },
    { x: 7, y: 1604 },
  ],
  [
    { ...vertical, verticalType: VerticalType.CenterTop },
    { x: 7, y: 1027 },
  ],
  [
    { ...vertical, verticalType: VerticalType.CenterBottom },
    { x: 7, y: 597 },
  ],
  [
    { ...vertical, verticalType: VerticalType.Bottom },
    { x: 7, y: 215 },
  ],
  [horizontal, { x: 70, y: 7 }],
  [
    { ...horizontal, horizontalBase: 650 },
    { x: 120, y: 7 },
  ],
  [
    { ...horizontal, horizontalType: HorizontalType.CenterLeft },
    { x: 205, y: 7 },
  ],
  [
    { ...horizontal, horizontalType: HorizontalType.CenterRight },
    { x: 445, y: 7 },
  ],
  [
    { ...horizontal, horizontalType: HorizontalType.Right },
    { x: 580, y: 7 },
  ],
])('a node with the settings %o is placed at %o on the screen', (settings, place) => {
  screen.fit(750, 1624)
  // The parent lies elsewhere, and the node's anchor a quarter from its left edge.
  const parent = build(
    <node x={100} y={-50}>
      <node x={-93} y={57} width={200} height={100} anchorX={0.25} component={UIAdapter} with={settings} />
    </node>,
  )
  engine.root.addChild(parent)
  engine.step(0)
  const { x, y } = parent.children[0]!
  expect(parent.children[0]!.toWorld()).toEqual(place)
  // The phone is turned, and turned back.
  for (const [width, height] of [
    [1624, 750],
    [750, 1624],
  ] as const) {
    screen.fit(width, height)
    engine.step(0)
  }
  expect(parent.children[0]).toMatchObject({ x, y })
  parent.destroy()
})
