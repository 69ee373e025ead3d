import type { Node, Point } from '../../engine/Node'
import { screen } from '../../engine/screen'

/**
 * Whether something may be in view: its anchor is on the screen, or outside it by no more than the thing's
 * size. `factor` is the scale of the map.
 */
export function isInView(node: Node, { x, y }: Point, factor: number): boolean {
  const size = Math.abs(node.scaleX) * factor
  const [halfWidth, halfHeight] = [screen.width / 2, screen.height / 2]
  return (
    Math.abs(x - halfWidth) - node.width * size < halfWidth &&
    Math.abs(y - halfHeight) - node.height * size < halfHeight
  )
}

/** Where a picture of a thing will stand on the screen once its map is shown with its middle at `view`. */
export function screenPointAhead({ parent }: Node, view: Point, scale: number): Point {
  const [x, y] = [(parent?.x ?? 0) + (parent?.parent?.x ?? 0), (parent?.y ?? 0) + (parent?.parent?.y ?? 0)]
  return { x: x * scale + view.x + screen.width / 2, y: y * scale + view.y + screen.height / 2 }
}

/** From the foot of the largest thing on a map to its farthest part. */
const reach = 650

/** Whether any part of the thing that stands at a point of the screen may be seen. */
export function isAroundView({ x, y }: Point, factor: number): boolean {
  const far = reach * factor
  return x > -far && x < screen.width + far && y > -far && y < screen.height + far
}
