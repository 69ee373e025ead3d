import type { Node } from '../../engine/Node'
import { screen } from '../../engine/screen'

/** A rectangle in the host's pixels, over which the host lays an invisible button of its own. */
export interface HostButtonArea {
  posx: number
  posy: number
  width: number
  height: number
}

/** Where a node of the game lies on the host's screen, for a button that the host lays over it. */
export function hostAreaOf(node: Node): HostButtonArea {
  const { left, top, width, height } = screen.toPage(node.worldRect)
  return { posx: Math.floor(left), posy: top, width: Math.floor(width), height: Math.floor(height) }
}
