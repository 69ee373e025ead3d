import type { Node, Point } from '../../engine/Node'
import { screen } from '../../engine/screen'

/**
 * Whether something may be seen: its anchor is on the screen, or no farther beside it than the thing is large.
 * `factor` is how large the map is shown.
 */
export function isInView(node: Node, { x, y }: Point, factor: number): boolean {
  const size = Math.abs(node.scaleX) * factor
  const [halfWidth, halfHeight] = [screen.width / 2, screen.height / 2]
  return (
    Math.abs(x - halfWidth) - node.width * size < halfWidth &&
    Math.abs(y - halfHeight) - node.height * size < halfHeight
  )
}

/** Pictures are loaded when they are so near to the screen. */
const near = 140

/** Whether a thing, as it lies on the screen, is on it or almost there. */
export function isNearView(node: Node, { x, y }: Point, factor: number): boolean {
  const [width, height] = [node.width * node.scaleX * factor, node.height * node.scaleY * factor]
  const [left, bottom] = [x - node.anchorX * width, y - node.anchorY * height]
  return (
    Math.max(left, left + width) > -near &&
    Math.min(left, left + width) < screen.width + near &&
    bottom + height > -near &&
    bottom < screen.height + near
  )
}
