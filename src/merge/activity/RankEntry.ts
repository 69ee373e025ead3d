import { Component } from '../../engine/Component'
import type { Sprite } from '../../engine/widgets/Sprite'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import type { UIBase } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { RankManager } from '../../social/RankManager'

/** Leads to the leaderboard of an activity. Where it has none, the button isn't there. */
export class RankEntry extends Component {
  picture!: Sprite
  private actId: RowId = 0
  private screen: WindowID = WindowID.None

  init(actId: RowId, screen: WindowID): void {
    Object.assign(this, { actId, screen })
    const { row } = this
    this.node.active = !!row
    if (!row) return
    if (row.enterImage) this.picture.frame = `atlas:${row.enterImage}`
    const ranks = RankManager.Instance
    if (ranks.isPlayerChooseGroup(row.id)) ranks.updateSeverRankData(row.id, () => {})
    else EventMonitor.Instance.on(GameEvent.CloseUI, this.onClosed, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  private get row() {
    if (RankManager.Instance.getCurrRankIdList().length === 0) return undefined
    return ConfigManager.Instance.getDataByField('rank', 'List', this.actId)[0]
  }

  onClick(): void {
    const { row } = this
    if (!row) return
    if (RankManager.Instance.isPlayerChooseGroup(row.id)) this.open(row.id)
    else UIManager.Instance.ShowWindow(WindowID.UIRankChooseGroupView, { rankId: row.id })
  }

  /** A player who has chosen a team wants to see the leaderboard. */
  private onClosed(_event: string, { WindowID: closed }: UIBase): void {
    if (closed !== WindowID.UIRankChooseGroupView) return
    const { row } = this
    this.node.active = !!row
    if (row && !RankManager.Instance.isPlayerChooseGroup(row.id)) return
    EventMonitor.Instance.off(GameEvent.CloseUI, this.onClosed, this)
    if (row) this.open(row.id)
  }

  private open(rankId: RowId): void {
    const { actId, screen } = this
    UIManager.Instance.ShowWindow(WindowID.UICrossingView, {
      preWindows: [screen],
      nextWindow: WindowID.UIRankView,
      enterWindow: screen,
      actId,
      rankId,
    })
  }
}
