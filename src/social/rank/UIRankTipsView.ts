import type { RichText } from '../../engine/widgets/RichText'
import type { ScrollView } from '../../engine/widgets/ScrollView'
import type { RowId } from '../../framework/tables/ConfigManager'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { rankRowOf } from './tables'

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIRankTipsView]: { rankId: RowId }
  }
}

/** The rules of a leaderboard. */
export class UIRankTipsView extends UIBase<{ rankId: RowId }> {
  body!: RichText
  page!: ScrollView

  override onLoad(): void {
    this.UIType = UIType.Dialog
    this.isPlayAnim = true
  }

  override Show(data: { rankId: RowId }): void {
    super.Show(data)
    this.body.text = rankRowOf(data.rankId)?.rankRule ?? this.body.text
    this.page.scrollToTop()
  }

  onCloseBtnClick(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIRankTipsView)
  }
}
