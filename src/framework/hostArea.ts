import type { Node } from '../engine/Node'
import { screen } from '../engine/screen'
import type { HostButtonArea } from '../platform/ChannelOperations'

/** The place of a node in the host's pixels, for an invisible button that the host lays over it. */
export function hostAreaOf(node: Node): HostButtonArea {
  const { x, y, width, height } = node.worldRect
  const { scale, left, top } = screen
  return {
    posx: Math.floor(left + x * scale),
    posy: Math.floor(top + (screen.height - y - height) * scale),
    width: Math.ceil(width * scale),
    height: Math.ceil(height * scale),
  }
}
