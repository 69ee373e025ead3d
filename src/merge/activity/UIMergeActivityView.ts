import { defineLanding } from '../../framework/landings'
import { UIManager } from '../../framework/UIManager'
import { WindowID } from '../../framework/WindowID'
import { ActivityScreen } from './ActivityScreen'
import type { MergePackCtrl } from './MergePackCtrl'

/** The board of an activity with levels. */
export class UIMergeActivityView extends ActivityScreen {
  packView!: MergePackCtrl

  override onLoad(): void {
    super.onLoad()
    const place = () => this.packView.icon.node.toWorld()
    defineLanding('actExp', { place, way: 'line' }, this)
  }

  protected initPlay(actId: number): void {
    this.packView.init(actId)
  }

  onHelpBtnClicked(): void {
    this.PlayClickAudio()
    UIManager.Instance.ShowWindow(WindowID.UIActivityTipView, { id: this.activityId, needHideBtn: true })
  }
}
