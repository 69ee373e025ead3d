import { type RedArgument, RedManager } from '../../framework/registers/RedManager'
import { UIRedTag } from '../../framework/registers/UIRedTag'
import type { RowId } from '../../framework/tables/ConfigManager'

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
    if (this.MLAId && about?.MLAId === this.MLAId) super.onUpdateRed(name, tag, isShow)
  }
}
