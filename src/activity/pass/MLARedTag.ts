import type { RowId } from '../../framework/ConfigManager'
import { type RedArgument, RedManager } from '../../framework/RedManager'
import { UIRedTag } from '../../framework/UIRedTag'

/** A red dot that is about one season pass. */
export class MLARedTag extends UIRedTag {
  private MLAId: RowId = 0

  setMLAId(MLAId: RowId): void {
    this.MLAId = MLAId
    this.setJump(RedManager.Instance.updateRedTag(this.curName, { MLAId }))
  }

  protected override showAtFirst(): void {
    this.hot.active = false
  }

  protected override onUpdateRed(name: string, tag: string, isShow: boolean, about?: RedArgument): void {
    if (this.MLAId && String(about?.MLAId) === String(this.MLAId)) super.onUpdateRed(name, tag, isShow)
  }
}
