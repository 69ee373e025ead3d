import { UIManager } from '../../framework/windows/UIManager'
import { MergeItemBase } from './MergeItemBase'
import { nod } from './motions'

/** A closed box. It opens when something beside it is freed. */
export class MergeBoxItem extends MergeItemBase {
  protected override draw(): void {
    this.icon.frame = this.board.skin.boxAt(this.index)
  }

  override use(): void {
    nod(this.icon.node, 0.9)
    UIManager.Instance.ShowTips('后续解锁')
  }
}
