import type { Component } from '../../engine/Component'
import type { Node, Point } from '../../engine/Node'
import type { Insert } from '../../world/UIMapPath'
import type { Direction } from './direction'
import { isRow, rowName, rowOf } from './rows'

/** Two who stand closer than this need an order of depth, which is checked every few frames. */
const [closeBy, depthFrames] = [100, 10]

interface Standing extends Component {
  /** Keeps its parent node, and only changes its depth there. */
  isAutoMoveNpc: boolean
  /** On the way to something with a depth of its own. */
  isFixedDepth: boolean
}

/** Where somebody stands on the map: in a row among the things there, or within one of them. */
export class Footing {
  /** The layer above everything on the map. */
  startNode: Node | null = null
  /** The layer with the things of the map, and with the rows between them. */
  insertNode: Node | null = null
  /** Somebody whose depth is kept in order with this one's. */
  companion: Node | null = null
  private row: Node | null = null
  private frames = 0

  constructor(private readonly owner: Standing) {}

  get isShown(): boolean {
    const { node } = this.owner
    return node.isLive && node.opacity > 0
  }

  /** The position on the map. Setting it also moves people who stand in a row into the one that fits. */
  get position(): Point {
    const { x, y } = this.offset
    const { node } = this.owner
    return { x: node.x + x, y: node.y + y }
  }
  set position({ x, y }: Point) {
    const { node, isAutoMoveNpc } = this.owner
    const row = this.rowAt(y)
    if (row && isAutoMoveNpc) node.zIndex = row.zIndex
    else if (row && row !== node.parent) row.addChild(node)
    const { offset } = this
    node.setPosition(x - offset.x, y - offset.y)
  }

  /** Stands at a point: within the thing there, if one may come from this side, or else above everything. */
  stand(at: Point, insert: Insert | undefined, comesFrom?: Direction): void {
    const { startNode, insertNode } = this
    if (startNode && insertNode && insert) {
      const thing = insert.name && insertNode.child(insert.name)
      if (!insert.name || (thing && !isOpen(insert, comesFrom))) this.goUnder(startNode)
      else if (thing) {
        thing.active = true
        this.goUnder(thing)
      }
    }
    this.position = at
  }

  updateDepth(): void {
    if (++this.frames <= depthFrames) return
    const { companion, owner } = this
    if (!companion?.isValid) return
    this.frames = 0
    const { node } = owner
    if (Math.hypot(node.x - companion.x, node.y - companion.y) >= closeBy) return
    node.zIndex = node.x > companion.x && node.y < companion.y ? 6 : 2
    companion.zIndex = 5
  }

  private goUnder(parent: Node): void {
    const { node } = this.owner
    if (node.parent !== parent) parent.addChild(node)
  }

  private get offset(): Point {
    const { insertNode, startNode, owner } = this
    const { parent } = owner.node
    if (!parent || parent === startNode || parent === insertNode) return { x: 0, y: 0 }
    const above = insertNode && parent.parent === insertNode ? insertNode : null
    return above ? { x: parent.x + above.x, y: parent.y + above.y } : { x: 0, y: 0 }
  }

  /** The row for a height; none for those who stand in something else. */
  private rowAt(y: number): Node | null {
    const { insertNode, owner } = this
    const { parent } = owner.node
    if (!insertNode || !parent) return null
    if (owner.isAutoMoveNpc ? owner.isFixedDepth : !isRow(parent.name)) return null
    const name = rowName(rowOf(y))
    if (this.row?.name === name && this.row.isValid) return this.row
    this.row = insertNode.child(name)
    return this.row
  }
}

/** A first number greater than any direction only names the point. */
function isOpen({ isExit }: Insert, comesFrom?: Direction): boolean {
  const sides = isExit ? isExit.split('|').map(Number) : []
  return comesFrom === undefined || !sides.length || sides[0]! > 5 || sides.includes(comesFrom)
}
