import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { Label } from '../../engine/widgets/Label'
import type { ProgressBar } from '../../engine/widgets/ProgressBar'
import type { RichText } from '../../engine/widgets/RichText'
import type { ScrollView } from '../../engine/widgets/ScrollView'
import type { Sprite } from '../../engine/widgets/Sprite'
import { beat } from '../../framework/acts/ActionUtils'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { getName } from '../../rewards/pictures'
import { RewardIcon } from '../../rewards/RewardIcon'
import { ActivityManager } from '../ActivityManager'
import { enterActivity } from './enter'
import { rulesOf } from './rulesText'

interface StartParam {
  id: RowId
  /** The activity has begun already. */
  needHideBtn?: boolean
}

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIActivityTipView]: StartParam
  }
}

/** Tells what an activity is about and what it brings, and starts it. */
export class UIActivityTipView extends UIBase<StartParam> {
  heading!: Label
  picture!: Sprite
  list!: ScrollView
  rules!: RichText
  level!: Label
  progress!: Label
  bar!: ProgressBar
  prizes!: Node
  prize!: Prefab
  startBtn!: Node
  private actId: RowId = 0

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Show(data: StartParam): void {
    super.Show(data)
    this.actId = data.id
    const act = ConfigManager.Instance.getDataByID('act', data.id)
    if (!act) return
    this.heading.text = act.actTitle
    this.picture.frame = `atlas:activityMenu/${act.actImg}`
    this.rules.text = rulesOf(act)
    this.list.content.height = this.rules.node.height
    this.level.text = `${ActivityManager.Instance.getActivityMergeLevel(data.id)}级`
    const [done, span] = ActivityManager.Instance.getActivityMergeProgress(data.id)
    this.progress.text = `${done}/${span}`
    this.bar.ratio = Math.min(done / span, 1)
    this.showPrizes(act.Rewards)
    this.startBtn.active = !data.needHideBtn
    if (this.startBtn.active) beat(this.startBtn, 0.2, 1)
  }

  private showPrizes(dropId?: RowId): void {
    this.prizes.destroyChildren()
    for (const award of dropId ? ConfigUtils.getItemInfoByDropId(dropId, 'drop') : []) {
      const node = this.prize.create()
      this.prizes.addChild(node)
      node.getComponentInChildren(RewardIcon)!.show(award, false)
      node.child('name')!.getComponent(Label)!.text = getName(award.itemId ?? 0, award.itemType)
    }
  }

  onSeeBtnClicked(): void {
    this.PlayClickAudio()
    UIManager.Instance.ShowWindow(WindowID.UIActivityRewardSeeView, { actID: this.actId })
  }

  onEnterClicked(): void {
    this.PlayClickAudio()
    ActivityManager.Instance.startActivity({ id: this.actId })
    enterActivity(this.actId, WindowID.UIMapView)
    this.onCloseBtnClicked()
    UIManager.Instance.DestroyWindow(WindowID.UIActivityEnterView)
  }

  onCloseBtnClicked(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIActivityTipView)
  }
}
