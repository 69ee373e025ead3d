import { Component } from '../Component'
import type { Touch } from '../input/touches'
import { defineWidget, type WidgetProps } from '../jsx/elements'
import type { Rect } from '../Node'

/**
 * Takes every touch on its node, or on the whole screen when the node has no size, away from what lies below.
 * Touches in the hole pass, and stay with what they hit there until they end, wherever they go.
 */
export class TouchBlocker extends Component {
  static override copied = ['hole']

  /** A rectangle of the node's own space. */
  hole: Rect | null = null

  override onLoad(): void {
    this.node.touchTest = (x, y) => this.blocks(x, y)
    this.node.on('touchstart', swallow)
  }

  override onDestroy(): void {
    this.node.touchTest = null
    this.node.off('touchstart', swallow)
  }

  private blocks(x: number, y: number): boolean {
    if (this.hole && isIn(this.hole, x, y)) return false
    const { rect } = this.node
    return rect.width === 0 || isIn(rect, x, y)
  }
}

function swallow(touch: Touch): void {
  touch.stop()
}

function isIn(rect: Rect, x: number, y: number): boolean {
  return x >= rect.x && x <= rect.x + rect.width && y >= rect.y && y <= rect.y + rect.height
}

defineWidget('blocker', TouchBlocker)
declare module '../jsx/elements' {
  interface Elements {
    blocker: WidgetProps<TouchBlocker>
  }
}
