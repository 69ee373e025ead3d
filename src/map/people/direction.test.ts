import { expect, test } from 'vitest'
import {
  Direction,
  directionTo,
  isFromFront,
  isMirrored,
  RotationDirection,
  turned,
  turnedToUs,
} from './direction'

const { None, LeftUp, LeftDown, RightUp, RightDown } = Direction

test('people look where they go, and turn by quarters', () => {
  const from = { x: 0, y: 0 }
  const ways: [x: number, y: number, direction: Direction][] = [
    [0, 0, LeftUp],
    [5, 0, RightUp],
    [5, -1, RightDown],
    [-5, -1, LeftDown],
  ]
  for (const [x, y, direction] of ways) expect(directionTo(from, { x, y }), `${x} ${y}`).toBe(direction)
  expect([LeftUp, LeftDown, RightUp, RightDown].filter(isMirrored)).toEqual([LeftUp, RightDown])
  expect([LeftUp, LeftDown, RightUp, RightDown].filter(isFromFront)).toEqual([LeftDown, RightDown])
  expect([LeftUp, RightUp, RightDown].map(turnedToUs)).toEqual([LeftDown, RightDown, RightDown])

  const { Clockwise, AntiClockwise } = RotationDirection
  expect(turned(RightUp, Clockwise)).toBe(LeftUp)
  expect(turned(LeftUp, AntiClockwise)).toBe(RightUp)
  expect(turned(None, Clockwise)).toBe(LeftDown)
})
