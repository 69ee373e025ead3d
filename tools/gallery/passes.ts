import { MLAManager } from '../../src/activity/MLAManager'
import type { UIMLAView } from '../../src/activity/pass/UIMLAView'
import { UserManager } from '../../src/data/UserManager'
import type { Button } from '../../src/engine/widgets/Button'
import { AppUtils } from '../../src/framework/AppUtils'
import type { RowId } from '../../src/framework/tables/ConfigManager'
import { MLAGear } from '../../src/framework/tables/LevelUtils'
import { UIManager } from '../../src/framework/windows/UIManager'
import { WindowID } from '../../src/framework/windows/WindowID'
import { ShopManager } from '../../src/shop/ShopManager'
import { showOrders } from './orders'

const ui = () => UIManager.Instance

/** A player of level 12 half way through the pass of this month, or of another one. */
export function season(passId?: RowId): RowId {
  UserManager.Instance.getData().level = 12
  const passes = MLAManager.Instance
  passes.init(null)
  const MLAId = passId ?? passes.getActivity()[0]!
  passes.judgePassOpen = () => 2
  passes.getActivity = () => [MLAId]
  passes.getSurplusTime = () => 12.36 * 86_400
  const record = passes.getData()[MLAId]!
  Object.assign(record, {
    exp: 1100,
    raffleCoin: 36,
    isFirstEnter: true,
    freeReceived: [1, 2, 3, 4, 5, 6, 7, 8],
  })
  passes.draw.enter(MLAId, 7)
  for (const index of [1, 3, 4, 11]) passes.draw.turn(MLAId, 7, index, passes.draw.pick(MLAId))
  passes.tasks.count(MLAId, passes.tasks.tasksOf(MLAId)[1]?.id ?? 0, 100)
  return MLAId
}

/** Like a build that takes money. */
const selling = () => {
  AppUtils.isEnableRemoteSave = true
  AppUtils.isVideoVersion = false
  ShopManager.Instance.init(null)
}

const screen = (passId?: RowId, tab = 0) => {
  const MLAId = season(passId)
  ui().ShowWindow<UIMLAView>(WindowID.UIMLAView, { MLAId }, window => {
    if (tab) window.mlaSubject.onTabClick({ data: tab } as Button)
  })
}

/** Season passes and their dialogs. */
export const passes: Record<string, () => void> = {
  UIMLAView: () => {
    selling()
    screen()
  },
  UIMLAView_silver: () => {
    selling()
    MLAManager.Instance.judgeIsUnlock = (_passId, gear) => gear !== MLAGear.Gear88
    screen()
  },
  UIMLAView_free: () => screen(),
  UIMLAView_tasks: () => screen(undefined, 1),
  UIMLAView_draw: () => screen(undefined, 2),
  ...Object.fromEntries(
    [107, 105, 108, 104, 109, 106, 110, 111, 112, 113, 114].map(id => [`UIMLAView_${id}`, () => screen(id)]),
  ),
  UIMLAHelpView: () => ui().ShowWindow(WindowID.UIMLAHelpView, { passId: season() }),
  UIMLALuckDrawHelpView: () => ui().ShowWindow(WindowID.UIMLALuckDrawHelpView, { MLAId: season() }),
  UIMLAPreviewView: () =>
    ui().ShowWindow(WindowID.UIMLAPreviewView, { MLAId: season(), enterView: 'UIMapView' }),
  UIMLAChoiceStoreyView: () => ui().ShowWindow(WindowID.UIMLAChoiceStoreyView, { MLAId: season() }),
  UIMLAGetFinalAwardView: () => ui().ShowWindow(WindowID.UIMLAGetFinalAwardView, { isOpen: true }),
  UIMLALuckNoMoneyView: () =>
    ui().ShowWindow(WindowID.UIMLALuckNoMoneyView, { MLAId: season(), price: 30, count: 6, cb: () => {} }),
  UIPayMLAView: () => ui().ShowWindow(WindowID.UIPayMLAView, { MLAId: season(), type: MLAGear.Gear30 }),
  UIPayMLAView_gold: () => ui().ShowWindow(WindowID.UIPayMLAView, { MLAId: season(), type: MLAGear.Gear88 }),
  UIMergeView_pass: () => {
    season()
    showOrders(1)()
  },
}
