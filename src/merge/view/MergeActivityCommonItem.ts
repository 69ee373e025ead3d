import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { Label } from '../../engine/widgets/Label'
import { Sprite } from '../../engine/widgets/Sprite'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { PackMode } from '../../framework/tables/LevelUtils'
import type { PackNeed } from '../types'
import { MergeCommonItem } from './MergeCommonItem'
import { nod } from './motions'

/** Room for the things in a wide bubble. */
const bubbleRoom = 94
/** How large the container is, and how much lower it stands, so that it can be seen below such a bubble. */
const [alone, below] = [
  { size: 84, drop: 0 },
  { size: 56, drop: 19 },
]

/** A container: it wants some things, and turns into another once it has them all. */
export class MergeActivityCommonItem extends MergeCommonItem {
  /** The speech bubble with what it wants. */
  inputPropsBubble!: Sprite
  smallBubble = ''
  bigBubble = ''
  /** One thing in the bubble: its picture, a tick as the first child, and a label. */
  item!: Prefab
  private entries: Node[] = []

  protected override draw(): void {
    super.draw()
    const { needs } = this
    const isWide = needs.length > 1
    const bubble = this.inputPropsBubble
    bubble.frame = isWide ? this.bigBubble : this.smallBubble
    bubble.node.active = true
    // The bubble stays within its cell: the next cell would cover it, or the board's edge above the first
    // row.
    bubble.node.setPosition(isWide ? 0 : 20, 22)
    const { size, drop } = isWide ? below : alone
    this.icon.fit = size
    this.icon.node.anchorY = 0.5 + drop / size
    const pitch = bubbleRoom / needs.length
    this.clearEntries()
    this.entries = needs.map(([id], n) => {
      const node = this.item.create()
      node.setPosition(pitch * (n - (needs.length - 1) / 2), 12)
      bubble.node.addChild(node)
      ConfigUtils.showItem(Number(id), node.getComponent(Sprite)!)
      return node
    })
    this.showNeeds()
  }

  private get needs(): PackNeed[] {
    const pack = this.record.extra?.pack
    return pack?.[0] === PackMode.Single ? pack[1] : []
  }

  private showNeeds(): void {
    for (const [n, [, need, have]] of this.needs.entries()) {
      const entry = this.entries[n]!
      const [tick, count] = entry.children
      tick!.active = have >= Number(need)
      // Two counts side by side would run into each other.
      count!.active = !tick!.active
      count!.getComponent(Label)!.text = `${have}/${need}`
    }
  }

  /** Something was put in. */
  capacityAdd(): void {
    this.showNeeds()
    nod(this.icon.node, 0.8, 0.2)
    if (this.isSelect) this.board.showInfo()
  }

  private clearEntries(): void {
    for (const node of this.entries) node.destroy()
    this.entries = []
  }

  override reset(): void {
    super.reset()
    this.clearEntries()
    this.inputPropsBubble.node.active = false
  }
}
