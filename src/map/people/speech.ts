import type { Node } from '../../engine/Node'
import { MapManager } from '../../world/MapManager'

/** Who is saying something on the map, and whether that is a greeting. */
export const speaking = new Map<Node, boolean>()

/** So much room a bubble takes on the screen. */
const room = { width: 260, height: 110 }
/** From so far away nobody hears what is said. */
const farthest = 0.5

/** How much larger a bubble is than the map around it, so that it can be read on a phone. */
export const wordSize = () => Math.max(1 / MapManager.Instance.getViewScale(), 1)

/** Whether there is room for somebody's words. Greetings go before what is said in passing. */
export function canSpeak(node: Node, isGreeting: boolean): boolean {
  if (MapManager.Instance.getViewScale() < farthest) return false
  const { x, y } = node.toWorld()
  return [...speaking].every(([other, greets]) => {
    if (other === node || !other.isLive || (isGreeting && !greets)) return true
    const place = other.toWorld()
    return Math.abs(place.x - x) > room.width || Math.abs(place.y - y) > room.height
  })
}
