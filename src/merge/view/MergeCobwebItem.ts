import type { Node } from '../../engine/Node'
import { MergeItemStatus } from '../../framework/LevelUtils'
import type { PropDesData } from '../types'
import { MergeItemBase } from './MergeItemBase'
import { hideFrame, showFrame } from './selectFrame'

/** An item in a cobweb. It can be looked at, and an equal one frees it. */
export class MergeCobwebItem extends MergeItemBase {
  selectNode!: Node

  override get info(): PropDesData {
    return { Type: MergeItemStatus.Trap }
  }

  override select(): void {
    super.select()
    this.nod()
    showFrame(this.selectNode)
  }

  override deselect(): void {
    super.deselect()
    hideFrame(this.selectNode)
  }

  override use(): void {
    this.nod()
  }
}
