import { UserManager } from '../data/UserManager'
import { defineMapEntries, type MapEntry, nameOrTime, shortTime } from '../framework/registers/entries'
import { RedManager } from '../framework/registers/RedManager'
import { ConfigManager, type RowId } from '../framework/tables/ConfigManager'
import { ActivityType, MLAType } from '../framework/tables/LevelUtils'
import { SettingUtils } from '../framework/tables/SettingUtils'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { AnalyticsManager } from '../platform/AnalyticsManager'
import { PlatAdaptorManager } from '../platform/PlatAdaptorManager'
import { ActivityManager, ActivityState } from './ActivityManager'
import { ClimbTowerManager } from './ClimbTowerManager'
import { secondsUntil } from './calendar/timeLeft'
import { MLAManager } from './MLAManager'
import { enterPass } from './pass/enterPass'
import { SevenDayHappyManager } from './SevenDayHappyManager'

// The map's buttons for events. They are asked for every second, so they also open towers and mail what was
// left unclaimed.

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
    const text = nameOrTime('大扫除', towers.secondsLeft(towerId))
    return { key: `tower${towerId}`, picture: 'entry/tower', text, isDue: towers.judgeShowRed(towerId), open }
  })
})

/** Every season pass from its preview to its deadline, as long as there is something to claim or to buy. */
defineMapEntries('right', 50, () => {
  const passes = MLAManager.Instance
  passes.mailRewards()
  return passes.getActivity().flatMap(MLAId => {
    const row = ConfigManager.Instance.getDataByID('MainlineActivity', MLAId)
    const phase = passes.judgePassOpen(MLAId)
    const isOver = phase === MLAType.End
    const isOwed = isOver && passes.judgeHaveNoReward(MLAId)
    if (!row || (isOver && !isOwed && !passes.hasCardToSell(MLAId))) return []
    const [, month, day] = row.startTime.split('|')
    const seconds = isOver ? passes.getCanReceiveTime(MLAId) : passes.getSurplusTime(MLAId)
    let text = nameOrTime('通行证', seconds)
    if (phase === MLAType.Preview) text = `${month}月${day}日开启`
    if (isOwed) text = '请尽快领奖'
    const open = () => {
      // A pass with a preview shows that first.
      if (isOver || !row.previewTime) enterPass(MLAId)
      else UIManager.Instance.ShowWindow(WindowID.UIMLAPreviewView, { enterView: 'UIMapView', MLAId })
    }
    const isDue = phase !== MLAType.Preview && RedManager.Instance.updateRedTag('MapMLARed', { MLAId })
    const picture = `ui/MLA/entranceIcon/${row.enterIcon}`
    return [{ key: `pass${MLAId}`, picture, text, isDue, farewell: '通行证活动结束啦~', open }]
  })
})

/** What the button of a running activity shows: its picture, and the time left. */
function lookOf(actId: RowId): Pick<MapEntry, 'picture' | 'text'> {
  const end = ActivityManager.Instance.getActEndTime(actId)
  return { picture: iconOf(actId), text: end ? shortTime(secondsUntil(end)) : '活动' }
}

const iconOf = (actId: RowId) =>
  ConfigManager.Instance.getDataByID('activityInfo', actId)?.enterIcon ?? 'entry/activities'

/** A festival has its own button from some days before it begins, unless the button for all activities shows it. */
defineMapEntries('right', 55, () => {
  const activities = ActivityManager.Instance
  if (!UserManager.Instance.checkSystemIsOpen('activity')) return []
  const records = activities.getData()
  const summary = activities.getMapBtnData()
  const isShown = (id: number) => summary.type === 1 && summary.actId === id
  const isOwn = (id: number) => records[id]?.actType === ActivityType.TimeLimit && !isShown(id)
  const buttonOf = (actId: number): MapEntry => {
    const isOpen = activities.checkActIsOpen(actId)
    const look = isOpen ? lookOf(actId) : { picture: iconOf(actId), text: '活动未开启' }
    const open = () => UIManager.Instance.ShowWindow(WindowID.UIChristmasPreviewView, { actId })
    return { key: `festival${actId}`, ...look, open }
  }
  return activities.getRunningAndUpcoming().filter(isOwn).map(buttonOf)
})

/**
 * All activities, with the picture and the time of the one that ends first. Before they are open, the first one and the
 * level that it waits for.
 */
defineMapEntries('right', 60, () => {
  const activities = ActivityManager.Instance
  const summary = activities.getMapBtnData()
  if (summary.type === 4) return []
  if (summary.type === 3) {
    const { level, actId } = summary
    const open = () => UIManager.Instance.ShowTips(`活动${level}级开启，快升级吧`)
    return [{ key: 'activities', picture: iconOf(actId), text: `${level}级开启`, open }]
  }
  const waits = Object.entries(activities.getData()).some(
    ([id, { state }]) =>
      state === ActivityState.Award ||
      (state === ActivityState.StartOpen && !activities.getClickActivityMenus(Number(id))),
  )
  const open = () => {
    PlatAdaptorManager.Instance.showbannerinter()
    UIManager.Instance.ShowWindow(WindowID.UIActivityEnterView)
  }
  const look = summary.type === 1 ? lookOf(summary.actId) : { picture: 'entry/activities', text: '活动' }
  return [{ key: 'activities', ...look, isDue: waits, open }]
})
