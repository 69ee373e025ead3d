import { Component } from '../Component'
import { defineWidget, type WidgetProps } from '../jsx/elements'
import type { Node } from '../Node'
import { screen } from '../screen'
import { screenRectIn } from './screenRectIn'
import { addSettings } from './settings'

/**
 * Keeps its node at these distances from the edges of its parent, or of the screen, whatever their size. Two
 * opposite edges also stretch the node. Switched off (`enabled`), it lets the node move.
 */
export class Edges extends Component {
  declare left: number | null
  declare right: number | null
  declare top: number | null
  declare bottom: number | null
  declare to: 'parent' | 'screen'

  private readonly redo = () => this.refresh()
  private parent: Node | null = null
  private parentWidth = 0
  private parentHeight = 0

  override onEnable(): void {
    screen.onChange(this.redo)
    this.refresh()
  }

  override onDisable(): void {
    screen.offChange(this.redo)
  }

  override onNodeChange(): void {
    this.refresh()
  }

  override update(): void {
    const parent = this.node.parent!
    const isSame = parent.width === this.parentWidth && parent.height === this.parentHeight
    if (parent !== this.parent || !isSame) this.refresh()
  }

  refresh(): void {
    const { node, left, right, top, bottom } = this
    const { parent } = node
    if (!parent || !this.isRunning) return
    this.parent = parent
    this.parentWidth = parent.width
    this.parentHeight = parent.height
    const area = this.to === 'screen' ? screenRectIn(parent) : parent.rect
    if (left !== null && right !== null) node.width = area.width - left - right
    if (top !== null && bottom !== null) node.height = area.height - top - bottom
    if (left !== null) node.x = area.x + left + node.anchorX * node.width
    else if (right !== null) node.x = area.x + area.width - right - (1 - node.anchorX) * node.width
    if (bottom !== null) node.y = area.y + bottom + node.anchorY * node.height
    else if (top !== null) node.y = area.y + area.height - top - (1 - node.anchorY) * node.height
  }
}

addSettings(Edges, { left: null, right: null, top: null, bottom: null, to: 'parent' })

defineWidget('edges', Edges)
declare module '../jsx/elements' {
  interface Elements {
    edges: WidgetProps<Edges>
  }
}
