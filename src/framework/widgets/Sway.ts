import { Component } from '../../engine/Component'
import { ease } from '../../engine/ease'
import { defineWidget, type WidgetProps } from '../../engine/jsx/elements'
import { tween } from '../../engine/Tween'

/** Moves its node gently to and fro for ever, as clouds, boats and flowers do. */
export class Sway extends Component {
  /** How far it goes, in units and degrees, from where it stands. */
  byX = 0
  byY = 0
  turn = 0
  /** Time from one end to the other. */
  seconds = 3

  override start(): void {
    const { node, byX, byY, turn, seconds } = this
    const { x, y, angle } = node
    tween(node)
      .to(seconds, { x: x + byX, y: y + byY, angle: angle + turn }, ease.sineInOut)
      .to(seconds, { x, y, angle }, ease.sineInOut)
      .repeat()
      .start()
  }
}

defineWidget('sway', Sway)
declare module '../../engine/jsx/elements' {
  interface Elements {
    sway: WidgetProps<Sway>
  }
}
