import { ActivityManager, ActivityState } from '../../src/activity/ActivityManager'
import { IntegralManager } from '../../src/activity/IntegralManager'
import { UserManager } from '../../src/data/UserManager'
import { AppUtils } from '../../src/framework/AppUtils'
import { ConfigManager } from '../../src/framework/tables/ConfigManager'
import { UIManager } from '../../src/framework/windows/UIManager'
import { WindowID } from '../../src/framework/windows/WindowID'
import { ActivityMergeManager } from '../../src/merge/ActivityMergeManager'
import { columnOf, rowOf } from '../../src/merge/rules/cells'
import { ShopManager } from '../../src/shop/ShopManager'
import { TaskManager } from '../../src/tasks/TaskManager'
import { showOrders } from './orders'

const ui = () => UIManager.Instance
const { Preview, StartOpen, Opening, Award, Closed } = ActivityState
const hour = 3_600_000

/** A player of level 12, for whom the activities have come this far. */
function calendar(states: Record<number, ActivityState>): void {
  const done = { 1: 9, 2: 9, 3: 9, 4: 9, 5: 9, 6: 9, 7: 9, 8: 9, 9: 9, 10: 9, 11: 9 }
  Object.assign(UserManager.Instance.getData(), {
    level: 12,
    lastGuidStepID: 99,
    activity: { 101: 10, 201: 13, 202: 9, Xp: 2, Up: 2, Acc: 2 },
    activityGuidStep: { 203: done, 204: done, 205: done, 206: done },
  })
  const activities = ActivityManager.Instance
  activities.init(null)
  const records = activities.getData()
  for (const [id, record] of Object.entries(records)) {
    record.state = states[Number(id)] ?? Closed
    record.extraArg = record.state === Opening ? Date.now() + (Number(id) === 101 ? 32 : 77.34) * hour : 0
  }
  activities.firstOpen = false
}

/** The board of an activity in full play. */
const board =
  (id: number, screen: WindowID, prepare: () => void = () => {}) =>
  () => {
    calendar({ [id]: Opening })
    TaskManager.Instance.init(null)
    const boards = ActivityMergeManager.Instance
    boards.init(null)
    boards.enter(id)
    // Some days have passed.
    const cells = [...boards.board.items()]
      .map(([cell]) => cell)
      .filter(cell => columnOf(cell) % 6 > 0 && rowOf(cell) % 8 > 0)
    boards.unlockMultipleCoverItem(cells)
    boards.unlockCoverItem(cells.filter(cell => cell % 4 > 0))
    prepare()
    ui().ShowWindow(WindowID.UITopView)
    ui().ShowWindow(screen)
  }
const levels = (id: number, actExp = 240) =>
  board(id, WindowID.UIMergeActivityView, () => {
    Object.assign(ActivityMergeManager.Instance.getData()!, { actLevel: 4, actExp })
  })
const points = (id: number) =>
  board(id, WindowID.UIMergeIntegralActivityView, () => IntegralManager.Instance.addIntegral(id, 268))
/** The same in a build that takes money. */
const withGifts = (show: () => void) => () => {
  AppUtils.isVideoVersion = false
  ShopManager.Instance.init(null)
  show()
}

/** Activities and the ways to them. */
export const activities = {
  UIActivityEnterView: () => {
    calendar({ 101: Opening, 202: Award, 204: Preview, 205: Opening, 206: StartOpen })
    ActivityMergeManager.Instance.enter(205)
    ui().ShowWindow(WindowID.UIActivityEnterView)
  },
  UIActivityEnterView_first: () => {
    calendar({ 101: StartOpen })
    ui().ShowWindow(WindowID.UIActivityEnterView)
  },
  UIActivityTipView: () => {
    calendar({ 101: StartOpen })
    ui().ShowWindow(WindowID.UIActivityTipView, { id: 101 })
  },
  UIActivityRewardSeeView: () => ui().ShowWindow(WindowID.UIActivityRewardSeeView, { actID: 101 }),
  UIActivityRewardView: () => {
    calendar({ 101: Award })
    ActivityMergeManager.Instance.enter(101)
    ActivityMergeManager.Instance.getData()!.actExp = 1700
    ui().ShowWindow(WindowID.UIActivityRewardView, { actId: 101 })
  },
  UIChristmasPreviewView: () => {
    calendar({ 203: Preview })
    ui().ShowWindow(WindowID.UIChristmasPreviewView, { actId: 203 })
  },
  UIChristmasHelpView: () => ui().ShowWindow(WindowID.UIChristmasHelpView, { actId: 206 }),
  UIMergeView_festivals: () => {
    calendar({ 201: Opening, 203: Opening, 204: Preview })
    ActivityManager.Instance.getData()[204]!.extraArg = Date.now() + 20 * hour
    showOrders(1)()
  },
  UIMergeActivityView: levels(101),
  UIMergeActivityView_claim: levels(101, 900),
  UIMergeIntegralActivityView: points(202),
  UIMergeIntegralActivityView_gifts: withGifts(points(201)),
}

/** The boards of all festivals, once the tables are there: `UIMergeActivityView_205`, `UIMergeIntegralActivityView_206`. */
export function festivalBoards(): Record<string, () => void> {
  const festivals = ConfigManager.Instance.getDataByLimit('activityInfo', ({ pays }) => !!pays)
  return Object.fromEntries(
    festivals.map(({ id, pays }) =>
      pays === 'points'
        ? [`UIMergeIntegralActivityView_${id}`, points(Number(id))]
        : [`UIMergeActivityView_${id}`, levels(Number(id))],
    ),
  )
}
