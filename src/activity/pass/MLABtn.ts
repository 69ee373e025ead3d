import { UserManager } from '../../data/UserManager'
import { Component } from '../../engine/Component'
import { touches } from '../../engine/input/touches'
import type { Node } from '../../engine/Node'
import type { Skeleton } from '../../engine/skeleton/Skeleton'
import type { Label } from '../../engine/widgets/Label'
import type { ProgressBar } from '../../engine/widgets/ProgressBar'
import type { Sprite } from '../../engine/widgets/Sprite'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { timeInOneUnit } from '../../framework/registers/entries'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager, type RowId, type RowOf } from '../../framework/tables/ConfigManager'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { isBoardFree } from '../../guide/townFree'
import type { NPCRoleSkin } from '../../looks/heroine/NPCRoleSkin'
import { setLuckyDrawPic } from '../../rewards/pictures'
import { MLAManager } from '../MLAManager'
import { enterPass } from './enterPass'
import type { MLARedTag } from './MLARedTag'
import { seasonPicture } from './season'

/** How a pass's button looks beside the orders, by `enterType`. */
const [asPicture, asSkeleton, asHeroine] = [1, 2, 3]
/** Passes of this type show how far their draw has come. */
const drawPass = 1
/** Seconds that rewards take to fly to the button. */
const flightSeconds = 1.5
const firstStamp = { passId: 102, flag: 'mla102_finishFirstTask', talk: 2801 }

/** The way from the board to a season pass, with the level and the time left. */
export class MLABtn extends Component {
  pic!: Sprite
  commonSpine!: Skeleton
  nvSpine!: NPCRoleSkin
  figure!: Node
  icon!: Sprite
  level!: Label
  progress!: ProgressBar
  progressNum!: Label
  time!: Label
  tip!: MLARedTag
  private MLAId: RowId = 0
  private isOver = false

  override onLoad(): void {
    const events = EventMonitor.Instance
    events.on(GameEvent.OnMainUpdate, this.tick, this)
    events.on(
      GameEvent.MLARefreshRaffleCoin,
      () => this.scheduleOnce(() => this.refresh(), flightSeconds),
      this,
    )
    events.on(
      GameEvent.MLAAddExp,
      () => {
        this.scheduleOnce(() => this.refresh(), flightSeconds)
        // Each tap restarts the wait.
        this.scheduleOnce(this.tellOfStamps, flightSeconds)
      },
      this,
    )
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  getMlaid(): RowId {
    return this.MLAId
  }

  render(passId: RowId): void {
    const row = ConfigManager.Instance.getDataByID('MainlineActivity', passId)
    this.node.active = row?.enterType === asHeroine || !!row?.mergeEnterIcon
    // A hidden button leads nowhere.
    if (!row || !this.node.active) return
    this.MLAId = passId
    this.showFigure(row)
    this.tip.setMLAId(passId)
    this.refresh()
    this.tick()
  }

  private showFigure({ enterType, mergeEnterIcon, extra, pos, scale }: RowOf<'MainlineActivity'>): void {
    const { pic, commonSpine, figure } = this
    if (enterType === asPicture) pic.frame = `atlas:ui/mergeItem/MLA/${mergeEnterIcon}`
    if (enterType === asSkeleton) {
      commonSpine.data = `atlas:${mergeEnterIcon}`
      commonSpine.animation = extra ?? ''
    }
    if (enterType === asHeroine) this.dress(String(extra).split('|').map(Number))
    const figures = { [asPicture]: pic.node, [asSkeleton]: commonSpine.node, [asHeroine]: figure }
    for (const [type, node] of Object.entries(figures)) {
      node.active = Number(type) === enterType
      if (pos.length) Object.assign(node, { x: pos[0], y: pos[1] })
      if (scale.length) Object.assign(node, { scaleX: scale[0], scaleY: scale[1] })
    }
  }

  private dress([body = 1, head = 1, hat = 1]: RowId[]): void {
    this.nvSpine.setBodySkinById(body)
    this.nvSpine.setHeadSkinById(head)
    this.nvSpine.setHatSkinById(hat)
  }

  private refresh(): void {
    const { MLAId } = this
    const passes = MLAManager.Instance
    if (ConfigManager.Instance.getDataByID('MainlineActivity', MLAId)?.type === drawPass) {
      const { Price = 1 } = passes.draw.value(MLAId) ?? {}
      const coins = passes.getRaffleCoin(MLAId)
      setLuckyDrawPic(MLAId, this.icon.node)
      this.level.text = `${passes.draw.storey(MLAId)}层`
      this.showProgress(coins, Price)
      return
    }
    this.icon.frame = seasonPicture(MLAId, 'sign')
    this.level.text = String(passes.getLevel(MLAId))
    const [exp, needed] = passes.getPassExp(MLAId) ?? [0, 1]
    if (needed > 0) this.showProgress(exp, needed)
    else this.showProgress(1, 1, '满级')
  }

  private showProgress(count: number, target: number, text = `${count}/${target}`): void {
    this.progress.ratio = count / target
    this.progressNum.text = text
  }

  /** Waits for a pause: the conversation would cover an open window, and quick taps would skip it unread. */
  private readonly tellOfStamps = () => {
    const user = UserManager.Instance
    if (this.MLAId !== firstStamp.passId || !user.isNewBehavior(firstStamp.flag)) return
    if (!isBoardFree() || touches.all.length > 0) {
      this.scheduleOnce(this.tellOfStamps, flightSeconds)
      return
    }
    user.setNewBehavior(firstStamp.flag)
    UIManager.Instance.ShowWindow(WindowID.UINewDialogPanel, firstStamp.talk)
  }

  private tick(): void {
    if (!this.MLAId || this.isOver) return
    const seconds = MLAManager.Instance.getSurplusTime(this.MLAId)
    if (seconds > 0) {
      this.time.text = timeInOneUnit(seconds)
      return
    }
    this.isOver = true
    this.leadToRewards()
  }

  private leadToRewards(): void {
    const { MLAId } = this
    const ask = () =>
      UIManager.Instance.ShowWindow(WindowID.UIComTipsView, {
        desc: '活动已结束，前往领奖吧',
        okCb: () => enterPass(MLAId),
      })
    UIManager.Instance.ShowWindow(WindowID.UICrossingView, {
      preWindows: [WindowID.UIMergeView],
      nextWindow: WindowID.UIMapView,
      enterNextViewCallBack: ask,
    })
  }

  onClicked(): void {
    enterPass(this.MLAId, WindowID.UIMergeView)
  }
}
