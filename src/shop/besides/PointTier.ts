import { Component } from '../../engine/Component'
import type { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'

const columns = 3
const pitch = { x: 210, y: 242 }
/** The space above and below the goods. */
const [head, foot] = [46, 18]
const lockDepth = 130

/** A shelf of a point shop, with a cover over it until it opens. */
export class PointTier extends Component {
  board!: Node
  banner!: Node
  title!: Label
  cover!: Node
  /** Says on the cover how the shelf opens. */
  lock!: Node

  /** Makes room for this many goods. */
  init(title: string, count: number): void {
    const height = head + pitch.y * Math.ceil(count / columns) + foot
    for (const node of [this.node, this.board, this.cover]) node.height = height
    this.banner.y = height / 2
    this.lock.y = height / 2 - lockDepth
    this.title.text = title
  }

  add(goods: Node, index: number): void {
    this.board.addChild(goods)
    const row = Math.floor(index / columns)
    goods.setPosition(
      ((index % columns) - (columns - 1) / 2) * pitch.x,
      this.board.height / 2 - head - pitch.y * (row + 0.5),
    )
  }
}
