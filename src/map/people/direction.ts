import type { Point } from '../../engine/Node'

/** Where somebody looks. Those who look up are seen from behind. */
export enum Direction {
  None = 0,
  LeftUp = 1,
  LeftDown = 2,
  RightUp = 3,
  RightDown = 4,
}

export enum RotationDirection {
  Clockwise = 0,
  AntiClockwise = 1,
}

export function directionTo(from: Point, to: Point): Direction {
  const isUp = from.y <= to.y
  if (from.x < to.x) return isUp ? Direction.RightUp : Direction.RightDown
  return isUp ? Direction.LeftUp : Direction.LeftDown
}

/** Front views are drawn looking left, back views looking right. The other two are mirrored. */
export const isMirrored = (direction: Direction) =>
  direction === Direction.LeftUp || direction === Direction.RightDown

export const isFromFront = (direction: Direction) =>
  direction === Direction.LeftDown || direction === Direction.RightDown

/** The same side, seen from the front. */
export function turnedToUs(direction: Direction): Direction {
  if (direction === Direction.LeftUp) return Direction.LeftDown
  return direction === Direction.RightUp ? Direction.RightDown : direction
}

const ring = [Direction.LeftUp, Direction.LeftDown, Direction.RightDown, Direction.RightUp]

/** A quarter turn. Without a direction it starts from the first of the ring. */
export function turned(direction: Direction, rotation: RotationDirection): Direction {
  const index = Math.max(ring.indexOf(direction), 0)
  return ring.at((index + (rotation === RotationDirection.Clockwise ? 1 : -1)) % ring.length)!
}
