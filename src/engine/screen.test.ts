import { expect, test } from 'vitest'
import { screen } from './screen'

test.each([
  ['an old phone', 375, 667, 1500, 333.5, 667],
  ['a phone', 375, 812, 1624, 375, 812],
  ['a very long phone', 360, 900, 1700, 360, 816],
  ['a phone on its side', 812, 375, 1500, 187.5, 375],
  ['a tablet', 820, 1180, 1500, 590, 1180],
  ['a desktop', 1920, 1080, 1500, 540, 1080],
])('%s shows the whole area, upright and in the middle', (_device, width, height, units, wide, high) => {
  screen.fit(width, height, 2)
  expect(screen.height).toBe(units)
  expect([screen.pixelWidth, screen.pixelHeight]).toEqual([wide * 2, high * 2])
  expect([screen.left, screen.top]).toEqual([(width - wide) / 2, (height - high) / 2])
  // The corners of the area lie where the page's points say.
  expect(screen.toWorld(screen.left, screen.top + high)).toEqual({ x: 0, y: 0 })
  expect(screen.toWorld(width / 2, height / 2)).toEqual({ x: 375, y: units / 2 })
})
