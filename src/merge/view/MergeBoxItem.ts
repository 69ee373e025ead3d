import { ConfigManager } from '../../framework/ConfigManager'
import { UIManager } from '../../framework/UIManager'
import { MergeItemBase } from './MergeItemBase'
import { nod } from './motions'

/** From this state on in the opening board, a box holds something free, and looks like a present. */
const present = 3

/** A closed box. It opens when something beside it is freed. */
export class MergeBoxItem extends MergeItemBase {
  /** Those whose thing lies in a net stand in turn. */
  plainSp: string[] = []
  otherSp = ''

  protected override draw(): void {
    const [row] = ConfigManager.Instance.getDataByField('defaultProp', 'index', this.index)
    const isPresent = (row?.ItemState ?? 0) >= present
    this.icon.frame = isPresent ? this.otherSp : this.plainSp[this.index % this.plainSp.length]!
  }

  override use(): void {
    nod(this.icon.node, 0.9)
    UIManager.Instance.ShowTips('后续解锁')
  }
}
