import { Component } from '../../engine/Component'
import type { Node } from '../../engine/Node'
import { stopTweens, type Tween, tween } from '../../engine/Tween'
import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'

interface Pose {
  x: number
  y: number
  angle: number
}

/** Where the cards lie: on a stack, a little beyond their places, and in their places. The second is on the right. */
const stacked: Pose[] = [
  { x: 0, y: 0, angle: 0 },
  { x: 0, y: -10, angle: -5 },
  { x: 0, y: -20, angle: 5 },
]
const wide: Pose[] = [
  { x: 0, y: 0, angle: 0 },
  { x: 190, y: -30, angle: -20 },
  { x: -190, y: -30, angle: 20 },
]
const spread: Pose[] = [
  { x: 0, y: 0, angle: 0 },
  { x: 180, y: -30, angle: -15 },
  { x: -180, y: -30, angle: 15 },
]

/** A team that the player could join. */
export class TeamCard extends Component {
  plate!: Sprite
  picture!: Sprite
  teamName!: Label
  dot!: Node

  /** Goes from the stack to its place. */
  deal(index: number): Tween {
    stopTweens(this.node)
    Object.assign(this.node, { ...stacked[index]!, scale: 1 })
    return tween(this.node).delay(0.3).to(0.3, wide[index]!).to(0.2, spread[index]!)
  }

  collect(index: number): Tween {
    stopTweens(this.node)
    return tween(this.node).to(0.2, stacked[index]!)
  }

  set isChosen(isChosen: boolean) {
    this.plate.frame = isChosen ? 'atlas:ui/rank/card_chosen' : 'atlas:ui/rank/card'
    this.node.zIndex = isChosen ? 1 : 0
    this.dot.active = isChosen
    stopTweens(this.dot)
    this.dot.angle = 0
    if (!isChosen) return
    tween(this.dot)
      .delay(1.5)
      .to(0.1, { angle: 10 })
      .to(0.3, { angle: -20 })
      .to(0.3, { angle: 10 })
      .to(0.3, { angle: -20 })
      .to(0.2, { angle: 0 })
      .repeat()
      .start()
  }
}
