import { Component } from '../Component'
import { defineWidget, type WidgetProps } from '../jsx/elements'
import type { Node } from '../Node'
import { addSettings } from './settings'

/**
 * Places the visible children of its node: one after another in a row or a column, which leaves their other
 * coordinate alone, or in a grid of equal cells. It does so in the frame after a change, and at once when
 * `arrange` is called. Scales count for nothing, so that children may pop and pulse in their places.
 */
export class Layout extends Component {
  declare type: 'row' | 'column' | 'grid'
  /** Cells in a row of the grid. */
  declare columns: number
  /** Room between neighbours. */
  declare spacing: number
  /** Room along the edges. */
  declare padding: number
  /** Gives the node the size of what it holds. A node that keeps its own size has its children in the middle. */
  declare resizes: boolean

  private isStale = true

  override onChildrenChange(): void {
    this.isStale = true
  }

  override onNodeChange(): void {
    this.isStale = true
  }

  refresh(): void {
    this.isStale = true
  }

  override update(): void {
    if (this.isStale && this.enabled) this.arrange()
  }

  /** Places the children now. */
  arrange(): void {
    const children = this.node.children.filter(child => child.active)
    // Layouts among the children go first, since they decide the size of their nodes.
    for (const child of children) child.getComponent(Layout)?.update()
    if (this.type === 'row') this.placeRow(children)
    else if (this.type === 'column') this.placeColumn(children)
    else this.placeGrid(children)
    this.isStale = false
  }

  private placeRow(children: Node[]): void {
    const width = this.lengthOf(children.map(child => child.width))
    if (this.resizes) this.node.width = width
    let left = this.middleX - width / 2 + this.padding
    for (const child of children) {
      child.x = left + child.anchorX * child.width
      left += child.width + this.spacing
    }
  }

  private placeColumn(children: Node[]): void {
    const height = this.lengthOf(children.map(child => child.height))
    if (this.resizes) this.node.height = height
    let top = this.middleY + height / 2 - this.padding
    for (const child of children) {
      child.y = top - (1 - child.anchorY) * child.height
      top -= child.height + this.spacing
    }
  }

  private placeGrid(children: Node[]): void {
    const cellWidth = Math.max(0, ...children.map(child => child.width))
    const cellHeight = Math.max(0, ...children.map(child => child.height))
    const columns = Math.min(this.columns, children.length)
    const rows = Math.ceil(children.length / this.columns)
    const width = this.lengthOf(Array(columns).fill(cellWidth))
    const height = this.lengthOf(Array(rows).fill(cellHeight))
    if (this.resizes) this.node.setSize(width, height)
    const left = this.middleX - width / 2 + this.padding
    const top = this.middleY + height / 2 - this.padding
    for (const [index, child] of children.entries()) {
      const column = index % this.columns
      const row = Math.floor(index / this.columns)
      child.setPosition(
        left + column * (cellWidth + this.spacing) + cellWidth / 2 + (child.anchorX - 0.5) * child.width,
        top - row * (cellHeight + this.spacing) - cellHeight / 2 + (child.anchorY - 0.5) * child.height,
      )
    }
  }

  private lengthOf(sizes: number[]): number {
    const gaps = Math.max(sizes.length - 1, 0) * this.spacing
    return sizes.reduce((sum, size) => sum + size, 2 * this.padding + gaps)
  }

  private get middleX(): number {
    return (0.5 - this.node.anchorX) * this.node.width
  }

  private get middleY(): number {
    return (0.5 - this.node.anchorY) * this.node.height
  }
}

addSettings(Layout, { type: 'row', columns: 1, spacing: 0, padding: 0, resizes: true })

defineWidget('layout', Layout)
declare module '../jsx/elements' {
  interface Elements {
    layout: WidgetProps<Layout>
  }
}
