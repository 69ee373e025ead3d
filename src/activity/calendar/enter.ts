import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { ActivityManager } from '../ActivityManager'

/** Leads from a screen to the board of an activity. */
export function enterActivity(actId: RowId, from: WindowID): void {
  ActivityManager.Instance.firstOpen = false
  const hasPoints = ConfigManager.Instance.getDataByID('activityInfo', actId)?.pays === 'points'
  UIManager.Instance.ShowWindow(WindowID.UICrossingView, {
    preWindows: [from],
    nextWindow: hasPoints ? WindowID.UIMergeIntegralActivityView : WindowID.UIMergeActivityView,
    actId,
  })
}
