import { IntegralManager } from '../../activity/IntegralManager'
import { defineLanding } from '../../framework/registers/landings'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { ActivityScreen } from './ActivityScreen'
import type { mergeIntegralActivityTask } from './mergeIntegralActivityTask'
import type { PhotoEntry } from './PhotoEntry'

/** The board of an activity in which orders pay points. */
export class UIMergeIntegralActivityView extends ActivityScreen {
  mergeTaskCtrl!: mergeIntegralActivityTask
  photo!: PhotoEntry

  override onLoad(): void {
    super.onLoad()
    const point = () => this.mergeTaskCtrl.xpNode.node.toWorld()
    defineLanding('integral', { point, way: 'line' }, this)
  }

  protected initPlay(actId: number): void {
    IntegralManager.Instance.enterIntegral(actId)
    this.mergeTaskCtrl.integralActivityInit(false, actId)
    this.photo.init(actId)
  }

  onEventHelpBtn(): void {
    this.PlayClickAudio()
    UIManager.Instance.ShowWindow(WindowID.UIChristmasHelpView, { actId: this.activityId })
  }
}
