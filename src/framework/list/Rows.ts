import type { Node, Point } from '../../engine/Node'
import { NodePool } from '../../engine/NodePool'
import { log } from '../log'
import { DCItemBase, partName } from './DCItemBase'

/** The middle of a row, in the space of the list's content. */
export interface RowPosition extends Point {
  group: number
}

interface Row {
  root: Node
  parts: Node[]
}

/** Distance between the z-orders of two child nodes of a row. */
const layerStep = 100

/**
 * The rows of a `DCList`, or its titles: those on the screen, and a pool of others for reuse. The child nodes
 * of a shown row are put into the list one by one. The same child of all rows gets the same z-order, so that
 * similar things are drawn together.
 */
export class Rows {
  positions: RowPosition[] = []
  width = 0
  height = 0

  private readonly shown = new Map<number, Row>()
  private readonly pool = new NodePool()
  /** Names and positions of the template's child nodes. */
  private originals: { name: string; x: number; y: number }[] | null = null

  constructor(
    private readonly isItem: boolean,
    private readonly lowestLayer: number,
    private readonly create: () => Node,
    private readonly render: (index: number) => void,
  ) {}

  measure(): void {
    const root = this.pool.get() ?? this.create()
    this.width = root.width
    this.height = root.height
    this.pool.put(root)
  }

  rootOf(index: number): Node | null {
    return this.shown.get(index)?.root ?? null
  }

  /** Sets new positions. Shown rows whose position changes are hidden, to be filled again. */
  place(positions: RowPosition[], content: Node): void {
    for (const index of [...this.shown.keys()]) {
      const { x, y, group } = this.positions[index]!
      const next = positions[index]
      if (next?.x !== x || next.y !== y || next.group !== group) this.hide(index, content)
    }
    this.positions = positions
  }

  /** Shows the rows that touch the view, whose upper edge lies this far below that of the content, and no others. */
  showIn(top: number, viewHeight: number, content: Node): void {
    const isVisible = ({ y }: Point) => y + top <= this.height / 2 && y + top >= -viewHeight - this.height / 2
    const visible = new Set<number>()
    for (let index = 0; index < this.positions.length; index++) {
      if (isVisible(this.positions[index]!)) visible.add(index)
    }
    for (const index of visible) if (!this.shown.has(index)) this.show(index, content)
    for (const index of [...this.shown.keys()]) if (!visible.has(index)) this.hide(index, content)
  }

  private show(index: number, content: Node): void {
    const root = this.pool.get() ?? this.create()
    const parts = [...root.children]
    this.originals ??= parts.map(({ name, x, y }) => ({ name, x, y }))
    const position = this.positions[index]!
    for (const [layer, part] of parts.entries()) {
      const { name, x, y } = this.originals[layer]!
      part.name = partName(name, this.isItem, index)
      part.setPosition(position.x + x, position.y + y)
      content.addChild(part, this.lowestLayer + layerStep * layer)
    }
    this.shown.set(index, { root, parts })
    const item = root.getComponent(DCItemBase)
    if (item) {
      Object.assign(item, { index, isItem: this.isItem, content })
      if (this.isItem) item.addEvent()
    }
    this.render(index)
  }

  private hide(index: number, content: Node): void {
    const { root, parts } = this.shown.get(index)!
    this.shown.delete(index)
    const lost = parts.findIndex(part => part.parent !== content)
    for (const [layer, part] of parts.entries()) {
      if (part.parent !== content) continue
      const { name, x, y } = this.originals![layer]!
      part.name = name
      part.setPosition(x, y)
      root.addChild(part)
    }
    const item = root.getComponent(DCItemBase)
    if (item) {
      Object.assign(item, { index: -1, content: null })
      if (this.isItem) item.removeEvent()
    }
    if (lost < 0) {
      this.pool.put(root)
      return
    }
    // A row that has lost a child node can't be reused.
    log.error('A row has lost a part:', this.originals![lost]!.name, index)
    root.destroy()
  }

  destroy(): void {
    for (const { root } of this.shown.values()) {
      if (this.isItem) root.getComponent(DCItemBase)?.removeEvent()
      root.destroy()
    }
    this.shown.clear()
    this.pool.clear()
  }
}
