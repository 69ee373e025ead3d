import type { RowId } from '../../framework/tables/ConfigManager'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { RankManager } from '../RankManager'

/** Opens a leaderboard from the map, or the choice of a team to those who have none. */
export function openRank(rankId: RowId): void {
  const enterWindow = WindowID.UIMapView
  if (RankManager.Instance.isPlayerChooseGroup(rankId)) crossToRank(rankId)
  else UIManager.Instance.ShowWindow(WindowID.UIRankChooseGroupView, { enterWindow, rankId })
}

export function crossToRank(rankId: RowId): void {
  const change = { preWindows: [WindowID.UIMapView], nextWindow: WindowID.UIRankView, rankId }
  UIManager.Instance.ShowWindow(WindowID.UICrossingView, change)
}
