import { IntegralManager } from '../../activity/IntegralManager'
import type { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { ActiveShopManager } from '../../shop/ActiveShopManager'
import { TaskManager } from '../../tasks/TaskManager'
import { MergeTaskCtrl } from '../screen/MergeTaskCtrl'

/** The orders of an activity, which pay points, and beside them the points and what they buy. */
export class mergeIntegralActivityTask extends MergeTaskCtrl {
  btnIntegral!: Node
  integralNum!: Label
  xpNode!: Sprite
  /** Something in the shop can be afforded. */
  hongdian!: Node
  actId = 0

  integralActivityInit(flag: boolean, actId: number): void {
    this.actId = actId
    this.init(flag)
    this.refreshMainScrollView()
    this.xpNode.frame = `atlas:ui/mergeItem/IntegralXp/${actId}`
    const events = EventMonitor.Instance
    // A purchase in the shop may have unlocked its next goods.
    for (const event of [GameEvent.RefreshIntegral, GameEvent.CloseUI] as const) {
      events.off(event, this.OnEventAddIntegral, this)
      events.on(event, this.OnEventAddIntegral, this)
    }
    this.OnEventAddIntegral()
  }

  override getCurTaskList(): number[] {
    return TaskManager.Instance.getIndependentTaskList(this.actId)
  }

  OnEventAddIntegral(): void {
    this.integralNum.text = String(IntegralManager.Instance.getIntegral(this.actId))
    const shop = ActiveShopManager.Instance
    // The first call for new goods only records that they exist, so a second one follows.
    const isShopDue = () => shop.getIsShowRed(this.actId).isHaveRed
    this.hongdian.active = isShopDue() || isShopDue()
  }

  OnClickIntegralBtnClicked(): void {
    UIManager.Instance.ShowWindow(WindowID.UIActiveShopView, { activeId: this.actId })
  }
}
