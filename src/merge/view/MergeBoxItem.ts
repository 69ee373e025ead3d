import { ConfigManager } from '../../framework/ConfigManager'
import { UIManager } from '../../framework/UIManager'
import { MergeItemBase } from './MergeItemBase'
import { nod } from './motions'

/** From this state on in the opening board, a box looks different. */
const otherLook = 3

/** A closed box. It opens when something beside it is freed. */
export class MergeBoxItem extends MergeItemBase {
  /** The pictures of both looks. */
  plainSp = ''
  otherSp = ''

  protected override draw(): void {
    const [row] = ConfigManager.Instance.getDataByField('defaultProp', 'index', this.index)
    this.icon.frame = (row?.ItemState ?? 0) >= otherLook ? this.otherSp : this.plainSp
  }

  override use(): void {
    nod(this.icon.node, 0.9)
    UIManager.Instance.ShowTips('后续解锁')
  }
}
