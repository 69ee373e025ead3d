import { ease } from '../../engine/ease'
import type { Node } from '../../engine/Node'
import { tween } from '../../engine/Tween'

/** How much wider, and as much flatter, a picture becomes, and how far it rises. */
const hops = [
  { seconds: 0.1, wider: 0.1, rises: 0, easing: ease.sineOut, rest: 0 },
  { seconds: 0.3, wider: -0.1, rises: 5, easing: ease.sineIn, rest: 0 },
  { seconds: 0.3, wider: 0.05, rises: -5, easing: ease.sineOut, rest: 0.1 },
  { seconds: 0.3, wider: -0.05, rises: 2, easing: ease.sineIn, rest: 0 },
  { seconds: 0.3, wider: 0, rises: -2, easing: ease.sineOut, rest: 1.5 },
]

/** Lets a picture hop twice, rest, and hop again. */
export function bob(node: Node): void {
  const { scaleX, scaleY } = node
  let y = node.y
  const dance = tween(node)
  for (const { seconds, wider, rises, easing, rest } of hops) {
    y += rises
    dance.to(seconds, { scaleX: scaleX + wider, scaleY: scaleY - wider, y }, easing).delay(rest)
  }
  dance.repeat().start()
}
