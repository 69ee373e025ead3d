import { Component } from '../../engine/Component'
import { ease } from '../../engine/ease'
import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import { ActionUtils } from '../../framework/acts/ActionUtils'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import type { RowId } from '../../framework/tables/ConfigManager'
import { FurnitureSkinManager } from '../../looks/FurnitureSkinManager'

/** A bubble over furniture that can look different. */
export class MapFurnitureStar extends Component {
  groupId: RowId = 0
  popNode!: Node
  redPoint!: Node
  private onTap?: (group: RowId) => void

  init(groupId: RowId, onTap: (group: RowId) => void): void {
    this.groupId = groupId
    this.onTap = onTap
    this.refreshRedPoint()
  }

  override onEnable(): void {
    const { popNode } = this
    popNode.y = 0
    tween(popNode).to(1, { y: 10 }, ease.sineInOut).to(1, { y: 0 }, ease.sineInOut).repeat().start()
    EventMonitor.Instance.on(GameEvent.RefreshOwnSkin, this.refreshRedPoint, this)
    this.refreshRedPoint()
  }

  override onDisable(): void {
    stopTweens(this.popNode)
    EventMonitor.Instance.ClearTarget(this)
  }

  refreshRedPoint(): void {
    this.redPoint.active = !FurnitureSkinManager.Instance.isGroupSeen(this.groupId)
    if (this.redPoint.active) ActionUtils.redPointAction(this.redPoint)
  }

  clickItemStar(): void {
    this.onTap?.(this.groupId)
  }
}
