import { UserManager } from '../data/UserManager'
import { RedManager } from '../framework/RedManager'
import { SettingUtils } from '../framework/SettingUtils'
import { UIManager } from '../framework/UIManager'
import { WindowID } from '../framework/WindowID'
import { defineMapEntries, shortTime } from '../map/entries'
import { AnalyticsManager } from '../platform/AnalyticsManager'
import { ClimbTowerManager } from './ClimbTowerManager'
import { SevenDayHappyManager } from './SevenDayHappyManager'

// The ways from the map to the events.

defineMapEntries('right', 40, () => {
  const event = SevenDayHappyManager.Instance
  const seconds = event.getSurplusTime()
  if (!event.judgeIsShow() || seconds <= 0) return []
  const open = () => {
    RedManager.Instance.markSeen('sevenDayHappy')
    event.enter()
  }
  const isDue = RedManager.Instance.updateRedTag('sevenDayHappy')
  return [{ key: 'sevenDays', picture: 'entry/sevenDays', text: shortTime(seconds), isDue, open }]
})

defineMapEntries('right', 30, () => {
  const towers = ClimbTowerManager.Instance
  towers.endTowerSendReward()
  if (UserManager.Instance.getLevel() < Number(SettingUtils.climbTower ?? 0)) return []
  return towers.running().map(({ id: towerId }) => {
    towers.openTotal(towerId)
    const open = () => {
      AnalyticsManager.Instance.sendEvent('towerclickin', { towerId })
      const change = { preWindows: [WindowID.UIMapView], nextWindow: WindowID.UIClimbTowerView, towerId }
      UIManager.Instance.ShowWindow(WindowID.UICrossingView, change)
    }
    const text = shortTime(towers.secondsLeft(towerId))
    return { key: `tower${towerId}`, picture: 'entry/tower', text, isDue: towers.judgeShowRed(towerId), open }
  })
})
