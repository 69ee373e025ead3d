import { Component } from '../../engine/Component'
import type { Node } from '../../engine/Node'
import { screen } from '../../engine/screen'

/** Where the tray of a board begins and ends, counted from the middle of the screen. */
export const trayTop = 398
export const trayBottom = -566
const heights = { bar: 86, foot: 104 }
/** The least gap between the rows. The foot shrinks to keep it. */
const minGap = 3
const maxFootWidth = 738

/** The room between the top bar, which stands a little lower on taller screens, and the board. */
export function roomAboveBoard(): number {
  return screen.height / 2 - 130 - 0.1 * (screen.height - 1500) - trayTop
}

/**
 * The rows above and below a board, which keeps its place on every screen: the orders, the info bar and the foot.
 * They share the room that the screen leaves them.
 */
export class BoardRows extends Component {
  /** The orders, which stand on the upper edge of the board. */
  strip!: Node
  bar!: Node
  foot!: Node
  private footWidth = 0

  override onEnable(): void {
    screen.onChange(this.place)
    this.place()
  }

  override onDisable(): void {
    screen.offChange(this.place)
  }

  /** The foot changes its width as its buttons come and go. */
  override update(): void {
    if (this.foot.width !== this.footWidth) this.place()
  }

  private readonly place = () => {
    const { strip, bar, foot } = this
    strip.y = trayTop

    const half = screen.height / 2
    const room = half + trayBottom
    this.footWidth = foot.width
    foot.scale = Math.min(
      (room - heights.bar - 3 * minGap) / heights.foot,
      maxFootWidth / Math.max(foot.width, 1),
      1,
    )
    const footHeight = heights.foot * foot.scale
    const gap = (room - heights.bar - footHeight) / 3
    bar.y = trayBottom - gap - heights.bar / 2
    foot.y = -half + gap + footHeight / 2
  }
}
