import type { Node, Rect } from '../Node'
import { screen } from '../screen'

/** The screen's rectangle in the space of a node. */
export function screenRectIn(node: Node): Rect {
  const { x, y } = node.toLocal(0, 0)
  const end = node.toLocal(screen.width, screen.height)
  return { x, y, width: end.x - x, height: end.y - y }
}
