import { ActivityManager } from '../../activity/ActivityManager'
import { IntegralManager } from '../../activity/IntegralManager'
import { UserManager } from '../../data/UserManager'
import type { Sprite } from '../../engine/widgets/Sprite'
import { log } from '../../framework/log'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { MergeType } from '../../framework/tables/LevelUtils'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { ActiveShopManager } from '../../shop/ActiveShopManager'
import { ActivityMergeManager } from '../ActivityMergeManager'
import type { MergePropDes } from '../screen/MergePropDes'
import { MergeBase } from '../view/MergeBase'
import { MergeCacheCtrl } from '../view/MergeCacheCtrl'
import type { mergeShowLB } from './mergeShowLB'
import type { RankEntry } from './RankEntry'
import type { Scenery, TitleSign } from './Scenery'

/** What may lie over the board, and closes with it. */
const dialogs = [
  WindowID.UIActivityTipView,
  WindowID.UIActivityRewardSeeView,
  WindowID.UIChristmasHelpView,
  WindowID.UIActiveShopView,
  WindowID.UIPhotoLevel3View,
]

/** How high the tip stands that comes with the rewards. */
const aboveRewards = 450

/** Until when leftover points can be spent: some shops stay open for a while, all return next year. */
function untilWhen(actId: number): string {
  if (!ActiveShopManager.Instance.isActiveShopTime(actId)) return '会留到明年'
  const [shop] = ConfigManager.Instance.getDataByField('pointShopSetting', 'activeId', actId)
  const [, month, day] = shop!.endTime.split(/[/_]/).map(Number)
  return `可以用到${month}月${day}日`
}

/** The screen of an activity's board. It shows the one that was entered, and leaves when that is over. */
export abstract class ActivityScreen extends MergeBase {
  declare propDes: MergePropDes
  scenery!: Scenery
  trimming!: Sprite
  title!: TitleSign
  rank!: RankEntry
  showLBNode!: mergeShowLB
  activityId = 0

  override onLoad(): void {
    super.onLoad()
    EventMonitor.Instance.on(GameEvent.OnMainUpdate, this.leaveAtEnd, this)
  }

  protected specialInitSelf(): void {
    UserManager.Instance.setEnterMergeType(MergeType.Activity)
    const { actId } = ActivityMergeManager.Instance
    if (!actId) {
      log.error('没有此活动', actId)
      return
    }
    this.activityId = actId
    this.shopPlace = actId
    this.scenery.show(actId)
    this.trimming.frame = `atlas:festival/${actId}/trimming`
    this.title.show(actId)
    this.propDes.init(this, MergeType.Activity)
    this.initPlay(actId)
    this.mergeCacheCtrl.getComponent(MergeCacheCtrl)!.init(this, MergeType.Activity)
    this.checkerboardView.init({ merge: this, mergeType: MergeType.Activity })
    this.rank.init(actId, this.WindowID)
    this.showLBNode.init(actId)
  }

  /** What this kind of activity is about, above the board. */
  protected abstract initPlay(actId: number): void

  /** Leaves for the map when the activity has ended, and shows there what the player is owed. */
  private leaveAtEnd(): void {
    const { activityId: actId } = this
    if (!actId || ActivityManager.Instance.checkActIsOpen(actId)) return
    const owed = ActivityMergeManager.Instance.getAllRewardItemsById(actId)
    UIManager.Instance.ShowWindow(WindowID.UICrossingView, {
      preWindows: [this.WindowID, ...dialogs],
      nextWindow: WindowID.UIMapView,
      enterNextViewCallBack: () => {
        const points = IntegralManager.Instance.getIntegral(actId)
        const rest = points > 0 ? `，剩下的${points}积分${untilWhen(actId)}` : ''
        const note = `活动已结束${rest}`
        if (!owed?.length) {
          UIManager.Instance.ShowTips(note)
          return
        }
        UIManager.Instance.ShowWindow(WindowID.UIActivityRewardView, { actId })
        if (rest) UIManager.Instance.ShowTips(note, 1, aboveRewards)
      },
    })
  }

  protected override onBack(): void {
    this.PlayClickAudio()
    UIManager.Instance.ShowWindow(WindowID.UICrossingView, {
      preWindows: [this.WindowID],
      nextWindow: WindowID.UIMapView,
    })
  }
}
