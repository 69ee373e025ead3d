import { boards } from '../data/boards'
import { Component } from '../engine/Component'
import type { Node } from '../engine/Node'
import type { Label } from '../engine/widgets/Label'
import type { Sprite } from '../engine/widgets/Sprite'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { timeInOneUnit } from '../framework/registers/entries'
import { GameEvent } from '../framework/registers/GameEvent'
import { ConfigManager, type RowId } from '../framework/tables/ConfigManager'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { ActivityManager } from './ActivityManager'
import { enterActivity } from './calendar/enter'
import { secondsUntil } from './calendar/timeLeft'
import { IntegralManager } from './IntegralManager'

// The buttons beside the orders that lead to activities.

/** `mergeEnterType` of an activity whose button shows the heroine. */
const asHeroine = 3

/** The button of an activity in which orders pay points. Before the start it leads to a preview. */
export class IntegralBtn extends Component {
  pic!: Sprite
  xpIcon!: Sprite
  num!: Label
  /** Shown before the activity begins. */
  tip!: Node
  coolDown!: Label
  private actId: RowId = 0

  /** The folder below "ui/mergeItem/" with the icons of what the player gathers. */
  protected readonly folder: string = 'IntegralXp'

  protected worthOf(actId: RowId): number {
    return IntegralManager.Instance.getIntegral(actId)
  }

  override onLoad(): void {
    EventMonitor.Instance.on(GameEvent.OnMainUpdate, this.tick, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  init(actId: RowId): void {
    this.actId = actId
    const picture = pictureOf(actId)
    this.node.active = !!picture
    if (!picture) return
    this.pic.frame = `atlas:ui/mergeItem/actIcon/${picture}`
    this.xpIcon.frame = `atlas:ui/mergeItem/${this.folder}/${actId}`
    this.num.text = String(this.worthOf(actId))
    this.tick()
  }

  private tick(): void {
    const activities = ActivityManager.Instance
    const isOn = activities.checkActIsOpen(this.actId)
    const opens = activities.getActPreviewTime(this.actId) > 0
    this.tip.active = opens
    this.num.node.parent!.active = isOn
    const end = activities.getActEndTime(this.actId)
    this.coolDown.text = end ? timeInOneUnit(secondsUntil(end)) : ''
    // The activity is over.
    if (!isOn && !opens) this.node.active = false
  }

  onChristmasBtnClicked(): void {
    const { actId } = this
    if (ActivityManager.Instance.checkActIsOpen(actId)) enterActivity(actId, WindowID.UIMergeView)
    else UIManager.Instance.ShowWindow(WindowID.UIChristmasPreviewView, { actId })
  }
}

/** Leads to an activity whose board has levels. */
export class rewardMergeBtn extends IntegralBtn {
  protected override readonly folder = 'rewardMergeXp'

  protected override worthOf(actId: RowId): number {
    return boards().standing(actId)?.experience ?? 0
  }
}

/** The heroine in the clothes of a festival, or the activity's own picture. */
function pictureOf(actId: RowId): RowId | string | undefined {
  const { mergeEnterType, mergeEnterIcon } = ConfigManager.Instance.getDataByID('act', actId) ?? {}
  return mergeEnterType === asHeroine ? actId : mergeEnterIcon
}
