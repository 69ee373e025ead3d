import { boards } from '../../data/boards'
import { Component } from '../../engine/Component'
import { ease } from '../../engine/ease'
import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { wobble } from '../../framework/acts/ActionUtils'
import { AudioManager } from '../../framework/assets/AudioManager'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager, type RowId, type RowOf } from '../../framework/tables/ConfigManager'
import { StringUtils } from '../../framework/text/StringUtils'
import { TimeUtils } from '../../framework/text/TimeUtils'
import { white } from '../../framework/widgets/look'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { ActivityManager, ActivityState } from '../ActivityManager'
import { enterActivity } from './enter'
import { titleEdgeOf } from './looks'
import { ActPreviewType } from './rules'
import { longTime, secondsUntil } from './timeLeft'

const lastDay = 86_400
/** The colour of the card of an activity that is over. */
const ended = 0xe2b095
/** What holds the cards on the board. */
const pins = [0, 1, 2, 3].map(colour => `prefabs:activities/pin_${colour}`)

/** An activity in the menu: what it looks like, how long it lasts, and the way to it. */
export class UIActEnterItem extends Component {
  title!: Label
  bgImg!: Sprite
  time!: Label
  startDes!: Label
  award!: Node
  maskNode!: Node
  btnStart!: Node
  btnOpen!: Node
  qipao!: Node
  news!: Label
  pin!: Sprite
  private actId: RowId = -1

  override onLoad(): void {
    const events = EventMonitor.Instance
    events.on(GameEvent.RefreshActivityMenu, this.onChange, this)
    events.on(GameEvent.OnMainUpdate, this.tick, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  private get state(): ActivityState {
    return ActivityManager.Instance.getData()[this.actId]?.state ?? ActivityState.None
  }

  /** Shows an activity, or an empty card for -1. */
  setData(actId: RowId): void {
    this.actId = actId
    const act = ConfigManager.Instance.getDataByID('act', actId)
    const { state } = this
    const isThere = !!act && state > ActivityState.Locked && state < ActivityState.Closed
    this.bgImg.frame = `atlas:activityMenu/${isThere ? act.actImg : 'act_mulu_0'}`
    this.bgImg.node.color = state === ActivityState.Award && isThere ? ended : white
    this.title.text = isThere ? act.actTitle : ''
    this.title.outline = titleEdgeOf(actId)
    this.pin.frame = pins[Math.abs(actId) % pins.length]!
    const shows = (node: Node, wanted: ActivityState) => {
      node.active = isThere && state === wanted
    }
    shows(this.maskNode, ActivityState.Preview)
    shows(this.startDes.node.parent!, ActivityState.Preview)
    shows(this.btnStart, ActivityState.StartOpen)
    shows(this.btnOpen, ActivityState.Opening)
    shows(this.time.node.parent!, ActivityState.Opening)
    this.swing(isThere && state === ActivityState.Award)
    this.news.text = '新活动!'
    this.bounce(isThere && this.isNews())
    this.tick()
  }

  private onChange(_event: string, actId?: number): void {
    if (actId === this.actId) this.setData(actId)
  }

  /** Whether the player should look here: nobody has been there yet, or the last day has begun. */
  private isNews(): boolean {
    const activities = ActivityManager.Instance
    if (this.state === ActivityState.StartOpen) return !activities.getClickActivityMenus(this.actId)
    if (this.state !== ActivityState.Opening) return false
    const end = activities.getActEndTime(this.actId)
    return end > 0 && (!boards().standing(this.actId) || secondsUntil(end) <= lastDay)
  }

  // Time

  private tick(): void {
    if (this.state === ActivityState.Preview) {
      this.startDes.text = this.opening(ConfigManager.Instance.getDataByID('actCatalog', this.actId)!)
    }
    if (this.state !== ActivityState.Opening) return
    const end = ActivityManager.Instance.getActEndTime(this.actId)
    this.time.node.parent!.active = end > 0
    if (end === 0) return
    this.time.text = `倒计时:${longTime(secondsUntil(end))}`
    if (secondsUntil(end) > lastDay) return
    this.news.text = '最后一天!'
    this.bounce(true)
  }

  /** When an announced activity opens. */
  private opening({ preview, previewValue }: RowOf<'actCatalog'>): string {
    const parts = String(previewValue).split('|')
    switch (preview) {
      case ActPreviewType.HourOnly: {
        const seconds = secondsUntil(ActivityManager.Instance.getActPreviewTime(this.actId))
        return `开启倒计时：${TimeUtils.cdTimeToString2(seconds)}`
      }
      case ActPreviewType.WeekShow:
        return `周${StringUtils.num2chs(parts[0]!)}${parts[1]}时开启`
      case ActPreviewType.MonthShow:
        return `${parts[1]}月${parts[2]}日${parts[3]}时开启`
      case ActPreviewType.ActLock:
        return `完成${ConfigManager.Instance.getDataByID('act', Number(previewValue))?.actTitle ?? ''}后开启`
      default:
        return ''
    }
  }

  // Animations

  private bounce(isShow: boolean): void {
    const { qipao } = this
    if (qipao.active === isShow) return
    stopTweens(qipao)
    qipao.active = isShow
    qipao.scale = 1
    if (!isShow) return
    tween(qipao)
      .to(0.6, { scale: 1.08 }, ease.sineInOut)
      .to(0.6, { scale: 1 }, ease.sineInOut)
      .repeat()
      .start()
  }

  private swing(isShow: boolean): void {
    const { award } = this
    if (award.active === isShow) return
    stopTweens(award)
    award.active = isShow
    award.angle = 0
    if (isShow) wobble(award).start()
  }

  // The tap

  onClick(): void {
    const activities = ActivityManager.Instance
    const ui = UIManager.Instance
    const { actId } = this
    switch (this.state) {
      case ActivityState.Preview:
        if (!ConfigManager.Instance.getDataByID('activityInfo', actId)?.hasPreview) return
        ui.ShowWindow(WindowID.UIChristmasPreviewView, { actId })
        break
      case ActivityState.StartOpen:
        this.bounce(false)
        activities.recordClickActivityMenus(actId)
        ui.ShowWindow(WindowID.UIActivityTipView, { id: actId })
        break
      case ActivityState.Opening:
        activities.recordClickActivityMenus(actId)
        this.enter(actId)
        break
      case ActivityState.Award:
        ui.ShowWindow(WindowID.UIActivityRewardView, { actId })
        break
      default:
        return
    }
    AudioManager.Instance.playSoundEffectByName('comm/sound_click')
  }

  enter(actId: RowId): void {
    enterActivity(actId, WindowID.UIMapView)
    UIManager.Instance.DestroyWindow(WindowID.UIActivityEnterView)
  }
}
