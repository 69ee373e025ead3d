import type { RowId } from '../../framework/tables/ConfigManager'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { ActivityManager } from '../ActivityManager'

/** Their orders pay points. All others have levels. */
const withPoints = [201, 202, 204, 206]

/** Leads from a screen to the board of an activity. */
export function enterActivity(actId: RowId, from: WindowID): void {
  ActivityManager.Instance.firstOpen = false
  const hasPoints = withPoints.includes(Number(actId))
  UIManager.Instance.ShowWindow(WindowID.UICrossingView, {
    preWindows: [from],
    nextWindow: hasPoints ? WindowID.UIMergeIntegralActivityView : WindowID.UIMergeActivityView,
    actId,
  })
}
