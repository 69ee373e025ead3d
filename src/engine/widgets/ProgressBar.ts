import { defineWidget, type WidgetProps } from '../jsx/elements'
import { Sprite } from './Sprite'
import { addSettings } from './settings'

/** A track whose child "bar" grows from its left end. */
export class ProgressBar extends Sprite {
  /** How much of the way is done, from 0 to 1. */
  declare ratio: number
  /** Distance between the bar and the edge of the track. */
  declare inset: number

  override onLoad(): void {
    this.refresh()
  }

  override refresh(): void {
    super.refresh()
    const bar = this.node.child('bar')
    if (!bar) return
    const ratio = Math.min(Math.max(this.ratio, 0), 1)
    const { x, y, width, height } = this.node.rect
    const room = width - 2 * this.inset
    const thickness = height - 2 * this.inset
    bar.active = ratio > 0
    bar.setAnchor(0, 0.5)
    bar.setPosition(x + this.inset, y + height / 2)
    // A shorter one would lose its round ends.
    bar.setSize(Math.max(room * ratio, Math.min(thickness, room)), thickness)
  }
}

addSettings(ProgressBar, { ratio: 0, inset: 6 })

defineWidget('progress', ProgressBar)
declare module '../jsx/elements' {
  interface Elements {
    progress: WidgetProps<ProgressBar>
  }
}
