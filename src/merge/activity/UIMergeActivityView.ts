import { defineLanding } from '../../framework/registers/landings'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { ActivityScreen } from './ActivityScreen'
import type { MergePackCtrl } from './MergePackCtrl'

/** The board of an activity with levels. */
export class UIMergeActivityView extends ActivityScreen {
  packView!: MergePackCtrl

  override onLoad(): void {
    super.onLoad()
    const point = () => this.packView.icon.node.toWorld()
    defineLanding('actExp', { point, way: 'line' }, this)
  }

  protected initPlay(actId: number): void {
    this.packView.init(actId)
  }

  onHelpBtnClicked(): void {
    this.PlayClickAudio()
    UIManager.Instance.ShowWindow(WindowID.UIActivityTipView, { id: this.activityId, needHideBtn: true })
  }
}
