import type { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { beat } from '../../framework/acts/ActionUtils'
import { hourMs } from '../../framework/gameClock'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { TimeUtils } from '../../framework/text/TimeUtils'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { ActivityManager } from '../ActivityManager'
import { titleEdgeOf } from './looks'
import { dateOf } from './rules'

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIChristmasPreviewView]: { actId: RowId }
  }
}

/** Tells when a festival takes place, and leads to the menu while it does. */
export class UIChristmasPreviewView extends UIBase<{ actId: RowId }> {
  title!: Label
  picture!: Sprite
  period!: Label
  enterBtn!: Node
  hint!: Node
  private actId: RowId = 0

  override onLoad(): void {
    this.UIType = UIType.Dialog
    EventMonitor.Instance.on(GameEvent.RefreshActivityMenu, this.refresh, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  override Show(data: { actId: RowId }): void {
    super.Show(data)
    const { actId } = data
    this.actId = actId
    const act = ConfigManager.Instance.getDataByID('act', actId)
    const catalog = ConfigManager.Instance.getDataByID('actCatalog', actId)
    if (!act || !catalog) return
    this.title.text = act.actTitle
    this.title.outline = titleEdgeOf(actId)
    this.picture.frame = `atlas:previewPic/${actId}`
    const [, month, day, hour] = String(catalog.previewValue).split('|')
    const end = new Date(dateOf(catalog.previewValue) + act.actTimes * hourMs)
    const [, endMonth, endDay, endHour] = TimeUtils.getCurDate(end)
    this.period.text = `${month}月${day}日${hour}时-${endMonth}月${endDay}日${endHour}时`
    this.refresh()
  }

  private refresh(): void {
    const isOn = ActivityManager.Instance.checkActIsOpen(this.actId)
    if (this.enterBtn.active !== isOn && isOn) beat(this.enterBtn, 0.2, 1)
    this.enterBtn.active = isOn
    this.hint.active = !isOn
    // The festival ended while the player was looking.
    if (!isOn && ActivityManager.Instance.judgeActNoEnter(this.actId)) this.onCloseBtnClicked()
  }

  onEnterBtnClicked(): void {
    this.onCloseBtnClicked()
    UIManager.Instance.ShowWindow(WindowID.UIActivityEnterView)
  }

  onCloseBtnClicked(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIChristmasPreviewView)
  }
}
