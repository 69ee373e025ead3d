import type { Node } from '../../engine/Node'
import { MergeItemStatus } from '../../framework/LevelUtils'
import type { PropDesData } from '../types'
import { MergeItemBase } from './MergeItemBase'
import { nod } from './motions'

/** An item in a cobweb. It can be looked at, and an equal one frees it. */
export class MergeCobwebItem extends MergeItemBase {
  selectNode!: Node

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
