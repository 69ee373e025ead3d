import type { Node } from '../../engine/Node'
import type { Sprite } from '../../engine/widgets/Sprite'
import { MergeItemStatus } from '../../framework/tables/LevelUtils'
import type { PropDesData } from '../types'
import { MergeItemBase } from './MergeItemBase'
import { nod } from './motions'

/** An item in a cobweb. It can be looked at, and an equal one frees it. */
export class MergeCobwebItem extends MergeItemBase {
  selectNode!: Node
  ground!: Sprite
  web!: Sprite

  protected override draw(): void {
    const { netted, net, caught } = this.board.skin
    this.ground.frame = netted
    this.web.frame = net
    this.icon.fit = caught.size
    this.icon.node.y = -caught.drop
    super.draw()
  }

  override get info(): PropDesData {
    return { Type: MergeItemStatus.Trap }
  }

  protected override get frame(): Node {
    return this.selectNode
  }

  override use(): void {
    nod(this.icon.node)
  }
}
