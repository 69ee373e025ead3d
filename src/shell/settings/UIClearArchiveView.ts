import { DataManager } from '../../data/DataManager'
import { phrase } from '../../framework/text/phrases'
import { AdType, UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'

/** Forgets all progress, here and on the game server, and lets the player go on from the beginning. */
export class UIClearArchiveView extends UIBase {
  override onLoad(): void {
    this.UIType = UIType.Dialog
    this.AdType = AdType.Banner
  }

  onDetermineClick(): void {
    // A dialog that is closing has been answered.
    if (!this.isOpen) return
    this.PlayClickAudio()
    DataManager.Instance.clearGame()
    DataManager.Instance.uploadRemoteData(true)
    UIManager.Instance.ShowTips(phrase('test.clear'))
    UIManager.Instance.DestroyWindow(WindowID.UIClearArchiveView)
  }

  onCancelClick(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIClearArchiveView)
  }
}
