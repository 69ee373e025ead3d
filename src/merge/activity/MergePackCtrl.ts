import { ActivityManager } from '../../activity/ActivityManager'
import { secondsUntil } from '../../activity/calendar/timeLeft'
import { Component } from '../../engine/Component'
import { ease } from '../../engine/ease'
import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import type { Label } from '../../engine/widgets/Label'
import type { ProgressBar } from '../../engine/widgets/ProgressBar'
import type { Sprite } from '../../engine/widgets/Sprite'
import { beat } from '../../framework/acts/ActionUtils'
import { AudioManager } from '../../framework/assets/AudioManager'
import { log } from '../../framework/log'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { tellGuides } from '../../framework/registers/moments'
import { ConfigManager, type RowOf } from '../../framework/tables/ConfigManager'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { DropTpye } from '../../framework/tables/LevelUtils'
import { TimeUtils } from '../../framework/text/TimeUtils'
import { RewardIcon } from '../../rewards/RewardIcon'
import { ActivityMergeManager } from '../ActivityMergeManager'

/** How many seconds it takes to fill an empty bar. */
const fillSeconds = 1
/** Room for the rewards of a level: below their heading, or in its place above the button that claims them. */
const rewardRoom = 164
const [waiting, claimable] = [
  { y: -12, scale: 1 },
  { y: 33, scale: 0.8 },
]

/** The level that the player has reached in an activity, what is missing for the next, and what that brings. */
export class MergePackCtrl extends Component {
  marker!: Sprite
  grade!: Label
  title!: Label
  xpNum!: Label
  time!: Label
  reward!: Node
  icon!: Sprite
  /** Rides on the end of the bar. */
  xpNode!: Sprite
  rewardItem!: Prefab
  receiveBtn!: Node
  fullLevel!: Node
  progressBar!: ProgressBar
  activityId = 0

  override onLoad(): void {
    const events = EventMonitor.Instance
    events.on(GameEvent.OnMainUpdate, this.refreshTime, this)
    events.on(GameEvent.UpdateActivityExp, this.onExperience, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  init(activityId: number): void {
    this.activityId = activityId
    this.marker.frame = `atlas:festival/${activityId}/marker`
    this.xpNode.frame = `atlas:ui/mergeItem/integralActivityXp/${activityId}`
    this.showExperienceItem()
    this.showLevel()
    this.fill(this.ratio)
    this.refreshTime()
  }

  private get levels(): RowOf<'actLevel'>[] {
    return ConfigManager.Instance.getDataByField('actLevel', 'actId', this.activityId)
  }

  /** The last level only marks the end: it asks for nothing. */
  private get isFull(): boolean {
    return (ActivityMergeManager.Instance.getActLevel() ?? 1) >= (this.levels.at(-1)?.level ?? 0)
  }

  private get ratio(): number {
    if (this.isFull) return 1
    const [done, span] = ActivityMergeManager.Instance.getActExp()
    return Math.min(done / span, 1)
  }

  private showExperienceItem(): void {
    const group = this.levels[0]?.actexpId
    const [item] = ConfigManager.Instance.getDataByField('prop', 'itemGroup', group)
    if (!item) {
      log.warn('该图标不存在,路径为', `merge/${group}`)
      return
    }
    ConfigUtils.showItem(item.id, this.icon)
  }

  /** Shows the level and what completing it brings. The bar is animated separately. */
  private showLevel(): void {
    const level = ActivityMergeManager.Instance.getActLevel() ?? 1
    const { isFull } = this
    const row = this.levels[level - 1]
    this.grade.text = `${level}级`
    this.title.text = row?.caption || '升级奖励'
    this.fullLevel.active = isFull
    this.reward.destroyChildren()
    for (const [itemId, Num] of (!isFull && row?.rewardItemList) || []) {
      const node = this.rewardItem.create()
      this.reward.addChild(node)
      node.getComponent(RewardIcon)!.show({ itemType: DropTpye.Prop, itemId, Num })
    }
    this.offerClaim(!isFull && this.ratio === 1)
  }

  private offerClaim(isReady: boolean): void {
    stopTweens(this.receiveBtn)
    this.receiveBtn.scale = 1
    this.receiveBtn.active = isReady
    if (isReady) beat(this.receiveBtn, 0.2, 0.6)
    const { y, scale } = isReady ? claimable : waiting
    const width = this.reward.children.reduce((sum, child) => sum + child.width + 4, 0)
    Object.assign(this.reward, { y, scale: Math.min(rewardRoom / width, scale) })
    this.title.node.active = !isReady
    tellGuides('actLevelShown', { board: this.activityId, isReady })
  }

  // The bar

  private showRatio(ratio: number): void {
    const { progressBar, xpNode } = this
    progressBar.ratio = ratio
    const { width } = progressBar.node
    xpNode.node.x = progressBar.node.x - width / 2 + Math.min(Math.max(ratio * width, 20), width - 16)
  }

  private showNumber(): void {
    const board = ActivityMergeManager.Instance
    this.xpNum.text = this.isFull ? String(board.getTotalActExp()) : board.getActExp().join('/')
  }

  /** Lets the bar grow from where it is; the number pops once it is there. */
  private fill(from: number): void {
    const to = this.ratio
    stopTweens(this)
    this.showNumber()
    this.showRatio(from)
    if (to <= from) {
      this.showRatio(to)
      return
    }
    const { node } = this.xpNum
    tween(this)
      .run((to - from) * fillSeconds, share => this.showRatio(from + (to - from) * share))
      .call(() => {
        stopTweens(node)
        tween(node).to(0.2, { scale: 1.2 }, ease.sineOut).to(0.2, { scale: 1 }, ease.sineIn).start()
      })
      .start()
  }

  private onExperience(): void {
    this.fill(this.progressBar.ratio)
    this.showLevel()
  }

  OnReceiveBtnClicked(): void {
    this.offerClaim(false)
    if (!ActivityMergeManager.Instance.addActLevel()) return
    AudioManager.Instance.playSoundEffectByName('comm/sound_click')
    tellGuides('actLevelTaken', { board: this.activityId })
    this.fill(0)
    this.showLevel()
  }

  // Time

  private refreshTime(): void {
    const end = ActivityManager.Instance.getActEndTime(this.activityId)
    this.time.node.parent!.active = end > 0
    const { d, h, m } = TimeUtils.cdTimeToString3(secondsUntil(end))
    const parts = [d && `${d}日`, h && `${h}时`, m && `${m}分`]
    this.time.text = parts.filter(Boolean).join('') || '<1分'
  }
}
